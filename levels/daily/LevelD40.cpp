// He stands on air and doesn't fall, because it's a film, and nobody has pressed play. The button lies beyond the picture.
#include "game/play/Level.h"

class LevelD40 : public MainLevelBase {
    FIELD(Pincher*, scenePincher);
    FIELD(Toucher*, playerToucher);
    FIELD(SceneObject*, playButtonView, pauseButtonView, manHappy, manFalling, animatingClauds, staticClauds, fly);
    FIELD(SoundGroup, shrinkSFX, playSFX, fallSFX);

    void OnStart() override {
        playerToucher->isActive = false;
        scenePincher->onPinch += [this](float pinch) {
            if (pinch > 0.5f || !scenePincher->isActive) return;  // the rest goes by itself
            shrinkSFX.Play();
            scenePincher->isActive = false;
            playerToucher->isActive = true;
            ScaleTo(scenePincher, scenePincher->scaleMin, 0.25f);
        };
        scenePincher->onReleased += [this] {
            if (!scenePincher->isActive || scenePincher->object->scale.x > 0.98f) return;
            ScaleTo(scenePincher, 1, 0.3f).SetEase(Ease::OutBack);
            Answer(fly, "scenePincher");
        };
        playerToucher->onClick += [this] {
            playerToucher->isActive = false;
            playSFX.Play();
            fallSFX.Play(0.3f);
            ReplaceWith(playButtonView, pauseButtonView);
            ReplaceWith(manHappy, manFalling);
            ReplaceWith(staticClauds, animatingClauds);
            MoveLocalBy(manFalling, {0, -5}, 1.4f).SetEase(Ease::InQuad);
            Win(1);
        };
    }
};
