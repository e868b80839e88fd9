// Everybody knows how many cookies he leaves. Everybody is wrong.
#include "game/play/Level.h"

class Level368 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(TriggerEmitter*, _turvoTE);
    FIELD(SceneObject*, eater);
    FIELD(Toucher*, tray, guest);
    FIELD(std::vector<SceneObject*>, cookie);
    FIELD(NumberSelector*, numberSelector);
    FIELD(SoundGroup, _eatSFX);

    int _cookieCnt = 0;
    bool _isEating = false;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level268_mirsa_idle");
        _turvo->PlayStandardAnim("level268_tarvo_hungry");
        numberSelector->onSubmit += [this](int number) {
            if (number == 5 && _cookieCnt == 3) {
                Feast();
                return;
            }
            Say(_turvo, _cookieCnt < 3 ? "How do you know? I'm not full yet!" : "Count again!");
            Fail(0);
        };
        tray->onRelease += [this] { if (Distance(Input::At(), guest->object->WorldAt() + Vec2{0, 1}) < 1.2f) TakeOne(); };
        guest->onRelease += [this] { if (Input::IsAt(tray, 1.3f)) TakeOne(); };
        _turvoTE->OnEnter("Object", [this](Collider& cookie) { if (_cookieCnt < 3) Eat(cookie.object); });
    }

    // The whole tray for him, or he to the tray: he has manners, and takes one.
    void TakeOne() {
        auto next = std::find_if(cookie.begin(), cookie.end(), [](SceneObject* one) { return one->IsShown(); });
        if (_cookieCnt < 3) Eat(*next);
        else Answer(eater, "cookie");
    }

    // She has been polite for long enough.
    Task<> Feast() {
        Win(3.4f);
        _mirsa->PlayStandardAnim("level268_mirsa_happy");
        Say(_mirsa, "Five! All MINE!");
        co_await Seconds(0.5f);
        for (auto* one : cookie) {
            if (!one->IsShown()) continue;
            co_await JumpTo(one, _mirsa->object->WorldAt() + Vec2{0, 1.15f}, 0.4f, 1, 0.2f);
            Hide(one);
            _eatSFX.Play();
        }
        _mirsa->PlayAnim("eating");
        Say(_turvo, "And they say I'M greedy!");
    }

    // What comes while he chews is taken, too, and eaten afterwards.
    Task<> Eat(SceneObject* cookie) {
        bool isLast = ++_cookieCnt == 3;
        Hide(cookie);
        if (_isEating) Answer(eater, "cookie");
        co_await Until([this] { return !_isEating; });
        if (IsOver) co_return;
        _isEating = true;
        _eatSFX.Play();
        int length = _turvo->PlayAnimAndGetLength("level268_tarvo_eating");
        co_await Seconds(length / 1000.0);
        if (IsOver) co_return;
        _turvo->PlayStandardAnim(isLast ? "level268_tarvo_happy" : "level268_tarvo_hungry");
        if (isLast) {
            _mirsa->PlayStandardAnim("level268_mirsa_surprised");
            Say(_turvo, "Burp! Enough. I'm on a diet.");
            AnswerLater(eater);
            AnswerLater(_mirsa);
            for (auto* one : this->cookie) one->GetOrAdd<Toucher>()->onClick += [this, one] {
                if (one->Get<Dragger>()->WayFromHome() < 0.1f) Answer(eater, "cookie");
            };
        }
        _isEating = false;
    }
};
