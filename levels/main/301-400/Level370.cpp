// Somebody has drunk too much lemonade. Of all the buttons in the room only one helps, and it sits in the middle of him.
#include "game/play/Level.h"

class Level370 : public MainLevelBase {
    FIELD(Toucher*, buttonToucher);
    FIELD(SceneObject*, danger);
    FIELD(TarvoAnimController*, _drinker);
    FIELD(SoundGroup, _bubbleSFX, _switchSFX);

    Sound _bubbles;

    void OnCreate() override {
        _bubbles = _bubbleSFX.Start();
        buttonToucher->onClick += [this] {
            buttonToucher->isActive = false;
            _bubbles.Stop();
            _switchSFX.Play();
            Hide(danger);
            _drinker->PlayAnim("relieved");
            Say(_drinker, "BUUUURP!");
            Win(1);
        };
    }
};
