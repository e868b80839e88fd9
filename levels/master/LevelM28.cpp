// Three lamps over three pictures of one man. They are to be lit in the order in which he lived.
#include "game/play/Level.h"

class LevelM28 : public MainLevelBase {
    struct ButtonSwitch {
        FIELD(SceneObject*, openView, closeView) = nullptr;
        FIELD(Toucher*, buttonToucher) = nullptr;
        FIELD(int, buttonIndex) = 0;
    };
    FIELD(std::vector<ButtonSwitch>, ButtonSwitches);
    FIELD(std::vector<int>, correctSwitchIndexes);
    FIELD(CharacterAnimController*, oldMan);
    FIELD(SoundGroup, clickSFX, wrongSFX, harpSFX);

    std::vector<int> pressedSwitchIndexes;

    void OnStart() override {
        for (auto& button : ButtonSwitches) {
            ReplaceWith(button.openView, button.closeView);
            button.buttonToucher->onClick += [this, &button] {
                button.buttonToucher->isActive = false;
                ReplaceWith(button.closeView, button.openView);
                pressedSwitchIndexes.push_back(button.buttonIndex);
                clickSFX.Play();
                if (pressedSwitchIndexes.size() == 3) Judge();
            };
        }
    }

    void Judge() {
        bool isRight = std::equal(pressedSwitchIndexes.begin(), pressedSwitchIndexes.end(), correctSwitchIndexes.begin());
        (isRight ? harpSFX : wrongSFX).Play();
        oldMan->PlayAnim(isRight ? "loving" : "wrong");
        if (isRight) return Win(0.7f);
        if (pressedSwitchIndexes[0] == 3) Say(oldMan, "Married before I was born?");
        else if (pressedSwitchIndexes[0] == 2) Say(oldMan, "To school before I was born?");
        else Say(oldMan, "Married first, and then to school?");
        WaitAndDo(0.4f, [this] {
            for (auto& button : ButtonSwitches) ReplaceWith(button.openView, button.closeView);
        });
        Fail(1.2f);
    }
};
