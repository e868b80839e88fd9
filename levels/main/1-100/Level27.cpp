// A van has lost a wheel. The big doughnut on its roof fits.
#include "game/play/Level.h"

class Level27 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, car, worriedDriver, happyDriver);
    FIELD(std::vector<Picture*>, draggingLines);
    FIELD(std::vector<SceneObject*>, bushes);
    FIELD(SoundGroup, carLoopSFX, carLoudLoopSFX, plopSFX);

    void OnCreate() override {
        carLoopSFX.Play();
        for (Picture* line : draggingLines) {
            MoveLocalBy(line, {0.5f, 0}, 2).SetLoops(FOREVER);
            FadeTo(line, 0, 2).SetLoops(FOREVER);
        }
        for (SceneObject* bush : bushes) DriveBy(bush);
        snapper->onSnapped += [this](TriggerEmitter*) {
            plopSFX.Play();
            carLoopSFX.StopAll();
            carLoudLoopSFX.Play();
            for (Picture* line : draggingLines) {
                Tweens::Kill(line);
                Hide(line);
            }
            car->turn = 0;
            ReplaceWith(worriedDriver, happyDriver);
            TurnBy(snapper, 360, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Add);
            Win(1.5f);
        };
    }

    void DriveBy(SceneObject* bush) {
        constexpr float END = 6;                 // a tree that stands there is out of sight in a wide window, too
        auto drive = [bush] { return MoveLocalToX(bush, END, 0.5f).SetSpeedBased().SetEase(Ease::Linear); };
        drive().OnComplete([bush, drive] {
            bush->SetWorldAt({-END, bush->WorldAt().y});
            drive().SetLoops(FOREVER);
        });
    }
};
