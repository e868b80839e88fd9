// A wolf who can't stand noise, three balloons, and a heart in the line of fire. He comes back with earmuffs, and then only
// the heart can reach him.
#include "game/play/Level.h"

class Level512 : public MainLevelBase {
    FIELD(SceneObject*, joeAngry, joeHappy, arrow, joe, loot, earmuffs);
    FIELD(Picture*, heart, wolf);
    FIELD(Toucher*, shootBtn, bow, archer);
    FIELD(Dragger*, heartDragger);
    FIELD(SceneObject*, sparks);
    FIELD(SoundGroup, arrowSFX, bangSFX, howlSFX, softSFX);

    static constexpr float ARROW_SPEED = 5, WAIT_TIME = 10, HEART_WAITS = 4;  // time to read, and to push the heart away
    float _timer = 0;
    int _count = 0;
    bool _isRunning = false, _isFlying = false, _isDeaf = false;
    Vec2 _arrowPos, _heartPos;
    float _heartAway = 0;                        // for how long nobody has wanted it
    Tween _attack;

    void OnStart() override {
        _arrowPos = arrow->WorldAt();
        _heartPos = heart->object->WorldAt();
        heartDragger->onDragEnded += [this] {
            if (!IsOver && (_isDeaf || !_isRunning)) GiveHeart();
            float way = Distance(heart->object->WorldAt(), _heartPos);
            if (!_isRunning && way > 0.05f && way < 0.4f) Answer(heart, "poke");  // still before the arrow
        };
        WaitAndDo(WAIT_TIME - 4, [this] { if (!IsOver && !_isRunning) Say(wolf, "Four … three … two …"); });
        for (Toucher* trigger : {shootBtn, bow}) trigger->onPress += [this] { Shoot(); };
        archer->onClick += [this] {              // he can't shoot a heart, and says so
            if (Distance(heart->object->WorldAt(), _heartPos) > 0.3f) Shoot();
            else Answer(archer, "poke");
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
            Say(heart, "Ouch! Give me to somebody who needs love!");
            Tweens::Kill(arrow);
            MoveTo(arrow, _arrowPos, 0.4f).OnComplete([this] { shootBtn->isActive = true; });      // it bounces back
        });
    }

    void Shoot() {
        if (IsOver || !shootBtn->isActive) return;
        if (_isDeaf) {
            if (Distance(heart->object->WorldAt(), bow->object->WorldAt()) < 1.2f) FlyToHim();  // on the bow it is the arrow
            else Answer(wolf, "poke");
            return;
        }
        shootBtn->isActive = false;
        _isFlying = true;
        arrow->SetParent(object);
        arrowSFX.Play();
        MoveToX(arrow, 5000, ARROW_SPEED).SetSpeedBased().SetEase(Ease::Linear);
    }

    // A heart wants to be in the middle of things.
    void ComeBack() {
        bool isAway = !heartDragger->IsDragging && !_isFlying && Distance(heart->object->WorldAt(), _heartPos) > 0.3f;
        _heartAway = isAway ? _heartAway + Time::delta : 0;
        if (_heartAway < HEART_WAITS) return;
        _heartAway = -1;                         // it needs a moment for the way
        MoveTo(heart, _heartPos, 0.6f).SetEase(Ease::InOutSine);
        Say(heart, "Nobody wants me? Then I'm back!");
    }

    void GiveHeart() {
        if (Distance(heart->object->WorldAt(), wolf->object->WorldAt()) < (_isDeaf ? 2 : 1.6f)) FallInLove();
    }

    Task<> FlyToHim() {
        heartDragger->CancelDrag(false);
        co_await JumpTo(heart, wolf->object->WorldAt(), 0.8f, 1, 0.6f);
        if (_isDeaf) FallInLove();
    }

    Task<> FallInLove() {
        _isRunning = true;
        _isDeaf = false;
        heartDragger->isActive = false;
        softSFX.Play();
        wolf->order = 9;
        heart->order = 10;
        heart->object->SetParent(wolf->object);
        MoveLocalTo(heart, {0.25f, 0.1f}, 0.2f);
        Say(wolf, "For ME? Nobody has ever …");
        co_await Seconds(1.2f);
        howlSFX.Play();
        JumpTo(wolf, joe->WorldAt() + Vec2{1.55f, 0.5f}, 1, 1, 0.6f);
        co_await Seconds(0.7f);
        ReplaceWith(joeAngry, joeHappy, false);
        Show(sparks);
        Say(wolf, "Let's SHARE the sandwich!");
        Show(loot);
        Win(1.3f);
    }

    void OnFrame() override {
        if (!IsOver && !_isRunning) ComeBack();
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
        co_await Seconds(0.8f);
        wolf->flipX = !wolf->flipX;
        FadeTo(wolf, 1, 0.2f);
        Show(earmuffs);
        co_await MoveBy(wolf, {-2.6f, -0.2f}, 0.7f).SetEase(Ease::OutQuad);
        Say(wolf, "WHAT? I can't hear you! Is that a sandwich?");
        ReplaceWith(joeHappy, joeAngry, false);
        _isDeaf = shootBtn->isActive = true;
        AnswerLater(wolf);
        GiveHeart();                             // it may lie there already
        co_await Seconds(2.2f);
        if (_isDeaf) Say(heart, "He can't hear. But he can FEEL!");
        co_await Seconds(11);
        if (_isDeaf) FlyToHim();
    }
};
