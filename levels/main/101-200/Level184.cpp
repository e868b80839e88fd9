// Two thieves ride along without a seat belt.
#include "game/play/Level.h"

class Level184 : public MainLevelBase {
    FIELD(SceneObject*, _car, _belt, _betty, _bettySad, _bettyHappy, _brakeUp, driver, patrol, officer);
    FIELD(std::vector<SceneObject*>, _badGuys);
    FIELD(Toucher*, _beltPiece, _handBrake, pulled);
    FIELD(SoundGroup, _carLoopSFX, _beltSFX, _handBrakeSFX, _slideSFX, sirenSFX);

    bool isBettySafe = false;
    Tween carTween;
    Sound carLoop;

    void OnCreate() override {
        carLoop = _carLoopSFX.Start();
        carTween = MoveBy(_car, {0, 0.05f}, 0.25f).SetLoops(FOREVER, Loop::Yoyo);
        _beltPiece->onPress += [this] { StrapIn(); };
        pulled->onRelease += [this] {            // she comes to the belt
            if (Input::IsAt(_beltPiece, 0.8f)) StrapIn();
        };
        _handBrake->onPress += [this] { Brake(); };
        GetOrAdd<ShakeDetector>()->onShake += [this] { TipOut(); };
    }

    void OnFrame() override {
        if (Input::IsTilted(0.5f)) TipOut();
        for (const Touch& touch : Input::Touches()) {  // pulled backwards, it stops as well
            Vec2 from = touch.startedAt - _car->WorldAt();  // not by the belt, further left
            if (from.x > -1.6f && from.y < -0.2f && from.y > -1.9f && touch.at.x > touch.startedAt.x + 1) TipOut();
        }
    }

    void TipOut() {                              // it's an open car
        if (isBettySafe && _handBrake->object->IsShown()) Brake();
    }

    void StrapIn() {
        if (!_handBrake->object->IsShown() || std::exchange(isBettySafe, true)) return;
        ReplaceWith(_beltPiece, _belt);
        AnswerLater(driver);
        _beltSFX.Play();
        Answer(driver, "poke");
    }

    Task<> Brake() {
        ReplaceWith(_handBrake, _brakeUp);
        carTween.Kill();
        carLoop.Stop();
        _handBrakeSFX.Play();
        _slideSFX.Play();
        for (SceneObject* thief : _badGuys) FlyOut(thief);
        if (!isBettySafe) {
            FlyOut(_betty);
            Say(_brakeUp, "She wasn't strapped in either!");
            Fail(0);
            co_return;
        }
        co_await Seconds(2);
        for (SceneObject* thief : _badGuys) Hide(thief);
        ReplaceWith(_bettySad, _bettyHappy);
        Win(3.6f);
        Show(patrol);                            // they came down in the right car
        sirenSFX.Play();
        co_await MoveToX(patrol, 0.2f, 0.9f).SetEase(Ease::OutQuad);
        Say(officer, "Belts on, gentlemen!");
        co_await Seconds(1.5f);
        MoveToX(patrol, 6, 1).SetEase(Ease::InQuad);
    }

    void FlyOut(SceneObject* who) {
        TurnBy(who, 360, 0.5f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        MoveLocalTo(who, {-7, 3}, 1).SetEase(Ease::Linear);
    }
};
