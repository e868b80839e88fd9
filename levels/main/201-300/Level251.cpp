// A car races towards a cliff. There is one thing that even this driver respects, and it has to be red.
#include "game/play/Level.h"

class Level251 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(Dragger*, log, rope);
    FIELD(SceneObject*, car, carTarget, explosionFx, greenLight, snail);
    FIELD(SoundGroup, throttleSFX, crashSFX, pushSFX, switchSFX);

    Task<> _race;
    Sound throttleSoundResult;
    bool _hasRamp = false, _isInTheAir = false;
    float _patience = 10.5f;                     // time to read the question, and to wonder at a green light

    void OnCreate() override {
        _race = Race();
        snapper->isActive = false;               // as long as it shows green
        snapper->Get<Dragger>()->onDragEnded += [this] { PutDownLight(); };
        snapper->onSnapped += [this](TriggerEmitter*) {
            if (IsOver) return;
            if (_isInTheAir) return Say(snapper, "RED! … Too late.");
            _race.Cancel();
            Tweens::Kill(car);
            throttleSoundResult.Stop();
            pushSFX.Play();
            Say(car, "Red?! All right, all right.");
            Overtake();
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

    void PutDownLight() {
        if (IsOver || snapper->isActive) return;
        _patience = std::max(_patience, 5.0f);   // he is on the right way
        if (snapper->object->WorldAt().y < 0.3f) return Say(car, "Green! Even faster!");
        snapper->isActive = true;                // a tap, even one that slipped
        Hide(greenLight);
        switchSFX.Play();
        Say(snapper, "RED.");
    }

    Task<> Overtake() {
        Win(3.2f);
        co_await Seconds(0.9f);
        MoveToX(snail, -0.35f, 2).SetEase(Ease::Linear);
        co_await Seconds(0.8f);
        Say(snail, "Coming through!");
    }

    // A bridge over the canyon is a ramp, too.
    static bool IsOnRoad(Dragger* thing) { return thing->object->WorldAt().y < 0.2f; }

    Task<> Race() {
        for (; _patience > 0 || snapper->Get<Dragger>()->IsDragging; _patience -= 0.1f) co_await Seconds(0.1f);
        throttleSoundResult = throttleSFX.Start();
        co_await Seconds(0.5f);
        if (snapper->isActive) Say(car, "A red light? On a SHELF?");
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
