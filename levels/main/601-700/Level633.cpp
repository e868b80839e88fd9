// Take nothing away. Nothing is a zero, and it's written in chalk.
#include "game/play/Level.h"

class Level633 : public MainLevelBase {
    FIELD(TriggerEmitter*, zeroTE);
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, teacher);
    FIELD(Drawable*, zero);
    FIELD(SoundGroup, rubSFX);

    bool canPass = false;

    void OnCreate() override {
        zeroTE->OnEnter("CustomTag1", [this] {
            if (!std::exchange(zeroTE->isActive, false)) return;
            canPass = true;
            FadeTo(zero, 0, 0.5f);
            rubSFX.Play();
        });
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == 22 && canPass) {
                teacher->PlayAnim("clapping");
                Win(0);
                return;
            }
            Say(teacher, number == 22 ? "But it's still on the board. TAKE it away!"
                         : number == 202 ? "You took nothing away? I said: take NOTHING away!"
                                         : "Nothing could be more wrong.");
            Fail(0);
        };
    }
};
