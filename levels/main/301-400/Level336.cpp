// A scarecrow without a mouth. A banana has the right form for it.
#include "game/play/Level.h"

class Level336 : public MainLevelBase {
    FIELD(TriggerEmitter*, _man);
    FIELD(SceneObject*, _manSmile, mouth, friends, crow);
    FIELD(SoundGroup, _laughSFX, _sobSFX);

    void OnCreate() override {
        _man->OnEnter("Object", [this](Collider& banana) {
            ReplaceWith(banana.object, _manSmile);
            CheerUp();
        });
        _man->OnEnter("Object2", [this](Collider& thing) {   // he can't speak, so the crow does
            Say(crow, thing.object->name == "carrot" ? "He's got one of those already!" : thing.object->name == "cob" ? "A moustache? He's only three!" : "That's mine! And straw isn't ticklish.");
        });
    }

    // The wrong way up at first, which is even sadder than no mouth at all.
    Task<> CheerUp() {
        Win(3);
        Hide(friends);
        mouth->turn = 180;
        _sobSFX.Play();
        Say(crow, "Boo-hoo! Other way up!");
        co_await Seconds(1.3f);
        co_await TurnTo(mouth, 0, 0.4f).SetEase(Ease::OutBack);
        _laughSFX.Play();
        Show(friends);
    }
};
