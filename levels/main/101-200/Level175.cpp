// A square that loses a corner has one more.
#include "game/play/Level.h"

class Level175 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(TriggerEmitter*, corner);
    FIELD(SceneObject*, paper, cut, teacher);
    FIELD(SoundGroup, snipSFX);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            if (number == 5) return Win(0);
            Answer(teacher, "poke");
            Fail(0);
        };
        corner->OnEnter("CustomTag1", [this] {   // who tries it, sees it
            corner->isActive = false;
            ReplaceWith(paper, cut);
            snipSFX.Play();
        });
    }
};
