// A wolf who can't stand noise, three balloons, and a heart in the line of fire.
#include "game/play/Level.h"

class Level512 : public MainLevelBase {
    FIELD(SceneObject*, joeAngry, joeHappy, arrow, joe);
    FIELD(Picture*, heart, wolf);
    FIELD(Toucher*, shootBtn);
    FIELD(SoundGroup, arrowSFX, bangSFX, howlSFX, softSFX);

    static constexpr float ARROW_SPEED = 5, WAIT_TIME = 5;  // time to read, and to push the heart away
    float _timer = 0;
    int _count = 0;
    bool _isRunning = false;
    Tween _attack;

    void OnStart() override {
        shootBtn->onClick += [this] {
            if (IsOver) return;
            shootBtn->isActive = false;
            arrow->SetParent(object);
            arrowSFX.Play();
            MoveToX(arrow, 5000, ARROW_SPEED).SetSpeedBased().SetEase(Ease::Linear);
        };
        arrow->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this](Collider& balloon) {
            bangSFX.Play();
            balloon.SetEnabled(false);
            ScaleTo(balloon.object, 0, 0.25f);
            if (++_count == 3 && !IsOver) Flee();
        });
        arrow->Get<TriggerEmitter>()->OnEnter("CustomTag2", [this] {
            if (IsOver || _isRunning) return;
            Hide(arrow);
            softSFX.Play();
            Say(heart, "Ouch! I'm a heart!");
        });
    }

    void OnFrame() override {
        if (IsOver || _isRunning || (_timer += Time::delta) < WAIT_TIME) return;
        _isRunning = true;
        howlSFX.Play();
        _attack = MoveTo(wolf, joe->WorldAt() + Vec2{0.6f, 0.9f}, 0.5f);
        _attack.OnComplete([this] {
            if (!IsOver) Say(joe, "My sandwich!");
            Fail(0);
        });
    }

    Task<> Flee() {
        _isRunning = true;                           // he has other worries now
        _attack.Kill();
        Say(wolf, "My EARS!");
        wolf->flipX = !wolf->flipX;
        MoveBy(wolf, {2.6f, 0.2f}, 0.75f).SetEase(Ease::InQuad);
        co_await FadeTo(wolf, 0, 0.75f);
        ReplaceWith(joeAngry, joeHappy, false);
        Win(0);
    }
};
