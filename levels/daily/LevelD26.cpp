// A monster who only comes to friends that wear his colour: first red, then blue, then yellow.
#include "game/play/Level.h"

class LevelD26 : public MainLevelBase {
    CLASS_ENUM(ButtonColor, Red, Blue, Yellow)

    struct GameButton {
        FIELD(ButtonColor, CurrentButtonColor) = ButtonColor::Red;
        FIELD(Toucher*, ButtonToucher) = nullptr;
        FIELD(std::vector<SceneObject*>, ButtonViews);

        void ChangeColor() {
            Hide(ButtonViews[size_t(CurrentButtonColor)]);
            CurrentButtonColor = Next(CurrentButtonColor);
            Show(ButtonViews[size_t(CurrentButtonColor)]);
        }
    };

    FIELD(std::vector<GameButton>, gameButtons);
    FIELD(std::vector<ButtonColor>, colorOrder);
    FIELD(std::vector<SceneObject*>, portals);
    FIELD(SceneObject*, monster);
    FIELD(SoundGroup, _electrictyLoopSFX, _ballColorSFX, _pulsePortalSFX, _evilLaughSFX);

    ButtonColor _currentColor = ButtonColor::Red;
    size_t _completedColorNumber = 0;
    Sound electricityLoopResult;

    void OnStart() override {
        ShowStage();
        for (GameButton& button : gameButtons) button.ButtonToucher->onClick += [this, &button] { Press(button); };
        electricityLoopResult = _electrictyLoopSFX.Start();
    }

    void ShowStage() {
        _currentColor = colorOrder[_completedColorNumber];
        for (SceneObject* portal : portals) Hide(portal);
        Show(portals[_completedColorNumber]);
    }

    void Press(GameButton& button) {
        button.ChangeColor();
        _ballColorSFX.Play();
        if (_completedColorNumber == 3) return;
        for (GameButton& other : gameButtons)
            if (other.CurrentButtonColor != _currentColor) return;
        if (++_completedColorNumber == 3) {
            _evilLaughSFX.Play();
            Win(1.5f);
            Show(monster);
        } else {
            _pulsePortalSFX.Play(0.3f);
            ShowStage();
        }
    }
};
