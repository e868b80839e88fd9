// Locked out. The key isn't where keys are hidden, and the name plate is a bolt.
#include "game/play/Level.h"

class Level494 : public MainLevelBase {
    FIELD(Toucher*, _lockPiece1);
    FIELD(SceneObject*, _lockPiece2, _keyInHole, _doorClosed, _doorOpen, robotOn, robotOff);
    FIELD(TweenAnimation*, robot);
    FIELD(TriggerEmitter*, _keyhole);
    FIELD(Dragger*, key, guard);
    FIELD(CharacterAnimController*, joe);
    FIELD(SoundGroup, _swipeSFX, _keySFX, _doorSFX);

    void OnStart() override {
        key->onDrag += [this] {
            if (!robotOn->IsShown()) return;
            robot->Pause();
            ReplaceWith(robotOn, robotOff);
        };
        key->onPositionReset += [this] {
            robot->Play();
            ReplaceWith(robotOff, robotOn);
        };
        guard->onDragStarted += [this] { robot->Pause(); };
        guard->onPositionReset += [this] { if (robotOn->IsShown()) robot->Restart(); };
        // Anywhere on the door. And he may bring his key himself.
        for (Dragger* each : {key, guard}) each->onDragEnded += [this, each] {
            if (Input::IsAt(_doorClosed, 1.3f) || Distance(each->object->WorldAt(), _keyhole->object->WorldAt()) < 1)
                Unlock(key->object);
        };
        _lockPiece1->onPress += [this] {
            ReplaceWith(_lockPiece1, _lockPiece2);
            _swipeSFX.Play();
            AnswerLater(_doorClosed);
            if (_keyInHole->IsShown()) OpenDoor();
            else Say(joe, "The name plate is a bolt!");
        };
        _keyhole->OnEnter("Object", [this](Collider& other) { Unlock(other.object); });
    }

    Task<> Unlock(SceneObject* usedKey) {
        if (_keyInHole->IsShown()) co_return;
        if (robotOn->IsShown()) ReplaceWith(robotOn, robotOff);
        Hide(usedKey->Parent());
        Show(_keyInHole);
        AnswerLater(robot);
        AnswerLater(joe);
        _keySFX.Play();
        AnswerLater(_doorClosed);
        co_await TiltTo(_keyInHole, {180, 0}, 1).SetEase(Ease::Linear);
        if (IsOver) co_return;                   // somebody was quick with the other one
        if (_lockPiece2->IsShown()) OpenDoor();
        else Say(joe, "It fits! But there's one more lock somewhere.");
    }

    void OpenDoor() {
        if (_doorOpen->IsShown()) return;
        ReplaceWith(_doorClosed, _doorOpen);
        _doorSFX.Play();
        joe->PlayAnim("cheering");
        Say(joe, "Oh! THERE are all my spare keys!");
        Win(4.4f);
        ShutAgain();
    }

    // The cat likes it quiet.
    Task<> ShutAgain() {
        co_await Seconds(1.9f);
        Hide(_keyInHole);
        ReplaceWith(_doorOpen, _doorClosed);
        _doorSFX.Play();
        ShakePlace(_doorClosed, 0.3f, {0.04f, 0.04f});
        joe->PlayAnim("shocked");
        Say(_doorClosed, "Meow. (That means: too slow.)");
    }
};
