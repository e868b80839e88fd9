// A typewriter with a gap among its keys. Which letter has run away is what its key says, in each language. Until it's back
// it is missing in the question, too.
#include "game/play/Level.h"

class Level307 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);
    FIELD(CharacterAnimController*, granny);
    FIELD(Text*, sheet, letter, smallLetter);
    FIELD(SceneObject*, gap, runaway, coil, cake);
    FIELD(Toucher*, key);
    FIELD(SoundGroup, _hopSFX, clackSFX);

    Task<> _hops;

    void OnCreate() override {
        letterKeyboard->onSubmit += [this](const std::string& text) {
            if (text.empty()) return;
            std::string typed = letterKeyboard->inputText->Plain();
            if (typed == letter->Plain() || key->object->IsShown()) return Bounce();
            Say(granny, "Dea{letter} G{letter}andma? Who's that?", {{"letter", typed}});
            Fail(0);
        };
        runaway->Get<Dragger>()->onDragStarted += [this] { Tweens::Kill(runaway); };
        runaway->Get<Dragger>()->onDragEnded += [this] {
            Vec2 at = runaway->WorldAt();
            if (at.x < 1.6f || at.y < 0.4f) Return();    // among the keys, on the sheet, in the question: it knows its place
            else if (!key->object->IsShown()) Bounce();  // a tap, or a pull off her bun
        };
        key->onPress += [this] { Return(); };
    }

    // The letter of the keyboard, pulled to the gap, or typed and then wanted there.
    void OnFrame() override {
        for (auto& touch : Input::Touches())
            if (touch.phase == TouchPhase::Ended && Distance(touch.at, gap->WorldAt()) < 0.4f && letterKeyboard->inputText->Plain() == letter->Plain()) Bounce();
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

    // It comes when it's called, but keys sit on springs: somebody has to press it down. In the end it gets tired.
    void Bounce() {
        if (IsOver) return;
        if (key->object->IsShown()) return Return();
        Show(key);
        runaway->Get<Dragger>()->CancelDrag(false);
        runaway->Get<Dragger>()->isActive = false;
        Tweens::Kill(runaway);
        ScaleTo(runaway, 1, 0.6f);
        for (auto* part : runaway->GetInParts<Drawable>()) part->order += 10;
        _hops = Hop();
    }

    Task<> Hop() {
        Vec2 home = gap->WorldAt();
        co_await JumpTo(runaway, home, 0.6f, 1, 0.6f);
        Say(granny, "Catch it!");
        for (int hop = 0; hop < 7; ++hop) {
            _hopSFX.Play();
            TurnBy(runaway, 360, 0.9f);
            co_await JumpTo(runaway, home, 1.1f, 1, 0.9f);
        }
        Return();
    }

    void Return() {
        if (IsOver) return;
        _hops.Cancel();
        runaway->Get<Dragger>()->CancelDrag(false);
        runaway->Get<Dragger>()->isActive = false;
        Tweens::Kill(runaway);
        Hide(key);
        Hide(coil);
        clackSFX.Play();
        runaway->turn = 0;
        MoveTo(runaway, gap->WorldAt(), 0.1f);
        ScaleTo(runaway, 1, 0.1f);
        sheet->Set("Dear Grandma");
        granny->PlayAnim("happy");
        Say(granny, "That's me!");
        Win(3.2f);
        UpdateQuestion();                        // complete again
        WriteOn();
    }
};
