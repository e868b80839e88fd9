// A cracked bridge carries a car as long as somebody holds it together, and not a moment longer.
#include "game/play/Level.h"

class LevelD17 : public MainLevelBase {
    FIELD(Toucher*, crackToucher, carToucher);
    FIELD(SceneObject*, swimmer2, gap, crackedBridge, brokenBridge, grandma);
    FIELD(std::vector<SceneObject*>, bathers);
    FIELD(SoundGroup, _carHornSFX, _carLoopSFX, _crashSFX);

    bool _isHoldingBridge = false;
    double _carPressedAt = 0;
    Sound carLoopResult;

    void OnCreate() override {
        crackToucher->onPress += [this] { Hold(true); };
        crackToucher->onRelease += [this] { Hold(false); };
        carToucher->onPress += [this] { _carPressedAt = Time::now; };
        carToucher->onRelease += [this] {        // tapped, or pushed; who held on to the car is only a little mistaken
            if (carToucher->isActive) MoveCar(Time::now > _carPressedAt + 1);
        };
    }

    void Hold(bool isHeld) {
        _isHoldingBridge = isHeld;
        if (!IsOver) ScaleToX(gap, isHeld ? 0.3f : 1, 0.15f);
        if (isHeld) WaitAndDo(0.7f, [this] {     // they can see that, too
            if (_isHoldingBridge && carToucher->isActive) MoveCar(true);
        });
        else if (carToucher->isActive) Answer(crackedBridge, "poke");
    }

    Task<> TurnBack(float home) {
        Answer(crackedBridge, "poke");
        co_await MoveToX(carToucher, home, 1);
        carLoopResult.Stop();
        carToucher->Get<Collider>()->SetEnabled(true);
        carToucher->isActive = true;
        if (_isHoldingBridge) MoveCar(true);     // held again meanwhile
    }

    // Who comes by himself turns back when nobody holds it any more. Who is sent relies on it.
    Task<> MoveCar(bool isCareful) {
        carToucher->isActive = false;
        carToucher->Get<Collider>()->SetEnabled(false);  // the finger reaches the crack below it
        _carHornSFX.Play();
        carLoopResult = _carLoopSFX.Start();
        float home = carToucher->object->at.x;
        co_await MoveToX(carToucher, home / 2, 1).SetEase(Ease::Linear);
        if (isCareful && !_isHoldingBridge) {
            co_await TurnBack(home);
            co_return;
        }
        co_await MoveToX(carToucher, 0, 1).SetEase(Ease::Linear);
        if (isCareful && !_isHoldingBridge) {    // let go too soon
            co_await TurnBack(home);
            co_return;
        }
        if (_isHoldingBridge) {
            Win(5.2f);
            co_await MoveToX(carToucher, 2, 2).SetEase(Ease::Linear);
            carLoopResult.Stop();
            co_await Seconds(0.4f);
            for (SceneObject* bather : bathers) Hide(bather);
            ReplaceWith(crackedBridge, brokenBridge);
            _crashSFX.Play();
            co_await Seconds(0.8f);
            Say(grandma, "And how do we get home?");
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
