// The three wheels of a safe. The short way round runs into a hook, and the red arm has lost its tip.
#include "game/play/Level.h"

class LevelM17 : public LevelBase {
    struct RotatingObject {
        FIELD(TriggerEmitter*, rotatingObjectTE) = nullptr;
        FIELD(Rotator*, rotatingObjectRotator) = nullptr;
        FIELD(SceneObject*, rotatingObjectParent, attachingObjectSnapPoint) = nullptr;
    };
    FIELD(RotatingObject, redCircle, blueCircle, blackCircle, greenCircle);
    FIELD(SceneObject*, closedLock, treasure);
    FIELD(SoundGroup, hookSFX, placeSFX, jamSFX, openSFX);

    bool blackPlaced = false, bluePlaced = false, greenAttachedToRed = false, redPlaced = false;

    void OnStart() override {
        greenCircle.rotatingObjectTE->OnEnter("CustomTag1", [this] {
            SceneObject* tip = greenCircle.rotatingObjectParent;
            greenCircle.rotatingObjectTE->isActive = false;
            tip->Get<Dragger>()->CancelDrag();
            tip->Get<Dragger>()->isActive = false;
            tip->SetParent(redCircle.rotatingObjectParent, false);
            tip->SetWorldAt(redCircle.attachingObjectSnapPoint->WorldAt());
            tip->turn = 0;
            tip->Get<Collider>()->SetEnabled(false);  // whoever pulls at it turns the wheel
            greenAttachedToRed = true;
            hookSFX.Play();
        });
        redCircle.rotatingObjectTE->OnEnter("CustomTag2", [this] { Jam(redCircle, blueCircle); });
        blueCircle.rotatingObjectTE->OnEnter("CustomTag3", [this] { Jam(blueCircle, blackCircle); });
        redCircle.rotatingObjectTE->OnEnter("CustomTag4", [this] {
            Lock(redCircle, -90, redPlaced);
            if (!greenAttachedToRed) Stop();
        });
        blueCircle.rotatingObjectTE->OnEnter("CustomTag4", [this] { Lock(blueCircle, -180, bluePlaced); });
        blackCircle.rotatingObjectTE->OnEnter("CustomTag4", [this] { Lock(blackCircle, -270, blackPlaced); });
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
        Win(0);
    }

    // It hangs on its neighbour from now on, and nothing turns any more.
    void Jam(RotatingObject& circle, RotatingObject& neighbour) {
        if (IsOver) return;
        circle.rotatingObjectParent->SetParent(neighbour.rotatingObjectParent);
        ShakeTurn(circle.rotatingObjectParent, 0.4f, 6);
        Stop();
    }

    void Stop() {
        for (auto* circle : {&redCircle, &blueCircle, &blackCircle}) circle->rotatingObjectRotator->isActive = false;
        jamSFX.Play();
        Fail(0.5f);
    }
};
