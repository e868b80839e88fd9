// A groom who needs four and a half seconds, and a clock that gives him three.
#include "game/play/Level.h"

class Level420 : public MainLevelBase {
    FIELD(Text*, _timer);
    FIELD(Toucher*, _watch, _car);
    FIELD(SceneObject*, broken, bird, groom, _crack1, _crack2);
    FIELD(CharacterAnimController*, bride);
    FIELD(SoundGroup, _hornSFX, _throttleSFX, _timerSFX, _break1SFX, _break2SFX, _break3SFX, cuckooSFX);

    int count = 3, _secondsLost = 0;
    bool timerCracked = false, isDriving = false;

    void OnStart() override {
        _watch->onRelease += [this] { Hit(); };      // pulled and pushed is as good as tapped
        _watch->onPress += [this] { Hold(); };
        bride->Get<Swiper>()->onSwiped += [this] { if (!IsOver) Say(bride, "No, no. HE comes to ME!"); };
        _car->onRelease += [this] {
            if (!std::exchange(isDriving, true)) Drive();
            else if (!IsOver) Say(groom, "This IS fast!");
        };
    }

    Task<> Hold() {
        co_await Seconds(0.6f);
        if (_watch->IsPressing && !IsOver) Say(_watch, "Nobody can hold up time!");
    }

    void Hit() {
        ShakePlace(_watch, 0.2f, {0.06f, 0.06f});
        ++_secondsLost;
        switch (count--) {
            case 3:
                Show(_crack1);
                _break1SFX.Play();
                Say(_watch, "Ouch! I've lost a second!");
                break;
            case 2:
                Show(_crack2);
                _break2SFX.Play();
                Say(_watch, "Tick … tock … what comes next?");
                break;
            default:
                ReplaceWith(_watch, broken, false);
                timerCracked = true;
                AnswerLater(bride);
                _break3SFX.Play();
        }
    }

    Task<> Drive() {
        _hornSFX.Play();
        _throttleSFX.Play();
        Tween ride = MoveToX(_car, 1.5f, 4.5f).SetEase(Ease::Linear);
        ride.OnComplete([this] { Arrive(); });
        if (!timerCracked) _timerSFX.Play();
        for (const char* left : {"2", "1", "0"}) {
            co_await Seconds(1);
            for (; _secondsLost > 0; --_secondsLost) co_await Seconds(1);      // whoever hits it in time has time for the next blow
            _timer->Set(left);
        }
        if (!_watch->object->IsShown()) co_return;
        ride.Kill();
        bride->PlayAnim("crying");
        Say(_watch, "TOO LATE!");
        Fail(0);
    }

    Task<> Arrive() {
        Win(2.8f);
        if (!timerCracked) Hit();                // two blows were enough: the rest falls off by itself
        bride->PlayAnim("cheering");
        Say(bride, "Perfectly on time!");
        co_await Seconds(1.3f);
        cuckooSFX.Play();
        Show(bird);
        JumpBy(bird, {0, 0}, 0.3f, 2, 0.5f);
        Say(bird, "Cuckoo! Am I late?");
    }
};
