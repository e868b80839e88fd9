// A car races towards a cliff. There is one thing that even this driver respects.
#include "game/play/Level.h"

class Level251 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(Dragger*, log, rope);
    FIELD(SceneObject*, car, carTarget, explosionFx);
    FIELD(SoundGroup, throttleSFX, crashSFX, pushSFX);

    Task<> _race;
    Sound throttleSoundResult;
    bool _hasRamp = false, _isInTheAir = false;

    void OnCreate() override {
        _race = Race();
        snapper->onSnapped += [this](TriggerEmitter*) {
            if (IsOver) return;
            if (_isInTheAir) return Say(snapper, "RED! … Too late.");
            _race.Cancel();
            Tweens::Kill(car);
            throttleSoundResult.Stop();
            pushSFX.Play();
            Say(car, "Red?! All right, all right.");
            Win(1.2f);
        };
        log->onDragEnded += [this] {
            if (!IsOnRoad(log)) return;
            log->isActive = false;
            MoveTo(log, {-0.35f, -1.05f}, 0.2f);
            _hasRamp = true;
            Answer(car, "log");
        };
        rope->onDragEnded += [this] {
            if (!IsOnRoad(rope)) return;
            rope->isActive = false;
            MoveTo(rope, {0.1f, -0.75f}, 0.2f);
            Answer(car, "rope");
        };
    }

    static bool IsOnRoad(Dragger* thing) { return thing->object->WorldAt().y < 0.2f && thing->object->WorldAt().x < 1.4f; }

    Task<> Race() {
        WaitAndDo(4.3f, [this] {
            if (!IsOver) throttleSoundResult = throttleSFX.Start();
        });
        co_await Seconds(4.8f);                  // time to read the question
        if (_hasRamp) {                          // he takes it, and flies a bit further
            co_await MoveToX(car, -1.2f, 0.2f);
            _isInTheAir = true;
            TurnTo(car, 25, 0.2f);
            WaitAndDo(0.6f, [this] { TurnTo(car, -40, 0.5f); });
            co_await JumpTo(car, carTarget->WorldAt(), 2.4f, 1, 1.3f);
        } else {
            co_await MoveToX(car, 0.7f, 0.7f).SetEase(Ease::InQuad);
            _isInTheAir = true;                  // past the post and over the edge
            TurnTo(car, -60, 0.5f);
            MoveToX(car, carTarget->WorldAt().x, 0.5f).SetEase(Ease::OutQuad);
            co_await MoveToY(car, carTarget->WorldAt().y, 0.5f).SetEase(Ease::InQuad);
        }
        Show(explosionFx);
        throttleSoundResult.Stop();
        crashSFX.Play();
        Fail(1);
    }
};
