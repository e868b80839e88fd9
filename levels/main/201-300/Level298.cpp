// A man who can't get into a car through its door. The boot lid is faster.
#include "game/play/Level.h"

class Level298 : public MainLevelBase {
    FIELD(SceneObject*, _wolf, _lid, _woman, _carOpen, _joeSad, _joeHappy);
    FIELD(TriggerEmitter*, joe);
    FIELD(Dragger*, _joeDragger);
    FIELD(std::vector<SceneObject*>, joeTargetPos);
    FIELD(Toucher*, _carClosedDoor, _trunkBtn);
    FIELD(SoundGroup, _womanSFX, _boingSFX, _carSFX);

    Vec2 womanPos;
    bool isLidOpen = false, isJoeOnLid = false;
    Tween _bounce;
    Sound womanLoopResult;

    void OnStart() override {
        womanLoopResult = _womanSFX.Start();
        womanPos = _woman->WorldAt();
        ScaleTo(_wolf, 0.265f, 1).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        _bounce = MoveBy(_woman, {0, 0.2f}, 0.5f).SetLoops(FOREVER, Loop::Yoyo);
        joe->OnEnter("CustomTag1", [this] { isJoeOnLid = true; });
        joe->OnExit("CustomTag1", [this] { isJoeOnLid = false; });
        _carClosedDoor->onPress += [this] {
            ReplaceWith(_carClosedDoor, _carOpen);
            _carSFX.Play();
        };
        _trunkBtn->onClick += [this] {
            isLidOpen = !isLidOpen;
            TurnTo(_lid, isLidOpen ? -40 : 10, 0.25f);
            if (isLidOpen && isJoeOnLid && !IsOver) Throw();
        };
    }

    Task<> Throw() {
        _boingSFX.Play();
        _joeDragger->isActive = false;
        MoveAlong(joe, {joeTargetPos[0]->WorldAt(), joeTargetPos[1]->WorldAt()}, 1);
        ScaleTo(joe, joeTargetPos[1]->scale, 1);
        Win(0.8f);
        co_await TurnBy(joe, -360, 1);
        _bounce.Kill();
        _woman->SetWorldAt(womanPos);
        ReplaceWith(_joeSad, _joeHappy);
        womanLoopResult.Stop();
    }
};
