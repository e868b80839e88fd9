// A typewriter with a gap among its keys. Which letter has run away is what its key says, in each language.
#include "game/play/Level.h"

class Level307 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);
    FIELD(TriggerEmitter*, gap);
    FIELD(CharacterAnimController*, granny);
    FIELD(Text*, sheet, letter);
    FIELD(SceneObject*, runaway, coil);
    FIELD(SoundGroup, _hopSFX);

    void OnCreate() override {
        letterKeyboard->onSubmit += [this](const std::string& text) {
            if (text.empty()) return;
            std::string typed = letterKeyboard->inputText->Plain();
            if (typed == letter->Plain()) return Return();
            Say(granny, "Dea{letter} G{letter}andma? Who's that?", {{"letter", typed}});
            Fail(0);
        };
        runaway->Get<Dragger>()->onDragStarted += [this] { Tweens::Kill(runaway); };
        gap->OnEnter("CustomTag1", [this] { Return(); });   // caught
    }

    void Return() {
        if (IsOver) return;
        runaway->Get<Dragger>()->CancelDrag(false);
        runaway->Get<Dragger>()->isActive = false;
        Tweens::Kill(runaway);
        Hide(coil);
        _hopSFX.Play();
        JumpTo(runaway, gap->object->WorldAt(), 0.6f, 1, 0.6f);
        ScaleTo(runaway, 1, 0.6f);
        for (auto* part : runaway->GetInParts<Drawable>()) part->order += 10;
        sheet->Set("Dear Grandma");
        granny->PlayAnim("happy");
        Say(granny, "That's me!");
        Win(0.8f);
    }
};
