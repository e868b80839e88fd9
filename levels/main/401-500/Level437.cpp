// Two dogs who would quarrel, if only both were awake.
#include "game/play/Level.h"

class Level437 : public MainLevelBase {
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(SceneObject*, sleepingDog, stunnedDog, grayDogTransform, brownDogTransform, fightBaloon, brownDogStanding, brownDogSitting, cat, trashLidDragger);
    FIELD(Dragger*, boneDragger);
    FIELD(TriggerEmitter*, boneTE);
    FIELD(SoundGroup, _barkSFX, _cartoonSFX, _fightingSFX);

    bool boneIsRightPlace = false, _isAwake = false;             // the grey dog
    bool _isHat = false;                         // the lid, on one of them

    void OnStart() override {
        _barkSFX.Play();
        shakeDetector->onShake += [this](auto&&...) {
            if (std::exchange(shakeDetector->isActive, false)) ShakeHappened();
        };
        trashLidDragger->Get<Dragger>()->onDragStarted += [this] { _isHat = false; };
        trashLidDragger->Get<Dragger>()->onDragEnded += [this] {     // CLANG
            auto isAt = [this](SceneObject* dog) { return std::abs(trashLidDragger->WorldAt().x - dog->WorldAt().x) < 1; };
            if (isAt(grayDogTransform)) {
                PutOnHat(grayDogTransform);
                if (std::exchange(shakeDetector->isActive, false)) ShakeHappened();
            } else if (isAt(brownDogTransform)) {
                PutOnHat(brownDogTransform);
                Answer(brownDogTransform, "trashLidDragger");
            } else {
                Answer(trashLidDragger, "poke");
            }
        };
        boneTE->OnEnter("CustomTag1", [this] { boneIsRightPlace = true; });
        boneTE->OnExit("CustomTag1", [this] { boneIsRightPlace = false; });
        boneDragger->onDragEnded += [this] {
            bool isWaking = !shakeDetector->isActive;
            if (!(boneIsRightPlace || (isWaking && IsAtADog())) || !boneDragger->isActive) return;
            boneDragger->UpdateAutoResetPosition();
            boneDragger->isActive = false;
            boneDragger->CancelDrag(false);
            if (_isAwake) MakeFightDogs();
            else if (!isWaking) Say(brownDogTransform, "With whom shall I quarrel? He's asleep.");
        };
    }

    // Who turns or tips the whole street wakes him, too.
    void OnFrame() override {
        if (Input::IsTilted(0.6f) && std::exchange(shakeDetector->isActive, false)) ShakeHappened();
    }

    // What one of them gets the other wants.
    bool IsAtADog() const {
        Vec2 bone = boneDragger->object->WorldAt();
        return std::min(Distance(bone, grayDogTransform->WorldAt()), Distance(bone, brownDogTransform->WorldAt())) < 1.1f;
    }

    void PutOnHat(SceneObject* dog) {
        _isHat = true;
        MoveTo(trashLidDragger, dog->WorldAt() + Vec2{0.1f, 1.3f}, 0.15f);
    }

    Task<> ShakeHappened() {
        sleepingDog->Get<TweenAnimation>()->Play();
        _cartoonSFX.Play(0.5f);
        co_await Seconds(1);
        ReplaceWith(sleepingDog, stunnedDog, false);
        Say(stunnedDog, "An earthquake?!");
        for (SceneObject* who : {grayDogTransform, trashLidDragger}) AnswerLater(who);
        _isAwake = true;
        if (!boneDragger->isActive) MakeFightDogs();
    }

    Task<> MakeFightDogs() {
        Win(3);
        _fightingSFX.Play();
        ReplaceWith(brownDogSitting, brownDogStanding, false);
        Vec2 bone = boneIsRightPlace ? boneDragger->object->WorldAt() : Vec2{0.1f, -2.3f};
        MoveTo(boneDragger, bone, 0.3f);
        MoveTo(grayDogTransform, bone, 0.5f);
        if (_isHat) MoveTo(trashLidDragger, bone + Vec2{0.1f, 1.3f}, 0.5f);
        co_await MoveTo(brownDogTransform, bone, 0.5f);
        Hide(grayDogTransform);
        Hide(brownDogTransform);
        fightBaloon->SetWorldAt(bone);
        Show(fightBaloon);
        if (_isHat) JumpTo(trashLidDragger, {2.1f, -2.9f}, 1.2f, 1, 0.7f);
        co_await JumpTo(cat, {2, 1.35f}, 0.8f, 2, 1.2f);
        JumpTo(boneDragger, {1.5f, 1.25f}, 1, 1, 0.5f);      // and while two quarrel …
        co_await Seconds(0.5f);
        Say(cat, "Meow. Thanks, boys.");
    }
};
