// The policeman never catches the thief, until the road is tilted.
#include "game/play/Level.h"

class Level42 : public MainLevelBase {
    FIELD(SnapWhenRotating*, snapWhenRotating);
    FIELD(SceneObject*, policeRunning, policeStand, thiefRunning, thiefFell, thiefTarget);
    FIELD(BackgroundMover*, bushes);
    FIELD(SoundGroup, heySFX, whistSFX, bodyFallSFX);

    bool _hasWhistled = false, _hasThanked = false;

    void OnCreate() override {
        heySFX.Play();
        snapWhenRotating->Get<Rotator>()->onRotate += [this](float angle) {
            if (angle > 5 && !std::exchange(_hasWhistled, true)) whistSFX.Play();
            if (angle < -5 && !std::exchange(_hasThanked, true)) Say(thiefRunning, "Downhill? Thank you!");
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
            Win(1);
        };
    }
};
