// A man who doesn't get up as long as everything is within reach.
#include "game/play/Level.h"

class Level262 : public MainLevelBase {
    FIELD(TriggerEmitter*, manTE);
    FIELD(Dragger*, glassDragger);
    FIELD(SceneObject*, _lazy, _up, sunbather);
    FIELD(SoundGroup, _fanSFX);

    Sound fanLoopResult;

    void OnCreate() override {
        fanLoopResult = _fanSFX.Start();
        manTE->OnExit("CustomTag1", [this] {
            if (!glassDragger->isActive) Say(_lazy, "Phew! Hot! But I have my drink.");
            glassDragger->isActive = true;
            AnswerLater(glassDragger);
        });
        manTE->OnEnter("CustomTag1", [this] {
            if (std::exchange(glassDragger->isActive, false)) Say(_lazy, "Ahh! There it is again.");
        });
        manTE->OnExit("CustomTag2", [this] {
            ReplaceWith(_lazy, _up);
            glassDragger->CancelDrag(false);
            MoveTo(glassDragger, {2.1f, -2.5f}, 0.5f).SetEase(Ease::InQuad);
            MoveBy(sunbather, {1.5f, -0.8f}, 1.2f).SetEase(Ease::OutSine);
            Win(1.5f);
        });
    }
};
