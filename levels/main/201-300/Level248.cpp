// A girl who can't sleep in so much light. The open door hides the switch.
#include "game/play/Level.h"

class Level248 : public MainLevelBase {
    FIELD(Toucher*, _door, _switch);
    FIELD(SceneObject*, _overlay, _doorOpenPiece, glow, owlEyes);
    FIELD(std::vector<SceneObject*>, _mirsaEyes);
    FIELD(SoundGroup, _doorCloseSFX, switchSFX, sighSFX);

    void OnStart() override {
        _door->onPress += [this] {
            ReplaceWith(_door, _doorOpenPiece);
            _doorCloseSFX.Play();
        };
        _switch->onPress += [this] { Darken(); };
    }

    Task<> Darken() {
        _switch->isActive = false;
        ReplaceWith(glow, _overlay);
        ReplaceWith(_mirsaEyes[0], _mirsaEyes[1]);
        Win(2.8f);
        switchSFX.Play();
        co_await Seconds(0.5f);
        sighSFX.Play();
        co_await Seconds(0.7f);
        Say(owlEyes, "Good morning! Who wants to play?");
    }
};
