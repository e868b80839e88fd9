// Three words, printed in the wrong colours. Only the ink counts.
#include "game/play/Level.h"

class Level479 : public MainLevelBase {
    CLASS_ENUM(ButtonColor, Red, Yellow, Blue)
    struct GameButton {
        FIELD(ButtonColor, CurrentButtonColor) = ButtonColor::Red;
        FIELD(Toucher*, ButtonToucher);
        FIELD(std::vector<SceneObject*>, ButtonViews);  // one for each colour

        void ChangeColor() {
            Hide(ButtonViews[size_t(CurrentButtonColor)]);
            CurrentButtonColor = ButtonColor((int(CurrentButtonColor) + 1) % 3);
            Show(ButtonViews[size_t(CurrentButtonColor)]);
        }
    };
    FIELD(GameButton, firstButton, secondButton, thirdButton);
    FIELD(CharacterAnimController*, teacher);
    FIELD(SceneObject*, parrot);
    FIELD(SoundGroup, _pcButtonSFX);

    void OnStart() override {
        for (GameButton* button : {&firstButton, &secondButton, &thirdButton}) button->ButtonToucher->onClick += [this, button] {
            button->ChangeColor();
            _pcButtonSFX.Play();
            CheckWin();
        };
    }

    void CheckWin() {
        if (firstButton.CurrentButtonColor == ButtonColor::Yellow && secondButton.CurrentButtonColor == ButtonColor::Yellow &&
            thirdButton.CurrentButtonColor == ButtonColor::Blue) {
            teacher->PlayAnim("clapping");
            JumpBy(parrot, {0, 0}, 0.5f, 2, 0.8f);
            Say(parrot, "Squawk! Reading is for people!");
            Win(1);
        } else if (firstButton.CurrentButtonColor == ButtonColor::Blue && secondButton.CurrentButtonColor == ButtonColor::Red &&
                   thirdButton.CurrentButtonColor == ButtonColor::Yellow) {
            Say(teacher, "Bravo! … Oh. That's what you READ.");
        }
    }
};
