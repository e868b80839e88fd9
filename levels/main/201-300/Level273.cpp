// A cry for help that is much too small.
#include "game/play/Level.h"

class Level273 : public MainLevelBase {
    FIELD(SceneObject*, _gateOpen, _gateClose, _helpTxt, _superKid, _kidSad, _kidHappy, _bullyScared, _bully);
    FIELD(TriggerEmitter*, _help);
    FIELD(Pincher*, cry);
    FIELD(SceneObject*, brute);
    FIELD(SoundGroup, _cryingSFX, _tikirtSFX, _trumpetSFX);

    void OnStart() override {
        _cryingSFX.Play();
        cry->onReleased += [this] {
            if (cry->object->scale.x > 1.2f) Say(brute, "Bigger! But I still can't hear it. Haha!");
        };
        _help->OnEnter("CustomTag1", [this](Collider& megaphone) {
            Hide(_help);
            ReplaceWith(_gateClose, _gateOpen);
            _tikirtSFX.Play();
            _trumpetSFX.Play();
            ReplaceWith(megaphone.object, _helpTxt);
            MoveToX(_superKid, 1.5f, 1).OnComplete([this] {
                ReplaceWith(_kidSad, _kidHappy);
                ReplaceWith(_bully, _bullyScared);
                Win(0);
            });
        });
    }
};
