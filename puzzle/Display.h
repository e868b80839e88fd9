// Small helpers for looks.
#pragma once
#include "puzzle/ToolBase.h"

// Gives a text the letter size that another one has after shrinking to fit.
class FontSizeConstraint : public Component {
public:
    FIELD(Text*, source) = nullptr;
    void OnAfterFrame() override;
};

ENUM(MoveDirection, Right, Left, Up, Down)

// Clouds, bushes, waves: its parts drift across the scene and come in again on the other side.
class BackgroundMover : public Component {
public:
    FIELD(bool, _isOn) = true;
    FIELD(MoveDirection, _direction) = MoveDirection::Left;
    FIELD(float, _speed) = 0.5f;
    FIELD(float, _rightPosition) = 4;        // where they turn up and vanish
    FIELD(float, _leftPosition) = -4;
    FIELD(float, _upPosition) = 6;
    FIELD(float, _downPosition) = -6;
    FIELD(Ease, _ease) = Ease::Linear;
    FIELD(std::vector<SceneObject*>, _items);  // none: all parts of its object

    // What is not said stays.
    struct Parameters {
        std::optional<bool> IsOn;
        std::optional<MoveDirection> Direction;
        std::optional<float> Speed, LeftPosition, RightPosition;
    };
    void StartAnimation();
    void UpdateAnimation(const Parameters& parameters = {});
    void UpdateParameters(const Parameters& parameters);     // without starting again
    void PauseAnimation() { for (auto& tween : _tweens) tween.Pause(); }
    void ResumeAnimation() { for (auto& tween : _tweens) tween.Play(); }
    void KillAnimation();

    void OnCreate() override { StartAnimation(); }

private:
    void Drift(SceneObject* item, size_t tween);
    std::vector<Tween> _tweens;
};

// A balloon that pops up and types its text.
class SpeechBalloon : public Component {
public:
    FIELD(bool, playOnAwake) = false;
    FIELD(bool, hideOnInput) = true;         // a touch hides it, once all is typed
    FIELD(bool, bounceFirst) = true;
    FIELD(float, bounceDuration) = 0.5f;
    FIELD(Ease, bounceEase) = Ease::OutBack;

    void Animate(std::function<void()> onComplete = {});
    void AnimateAndHide(float hideAfter = 3);
    void Show() { object->Show(); }
    void Hide() { object->Hide(); }
    Text* TextField() const;

    void OnCreate() override { if (playOnAwake) Animate(); }
    void OnFrame() override;
    void OnHidden() override { Stop(); }

private:
    Task<> Type(Callback onComplete);
    void Stop();
    Task<> _typing;
    Tween _bounce;
    bool _isPlaying = false;
};

namespace CurrencyAnimator {
// Flies copies of an icon from one place of the screen to another, also while the game is paused.
Sequence Animate(Thing icon, Vec2 startPos, Vec2 targetPos, float duration = 1, int count = 10, Ease ease = Ease::InQuad,
                 std::function<void()> onStart = {}, std::function<void()> onComplete = {});
}
