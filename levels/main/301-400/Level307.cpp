// A typewriter with a gap among its keys. Which letter has run away is what its key says, in each language. Until it's back
// it is missing in the question, too.
#include "game/play/Level.h"

class Level307 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);
    FIELD(TriggerEmitter*, gap);
    FIELD(CharacterAnimController*, granny);
    FIELD(Text*, sheet, letter, smallLetter);
    FIELD(SceneObject*, runaway, coil, cake);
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

    std::string FormatQuestion(const std::string& text) override {
        std::string shown = text;
        if (IsOver) return shown;
        for (const std::string& kind : {letter->Plain(), smallLetter->Plain()})
            for (size_t at; (at = shown.find(kind)) != std::string::npos;) shown.replace(at, kind.size(), "_");
        return shown;
    }

    Task<> WriteOn() {
        co_await Seconds(1.3f);
        sheet->Set("Send cake!");
        Say(granny, "I thought so.");
        co_await Seconds(0.5f);
        Show(cake);
        JumpTo(cake, {1.3f, 2.15f}, 0.4f, 1, 0.6f);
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
        Win(3.2f);
        UpdateQuestion();                        // complete again
        WriteOn();
    }
};
