// A monster who only comes to friends that wear his colour: first red, then blue, then yellow.
#include "game/play/Level.h"

class LevelD26 : public MainLevelBase {
    CLASS_ENUM(ButtonColor, Red, Blue, Yellow)

    struct GameButton {
        FIELD(ButtonColor, CurrentButtonColor) = ButtonColor::Red;
        FIELD(Toucher*, ButtonToucher) = nullptr;
        FIELD(std::vector<SceneObject*>, ButtonViews);

        bool isPassed = false;

        void ChangeColor() {
            Hide(ButtonViews[size_t(CurrentButtonColor)]);
            CurrentButtonColor = Next(CurrentButtonColor);
            Show(ButtonViews[size_t(CurrentButtonColor)]);
        }
    };

    FIELD(std::vector<GameButton>, gameButtons);
    FIELD(std::vector<ButtonColor>, colorOrder);
    FIELD(std::vector<SceneObject*>, portals, likeHim);
    FIELD(SceneObject*, monster, hollow, watching);
    FIELD(Toucher*, thought);
    FIELD(SoundGroup, _electrictyLoopSFX, _ballColorSFX, _pulsePortalSFX, _evilLaughSFX);

    ButtonColor _currentColor = ButtonColor::Red;
    size_t _completedColorNumber = 0;
    bool _hasGuessed = false;
    Sound electricityLoopResult;

    void OnStart() override {
        ShowStage();
        for (GameButton& button : gameButtons) {
            button.ButtonToucher->onClick += [this, &button] { Press(button); };
            button.ButtonToucher->onRelease += [this, &button] {
                if (!IsPulledToHim()) return Colour(button);
                button.CurrentButtonColor == _currentColor ? Say(hollow, "Nearly there!") : Answer(button.ButtonToucher, "poke");
            };
        }
        thought->onRelease += [this] {           // what he thinks of colours all that it was carried over
            ButtonColor wanted = _currentColor;
            if (std::ranges::any_of(gameButtons, [&](GameButton& one) { return one.isPassed && one.CurrentButtonColor == wanted; }))
                Say(hollow, "Nearly there!");    // this one has it already
            for (GameButton& button : gameButtons)
                if (std::exchange(button.isPassed, false))
                    while (button.CurrentButtonColor != wanted) Press(button);
        };
        electricityLoopResult = _electrictyLoopSFX.Start();
    }

    void OnFrame() override {
        if (!thought->IsPressing) return;
        for (GameButton& button : gameButtons)
            button.isPassed |= Input::IsAt(button.ButtonToucher, 0.9f);
    }

    // Whom a friend is pulled to takes his colour.
    void Colour(const GameButton& by) {
        for (GameButton& other : gameButtons)
            if (&other != &by && Input::IsAt(other.ButtonToucher, 0.9f))
                while (other.CurrentButtonColor != by.CurrentButtonColor) Press(other);
    }

    bool IsPulledToHim() const { return Input::IsAt(hollow, 1.3f); }

    void ShowStage() {
        _currentColor = colorOrder[_completedColorNumber];
        for (SceneObject* portal : portals) Hide(portal);
        Show(portals[_completedColorNumber]);
    }

    // What are friends for?
    void Match() {
        for (GameButton& button : gameButtons) {
            button.ButtonToucher->isActive = false;
            for (SceneObject* view : button.ButtonViews) Hide(view);
        }
        for (SceneObject* friendly : likeHim) Show(friendly);
        _ballColorSFX.Play();
        Say(likeHim[1], "Now we match YOU!");
    }

    void Press(GameButton& button) {
        if (IsPulledToHim()) return;
        button.ChangeColor();
        _ballColorSFX.Play();
        if (_completedColorNumber == 3) return;
        if (button.CurrentButtonColor == ButtonColor::Red && !std::exchange(_hasGuessed, true)) Answer(button.ButtonToucher, "hollow");
        bool areAlike = std::ranges::all_of(gameButtons, [&](GameButton& other) { return other.CurrentButtonColor == button.CurrentButtonColor; });
        auto isRight = [this](GameButton& one) { return one.CurrentButtonColor == _currentColor; };
        if (std::ranges::count_if(gameButtons, isRight) == 2) {
            watching->scale = {1, 1};
            ScaleTo(watching, 1.5f, 0.25f).SetLoops(2, Loop::Yoyo);  // he nearly dares
        }
        if (!areAlike) return;
        if (button.CurrentButtonColor != _currentColor) {
            Answer(hollow, "slime1");
            return;
        }
        if (++_completedColorNumber == 3) {
            _evilLaughSFX.Play();
            Win(4);
            ReplaceWith(thought, monster);
            Hide(watching);
            JumpTo(monster, {0, -1.2f}, 0.6f, 1, 0.8f);  // he does come
            WaitAndDo(0.9f, [this] { Answer(monster, "slime1"); });
            WaitAndDo(2.3f, [this] { Match(); });
        } else {
            _pulsePortalSFX.Play(0.3f);
            ShowStage();
            AnswerLater(hollow);
            Answer(hollow, _completedColorNumber == 1 ? "slime2" : "slime3");
        }
    }
};
