// A bar of chocolate that shows one row and one column. The rest was in the paper, until Tarvo found it. Whoever knows the
// number may look inside.
#include "game/play/Level.h"

class Level499 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(Dragger*, wrapper);
    FIELD(SceneObject*, nothingLeft, granny, cat);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(SoundGroup, paperSFX);

    bool _mayLook = false;

    void OnStart() override {
        wrapper->onDrag += [this] {
            if (_mayLook) return Unwrap();
            if (numberKeyboard->inputText->text == "25") {       // who needs a tick?
                Hide(numberKeyboard);
                return Unwrap();
            }
            if (wrapper->WayFromHome() < 0.3f) return;
            wrapper->CancelDrag(true);
            tarvo->ShowMood("screaming", 1.5f);
            Say(tarvo, "NOOO! Don't look inside!");
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 25) {
                Say(tarvo, Excuse(number));
                Fail(0);
                return;
            }
            _mayLook = true;
            Hide(numberKeyboard);
            AnswerLater(wrapper);
            Say(tarvo, "25! Right! All there! NO need to look!");
            ShakePlace(wrapper, 6, {0.03f, 0.03f});
            WaitAndDo(2.4f, [this] {
                if (!IsOver) Answer(cat, "poke");
            });
            WaitAndDo(6, [this] { Unwrap(); });  // it was only held by his hopes
        };
        wrapper->Get<Toucher>()->onClick += [this] { if (_mayLook) Unwrap(); };
    }

    static const char* Excuse(int number) {
        if (number == 9) return "Nine! Right! Nothing is missing!";
        if (number == 16) return "Sixteen? That's what I ATE! … I mean: no.";
        if (number > 25) return "So many? I'd have a tummy ache!";
        return number > 19 ? "Warm! … I mean: COLD!" : "Perhaps. But DON'T look inside!";
    }

    void Unwrap() {
        if (IsOver || !wrapper->isActive) return;
        wrapper->CancelDrag(false);
        wrapper->isActive = false;
        paperSFX.Play();
        Show(nothingLeft);
        Tweens::Kill(wrapper);
        MoveBy(wrapper, {0.6f, -7}, 1).SetEase(Ease::InBack);
        tarvo->PlayAnim("chocolate_face");
        Win(5);
        FindTheThief();
    }

    Task<> FindTheThief() {
        co_await Seconds(0.9f);
        Show(granny);
        co_await MoveBy(granny, {0, -2}, 0.4f).From().SetEase(Ease::OutBack);
        Say(granny, "WHO was that?");
        co_await Seconds(1.2f);
        Say(tarvo, "The CAT!");
        co_await Seconds(1.1f);
        Say(cat, "That makes TWO fish.");
    }
};
