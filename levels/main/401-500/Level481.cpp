// They all try to move the world: a rocket, a strong man, the moon. A finger can, but somebody else takes the credit.
#include "game/play/Level.h"

class Level481 : public MainLevelBase {
    FIELD(Dragger*, worldDragger);
    FIELD(SceneObject*, passenger, moon);
    FIELD(CharacterAnimController*, strong);
    FIELD(SoundGroup, _rocketSFX);

    Vec2 _home;
    bool _hasWobbled = false;
    Tween _wobble;

    void OnStart() override {
        PlayRocketSoundLoopCor();
        _home = worldDragger->object->WorldAt();
        worldDragger->onDragStarted += [this] { _wobble.Kill(); };
        worldDragger->onDrag += [this] {         // a tap doesn't move it
            if (Distance(worldDragger->object->WorldAt(), _home) < 0.3f) return;
            Vec2 push = Normalized(worldDragger->object->WorldAt() - _home);
            worldDragger->CancelDrag(false);
            if (std::exchange(_hasWobbled, true)) Push(push);
            else Wobble(push);
        };
        GetOrAdd<ShakeDetector>()->onShake += [this] {  // with everybody on it
            if (!std::exchange(_hasWobbled, true)) Wobble({1, 0});
        };
    }

    Task<> Wobble(Vec2 push) {
        _wobble = MoveTo(worldDragger, _home, 0.8f).SetEase(Ease::OutElastic);
        strong->PlayAnim("cheering");
        Say(strong, "It moves! I did it! ALONE!");
        co_await Seconds(2.2f);
        if (!IsOver) Push(push);                 // it was a good push
    }

    void Push(Vec2 push) {
        worldDragger->CancelDrag(false);
        worldDragger->isActive = false;
        MoveBy(worldDragger, push * 0.6f, 1.2f);
        strong->PlayAnim("shocked");
        Say(passenger, "It was YOU! Wheee!");
        JumpTo(moon, worldDragger->object->WorldAt() + Vec2{-1.2f, 1.1f}, 0.4f, 4, 2).SetDelay(0.3f);    // wait for me!
        Win(4.5f);
        WaitAndDo(2.2f, [this] { CarryIt(); });
    }

    // Then he may have it.
    Task<> CarryIt() {
        Vec2 head = strong->object->WorldAt() + Vec2{-0.5f, 2.95f};
        co_await JumpTo(worldDragger, head, 0.3f, 1, 0.8f);
        strong->PlayAnim("struggling");
        ShakePlace(worldDragger, 1.5f, {0.06f, 0.03f});
        Say(strong, "HNNNG! And who takes it BACK?");
    }

    Task<> PlayRocketSoundLoopCor() {
        for (;;) {
            _rocketSFX.Play();
            co_await Seconds(4.2f);
        }
    }
};
