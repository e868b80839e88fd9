// A square that loses a corner has one more.
#include "game/play/Level.h"

class Level175 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(TriggerEmitter*, corner);
    FIELD(Swiper*, line);
    FIELD(SceneObject*, paper, cut, teacher);
    FIELD(SoundGroup, snipSFX);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            if (number == 5) {
                Cut();                           // who knew it sees it, too
                return Win(0);
            }
            Answer(teacher, "poke");
            Fail(0);
        };
        corner->OnEnter("CustomTag1", [this] { Cut(); });   // who tries it, sees it
        line->onSwiped += [this] { Cut(); };                 // a finger cuts, too
    }

    void Cut() {
        if (!corner->isActive) return;
        corner->isActive = false;
        Hide(line);
        ReplaceWith(paper, cut);
        AnswerLater(teacher);
        snipSFX.Play();
    }
};
