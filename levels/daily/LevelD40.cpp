// He stands on air and doesn't fall, because it's a film, and nobody has pressed play. The button lies beyond the picture.
#include "game/play/Level.h"

class LevelD40 : public MainLevelBase {
    FIELD(Pincher*, scenePincher);
    FIELD(Toucher*, playerToucher);
    FIELD(SceneObject*, playButtonView, pauseButtonView, manHappy, manFalling, animatingClauds, staticClauds, fly, mattress);
    FIELD(SoundGroup, shrinkSFX, playSFX, fallSFX, boingSFX);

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
            Show(mattress);
            MoveLocalBy(manFalling, {0, -4.3f}, 1).SetEase(Ease::InQuad).SetLoops(FOREVER, Loop::Yoyo);
            WaitAndDo(1, [this] {
                boingSFX.Play();
                Hide(animatingClauds);
                Show(staticClauds);
            });
            WaitAndDo(2.1f, [this] { Say(fly, "Bzz! Best film of the year!"); });
            Win(3.8f);
        };
    }
};
