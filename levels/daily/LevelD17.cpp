// A cracked bridge carries a car as long as somebody holds it together.
#include "game/play/Level.h"

class LevelD17 : public MainLevelBase {
    FIELD(Toucher*, crackToucher, carToucher);
    FIELD(SceneObject*, crackedBridge, brokenBridge);
    FIELD(SoundGroup, _carHornSFX, _carLoopSFX, _crashSFX);

    bool _isHoldingBridge = false;
    Sound carLoopResult;

    void OnCreate() override {
        crackToucher->onPress += [this] { _isHoldingBridge = true; };
        crackToucher->onRelease += [this] { _isHoldingBridge = false; };
        carToucher->onClick += [this] { MoveCar(); };
    }

    Task<> MoveCar() {
        carToucher->isActive = false;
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
            Fail(1);
        }
    }
};
