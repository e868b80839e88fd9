// No knife for the watermelon, but a hard coconut.
#include "game/play/Level.h"

class Level8 : public MainLevelBase {
    FIELD(Dragger*, coconutDragger);
    FIELD(TriggerEmitter*, watermelonTriggerEmitter);
    FIELD(Toucher*, watermelonToucher);
    FIELD(SceneObject*, watermelonRight, watermelonLeft, watermelonJuice);
    FIELD(SoundGroup, watermelonSFX, eatSFX);

    void OnCreate() override {
        watermelonTriggerEmitter->OnEnter("CustomTag1", [this] {
            if (coconutDragger->IsDragging) Split();
        });
        coconutDragger->onDragEnded += [this] {
            Vec2 here = coconutDragger->object->WorldAt(), above = here - watermelonTriggerEmitter->object->WorldAt();
            if (!watermelonTriggerEmitter->object->IsShown() || Distance(here, coconutDragger->InitialPosition) < 0.3f) return;
            if (std::abs(above.x) < 1.1f && above.y > 0) Drop();
            else Answer(watermelonTriggerEmitter, "coconutDragger");
        };
        watermelonToucher->onPress += [this] {
            for (SceneObject* half : {watermelonLeft, watermelonRight}) half->Get<Picture>()->Become("watermelon-rind");
            eatSFX.Play();
            Win(0);
        };
    }

    // Let go above the melon, it hits it as well.
    Task<> Drop() {
        co_await MoveTo(coconutDragger, watermelonTriggerEmitter->object->WorldAt() + Vec2{0, 0.8f}, 0.3f).SetEase(Ease::InQuad);
        Split();
        coconutDragger->ResetPosition();
    }

    Task<> Split() {
        watermelonToucher->isActive = false;
        ReplaceWith(watermelonTriggerEmitter, watermelonToucher);
        watermelonSFX.Play();
        co_await Together(MoveLocalToX(watermelonRight, 1, 0.5f).From(), TurnTo(watermelonRight, 90, 0.5f).From().SetEase(Ease::OutBack),
                          MoveLocalToX(watermelonLeft, -1, 0.5f).From(), TurnTo(watermelonLeft, -90, 0.5f).From().SetEase(Ease::OutBack),
                          ScaleTo(watermelonJuice, 0, 0.5f).From());
        watermelonToucher->isActive = true;
    }
};
