// The three wheels of a safe. The short way round runs into a hook, and the red arm has lost its tip. Its owner wears it as
// a tie.
#include "game/play/Level.h"

class LevelM17 : public MainLevelBase {
    struct RotatingObject {
        FIELD(TriggerEmitter*, rotatingObjectTE) = nullptr;
        FIELD(Rotator*, rotatingObjectRotator) = nullptr;
        FIELD(SceneObject*, rotatingObjectParent) = nullptr;
    };
    FIELD(RotatingObject, redCircle, blueCircle, blackCircle, greenCircle);
    FIELD(SceneObject*, closedLock, treasure, gold, redArm);
    FIELD(CharacterAnimController*, owner);
    FIELD(SoundGroup, hookSFX, placeSFX, jamSFX, openSFX, biteSFX);

    int _jams = 0;
    bool _isJammed = false, blackPlaced = false, bluePlaced = false, greenAttachedToRed = false, redPlaced = false;

    void OnStart() override {
        greenCircle.rotatingObjectTE->OnEnter("CustomTag1", [this] { Attach(); });
        greenCircle.rotatingObjectTE->Get<Dragger>()->onDragEnded += [this] {  // anywhere on the red wheel will do, and between it and the lock
            if (Distance(greenCircle.rotatingObjectParent->WorldAt(), redCircle.rotatingObjectParent->WorldAt()) < 1.25f) Attach();
        };
        redCircle.rotatingObjectRotator->onRelease += [this] {  // the arm may reach for its tip, too
            if (Input::IsAt(greenCircle.rotatingObjectParent, 0.6f)) Attach();
        };
        redCircle.rotatingObjectTE->OnEnter("CustomTag2", [this] { Jam(redCircle, blueCircle, "redHook"); });
        blueCircle.rotatingObjectTE->OnEnter("CustomTag3", [this] { Jam(blueCircle, blackCircle, "redHook"); });
        redCircle.rotatingObjectTE->OnEnter("CustomTag4", [this] {
            if (greenAttachedToRed) Lock(redCircle, -90, redPlaced);
            else Jam(redCircle, blueCircle, "redSnap");
        });
        blueCircle.rotatingObjectTE->OnEnter("CustomTag4", [this] { Lock(blueCircle, -180, bluePlaced); });
        blackCircle.rotatingObjectTE->OnEnter("CustomTag4", [this] { Lock(blackCircle, -270, blackPlaced); });
    }

    void Attach() {
        if (std::exchange(greenAttachedToRed, true)) return;
        ReplaceWith(greenCircle.rotatingObjectParent, redArm);   // a part of the wheel, so that it turns it
        hookSFX.Play();
        Answer(owner, "red");
    }

    void Lock(RotatingObject& circle, float angle, bool& isPlaced) {
        if (IsOver || isPlaced) return;
        circle.rotatingObjectRotator->isActive = false;
        TurnTo(circle.rotatingObjectParent, angle, 0.1f);
        placeSFX.Play();
        isPlaced = &circle != &redCircle || greenAttachedToRed;
        if (!blackPlaced || !redPlaced || !bluePlaced) return;
        ReplaceWith(closedLock, treasure);
        openSFX.Play();
        owner->PlayAnim("cheering");
        Answer(owner, "treasure");
        Win(2.8f);
        Eat();
    }

    // And nobody dines without a tie.
    Task<> Eat() {
        co_await Seconds(0.7f);
        gold->Get<Drawable>()->order = 14;
        Vec2 mouth = owner->object->WorldAt() + Vec2{0, 1.28f};
        co_await JumpTo(gold, mouth, 0.6f, 1, 0.6f);
        biteSFX.Play();
        ScaleTo(gold, 0, 1.2f);
        SceneObject* tie = greenCircle.rotatingObjectParent;
        tie->SetWorldAt(redArm->WorldAt());
        ReplaceWith(redArm, tie, false);
        JumpTo(tie, owner->object->WorldAt() + Vec2{0, 0.78f}, 0.5f, 1, 0.6f);
    }

    // The first two times it springs back. Then it hangs on its neighbour, and nothing turns any more.
    Task<> Jam(RotatingObject& circle, RotatingObject& neighbour, std::string why) {
        if (IsOver || _isJammed) co_return;
        _isJammed = true;
        jamSFX.Play();
        Answer(owner, why);
        if (++_jams == 3) {
            circle.rotatingObjectParent->SetParent(neighbour.rotatingObjectParent);
            ShakeTurn(circle.rotatingObjectParent, 0.4f, 6);
            for (auto* one : {&redCircle, &blueCircle, &blackCircle}) one->rotatingObjectRotator->isActive = false;
            Fail(1.2f);
            co_return;
        }
        circle.rotatingObjectRotator->isActive = false;
        circle.rotatingObjectRotator->WaitForNewPress();  // else a finger that turns on is past the hook
        co_await TurnTo(circle.rotatingObjectParent, &circle == &redCircle ? 50 : -50, 0.5f).SetEase(Ease::OutBack);
        circle.rotatingObjectRotator->isActive = true;
        _isJammed = false;
    }
};
