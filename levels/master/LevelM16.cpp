// Counting sheep in a picture. Some only show when it is big, and some when it is small.
#include "game/play/Level.h"

class LevelM16 : public MainLevelBase {
    FIELD(Pincher*, pincher);
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(std::vector<SceneObject*>, outlines);
    FIELD(SceneObject*, flock, shepherd);
    FIELD(SoundGroup, foundSFX, sheepSFX);

    bool zoomInDone = false, zoomOutDone = false;
    double _tappedAt = -1, _pinchedAt = -1;

    void OnStart() override {
        for (auto* outline : outlines) Hide(outline);
        pincher->object->GetOrAdd<Toucher>()->onClick += [this] { Tap(); };
        pincher->onPinch += [this](float value) {
            _pinchedAt = Time::now;
            if (value > 0.6f && !std::exchange(zoomInDone, true)) {
                ShowAll(outlines);
                foundSFX.Play();
            }
            if (value < 0.2f && !std::exchange(zoomOutDone, true)) sheepSFX.Play();
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 18) {
                Say(flock->Part(2), "Baa! Some of us hide! Come closer, then step back!");
                Fail(2);
                return;
            }
            sheepSFX.Play();
            for (auto* sheep : flock->Parts()) JumpBy(sheep, {}, 0.25f, 4, 1.5f).SetDelay(Random::Range(0.f, 0.3f));
            Show(shepherd);                      // he has counted along
            Win(1);
        };
    }

    // Two quick taps do what two fingers do: first closer, then as far back as it goes.
    void Tap() {
        bool isSecond = Time::now - std::exchange(_tappedAt, Time::now) < 0.4;
        if (!isSecond || Time::now - _pinchedAt < 0.5) return;
        bool isNear = pincher->object->scale.x > 1.1f;
        ScaleTo(pincher, isNear ? pincher->scaleMin : pincher->scaleMax, 0.3f);
        pincher->onPinch(isNear ? 0 : 1);
    }
};
