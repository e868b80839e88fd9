// All junk food must go. One piece stands in the fridge, and one is under her arm.
#include "game/play/Level.h"

class Level246 : public MainLevelBase {
    FIELD(TriggerEmitter*, _trashBin);
    FIELD(Rotator*, _arm);
    FIELD(Dragger*, _hiddenChips);
    FIELD(Toucher*, _fridge);
    FIELD(SceneObject*, _openFridge, _food, _zezidNormal, _zezidGuilty, zezid);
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
            else if (++_totalJunkFood == 6) Win(0);
        };
        _arm->onRotate += [this](float angle) {
            if (angle < 28 || !_arm->isActive) return;
            _arm->isActive = false;
            _hiddenChips->isActive = true;
            ReplaceWith(_zezidNormal, _zezidGuilty);
            _caughtSFX.Play();
            _arm->Get<Collider>()->SetEnabled(false);
        };
        _fridge->onClick += [this] {
            _fridgeSFX.Play();
            ReplaceWith(_fridge, _openFridge);
            Show(_food);
        };
    }
};
