// A wrong sum and a cannon. A "times" that gets a knock stands up as a "plus".
#include "game/play/Level.h"

class Level527 : public MainLevelBase {
    FIELD(Toucher*, cannon, fire);
    FIELD(SceneObject*, equals, cannonPivot, ball, firePoint, tick, pluses);
    FIELD(Text*, mathText);
    FIELD(CharacterAnimController*, teacher);
    FIELD(std::vector<SceneObject*>, fireTargets);
    FIELD(SoundGroup, tapSFX, fireSFX, hitSFX);

    static constexpr const char* CORRECT_TEXT = "15 + 15 + 15 = 45";
    int _cannonState = 1, _shotAt = 0;               // 0: no ball is on its way
    bool _isNext = false, _isPulled = false;
    Vec2 _pressedAt;
    std::string _p1 = "15", _p2 = "x", _p3 = "15", _p4 = "x", _p5 = "15", _p6 = "= 45";

    void OnCreate() override {
        SetMathText();
        Aim();
        cannon->onPress += [this] {
            _pressedAt = Input::At();
            _isPulled = false;
        };
        cannon->onRelease += [this] {            // a tap turns it on by one
            Follow();
            if (!_isPulled) PointAt(_cannonState % 3 + 1);
        };
        for (int state = 1; state <= 3; ++state)     // who taps a sign wants to hit it
            fireTargets[size_t(state - 1)]->Get<Toucher>()->onPress += [=, this] { if (cannon->isActive) PointAt(state); };
        fire->onPress += [this] { Fire(); };
    }

    void OnFrame() override { if (cannon->IsPressing) Follow(); }

    // The barrel can also be pulled: it takes the place that lies nearest to the finger's way. At its mouth a short way
    // is enough; elsewhere the finger may only have slipped.
    void Follow() {
        Vec2 pivot = cannonPivot->WorldAt(), finger = Input::At();
        float way = Distance(finger, _pressedAt);
        bool isAtMouth = Distance(_pressedAt, pivot) > 0.8f;
        if (way < (isAtMouth ? 0.2f : 0.65f) || Distance(finger, pivot) < 0.8f) return;
        int nearest = _cannonState;
        auto off = [&](int state) { return std::abs(DeltaAngle(AngleOf(finger - pivot), AngleOf(fireTargets[size_t(state - 1)]->WorldAt() - pivot))); };
        for (int state = 1; state <= 3; ++state)
            if (off(state) < off(nearest)) nearest = state;
        _isPulled |= way > 0.65f || nearest != _cannonState;
        if (nearest != _cannonState) PointAt(nearest);
    }

    void PointAt(int state) {
        _cannonState = state;
        Aim();
        tapSFX.Play();
    }

    SceneObject* Target() const { return fireTargets[size_t(_cannonState - 1)]; }

    void Aim() {
        cannonPivot->SetWorldTurn(AngleOf(Target()->WorldAt() - cannonPivot->WorldAt()));
    }

    void SetMathText() { mathText->Set(_p1 + " " + _p2 + " " + _p3 + " " + _p4 + " " + _p5 + " " + _p6); }

    static void Flip(std::string& sign) { sign = sign == "+" ? "x" : "+"; }

    // Who is quick aims and fires again while the ball still flies: that shot comes right after it.
    Task<> Fire() {
        if (_shotAt) {
            _isNext = _cannonState != _shotAt;
            co_return;
        }
        _shotAt = _cannonState;
        fireSFX.Play();
        Tweens::Kill(ball);                          // the last one may still be flying
        Vec2 way = Target()->WorldAt() - firePoint->WorldAt();
        ball->SetWorldAt(firePoint->WorldAt());
        Show(ball);
        MoveBy(ball, way * 2, 1).SetEase(Ease::Linear).OnComplete([this] { Hide(ball); });
        co_await Seconds(0.5f);
        if (_shotAt == 3) Flip(_p2);
        if (_shotAt == 2) Flip(_p4);
        if (_shotAt == 1) Answer(equals, "ball");
        else hitSFX.Play();
        SetMathText();
        if (mathText->text == CORRECT_TEXT) {
            cannon->isActive = fire->isActive = false;
            ComeDown();
            co_return;
        }
        _shotAt = 0;
        if (std::exchange(_isNext, false)) Fire();
    }

    // Everybody looks at the board, and nobody at the ball.
    Task<> ComeDown() {
        Win(2.8f);
        teacher->PlayAnim("clapping");
        Show(tick);
        co_await Seconds(0.6f);
        Vec2 head = pluses->WorldAt();
        ball->SetWorldAt({head.x, 3.5f});
        Show(ball);
        co_await MoveToY(ball, head.y, 0.4f).SetEase(Ease::InQuad);
        hitSFX.Play();
        teacher->PlayAnim("dizzy");
        Show(pluses);
        Say(teacher, "Now I see pluses everywhere!");
        JumpTo(ball, {-0.9f, -3.1f}, 0.6f, 1, 0.6f);
    }
};
