// A cracked bridge carries a car as long as somebody holds it together.
#include "game/play/Level.h"

class LevelD17 : public MainLevelBase {
    FIELD(Toucher*, crackToucher, carToucher);
    FIELD(SceneObject*, swimmer2, gap, crackedBridge, brokenBridge);
    FIELD(SoundGroup, _carHornSFX, _carLoopSFX, _crashSFX);

    bool _isHoldingBridge = false;
    Sound carLoopResult;

    void OnCreate() override {
        crackToucher->onPress += [this] { Hold(true); };
        crackToucher->onRelease += [this] { Hold(false); };
        carToucher->onRelease += [this] { if (carToucher->isActive) MoveCar(); };  // tapped, or pushed
    }

    void Hold(bool isHeld) {
        _isHoldingBridge = isHeld;
        if (!IsOver) ScaleToX(gap, isHeld ? 0.3f : 1, 0.15f);
    }

    Task<> MoveCar() {
        carToucher->isActive = false;
        carToucher->Get<Collider>()->SetEnabled(false);  // the finger reaches the crack below it
        _carHornSFX.Play();
        carLoopResult = _carLoopSFX.Start();
        co_await MoveToX(carToucher, 0, 2).SetEase(Ease::Linear);
        if (_isHoldingBridge) {
            Win(3);
            co_await MoveToX(carToucher, 2, 2).SetEase(Ease::Linear);
            carLoopResult.Stop();
        } else {
            Hide(carToucher);
            ReplaceWith(crackedBridge, brokenBridge);
            carLoopResult.Stop();
            _crashSFX.Play();
            Answer(swimmer2, "crackToucher");
            Fail(1.8f);
        }
    }
};
