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
        buttonTriggerEmitter->onTriggerEnter2D += [this](Collider& other) {
            if (other.HasTag("CustomTag1")) buttonToucher->isActive = false;
        };
        buttonTriggerEmitter->onTriggerExit2D += [this](Collider& other) {
            if (other.HasTag("CustomTag1")) buttonToucher->isActive = true;
        };
        buttonToucher->onClick += [this] {
            buttonToucher->isActive = false;
            Hide(danger);
            _kettle.Stop();
            clickSFX.Play();
            Win(1);
        };
    }
};
