// Four are falling, and one has a parachute. Its ring is pulled when all hold hands.
#include "game/play/Level.h"

class Level384 : public MainLevelBase {
    struct FallingMan {
        FIELD(TriggerEmitter*, leftHandTE, rightHandTE);
        FIELD(Dragger*, manDragger);
        FIELD(SceneObject*, manTransform, fallingAnims, savedGuyObject);
        FIELD(SceneObject*, leftHandHoldingManPoint) = nullptr;   // where somebody who is held by that hand hangs
        bool isSaved = false;

        void BeGlad() const { fallingAnims->Get<CharacterAnimController>()->PlayAnim("flying"); }
        void TakeHands() {
            manDragger->isActive = false;
            manDragger->Get<Collider>()->SetEnabled(false);       // else the pair could only be grabbed between them
        }
    };
    FIELD(FallingMan, fallingMan1, fallingMan2, fallingMan3);
    FIELD(Toucher*, parachuteGuy);
    FIELD(SceneObject*, parachuteGuyLeftHandHoldingManPoint, parachuteGuyRightHandHoldingManPoint);
    FIELD(Dragger*, draggerForMergedMan1And2);
    FIELD(SceneObject*, parachuteGuySaved, parachuteGuyfallingAnims, stowaway);
    FIELD(SoundGroup, _windLoopSFX, _plopSFX, _parachuteSFX, _fallSFX);

    int connectedHandAmount = 0;
    bool stickMan2ToParashuteGuy = false, stickMan1AndMan2 = false;
    bool _isWarned = false;                          // by the pull that ends now
    bool _wasCurious = false;                        // and tapped the ring before anything else
    Sound windLoopResult;

    void OnCreate() override {
        windLoopResult = _windLoopSFX.Start();
        fallingMan1.rightHandTE->OnEnter("CustomTag2", [this] { StickMan1And2(); });
        fallingMan2.leftHandTE->OnEnter("CustomTag1", [this] { StickMan1And2(); });
        fallingMan2.rightHandTE->OnEnter("CustomTag3", [this] { HoldMan2(); });
        fallingMan3.leftHandTE->OnEnter("CustomTag3", [this] { HoldMan3(); });
        parachuteGuy->onClick += [this] {
            if (IsOver || _isWarned) return;
            if (connectedHandAmount == 0 && !std::exchange(_wasCurious, true)) RefuseRing();
            else OpenParachute();
        };
        parachuteGuy->onRelease += [this] {      // pulled, and not only tapped
            bool isPulled = !Input::IsAt(parachuteGuy, 0.5f);
            _isWarned = isPulled && connectedHandAmount < 3;
            auto isReached = [](const FallingMan& man) {
                return !man.isSaved && Distance(Input::At(), man.manTransform->WorldAt() + Vec2{0, 0.7f}) < 0.9f;
            };
            if (_isWarned && isReached(fallingMan3)) HoldMan3();  // she was to be dragged to him, and the ring was in the way
            else if (_isWarned && isReached(fallingMan2)) HoldMan2();
            else if (_isWarned && isReached(fallingMan1)) HoldMan1();
            else if (_isWarned) RefuseRing();
            else if (isPulled && !IsOver) OpenParachute();
        };

        fallingMan1.manDragger->onDragEnded += [this] {
            if (stickMan1AndMan2 || Distance(fallingMan1.manTransform->WorldAt(), parachuteGuy->object->Parent()->WorldAt()) > 1.8f) return;
            HoldMan1();
        };
        for (Dragger* who : {fallingMan1.manDragger, fallingMan2.manDragger, fallingMan3.manDragger, draggerForMergedMan1And2})
            who->onDragEnded += [this, who] { StepBack(who); };
    }

    void RefuseRing() { Say(parachuteGuyfallingAnims, "Not yet! I'm one sleeve short!"); }

    // The man takes no child's hand. Who stayed there would hide the other one.
    Task<> StepBack(Dragger* who) {
        co_await Seconds(0.3f);
        auto isOnMan = [this](const FallingMan& child) {
            return Distance(child.manTransform->WorldAt(), fallingMan3.manTransform->WorldAt()) < 0.8f;
        };
        if (who->isActive && !who->IsDragging && (isOnMan(fallingMan1) || isOnMan(fallingMan2))) who->ResetPosition();
    }

    void StickMan1And2() {
        if (IsOver || std::exchange(stickMan1AndMan2, true)) return;
        _plopSFX.Play();
        SceneObject* pair = draggerForMergedMan1And2->object;
        fallingMan1.manTransform->SetParent(fallingMan2.manTransform);
        pair->SetParent(pair->Parent()->Parent());
        fallingMan2.manTransform->SetParent(pair);
        fallingMan1.manTransform->SetWorldAt(fallingMan2.leftHandHoldingManPoint->WorldAt());
        fallingMan1.rightHandTE->isActive = fallingMan2.leftHandTE->isActive = false;
        Show(pair);
        draggerForMergedMan1And2->isActive = !stickMan2ToParashuteGuy;
        fallingMan1.TakeHands();
        fallingMan2.TakeHands();
        fallingMan1.isSaved = fallingMan2.isSaved;
        fallingMan1.BeGlad();
        fallingMan2.BeGlad();
        if (!stickMan2ToParashuteGuy) {              // the brother hangs on her left, where there may be no room
            float outside = std::max(0.f, -2.2f - fallingMan1.manTransform->WorldAt().x);
            Vec2 home = pair->WorldAt() + Vec2{outside, 0};
            draggerForMergedMan1And2->UpdateAutoResetPosition(home);
            MoveTo(pair, home, 0.3f);
        }
        CountHands();
    }

    // He comes only with his sister, who may be there already.
    void HoldMan1() {
        if (stickMan1AndMan2) HoldMan2();
        else if (stickMan2ToParashuteGuy) StickMan1And2();
        else {
            Say(fallingMan1.manTransform, "I only hold my sister's hand!");
            Vec2 besideHer = parachuteGuyLeftHandHoldingManPoint->WorldAt() + fallingMan2.leftHandHoldingManPoint->at;
            MoveTo(fallingMan1.manTransform, besideHer, 0.3f);        // the gap shows who is missing
        }
    }

    void HoldMan2() {
        if (IsOver || std::exchange(stickMan2ToParashuteGuy, true)) return;
        _plopSFX.Play();
        fallingMan2.rightHandTE->isActive = draggerForMergedMan1And2->isActive = fallingMan2.manDragger->isActive = false;
        fallingMan2.manTransform->SetWorldAt(parachuteGuyLeftHandHoldingManPoint->WorldAt());
        fallingMan2.isSaved = true;
        fallingMan2.BeGlad();
        if (stickMan1AndMan2) fallingMan1.isSaved = true;
        CountHands();
    }

    void HoldMan3() {
        if (IsOver || std::exchange(fallingMan3.isSaved, true)) return;
        _plopSFX.Play();
        fallingMan3.manDragger->isActive = fallingMan3.leftHandTE->isActive = false;
        fallingMan3.BeGlad();
        fallingMan3.manTransform->SetWorldAt(parachuteGuyRightHandHoldingManPoint->WorldAt());
        CountHands();
    }

    void CountHands() {
        if (++connectedHandAmount < 3) return;
        parachuteGuyfallingAnims->Get<CharacterAnimController>()->PlayAnim("flying");
        AnswerLater(parachuteGuy->object->Parent());
        ScaleTo(parachuteGuy, 1.8f, 0.5f).SetEase(Ease::OutBack);     // now nobody pulls beside it
    }

    void OpenParachute() {
        CheckForSavedGuys();
        _parachuteSFX.Play();
        if (connectedHandAmount == 3) {
            windLoopResult.Stop();
            Show(stowaway);
            Say(stowaway, "Wool! So much wool!");
            Win(1.8f);
        } else {
            Say(parachuteGuySaved, "Oh dear! Who let go?");
            Fail(0.5f);
            _fallSFX.Play();
        }
    }

    void CheckForSavedGuys() {
        Land(fallingMan1, 7);
        Land(fallingMan2, 8);
        Land(fallingMan3, 7);
        ReplaceWith(parachuteGuyfallingAnims, parachuteGuySaved);
    }

    static void Land(const FallingMan& man, float depth) {
        if (man.isSaved) ReplaceWith(man.fallingAnims, man.savedGuyObject);
        else MoveBy(man.manTransform, {0, -depth}, 1);
    }
};
