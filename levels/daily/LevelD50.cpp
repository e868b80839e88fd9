// Three bats who can only sleep upside down, and who turn each other round. Or somebody turns the phone. And then it's too bright.
#include "game/play/Level.h"

class LevelD50 : public MainLevelBase {
    struct Circle {
        FIELD(SceneObject*, circleTransform) = nullptr;
        FIELD(int, ATurnAmount) = 0;
        FIELD(int, BTurnAmount) = 0;
        FIELD(int, CTurnAmount) = 0;
        Toucher* circleToucher = nullptr;
        bool isTurning = false;
    };
    using Circles = OrvaloSerializedDictionary<std::string, Circle>;

    FIELD(Circles, circles);
    FIELD(std::vector<SceneObject*>, awake, asleep);
    FIELD(SceneObject*, owl, hedgehog, newMoon, darkness);
    FIELD(Toucher*, moon);
    FIELD(SoundGroup, flapSFX, snoreSFX, clickSFX);

    Vec2 _pressedAt;
    int _complaints = 0;
    bool _doHang = false, _isTooBright = false, _isTurned = false, _isMoonAsked = false;

    void OnStart() override {
        moon->onPress += [this] {
            _isMoonAsked = _doHang;
            if (!_doHang) Answer(moon, "poke");
            SwitchOff();
        };
        for (auto& [name, circle] : circles) {
            circle.circleToucher = circle.circleTransform->Get<Toucher>();
            circle.circleToucher->onPress += [this] { _pressedAt = Input::At(); };
            circle.circleToucher->onRelease += [this, &circle] {  // tapped, or pulled to wherever
                flapSFX.Play();
                Complain(circle);
                int way = IsTurnedClockwise(circle) ? -1 : 1;
                Turn(*circles.Find("A"), way * circle.ATurnAmount);
                Turn(*circles.Find("B"), way * circle.BTurnAmount);
                Turn(*circles.Find("C"), way * circle.CTurnAmount);
            };
        }
    }

    // Taken by the head or a wing, a bat follows the finger.
    bool IsTurnedClockwise(const Circle& circle) const {
        Vec2 middle = circle.circleTransform->WorldAt(), from = _pressedAt - middle, to = Input::At() - middle;
        return Length(from) > 0.3f && Distance(from, to) > 0.4f && DeltaAngle(AngleOf(from), AngleOf(to)) < -20;
    }

    // The whole night stands on its head, and now the owl hangs. Whoever turns it back still finds the bats hanging.
    void OnFrame() override {
        bool isTurned = Input::orientation == Orientation::UpsideDown;
        if (std::exchange(_isTurned, isTurned) == isTurned) return;
        for (auto& [name, circle] : circles) TurnTo(circle.circleTransform, isTurned ? 0 : 180, 0.5f);
        if (isTurned) Answer(owl, "batA");
        if (!_doHang) FallAsleep();
    }

    Task<> FallAsleep() {
        _doHang = true;
        for (auto& [name, circle] : circles) circle.circleToucher->isActive = false;
        for (size_t i = 0; i < awake.size(); ++i) ReplaceWith(awake[i], asleep[i]);
        snoreSFX.Play();
        co_await Seconds(2.3f);
        ReplaceWith(asleep[2], awake[2]);
        Say(awake[2], "Who left the light on?");
        _isTooBright = true;
        co_await Seconds(_isMoonAsked ? 1.5f : 8);
        SwitchOff();                             // the moon can take a hint
    }

    Task<> SwitchOff() {
        if (!std::exchange(_isTooBright, false)) co_return;
        clickSFX.Play();
        Show(darkness);
        ReplaceWith(moon, newMoon);
        ReplaceWith(awake[2], asleep[2]);
        Win(3.6f);
        co_await Seconds(0.9f);
        snoreSFX.Play();
        Answer(newMoon, "moon");
    }

    // Who hung right already is woken again.
    void Complain(Circle& by) {
        struct { const char* name; int amount; } turned[] = {{"A", by.ATurnAmount}, {"B", by.BTurnAmount}, {"C", by.CTurnAmount}};
        for (auto& [name, amount] : turned) {
            Circle& bat = *circles.Find(name);
            if (amount == 0 || &bat == &by || RoundToInt(ClampAngle0360(bat.circleTransform->turn)) != 180) continue;
            Say(bat.circleTransform, _complaints++ % 2 ? "Not again!" : "Hey! I was just asleep!");
            return;
        }
    }

    Task<> Turn(Circle& circle, int amount) {
        while (circle.isTurning) co_await NextFrame();   // a quick second tap counts, too
        if (_doHang || !amount) co_return;
        circle.isTurning = true;
        co_await TurnBy(circle.circleTransform, float(amount), 0.4f);
        circle.isTurning = false;
        CheckIfLevelIsFinished();
    }

    void CheckIfLevelIsFinished() {
        if (_doHang) return;
        for (auto& [name, circle] : circles)
            if (circle.isTurning || RoundToInt(ClampAngle0360(circle.circleTransform->turn)) != 180) return;
        FallAsleep();
        TurnBy(hedgehog, -720, 1.8f);
        Answer(hedgehog, "batA");
    }
};
