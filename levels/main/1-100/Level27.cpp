// A van has lost a wheel. The big doughnut on its roof fits.
#include "game/play/Level.h"

class Level27 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, car, worriedDriver, happyDriver);
    FIELD(std::vector<Picture*>, draggingLines);
    FIELD(SoundGroup, carLoopSFX, carLoudLoopSFX, plopSFX);

    void OnCreate() override {
        carLoopSFX.Play();
        for (Picture* line : draggingLines) {
            MoveLocalBy(line, {0.5f, 0}, 2).SetLoops(FOREVER);
            FadeTo(line, 0, 2).SetLoops(FOREVER);
        }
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
            JumpBy(car, {0, 0}, 0.35f, 1, 0.45f).SetLoops(FOREVER);  // as hard as rubber, and as bouncy
            Say(happyDriver, "Boing! It b-b-bounces!");
            Win(1.5f);
        };
    }
};
