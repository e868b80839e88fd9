// Two juices that can't stand each other, in a bottle without a cork. It wants a finger before it's shaken.
#include "game/play/Level.h"

class Level497 : public MainLevelBase {
    FIELD(Toucher*, bottleUp);
    FIELD(std::vector<Dragger*>, lids);          // whatever is held on top will do; the first, a hat, also stays there
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(SceneObject*, purpleLiquid, spilledLiquid, twoColorLiquid, child);
    FIELD(CharacterAnimController*, wizard);
    FIELD(SoundGroup, _waterSpillSFX, _liquidSFX);

    void OnStart() override {
        lids[0]->onDragEnded += [this] {
            Vec2 way = lids[0]->object->WorldAt() - bottleUp->object->WorldAt();
            if (std::abs(way.x) > 1.5f || way.y < -0.8f) return;  // from above it comes down
            MoveTo(lids[0], bottleUp->object->WorldAt() + Vec2{0, 1.7f}, 0.2f);
            Answer(bottleUp, "hat");
            AnswerLater(bottleUp);
        };
        lids[1]->onDragEnded += [this] { if (IsOnTop(lids[1])) Answer(bottleUp, "cork"); };
        shakeDetector->onShake += [this](auto&&...) {
            if (!std::exchange(shakeDetector->isActive, false)) return;
            if (IsShut()) ChangeBottleToPurple();
            else BrokenGlass();
        };
    }

    // A finger may shake the bottle, too, when there is a lid or another finger on top.
    void OnFrame() override {
        float side = Input::Acceleration().x;
        if (!IsShut()) _side = side;
        bool isTipped = Input::orientation == Orientation::UpsideDown || std::abs(side - _side) > 0.4f;
        if (isTipped && IsShut() && std::exchange(shakeDetector->isActive, false)) ChangeBottleToPurple();
        auto& touches = Input::Touches();
        bool isLidOn = touches.size() > 1 || (!lids[0]->IsDragging && IsOnTop(lids[0]));
        if (touches.empty() || !isLidOn || (_shaken == 0 && !bottleUp->Get<Collider>()->Contains(touches.back().at))) {  // a big shake leaves it
            _shaken = 0;
            return;
        }
        if (_shaken > 0) _shaken += Distance(_finger, touches.back().at);
        else _shaken = 0.01f;
        _finger = touches.back().at;
        if (_shaken > 2 && std::exchange(shakeDetector->isActive, false)) ChangeBottleToPurple();
    }

    Vec2 _finger;
    float _shaken = 0;                           // how far a finger has moved on the bottle
    float _side = 0;                             // how the phone was tilted when the bottle was shut

    bool IsShut() const {
        bool isCorkHeld = lids[1]->IsDragging && IsOnTop(lids[1]);
        return bottleUp->IsPressing || isCorkHeld || IsOnTop(lids[0]);
    }

    bool IsOnTop(Dragger* lid) const { return Distance(lid->object->WorldAt(), bottleUp->object->WorldAt() + Vec2{0, 1.5f}) < 1; }

    void ChangeBottleToPurple() {
        ReplaceWith(twoColorLiquid, purpleLiquid);
        _liquidSFX.Play();
        wizard->PlayAnim("cheering");
        ShakeTurn(bottleUp, 0.8f, 12);
        Win(3.4f);
        WaitAndDo(1.3f, [this] {                 // that was quick
            Show(child);
            JumpBy(child, {-0.6f, 2.2f}, 0.5f, 1, 0.8f);
            Say(child, "Hello, Mum! Hello, Dad!");
        });
    }

    void BrokenGlass() {
        ReplaceWith(twoColorLiquid, spilledLiquid);
        _waterSpillSFX.Play();
        wizard->PlayAnim("wet");
        Fail(1.5f);
    }
};
