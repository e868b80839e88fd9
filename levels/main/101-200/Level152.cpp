// A big button without power. Its wire has three turned pieces and a gap.
#include "game/play/Level.h"

class Level152 : public MainLevelBase {
    FIELD(float, moveSpeed) = 50;                // degrees per second
    FIELD(Toucher*, btn, btn1, btn2, btn4);
    FIELD(SceneObject*, line1, line2, line4, line3Placed, surprise);
    FIELD(TriggerEmitter*, line3);
    FIELD(Picture*, btnSpriteRenderer);
    FIELD(PictureName, btnRed, btnGreen);
    FIELD(SoundGroup, _buttonSFX, _slideSFX);

    bool _isBtn1 = false, _isBtn2 = false, _isBtn4 = false;
    Tween _tween1, _tween2, _tween3;

    void OnStart() override {
        btn->isActive = false;
        btn->onPress += [this] {
            Show(surprise);
            Win(1.2f);
        };
        btn1->onPress += [this] { Flip(line1, -90, _isBtn1, _tween1); };
        btn2->onPress += [this] { Flip(line2, 90, _isBtn2, _tween2); };
        btn4->onPress += [this] { Flip(line4, 180, _isBtn4, _tween3); };
        line3->OnEnter("CustomTag1", [this](Collider& metal) {
            Hide(metal.object);
            ReplaceWith(line3, line3Placed);
            CheckWin();
        });
    }

    void Flip(SceneObject* line, float degrees, bool& isOn, Tween& tween) {
        tween.Kill();
        isOn = !isOn;
        _slideSFX.Play();
        tween = TurnTo(line, isOn ? degrees : 0, moveSpeed).SetSpeedBased().OnComplete([this] { CheckWin(); });
    }

    void CheckWin() {
        btn->isActive = _isBtn1 && _isBtn2 && _isBtn4 && line3Placed->IsShown();
        btnSpriteRenderer->Become(btn->isActive ? btnGreen : btnRed);
        if (btn->isActive) _buttonSFX.Play();
    }
};
