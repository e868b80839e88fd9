// When I was 4, my sister was half my age. She is still two years younger. She'd rather hear something else, though:
// she pays in cake, and takes the 4 off the keyboard. It still works in her hand.
#include "game/play/Level.h"

class Level385 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, brother, sister);
    FIELD(SceneObject*, cake, splat);
    FIELD(SoundGroup, _throwSFX, _splatSFX);

    bool _hasTheFour = false;

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (_hasTheFour && number == 0) {        // of a 40 that was typed in a hurry
                Say(sister, "Not the 4! Anything but the 4!");
                return;
            }
            if (numberKeyboard->inputText->text == "04") {  // the 4 was fetched back for the 0 of that hurry
                numberKeyboard->inputText->Set("40");
                number = 40;
            }
            if (number == 40) {
                TellTheTruth();
                return;
            }
            sister->PlayAnim(number < 40 ? "loving" : "furious");
            if (number == 29) {
                Say(sister, "29! Correct! The cake is yours!");
                MoveBy(cake, {0, 0.2f}, 0.8f);
                ScaleTo(cake, 1.6f, 0.8f).SetEase(Ease::OutBack);
                Win(1.5f);
                return;
            }
            Say(sister, number < 40 ? "That young? You charmer!" : "How old?!");
            brother->PlayAnim("surprised");
            Fail(0.5f);
        };
        numberKeyboard->keyboardLetters[3]->onPress += [this] {
            if (!std::exchange(_hasTheFour, true)) Snatch(numberKeyboard->keyboardLetters[3]);
        };
    }

    Task<> Snatch(Toucher* four) {
        four->isActive = false;
        sister->PlayAnim("furious");
        Say(sister, "Not the 4! Anything but the 4!");
        _throwSFX.Play();
        TurnTo(four, 15, 0.4f);
        co_await JumpTo(four, {2.25f, -0.45f}, 0.5f, 1, 0.4f);
        std::string rest = numberKeyboard->inputText->text;
        std::erase(rest, '4');                       // a 0 that was typed in a hurry stays
        numberKeyboard->inputText->Set(rest);
        four->isActive = true;
    }

    Task<> TellTheTruth() {
        Win(2.8f);
        brother->PlayAnim("laughing");
        sister->PlayAnim("furious");
        Say(brother, "FORTY! Ha ha ha!");
        co_await Seconds(1.1);
        _throwSFX.Play();
        TurnBy(cake, 100, 0.4f);
        co_await JumpTo(cake, splat->WorldAt(), 0.5f, 1, 0.4f);
        _splatSFX.Play();
        ReplaceWith(cake, splat, false);
        sister->PlayAnim("guilty");
        Say(sister, "Psst! Officially I'm 29.");
    }
};
