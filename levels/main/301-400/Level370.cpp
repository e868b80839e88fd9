// Somebody has drunk too much lemonade. Of all the buttons in the room only one helps, and it sits in the middle of him.
#include "game/play/Level.h"

class Level370 : public MainLevelBase {
    FIELD(Toucher*, buttonToucher);
    FIELD(SceneObject*, danger, wall);
    FIELD(TarvoAnimController*, _drinker);
    FIELD(std::vector<SceneObject*>, loose);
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
            Win(2.8f);
            for (SceneObject* thing : loose) {       // it's a draughty one
                float side = thing->WorldAt().x < 0 ? -1 : 1;
                JumpBy(thing, {side * 3, 1.5f}, 1, 1, 1);
                TurnBy(thing, side * -600, 1);
            }
            WaitAndDo(1.4f, [this] { Say(wall, "Bless you!"); });
        };
    }
};
