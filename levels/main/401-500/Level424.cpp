// A cold stove, a painted candle, and somebody who sits on eggs.
#include "game/play/Level.h"

class Level424 : public MainLevelBase {
    FIELD(TriggerEmitter*, _chocolateEgg);
    FIELD(SceneObject*, _egg, _meltedEgg, hen, lady, chick, hob);
    FIELD(SoundGroup, _stickySFX, _peepSFX, _thudSFX);

    float timer = 0, maxTime = 2;
    bool isInside = false, eggMelted = false;

    void OnStart() override {
        hen->Get<Dragger>()->onDragEnded += [this] {     // she takes it home to her nest
            if (!IsOver && !eggMelted && Distance(hen->WorldAt(), _chocolateEgg->object->WorldAt()) < 1.3f) JumpTo(_chocolateEgg, {1.6f, -2.4f}, 0.4f, 1, 0.5f);
        };
        auto* egg = _chocolateEgg->Get<Dragger>();
        egg->onDragEnded += [=, this] {          // it lies in the nest, on the stove or the floor, and never hangs in the air
            Vec2 at = egg->object->WorldAt();
            bool isWithHer = at.x > 0.3f && Distance(at, hen->WorldAt()) < 1.9f;
            egg->letGo = isWithHer || at.y < -2.5f || Distance(at, hob->WorldAt()) < 0.9f ? WhenLetGo::Stay : WhenLetGo::Home;
            if (isWithHer && !isInside && !eggMelted) JumpTo(egg, {1.6f, -2.4f}, 0.4f, 1, 0.5f);
        };
        _chocolateEgg->OnExit("CustomTag1", [this] { isInside = false; });
        _chocolateEgg->OnEnter("CustomTag1", [this] {
            isInside = true;
            timer = 0;
            if (!IsOver && !eggMelted) Say(hen, "Cluck? That's a dark one.");
        });
    }

    void OnFrame() override {
        if (IsOver || eggMelted || !isInside) return;
        timer += Time::delta;
        if (timer >= maxTime) Melt();
    }

    Task<> Melt() {
        eggMelted = true;
        auto* dragger = _chocolateEgg->Get<Dragger>();
        dragger->isActive = false;
        dragger->CancelDrag(false);
        ReplaceWith(_egg, _meltedEgg, false);
        _stickySFX.Play();
        MoveTo(dragger, {1.6f, -2.1f}, 0.3f);    // into the nest
        Say(hen, "CLUCK?! What did I do?");
        lady->Get<CharacterAnimController>()->PlayAnim("cheering");
        co_await Seconds(1.6f);
        chick->SetWorldAt(_chocolateEgg->object->WorldAt() + Vec2{0, 0.1f});
        Show(chick);
        _peepSFX.Play();
        Say(chick, "Peep! Mum?");
        JumpBy(chick, {0, 0}, 0.4f, 2, 0.7f);
        Win(3);
        co_await Seconds(1.3f);                  // that was too much for her
        _thudSFX.Play(0.25f);
        co_await TurnTo(hen, -100, 0.4f).SetEase(Ease::InQuad);
        Say(hen, "… Cluck.");
    }
};
