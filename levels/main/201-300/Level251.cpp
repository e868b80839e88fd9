// A car races towards a cliff. There is one thing that even this driver respects.
#include "game/play/Level.h"

class Level251 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, car, carTarget, explosionFx);
    FIELD(SoundGroup, throttleSFX, crashSFX, pushSFX);

    Task<> _race;
    Sound throttleSoundResult;

    void OnCreate() override {
        _race = Race();
        snapper->onSnapped += [this](TriggerEmitter*) {
            if (IsOver) return;
            _race.Cancel();
            Tweens::Kill(car);
            throttleSoundResult.Stop();
            pushSFX.Play();
            Say(car, "Red?! …All right, all right.");
            Win(1);
        };
    }

    Task<> Race() {
        WaitAndDo(3, [this] {
            if (!IsOver) throttleSoundResult = throttleSFX.Start();
        });
        co_await Seconds(3.5f);                  // time to read the question
        TurnTo(car, -40, 0.6f);
        co_await MoveTo(car, carTarget->WorldAt(), 1);
        Show(explosionFx);
        throttleSoundResult.Stop();
        crashSFX.Play();
        Fail(1);
    }
};
