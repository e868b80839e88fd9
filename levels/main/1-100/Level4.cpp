// The button of the stove works only when nothing lies on it, and a cat does.
#include "game/play/Level.h"

class Level4 : public MainLevelBase {
    FIELD(TriggerEmitter*, buttonTriggerEmitter);
    FIELD(Toucher*, buttonToucher);
    FIELD(SceneObject*, danger);
    FIELD(SoundGroup, kettleSFX, clickSFX);

    Sound _kettle;

    void OnCreate() override {
        _kettle = kettleSFX.Start();
        buttonTriggerEmitter->OnEnter("CustomTag1", [this] { buttonToucher->isActive = false; });
        buttonTriggerEmitter->OnExit("CustomTag1", [this] { buttonToucher->isActive = true; });
        buttonToucher->onClick += [this] {
            buttonToucher->isActive = false;
            Hide(danger);
            _kettle.Stop();
            clickSFX.Play();
            Win(1);
        };
    }
};
