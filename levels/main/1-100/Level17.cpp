// The number is still on the board, below the writing that a sponge can rub away.
#include "game/play/Level.h"

class Level17 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(TriggerEmitter*, hiddenText);
    FIELD(Text*, hiddenNumber);
    FIELD(SceneObject*, owl);                // sees who is guessing
    FIELD(SoundGroup, hintSFX);

    bool _canPass = false;

    void OnCreate() override {
        hiddenText->onTriggerEnter2D += [this](Collider&) {
            hiddenText->isActive = false;
            FadeTo(hiddenText->Get<Text>(), 0, 0.5f);
            Show(hiddenNumber);
            FadeTo(hiddenNumber, 0, 0.5f).From();
            _canPass = true;
            hintSFX.Play();
        };
        numberKeyboard->onSubmit += [this](int number) {
            bool isRight = std::to_string(number) == hiddenNumber->text;
            if (_canPass && isRight) {
                Win(0);
                return;
            }
            Answer(owl, isRight ? "hiddenNumber" : "numberKeyboard");
            Fail(0);
        };
    }
};
