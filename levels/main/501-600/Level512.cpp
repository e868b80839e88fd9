// A wolf who can't stand noise, three balloons, and a heart in the line of fire.
#include "game/play/Level.h"

class Level512 : public MainLevelBase {
    FIELD(SceneObject*, joeAngry, joeHappy, arrow, joe, loot);
    FIELD(Picture*, heart, wolf);
    FIELD(Toucher*, shootBtn);
    FIELD(SoundGroup, arrowSFX, bangSFX, howlSFX, softSFX);

    static constexpr float ARROW_SPEED = 5, WAIT_TIME = 8;  // time to read, and to push the heart away
    float _timer = 0;
    int _count = 0;
    bool _isRunning = false, _isFlying = false;
    Vec2 _arrowPos;
    Tween _attack;

    void OnStart() override {
        _arrowPos = arrow->WorldAt();
        shootBtn->onClick += [this] {
            if (IsOver) return;
            shootBtn->isActive = false;
            _isFlying = true;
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
        arrow->Get<TriggerEmitter>()->OnStay("CustomTag2", [this] {
            if (IsOver || _isRunning || !std::exchange(_isFlying, false)) return;
            softSFX.Play();
            Say(heart, "Ouch! I'm a heart!");
            Tweens::Kill(arrow);
            MoveTo(arrow, _arrowPos, 0.4f).OnComplete([this] { shootBtn->isActive = true; });      // it bounces back
        });
    }

    void OnFrame() override {
        if (IsOver || _isRunning || (_timer += Time::delta) < WAIT_TIME) return;
        _isRunning = true;
        howlSFX.Play();
        wolf->order = 9;
        _attack = MoveTo(wolf, joe->WorldAt() + Vec2{1.5f, 0.35f}, 0.5f);
        _attack.OnComplete([this] {
            if (IsOver) return;
            Show(loot);
            Say(joe, "My sandwich!");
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
