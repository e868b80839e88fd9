// Hungry piranhas. Each follows the finger and must bite it for two seconds without a break.
#include "game/play/Level.h"

class Level15 : public MainLevelBase {
    struct Piranha {
        FIELD(Follower*, follower);
        FIELD(SceneObject*, hungry, full);
        FIELD(Particles*, waterVFX, bloodVFX);
        FIELD(TweenAnimation*, path);
        Tween _goToPathTween;
        bool _isBiting = false;
        RoutineHandle _slipping;

        void HoldOn() {
            if (auto slipping = std::exchange(_slipping, nullptr)) slipping->Cancel();
        }

        void LeavePath() {
            _goToPathTween.Kill();
            path->Pause();
        }
        void Follow() {
            LeavePath();
            waterVFX->Play();
            bloodVFX->Stop();
        }
        void StartBiting() {
            LeavePath();
            waterVFX->Stop();
            bloodVFX->Play();
        }
        void StopBiting() {
            waterVFX->Play();
            bloodVFX->Stop();
            GoToPath();
        }
        void Done() {
            HoldOn();
            follower->isActive = false;
            ReplaceWith(hungry, full);
            StopBiting();
        }
        void GoToPath() {
            _goToPathTween.Kill();
            bool isLookingRight;
            LookAt2D(follower, path->FirstPoint(), isLookingRight, true);
            _goToPathTween = MoveTo(follower, path->FirstPoint(), path->seconds).SetEase(path->ease.value_or(Ease::OutQuad));
            _goToPathTween.OnComplete([this] { path->Restart(); });
            if (path->speedBased) _goToPathTween.SetSpeedBased();
        }
    };
    FIELD(std::vector<Piranha>, piranhas);
    FIELD(SceneObject*, words, thanks);      // of the sign
    FIELD(SoundGroup, eatSFX, burpSFX);

    int _fullPiranhaCounter = 0;

    void OnCreate() override {
        for (Piranha& piranha : piranhas)
            piranha.follower->onStateChanged += [this, &piranha](FollowerState state) { Changed(piranha, state); };
    }

    void Changed(Piranha& piranha, FollowerState state) {
        auto* timer = piranha.follower->GetOrAdd<TimerBehaviour>();
        piranha.HoldOn();
        switch (state) {
        case FollowerState::Following:           // a slow finger takes it along, and only a quick one shakes it off
            if (!piranha._isBiting) return piranha.Follow();
            piranha._slipping = WaitAndDo(0.4f, [&piranha, timer] {
                piranha._isBiting = false;
                piranha.Follow();
                timer->StopTimer();
            });
            break;
        case FollowerState::Reached:
            if (std::exchange(piranha._isBiting, true)) return;
            piranha.StartBiting();
            eatSFX.Play();
            Answer(piranha.follower, "thanks");
            timer->StartTimer(2, [this, &piranha] { Eaten(piranha); });
            break;
        case FollowerState::None:
            piranha._isBiting = false;
            piranha.StopBiting();
            timer->StopTimer();
            eatSFX.StopAll();
            if (!IsOver) Answer(piranha.follower, "poke");  // the finger left too early
            break;
        }
    }

    void Eaten(Piranha& piranha) {
        piranha.Done();
        if (++_fullPiranhaCounter != int(piranhas.size())) return;
        eatSFX.StopAll();
        burpSFX.Play();
        ReplaceWith(words, thanks);
        Win(0);
    }
};
