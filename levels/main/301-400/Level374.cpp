// One scoop each, but nobody has said how big.
#include "game/play/Level.h"

class Level374 : public MainLevelBase {
    FIELD(TriggerEmitter*, _icecreamBox);
    FIELD(SceneObject*, _happyGirl, _sadGirl, _happyBoy, _sadBoy);
    FIELD(std::vector<SceneObject*>, _wafers);  // don't grow
    FIELD(CharacterAnimController*, _mum);
    FIELD(SoundGroup, _stickySFX);

    int count = 0;

    void OnCreate() override {
        _icecreamBox->OnEnter("CustomTag1", [this](Collider& cone) { Dip(*cone.object, _sadGirl, _happyGirl); });
        _icecreamBox->OnEnter("CustomTag2", [this](Collider& cone) { Dip(*cone.object, _sadBoy, _happyBoy); });
    }

    void Dip(SceneObject& cone, SceneObject* sad, SceneObject* happy) {
        if (cone.scale.x >= 1) return;
        float scale = std::round(cone.scale.x * 10 + 2) / 10;
        cone.scale = {scale, scale};
        for (SceneObject* wafer : _wafers)
            if (wafer->IsInside(&cone)) wafer->scale = {1 / scale, 1 / scale};
        _stickySFX.Play();
        if (scale < 1) return;
        ReplaceWith(sad, happy);
        if (++count < 2) return;
        _mum->PlayAnim("surprised");
        Say(_mum, "That IS one scoop …");
        Win(0);
    }
};
