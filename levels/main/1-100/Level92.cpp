// A plant is thirsty, and the water runs right above it, in a pipe.
#include "game/play/Level.h"

class Level92 : public MainLevelBase {
    FIELD(Toucher*, _cupboard);
    FIELD(TriggerEmitter*, _pipe);
    FIELD(SceneObject*, _crack, _openCupboard, _wrench);
    FIELD(SceneObject*, limpPlant, freshPlant);
    FIELD(SoundGroup, cupboardSFX, pipeSFX);

    void OnCreate() override {
        _cupboard->onClick += [this] {
            _cupboard->isActive = false;
            Show(_openCupboard);
            cupboardSFX.Play();
        };
        _pipe->onTriggerEnter2D += [this](Collider&) {
            Hide(_wrench);
            Show(_crack);
            ReplaceWith(limpPlant, freshPlant);
            pipeSFX.Play();
            Win(1);
        };
    }
};
