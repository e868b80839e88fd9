// A triangle loses a corner. What is left has more of them than before.
#include "game/play/Level.h"

class Level79 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(TriggerEmitter*, corner);
    FIELD(SceneObject*, whole, bitten);
    FIELD(SoundGroup, crunchSFX);

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) { number == 4 ? Win(0) : Fail(0); };
        // Who doesn't believe it can try.
        corner->OnEnter("CustomTag1", [this] {
            corner->isActive = false;
            ReplaceWith(whole, bitten);
            crunchSFX.Play();
        });
    }
};
