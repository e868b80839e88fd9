// A bomb whose wires must be cut at the right second. The price tags tell when.
#include "game/play/Level.h"

class Level242 : public MainLevelBase {
    FIELD(SceneObject*, _setup, _explosion);
    FIELD(Text*, timerTxt);
    FIELD(SceneObject*, party, snail, cakeBox, burst, wire2);
    FIELD(CharacterAnimController*, zarad);
    FIELD(TriggerEmitter*, _scissors);
    FIELD(std::vector<Swiper*>, wires);
    FIELD(SoundGroup, _scissorsSFX, _beepSFX, _explosionSFX);

    float timer = 31;
    int count = 0;
    bool _hasSlipped = false, _hasCalled = false;

    void OnStart() override {
        _scissors->OnEnter("CustomTag1", [this](Collider& wire) { Cut(wire, 21.5f, 28.5f); });
        _scissors->OnEnter("CustomTag2", [this](Collider& wire) { Cut(wire, 6.5f, 14.5f); });
        for (Swiper* wire : wires) {
            wire->onSwiped += [this] { Answer(_scissors, "poke"); };  // a finger is too blunt
            wire->Get<Toucher>()->onRelease += [this, wire] {
                bool isAtScissors = Input::IsAt(_scissors, 0.8f);  // it was pulled to them
                if (isAtScissors) MoveTo(_scissors, wire->object->WorldAt(), 0.2f).SetLoops(2, Loop::Yoyo);
                else Answer(_scissors, "poke");
            };
        }
    }

    void OnFrame() override {
        if (IsOver) return;
        timer -= Time::delta * (count == 0 ? 1 : 2);  // nobody wants to wait for the second
        if (count == 1 && timer < 19.5f && !std::exchange(_hasCalled, true)) Mislead();
        char clock[16];
        std::snprintf(clock, sizeof clock, "00:%02d", std::max(0, int(std::lround(timer))));
        if (timerTxt->text != clock) {
            timerTxt->Set(clock);
            _beepSFX.Play();
        }
        if (timer <= 0) Explode();
    }

    void Cut(Collider& wire, float latest, float earliest) {
        if (IsOver) return;
        if (timer > earliest && !std::exchange(_hasSlipped, true)) {
            _scissors->Get<Dragger>()->CancelDrag(true);
            return Say(zarad, "NOT YET! Phew. Only a scratch.");
        }
        Hide(wire.object);
        if (timer < latest && wire.object != wire2) return RegretIt();
        if (timer < latest || timer > earliest) return Explode();
        _scissorsSFX.Play();
        if (++count == 1) {
            _hasSlipped = false;
            Say(zarad, "One more! … Why is it running faster?");
            Tweens::Kill(snail);
            MoveTo(snail, wire2->WorldAt() + Vec2{-0.35f, -0.8f}, 2);
            return;
        }
        zarad->PlayAnim("cheering");
        Say(zarad, "Two kilos of confetti. Saved!");
        Celebrate();
    }

    // A snail in a hurry is always too early.
    Task<> Mislead() {
        Say(snail, "NOW! Quick, quick, quick!");
        co_await Until([this] { return timer < 14.5f; });
        if (count == 1 && !IsOver) Say(snail, "Sorry. My watch is fast.");
    }

    // He has forgotten the snail.
    Task<> Celebrate() {
        Win(3.9f);
        co_await Seconds(1.4f);
        Tweens::Kill(snail);
        co_await MoveTo(snail, cakeBox->WorldAt() + Vec2{0.1f, 0.75f}, 1);
        ReplaceWith(cakeBox, burst);
        Show(party);
        _explosionSFX.Play();
        zarad->PlayAnim("shocked");
        co_await JumpTo(snail, {0.5f, -2.9f}, 1.2f, 1, 0.7f);
        Say(snail, "Oops.");
    }

    // A bomb that lets him finish his sentence.
    void RegretIt() {
        _scissorsSFX.Play();
        MoveTo(_scissors, _scissors->Get<Dragger>()->InitialPosition, 0.4f);
        zarad->PlayAnim("shocked");
        Say(zarad, "25? That was long ago!");
        Fail(3);
        WaitAndDo(1.8f, [this] {
            ReplaceWith(_setup, _explosion);
            _explosionSFX.Play();
        });
    }

    void Explode() {
        ReplaceWith(_setup, _explosion);
        _explosionSFX.Play();
        Fail(0);
    }
};
