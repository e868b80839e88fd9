// A triangle loses a corner. What is left has more of them than before.
#include "game/play/Level.h"

class Level79 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(std::vector<TriggerEmitter*>, corners);
    FIELD(std::vector<SceneObject*>, bitten);    // a picture for each corner
    FIELD(SceneObject*, whole, mouse);
    FIELD(SoundGroup, crunchSFX);

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) {
            if (number == 4) return Win(0);
            Say(mouse, whole->IsShown() ? "Let me eat first. Then count!" : "Squeak! Count once more.");
            Fail(0);
        };
        // Who doesn't believe it can try.
        for (size_t i = 0; i < corners.size(); ++i) corners[i]->OnEnter("CustomTag1", [this, i] {
            if (!whole->IsShown()) return;
            ReplaceWith(whole, bitten[i]);
            crunchSFX.Play();
            AnswerLater(mouse);
        });
    }
};
