// The number is still on the board, below the writing that a sponge can rub away. An owl sits on its
// last digit.
#include "game/play/Level.h"

class Level17 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(TriggerEmitter*, hiddenText);
    FIELD(Text*, hiddenNumber);
    FIELD(Dragger*, owl);                    // sees who is guessing
    FIELD(SceneObject*, perch, sponge, phone);
    FIELD(SoundGroup, hintSFX, ringSFX);

    bool _canPass = false;

    void OnCreate() override {
        hiddenText->onTriggerEnter2D += [this](Collider& other) {
            if (other.object != sponge) return;
            hiddenText->isActive = false;
            FadeTo(hiddenText->Get<Text>(), 0, 0.5f);
            Show(hiddenNumber);
            FadeTo(hiddenNumber, 0, 0.5f).From();
            _canPass = true;
            AnswerLater(owl);
            hintSFX.Play();
        };
        owl->onDragEnded += [this] {
            if (owl->WayFromHome() < 0.4f) return;
            owl->isActive = false;
            MoveTo(owl, perch->WorldAt(), 0.5f).SetEase(Ease::InOutSine);
            Answer(owl, "perch");
        };
        numberKeyboard->onSubmit += [this](int number) {
            std::string typed = std::to_string(number);
            bool isRight = typed.ends_with(hiddenNumber->text);  // perhaps typed anew, after what was nearly right
            if (_canPass && !isRight && hiddenNumber->text.find(typed) != std::string::npos) {
                Answer(owl, "hiddenText");           // all that can be seen beside it, or a digit got lost
                return;
            }
            if (_canPass && isRight) {
                Call();
                return;
            }
            Answer(owl, isRight ? "hiddenNumber" : "numberKeyboard");
            Fail(0);
        };
    }

    // It was the owl's telephone number.
    Task<> Call() {
        Win(3);
        Show(phone);
        ScaleTo(phone, 0, 0.3f).From().SetEase(Ease::OutBack);
        ringSFX.Play();
        co_await ShakeTurn(phone, 1.1f, 25);
        JumpBy(owl, {0, 0}, 0.3f, 2, 0.6f);
        Say(owl, "Whooo gave you my number?");
    }
};
