// Santa can't come down the chimney while there's a fire. His milk is good for that, too.
#include "game/play/Level.h"

class LevelD29 : public MainLevelBase {
    FIELD(TriggerEmitter*, _woods);
    FIELD(SceneObject*, emptyGlass, _fires, _fireplace, _santa, boy, _phoneOpen, _phoneClosed);
    FIELD(std::vector<SceneObject*>, _boyHeads);
    FIELD(Toucher*, _phone);
    FIELD(SoundGroup, _fireLoopSFX, _splashSFX, _phoneUpSFX, _phoneDownSFX, _christmasSFX);

    int _cnt = 0;
    float fireSize = 1;
    Sound fireLoopResult;

    void OnStart() override {
        fireLoopResult = _fireLoopSFX.Start();
        _woods->OnEnter("Object", [this](Collider& milk) { Splash(milk.object); });
        _phone->onPress += [this] { UsePhone(); };
    }

    void Splash(SceneObject* milk) {
        ++_cnt;
        _splashSFX.Play();
        fireLoopResult.SetVolume(1 - 0.33f * float(_cnt));
        auto* dragger = milk->Get<Dragger>();
        dragger->CancelDrag();
        dragger->WaitForNewPress();
        milk->scale = {};
        fireSize -= 0.27f;
        ScaleTo(_fires, _cnt == 3 ? 0 : fireSize, 0.5f);
        if (_cnt == 3) {
            _woods->isActive = dragger->isActive = false;
            ShakePlace(_fireplace, 0.5f, {0.1f, 0.1f});
            Show(_santa);
            ReplaceWith(_boyHeads[0], _boyHeads[1]);
            _christmasSFX.Play();
            fireLoopResult.Stop();
            Hide(milk);
            Show(emptyGlass);
            Win(3.8f);
            WaitAndDo(0.5f, [this] { Answer(_santa, "_milk"); });
            WaitAndDo(2.2f, [this] { Answer(boy, "_santa"); });
            return;
        }
        Answer(_fireplace, "_milk");
        dragger->ResetPosition();
        ScaleTo(milk, 1, 0.35f).SetDelay(0.25f);
    }

    void UsePhone() {
        if (_phoneOpen->IsShown()) {
            ReplaceWith(_phoneOpen, _phoneClosed);
            _phoneDownSFX.Play();
        } else {
            ReplaceWith(_phoneClosed, _phoneOpen);
            _phoneUpSFX.Play();
            Say(_phone, "Fire brigade? Put out a fireplace? Very funny!");
        }
    }
};
