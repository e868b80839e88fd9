// A screw, a shelf, a ball, a seesaw and a mouse: whoever sits on the other end flies.
#include "game/play/Level.h"

class Level168 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _ballPath);
    FIELD(TriggerEmitter*, _screw, _paddle);
    FIELD(Toucher*, rightEnd);
    FIELD(Dragger*, _screwdriver, _mouse);
    FIELD(SceneObject*, cheese, cheeseShelf, spoon, _eatingMouse, _shelf, _ball, _mouseTarget, _mousePaddlePos);
    FIELD(SoundGroup, _screwSFX, _popSFX, _rollingSFX, _ballSFX, _slideSFX, _slideDownSFX);

    bool isMousePlaced = false;

    void OnCreate() override {
        rightEnd->onClick += [this] { Answer(_ball, "poke"); };  // all that's at hand is too light, but the idea is right
        for (SceneObject* light : {cheese, spoon, _screwdriver->object})
            light->Get<Dragger>()->onDragEnded += [this, light] {
                if (Distance(light->WorldAt(), rightEnd->object->WorldAt()) < 1) Answer(_ball, "poke");
            };
        _mouse->onDragEnded += [this] {          // on the seesaw, but where the ball will land
            if (!isMousePlaced && Distance(_mouse->object->WorldAt(), rightEnd->object->WorldAt()) < 1) Answer(_paddle, "_mouse");
        };
        _screw->OnEnter("CustomTag1", [this] { Unscrew(); });
        _paddle->OnEnter("CustomTag2", [this] {
            if (std::exchange(isMousePlaced, true)) return;
            AnswerLater(_mouse);
            AnswerLater(_paddle);
            _mouse->isActive = false;
            _mouse->CancelDrag();
            _mouse->object->SetParent(_mousePaddlePos);
            _mouse->object->at = {};
            _popSFX.Play();
        });
    }

    Task<> Unscrew() {
        _screw->isActive = _screwdriver->isActive = false;
        _screwdriver->CancelDrag();
        _screwdriver->object->SetWorldAt(_screw->object->WorldAt() + Vec2{0.2f, -0.35f});
        _screwSFX.Play();
        if (!isMousePlaced) {                    // a tight screw: time for her to take her seat
            Say(_mouse, "And me?");
            co_await TurnBy(_screwdriver, -10, 0.35f).SetEase(Ease::Linear).SetLoops(8, Loop::Yoyo);
            _screwSFX.Play();
        }
        co_await TurnBy(_screwdriver, -10, 0.35f).SetEase(Ease::Linear).SetLoops(4, Loop::Yoyo);
        Hide(_screw);
        Hide(_screwdriver);
        co_await TurnTo(_shelf, -10, 0.1f);
        std::vector<Vec2> path;
        for (SceneObject* point : _ballPath) path.push_back(point->WorldAt());
        _rollingSFX.Play();
        MoveAlong(_ball, path, 2.5f);
        TurnBy(_ball, -270, 2.5f);
        co_await Seconds(1.5f);
        HitPaddle();
    }

    Task<> HitPaddle() {
        _ballSFX.Play();
        co_await TurnTo(_paddle, -12, 0.1f);
        if (!isMousePlaced) {
            Say(_mouse, "And me?");
            Fail(1);
            co_return;
        }
        _slideSFX.Play();
        _mouse->object->SetParent(object);
        co_await JumpTo(_mouse, _mouseTarget->WorldAt(), 1, 1, 1.5f);
        co_await Seconds(0.5f);
        ReplaceWith(_mouse, _eatingMouse);
        Win(3.2f);
        co_await Seconds(0.9f);
        TurnTo(cheeseShelf, -14, 0.2f);          // it was made for one of them
        _slideDownSFX.Play();
        JumpTo(cheese, {-0.9f, -2.85f}, 0.6f, 1, 0.7f);
        co_await JumpTo(_eatingMouse, {-1.7f, -2.8f}, 0.6f, 1, 0.7f);
        Say(_eatingMouse, "Well. That was a short visit.");
    }
};
