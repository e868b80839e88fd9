// A man who doesn't get up as long as everything is within reach.
#include "game/play/Level.h"

class Level262 : public MainLevelBase {
    FIELD(TriggerEmitter*, manTE);
    FIELD(Dragger*, glassDragger);
    FIELD(SceneObject*, _lazy, _up, sunbather, sweat, crab);
    FIELD(SoundGroup, _fanSFX);

    Sound fanLoopResult;

    void OnCreate() override {
        fanLoopResult = _fanSFX.Start();
        manTE->OnExit("CustomTag1", [this] {
            if (!glassDragger->isActive) Say(_lazy, "Phew! Now my hands are getting slippery!");
            Show(sweat);
            glassDragger->isActive = true;
            AnswerLater(glassDragger);
        });
        manTE->OnEnter("CustomTag1", [this] {
            if (std::exchange(glassDragger->isActive, false)) Say(_lazy, "Ahh! There it is again.");
            Hide(sweat);
        });
        glassDragger->onDragEnded += [this] {
            if (!IsOver && Distance(glassDragger->object->WorldAt(), glassDragger->InitialPosition) > 0.3f)
                Say(_lazy, "Ha! I can still reach it!");
        };
        manTE->OnExit("CustomTag2", [this] {
            Hide(sweat);
            ReplaceWith(_lazy, _up);
            glassDragger->CancelDrag(false);
            MoveTo(glassDragger, {2.1f, -2.5f}, 0.5f).SetEase(Ease::InQuad);
            MoveBy(sunbather, {1.5f, -0.8f}, 1.2f).SetEase(Ease::OutSine);
            TakeHisPlace();
        });
    }

    Task<> TakeHisPlace() {
        Win(3);
        co_await Seconds(0.9f);
        crab->Get<Dragger>()->isActive = false;
        co_await JumpTo(crab, {-0.95f, -1.95f}, 1.2f, 1, 0.8f);
        Say(crab, "At last!");
    }
};
