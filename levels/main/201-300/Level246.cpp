// All junk food must go. One piece stands in the fridge, and one is under her arm.
#include "game/play/Level.h"

class Level246 : public MainLevelBase {
    FIELD(TriggerEmitter*, _trashBin);
    FIELD(Rotator*, _arm);
    FIELD(Dragger*, _hiddenChips);
    FIELD(Toucher*, _fridge);
    FIELD(SceneObject*, _openFridge, _food, _zezidNormal, _zezidGuilty, zezid, carrot);
    FIELD(Picture*, basket);
    FIELD(std::vector<Dragger*>, junk);
    FIELD(SoundGroup, _trashSFX, _fridgeSFX, _caughtSFX);

    int _totalJunkFood = 0;

    void OnCreate() override {
        _trashBin->onTriggerEnter2D += [this](Collider& food) {
            auto* dragger = food.Get<Dragger>();
            if (!dragger || !dragger->isActive) return;
            dragger->isActive = false;
            dragger->CancelDrag();
            ScaleTo(food.object, 0, 1);
            _trashSFX.Play();
            if (food.HasTag("CustomTag2")) {
                Say(zezid, "Yes! Away with the vegetables!");
                Fail(0);
            }
            else if (++_totalJunkFood == 6) FeelSick();
            else if (_totalJunkFood == 4 && _fridge->object->IsShown()) Say(zezid, "That's all! Don't look into the fridge.");
        };
        for (Dragger* one : junk) one->onDragEnded += [this, one] {
            Vec2 at = one->object->WorldAt();
            bool isThrownOut = at.x > 2.3f || at.y < -2.9f || at.y > 2;   // of the picture
            if (isThrownOut) WaitAndDo(0.1f, [this, one] { if (one->isActive) Answer(_trashBin, "poke"); });
        };
        _arm->onRotate += [this](float angle) {
            if (angle >= 28) Catch();
        };
        _arm->Get<Swiper>()->onSwiped += [this] {  // whichever way it is pulled, it comes off the chips
            if (!_arm->isActive) return;
            Catch();
            TurnTo(_arm, 45, 0.2f);
        };
        _fridge->onClick += [this] {
            _fridgeSFX.Play();
            ReplaceWith(_fridge, _openFridge);
            Show(_food);
        };
    }

    void Catch() {
        if (!std::exchange(_arm->isActive, false)) return;
        _hiddenChips->isActive = true;
        AnswerLater(_hiddenChips);
        ReplaceWith(_zezidNormal, _zezidGuilty);
        _caughtSFX.Play();
        _arm->Get<Collider>()->SetEnabled(false);
    }

    Task<> FeelSick() {
        Win(2.6f);
        ColorTo(basket, Color{0.55f, 0.85f, 0.35f}, 0.6f);
        co_await ShakeTurn(_trashBin, 0.8f, 8);
        Say(_trashBin, "Burp! Got a carrot?");
        carrot->Get<Dragger>()->isActive = false;
        co_await Seconds(0.8f);
        co_await JumpTo(carrot, _trashBin->object->WorldAt() + Vec2{0, 0.4f}, 0.7f, 1, 0.6f);
        ScaleTo(carrot, 0, 0.4f);
        _trashSFX.Play();
    }
};
