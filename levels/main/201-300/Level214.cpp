// A cat with an empty bowl, and a very well painted fish.
#include "game/play/Level.h"

class Level214 : public MainLevelBase {
    FIELD(TriggerEmitter*, _tomHead, bowl);
    FIELD(SceneObject*, _tomHead2);
    FIELD(SoundGroup, _meowSFX, _eatSFX);

    void OnStart() override {
        _meowSFX.Play();
        for (TriggerEmitter* place : {_tomHead, bowl}) {
            place->OnEnter("CustomTag1", [this](Collider& food) {
                if (IsOver) return;
                Hide(food.object);
                ReplaceWith(_tomHead, _tomHead2);
                _eatSFX.Play();
                Win(0.5f);
            });
        }
    }
};
