// Clouds in front of the sun, and one of them is a sheep.
#include "game/play/Level.h"

class Level310 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sun);
    FIELD(SceneObject*, _bud, _bloomed, bee);
    FIELD(int, _coveringClouds) = 4;

    void OnCreate() override {
        // Those that cover it at the start are counted already.
        _sun->OnExit("CustomTag1", [this] {
            if (--_coveringClouds != 0) return;
            ReplaceWith(_bud, _bloomed);
            Tweens::Kill(bee);
            MoveTo(bee, _bloomed->WorldAt() + Vec2{0, 0.5f}, 0.7f);
            Say(bee, "Open at last! A table for one!");
            Win(1.3f);
        });
        WaitAndDo(0.1f, [this] {
            _sun->OnEnter("CustomTag1", [this] { _coveringClouds = std::min(4, _coveringClouds + 1); });
        });
    }
};
