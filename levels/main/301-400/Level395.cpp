// A dog who has buried his bone too well, and a mole on holiday.
#include "game/play/Level.h"

class Level395 : public MainLevelBase {
    FIELD(TriggerEmitter*, _groundBump, _dog);
    FIELD(SceneObject*, _hole, _dogHappy, _boyCrying, _boyHappy, digger, restedMole);
    FIELD(SoundGroup, _barkSFX, _digSFX, _loveSFX);

    void OnCreate() override {
        _barkSFX.Play();
        _groundBump->OnEnter("CustomTag1", [this](Collider& mole) {
            _digSFX.Play();
            Hide(mole.object);
            ReplaceWith(_groundBump, _hole);
        });
        _dog->OnEnter("CustomTag2", [this](Collider& bone) {
            Hide(bone.object);
            ReplaceWith(_dog, _dogHappy);
            ReplaceWith(_boyCrying, _boyHappy);
            ReplaceWith(digger, restedMole);
            _loveSFX.Play();
            Win(0);
        });
    }
};
