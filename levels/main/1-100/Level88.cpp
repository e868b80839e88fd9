// A sum is wrong. Three shots of a cannon change what they hit.
#include "game/play/Level.h"

class Level88 : public MainLevelBase {
    FIELD(Toucher*, cannon);
    FIELD(SceneObject*, cannonPivot);
    FIELD(Toucher*, fire);
    FIELD(SceneObject*, ball, crab, zero, ring);
    FIELD(Text*, mathText);
    FIELD(SceneObject*, firePoint);
    FIELD(std::vector<Toucher*>, fireTargets);
    FIELD(SceneObject*, sight);                  // around what is aimed at
    FIELD(SoundGroup, tapSFX, fireSFX);

    static constexpr const char* CORRECT_TEXT = "20 x 2 = 20 + 20 ";
    int _cannonState = 1;
    int _shots = 0;
    int _flyingTo = 0;                           // the state of the shot in the air
    std::vector<int> _next;                      // those that a quick hand has fired meanwhile
    bool _hasAimed = false, _hasTurned = false;
    Vec2 _pressedAt;
    std::string _p1 = "20", _p2 = "+", _p3 = "2 = 20", _p4 = "x", _p5 = "20", _p6 = "x 0";

    void OnCreate() override {
        SetMathText();
        Aim();
        cannon->onPress += [this] {
            _pressedAt = Input::Touches()[0].at;
            AimAt(_cannonState % 3 + 1);
        };
        for (Toucher* tapped : fireTargets) tapped->onRelease += [this] {  // or the sight was pulled there
            AimAt(Nearest([](Vec2 target) { return Distance(target, Input::At()); }));
        };
        fire->onPress += [this] { Fire(); };
    }

    void SetMathText() { mathText->Set(_p1 + " " + _p2 + " " + _p3 + " " + _p4 + " " + _p5 + " " + _p6); }
    SceneObject* Target() const { return fireTargets[size_t(_cannonState - 1)]->object; }
    void Aim() {
        cannonPivot->SetWorldTurn(AngleOf(Target()->WorldAt() - cannonPivot->WorldAt()));
        sight->SetWorldAt(Target()->WorldAt());
        sight->scale.x = _cannonState == 1 ? 1.5f : 1;  // the first takes "x 0" away
        Juice::Bounce(sight);
    }

    void AimAt(int state) {
        if (state == _cannonState) return;
        _cannonState = state;
        _hasAimed = true;
        Aim();
        tapSFX.Play();
    }

    // A tap aims at the next target, or at the sign that is tapped; who drags the barrel aims at the one that the finger points to.
    void OnFrame() override {
        if (!cannon->IsPressing || Input::Touches().empty()) return;
        Vec2 finger = Input::Touches()[0].at, pivot = cannonPivot->WorldAt();
        if (Length(finger - _pressedAt) < 0.7f) return;  // only a tap that slips
        AimAt(Nearest([&](Vec2 target) { return std::abs(AngleOf(target - pivot) - AngleOf(finger - pivot)); }));
    }

    int Nearest(auto howFar) const {
        auto nearest = std::ranges::min_element(fireTargets, {}, [&](Toucher* target) { return howFar(target->object->WorldAt()); });
        return int(nearest - fireTargets.begin()) + 1;
    }

    void StartAgain() {
        _shots = 0;
        _next.clear();                           // else the new three would begin with one that is left over
        _p2 = "+", _p4 = "x", _p6 = "x 0";
        SetMathText();
        Hide(zero);
        Hide(ring);
        Say(crab, _hasAimed ? "That was three. Once more!" : "Three times the same? The cannon turns!");
        _hasAimed = false;
    }

    // What is shot off is a nought, and a nought is a swimming ring.
    Task<> FallOnCrab() {
        zero->SetWorldAt({2.1f, 1.3f});
        Show(zero);
        co_await JumpTo(zero, crab->WorldAt(), 0.5f, 1, 0.8f).SetEase(Ease::InSine);
        if (!zero->IsShown()) co_return;
        ReplaceWith(zero, ring);
        Say(crab, "Ooh! A swimming ring!");
    }

    // With a ring and a cannon, who would stay on the beach?
    Task<> ShootCrab() {
        Win(4);
        co_await Seconds(1);
        if (ring->IsShown()) ring->SetParent(crab);
        Say(crab, "And now ME!");
        co_await JumpTo(crab, firePoint->WorldAt(), 0.8f, 1, 0.8f);
        co_await Seconds(0.4f);
        fireSFX.Play();
        TurnBy(crab, 720, 1.5f);
        MoveBy(crab, (firePoint->WorldAt() - cannonPivot->WorldAt()) * 6, 1.5f);
    }

    Task<> Fire() {
        if (_flyingTo != 0) {                    // one ball at a time; who has aimed anew meanwhile needn't tap again
            if (_cannonState != (_next.empty() ? _flyingTo : _next.back())) _next.push_back(_cannonState);
            co_return;
        }
        fireSFX.Play();
        ball->SetWorldAt(firePoint->WorldAt());
        Show(ball);
        int state = _flyingTo = _cannonState;
        Tween flight = MoveBy(ball, (Target()->WorldAt() - firePoint->WorldAt()) * 2, 1).SetEase(Ease::Linear);
        co_await Seconds(0.5f);
        if (state == 3) _p2 = _p2 == "+" ? "x" : "+";
        if (state == 2) _p4 = _p4 == "+" ? "x" : "+";
        if (state == 1 && !std::exchange(_p6, "").empty()) FallOnCrab();
        SetMathText();
        if (state != 1 && !std::exchange(_hasTurned, true)) Say(crab, "Look! It turned when you hit it!");
        if (mathText->text == CORRECT_TEXT) ShootCrab();
        co_await flight;
        Hide(ball);
        _flyingTo = 0;
        if (++_shots == 3 && !IsOver) StartAgain();
        if (_next.empty() || IsOver) co_return;
        AimAt(_next.front());
        _next.erase(_next.begin());
        Fire();
    }
};
