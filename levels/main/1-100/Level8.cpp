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
        watermelonToucher->onPress += [this] {
            for (SceneObject* half : {watermelonLeft, watermelonRight}) half->Get<Picture>()->Become("watermelon-rind");
            eatSFX.Play();
            Win(0);
        };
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
