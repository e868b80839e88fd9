// A plane that falls apart in the air, as wide as three screens. Four repairs, and nobody falls any more. The captain holds
// the steering wheel in his hand, and it isn't he who flies in the end.
#include "game/play/Level.h"

class LevelM36 : public MainLevelBase {
    FIELD(SnapWhenRotating*, tailRotator, frontPartRotator);
    FIELD(TriggerEmitter*, leftWingPropellerTE, rightWingEngineIndicatorTE);
    FIELD(SceneObject*, manScaredMouth, womanScaredMouth, manHappyMouth, womanHappyMouth, staticPropeller, animatingPropeller, fallingEffects, staticClouds,
          animatingClouds, secondEngine, leftMotor, steeringWheel, newCaptain, pilotHat, guestHat, passenger);
    FIELD(TweenAnimation*, fallingEffectsAnim);
    FIELD(Dragger*, stone);
    FIELD(PageChanger*, pageChanger);
    FIELD(SoundGroup, snapSFX, engineSFX, stopSFX, cheerSFX);

    bool tailSnaped = false, frontPartSnaped = false, rockRemoved = false, rightWingDone = false;

    void OnStart() override {
        tailRotator->onSnapped += [this] {
            AnswerLater(tailRotator);
            Repaired(tailSnaped);
        };
        frontPartRotator->onSnapped += [this] {
            AnswerLater(frontPartRotator);
            Repaired(frontPartSnaped);
        };
        leftWingPropellerTE->OnExit("CustomTag1", [this] {
            ReplaceWith(staticPropeller, animatingPropeller);
            engineSFX.Play();
            AnswerLater(leftWingPropellerTE);
            AnswerLater(leftMotor);
            Repaired(rockRemoved);
        });
        stone->onDragEnded += [this] {
            if (!rockRemoved) {
                if (stone->WayFromHome() > 0.2f) Answer(leftWingPropellerTE, "poke");  // still in the way
                return;
            }
            DropStone();
        };
        GetOrAdd<ShakeDetector>()->onShake += [this] { ShakeOff(); };
        leftWingPropellerTE->OnEnter("CustomTag1", [this] {
            if (!rockRemoved || IsOver) return;
            rockRemoved = false;
            ReplaceWith(animatingPropeller, staticPropeller);
            stopSFX.Play();
        });
        rightWingEngineIndicatorTE->OnEnter("CustomTag2", [this](Collider& engine) {
            auto* dragger = engine.Get<Dragger>();
            if (!dragger || !dragger->isActive) return;
            dragger->CancelDrag();
            dragger->isActive = false;
            AnswerLater(&engine);
            TurnTo(&engine, 0, 0.2f);
            MoveTo(&engine, rightWingEngineIndicatorTE->object->WorldAt(), 0.2f).OnComplete([this] {
                Show(secondEngine);
                engineSFX.Play();
                Repaired(rightWingDone);
            });
        });
    }

    void OnFrame() override {
        if (Input::IsTilted()) ShakeOff();
    }

    void ShakeOff() {                            // it only lies there
        if (pageChanger->CurrentPageNo == 1 && !pageChanger->IsPageMoving && !stone->IsDragging) DropStone();
    }

    void DropStone() {
        if (std::exchange(stone->isActive, false)) MoveBy(stone, {0, -9}, 1).SetEase(Ease::InQuad);
    }

    void Repaired(bool& part) {
        part = true;
        snapSFX.Play();
        if (!tailSnaped || !frontPartSnaped || !rockRemoved || !rightWingDone || IsOver) return;
        if (pageChanger->CurrentPageNo == 1) pageChanger->MovePage(true);
        else if (pageChanger->CurrentPageNo == 3) pageChanger->MovePage(false);
        fallingEffectsAnim->Kill();
        Hide(fallingEffects);
        ReplaceWith(animatingClouds, staticClouds);
        ReplaceWith(manScaredMouth, manHappyMouth);
        ReplaceWith(womanScaredMouth, womanHappyMouth);
        ReplaceWith(pilotHat, guestHat);
        MoveLocalTo(steeringWheel, newCaptain->at, 0.6f).SetEase(Ease::OutBack);
        cheerSFX.Play();
        Say(womanHappyMouth, "This is your captain speaking!");
        Win(4.2f);
        WaitAndDo(1.8f, [this] {
            Show(passenger);
            Say(passenger, "Honk! Tea, please!");
        });
    }
};
