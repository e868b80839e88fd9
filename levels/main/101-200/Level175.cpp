// A square that loses a corner has one more.
#include "game/play/Level.h"

class Level175 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(TriggerEmitter*, corner);
    FIELD(Toucher*, line);
    FIELD(SceneObject*, paper, cut, piece, cake);
    FIELD(CharacterAnimController*, teacher);
    FIELD(std::vector<SceneObject*>, rounder);
    FIELD(Vec2, hatPlace);
    FIELD(SoundGroup, snipSFX);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            bool isCut = cut->IsShown(), isWithHat = isCut && number == 8;
            if (number == 5 || isWithHat) {
                Say(teacher, isWithHat ? "With my hat? Eight! And if we go on …" : "Right! And if we go on …");
                GoOn();
                return;
            }
            if (isCut && number == 3) Say(teacher, "Three? That's only my hat!");
            else if (number == 3) Say(teacher, "Three? Are you sure?");
            else if (number == 4) Say(teacher, "Four? Then what did I cut off?");
            else Answer(teacher, "poke");
            Fail(0);
        };
        corner->OnEnter("CustomTag1", [this] { Cut(); });   // who tries it, sees it
        line->onRelease += [this] { Cut(); };                // a finger cuts, too
    }

    void Cut() {
        if (!corner->isActive) return;
        corner->isActive = false;
        Hide(line);
        ReplaceWith(paper, cut);
        AnswerLater(teacher);
        snipSFX.Play();
        Show(piece);                             // it makes a fine hat
        TurnTo(piece, 45, 0.6f);
        JumpTo(piece, hatPlace, 0.5f, 1, 0.6f);
    }

    Task<> GoOn() {                              // she can't stop cutting
        Win(4.2f);
        Cut();                                   // who knew it sees it, too
        SceneObject* last = cut;
        for (SceneObject* next : rounder) {
            co_await Seconds(1);
            ReplaceWith(std::exchange(last, next), next);
            snipSFX.Play();
        }
        Say(teacher, "Oh. Now it has none!");
        co_await Seconds(1);
        Show(cake);                              // what's round is a plate
        teacher->PlayAnim("cheering");
    }
};
