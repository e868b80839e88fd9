// A cat is too round for the gap. Two fingers make her smaller.
#include "game/play/Level.h"

class Level132 : public MainLevelBase {
    FIELD(TriggerEmitter*, _fish);
    FIELD(Body*, _catRb);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(Pincher*, _pincher, gap);
    FIELD(SceneObject*, narrow, wide);
    FIELD(SoundGroup, _pressSFX, _pinchSFX, eatSFX);

    static constexpr float TAP = 0.35f;          // seconds that she goes on after a mere tap
    static constexpr float GAP = 0.2f, FITS = 0.45f, NEARLY_FITS = 0.8f;
    struct Arrow { Toucher* button; Vec2 way; float goesOn = 0; };
    std::vector<Arrow> _arrows;
    bool _pinchSoundPlayed = false, _isStuck = false, _isPulled = false, _isPulledBigger = false;
    bool _isTilted = Input::IsTilted();          // who lies on his side hasn't tilted anything
    std::optional<Vec2> _lure;

    void OnCreate() override {
        _arrows = {{_right, {1, 0}}, {_left, {-1, 0}}, {_up, {0, 1}}, {_down, {0, -1}}};
        _fish->OnEnter("CustomTag1", [this] { Eat(); });
        _pincher->onPinch += [this](float amount) {
            const auto& fingers = Input::Touches();
            if (amount > 0.95f) {                // not smaller yet, or pulled bigger
                bool isWider = Distance(fingers[0].at, fingers[1].at) > Distance(fingers[0].startedAt, fingers[1].startedAt) + 0.4f;
                if (isWider && !std::exchange(_isPulledBigger, true)) Say(_catRb, "I'm not fat. The gap is thin.");
                return;
            }
            if (amount < 0.2f || std::exchange(_pinchSoundPlayed, true)) return;
            _pinchSFX.Play();
            NowSheFits();
        };
        gap->onPinch += [this](float amount) {   // she says herself that it is too thin
            if (amount < 0.25f || wide->IsShown()) return;
            ReplaceWith(narrow, wide);
            _pinchSFX.Play();
            NowSheFits();
        };
        for (Arrow& arrow : _arrows) arrow.button->onPress += [this] { _pressSFX.Play(); };
    }

    void NowSheFits() {
        AnswerLater(_fish);
        AnswerLater(gap);
    }

    void OnPhysicsStep() override {
        if (IsOver) return;
        Vec2 step;
        for (Arrow& arrow : _arrows) {
            if (arrow.button->IsPressing) arrow.goesOn = TAP;
            if (arrow.goesOn <= 0) continue;
            arrow.goesOn -= Time::STEP;
            step += arrow.way * Time::STEP;
            _lure.reset();
            bool isInGap = _catRb->object->WorldAt().x > GAP - 0.4f;
            if (arrow.goesOn <= 0 && isInGap) _lure = _fish->object->WorldAt();  // from here on her nose leads her
        }
        step += WayToLure() * Time::STEP;
        if (step == Vec2{}) return;
        if (step.x > 0 && narrow->IsShown()) Squeeze();
        if (step.x > 0 && step.y == 0)           // past the edge of the wall, and not against it
            step.y = std::clamp(_fish->object->WorldAt().y - _catRb->object->WorldAt().y, -Time::STEP, Time::STEP);
        _catRb->MoveTo(_catRb->object->WorldAt() + step);
    }

    // Who pulls her with one finger needs no arrows: she goes to where it was last, and behind the gap to the fish.
    void OnFrame() override {
        const auto& touches = Input::Touches();
        if (touches.size() != 1) _isPulled = false;
        else if (touches[0].phase == TouchPhase::Began) _isPulled = Distance(touches[0].at, _catRb->object->WorldAt()) < 0.8f;
        if (_isPulled && Distance(touches[0].at, touches[0].startedAt) > 0.4f) _lure = touches[0].at.x > GAP ? _fish->object->WorldAt() : touches[0].at;
        bool isTilted = Input::IsTilted();       // down the floor she slides
        if (isTilted != std::exchange(_isTilted, isTilted) && isTilted) _lure = Input::Acceleration().x > 0 ? _fish->object->WorldAt() : Vec2{-1.8f, 0.45f};
    }

    Vec2 WayToLure() const {
        if (!_lure) return {};
        Vec2 cat = _catRb->object->WorldAt(), goal = *_lure;
        bool isOnItsSide = (goal.x < GAP ? GAP - cat.x : cat.x - GAP) > 0.55f;
        if (!isOnItsSide) goal = {std::abs(cat.y - 0.45f) > 0.05f ? cat.x : goal.x, 0.45f};  // through the gap, not the wall
        return Distance(goal, cat) < 0.05f ? Vec2{} : (goal - cat) / Distance(goal, cat);
    }

    // Before the gap she draws her belly in, if that is all that is missing.
    void Squeeze() {
        float size = _catRb->object->scale.x, toGap = GAP - _catRb->object->WorldAt().x;
        bool isThere = toGap > 0 && toGap < 0.66f * size + 0.25f;
        if (!isThere || size <= FITS + 0.01f) {
            _isStuck = isThere && _isStuck;
            return;
        }
        if (size <= NEARLY_FITS) {
            _catRb->object->scale = {FITS, FITS};
            Say(_catRb, "Belly in …");
        } else if (!std::exchange(_isStuck, true)) Say(_catRb, "I'm not fat. The gap is thin.");
    }

    void Eat() {
        Win(2);
        Hide(_fish);
        eatSFX.Play();
        _pincher->isActive = false;
        ScaleTo(_catRb, wide->IsShown() ? 1.4f : 1.1f, 0.5f).SetEase(Ease::OutElastic);
        Say(_catRb, "Yum! … Oh. How do I get back?");
    }
};
