// The policeman never catches the thief, until the road is tilted.
#include "game/play/Level.h"

class Level42 : public MainLevelBase {
    FIELD(SnapWhenRotating*, snapWhenRotating);
    FIELD(SceneObject*, policeRunning, policeStand, thiefRunning, thiefFell, thiefTarget);
    FIELD(BackgroundMover*, bushes);
    FIELD(Dragger*, foot);
    FIELD(SoundGroup, heySFX, whistSFX, bodyFallSFX);

    bool _hasWhistled = false, _hasThanked = false, _isDizzy = false, _hasSweated = false;
    float _tilted = 0, _held = 0;            // for so many seconds
    float _rested = 0;                       // how steep the road was before the finger came

    void OnCreate() override {
        heySFX.Play();
        snapWhenRotating->Get<Rotator>()->onRotate += [this](float angle) {
            if (angle > 5 && !std::exchange(_hasWhistled, true)) whistSFX.Play();
            if (angle < -5 && !std::exchange(_hasThanked, true)) Say(thiefRunning, "Downhill? Thank you!");
        };
        snapWhenRotating->Get<Rotator>()->onRelease += [this] {  // an end that is pressed goes down, too
            Vec2 at = Input::At();
            bool isOnRoad = at.y < -1.5f;        // and not on who runs there
            if (!isOnRoad || IsOver || std::abs(snapWhenRotating->object->turn - _rested) > 3) return;
            if (at.x < -1.2f && _held < 0.3f) TurnTo(snapWhenRotating, 6, 0.2f).SetLoops(2, Loop::Yoyo);  // a tap shows that it works
            else if (at.x < -1.2f) TipRoad();
            if (at.x > 0.8f) Say(thiefRunning, "Downhill? Thank you!");
        };
        foot->onDragEnded += [this] {            // the long side of a seesaw goes down
            float way = foot->object->WorldAt().x - foot->InitialPosition.x;
            if (way > 0.3f && !IsOver) {
                foot->ResetPosition();           // right, and nobody needs to wonder
                TipRoad();
            }
            else if (way < -0.3f) Say(thiefRunning, "Downhill? Thank you!");
            else Answer(foot, "poke");           // pulled up or down
        };
        snapWhenRotating->onSnapped += [this] {
            bushes->KillAnimation();
            ReplaceWith(policeRunning, policeStand);
            ReplaceWith(thiefRunning, thiefFell);
            policeStand->SetWorldTurn(0);
            MoveTo(thiefFell, thiefTarget->WorldAt(), 1);
            TurnTo(thiefFell, thiefTarget->WorldTurn() - snapWhenRotating->object->WorldTurn(), 1);
            heySFX.StopAll();
            bodyFallSFX.Play();
            WaitAndDo(0.8f, [this] { Say(thiefFell, "Wheee! Oh. It's you."); });
            Win(2);
        };
    }

    // Who tilts the phone tilts the road.
    void OnFrame() override {
        if (Input::Acceleration().y > 0.5f && !std::exchange(_isDizzy, true)) Say(thiefRunning, "Now we're both dizzy!");
        if (Input::Acceleration().x > 0.3f && !std::exchange(_hasThanked, true)) Say(thiefRunning, "Downhill? Thank you!");
        if (!IsOver && !Input::IsDown() && snapWhenRotating->object->turn > 3 && !std::exchange(_hasSweated, true))
            Say(thiefRunning, "Phew! Any steeper, and I'm done for!");
        _held = Input::IsDown() ? _held + Time::delta : 0;
        if (!Input::IsDown()) _rested = snapWhenRotating->object->turn;
        float before = _tilted;
        _tilted = Input::Acceleration().x < -0.3f ? _tilted + Time::delta : 0;
        if (!IsOver && before <= 0.3f && _tilted > 0.3f) TipRoad();
    }

    void TipRoad() {
        _hasSweated = true;
        auto* road = snapWhenRotating->Get<Rotator>();
        TurnTo(road, road->maxAngle, 0.4f).OnComplete([road] { road->onRotate(road->maxAngle); });
    }
};
