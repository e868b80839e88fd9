// They all try to move the world: a rocket, a strong man, the moon. A finger can.
#include "game/play/Level.h"

class Level481 : public MainLevelBase {
    FIELD(Dragger*, worldDragger);
    FIELD(SceneObject*, passenger, moon);
    FIELD(CharacterAnimController*, strong);
    FIELD(SoundGroup, _rocketSFX);

    Vec2 _home;

    void OnStart() override {
        PlayRocketSoundLoopCor();
        _home = worldDragger->object->WorldAt();
        worldDragger->onDrag += [this] {         // a tap doesn't move it
            if (Distance(worldDragger->object->WorldAt(), _home) < 0.5f) return;
            worldDragger->CancelDrag(false);
            worldDragger->isActive = false;
            MoveBy(worldDragger, Normalized(worldDragger->object->WorldAt() - _home) * 0.6f, 1.2f);
            Say(passenger, "It was YOU! Wheee!");
            JumpTo(moon, worldDragger->object->WorldAt() + Vec2{-1.2f, 1.1f}, 0.4f, 4, 2).SetDelay(0.3f);    // wait for me!
            Win(4.8f);
            WaitAndDo(1.2f, [this] {
                strong->PlayAnim("cheering");
                Say(strong, "It moves! I did it! ALONE!");
            });
            WaitAndDo(2.5f, [this] { CarryIt(); });
        };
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
