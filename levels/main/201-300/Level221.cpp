// A goat that jumps half a metre, and rocks that can be moved.
#include "game/play/Level.h"

// Dragging the rocks changes Gap, and Jump decides by it: below 0 he wins, from 0 to just under
// 0.5 he only talks, and from 0.5 on he jumps and fails. The button calls Jump at any gap, but a
// drag that leads the goat does so only below 0, so leading him can't lose the level.
class Level221 : public MainLevelBase {
    FIELD(Toucher*, jumpButton);
    FIELD(Dragger*, valleyDragger, farSide);
    FIELD(SceneObject*, cat, correctJumpPoint, wrongJumpPoint, valleyEdgePoint, valleyCheckPoint);
    FIELD(SoundGroup, _sadCatSFX, _appearSFX, _slideSFX);

    bool _isHeard = false, _isLed = false, _wasNear = false;
    Vec2 _pressedAt;

    void OnCreate() override {
        valleyDragger->onDrag += [this] {
            // exchange is reached only when the edge is far enough, so the sound comes once, and
            // not too early.
            if (valleyEdgePoint->WorldAt().x > -0.24f && !std::exchange(_isHeard, true)) _appearSFX.Play();
        };
        valleyDragger->onDragStarted += [this] {
            _pressedAt = Input::At();
            _wasNear = Gap() < 0;
            _isLed = Distance(_pressedAt, cat->WorldAt()) < 0.8f;
        };
        valleyDragger->onDragEnded += [this] {   // he goes when he is tapped, or led by hand, too
            // If the gap was closed before the drag, a finger put down at x = 1 may end anywhere
            // beyond 0.8. Otherwise it has to come nearly to the landing point.
            float goal = _wasNear ? _pressedAt.x - 0.2f : correctJumpPoint->WorldAt().x - 0.5f;  // he may bring his rock along
            if (_isLed && Gap() < 0 && Input::At().x > goal) Jump();
        };
        jumpButton->onRelease += [this] { Jump(); };   // pulled to the goat, too
    }

    // He'll never be done.
    Task<> Commute() {
        Vec2 here = cat->WorldAt(), there = correctJumpPoint->WorldAt();
        for (Vec2 side : {there, here}) {
            co_await JumpTo(cat, side, 0.5f, 1, 1);
            Say(cat, "Hm. Over THERE it's greener!");
            co_await Seconds(1);
            cat->scale.x = -cat->scale.x;
        }
        JumpTo(cat, there, 0.5f, 1, 0.8f);
    }

    float Gap() const { return valleyCheckPoint->WorldAt().x - valleyEdgePoint->WorldAt().x; }

    void Jump() {
        float gap = Gap();
        bool isNear = gap < 0;
        if (!isNear && gap < 0.5f) return Say(cat, "I can jump half a metre. Proud!");  // nearly there
        // This stands after the early return, so that the rocks and the button still work when he
        // has only talked.
        jumpButton->isActive = valleyDragger->isActive = farSide->isActive = false;
        (isNear ? _slideSFX : _sadCatSFX).Play();
        if (isNear) {
            Win(4.6f);
            Commute();
        } else {
            Fail(2);
            Say(cat, "I can jump half a metre. Proud!");
            JumpTo(cat, wrongJumpPoint->WorldAt(), 3.5f, 1, 1.9f).OnComplete([this] { Say(cat, "Maaah! Half a metre, I said!"); });
        }
    }
};
