// Birds walk on wires. A swipe sends one up or down; the two lovebirds should meet, and nobody else.
#include "game/play/Level.h"

class Level81 : public MainLevelBase {
    struct Bird {
        FIELD(Swiper*, swiper);
        FIELD(float, duration);
        FIELD(int, posIndex);
        Tween _tween;
        bool _hasFlown = false;

        void Init() {
            swiper->swipeOptions[0].onSwiped += [this] { Change(posIndex != 4 ? 1 : 0); };
            swiper->swipeOptions[1].onSwiped += [this] { Change(posIndex != 1 ? -1 : 0); };
            SceneObject* bird = swiper->object;
            _tween = MoveLocalToX(bird, -bird->at.x, duration).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
            _tween.OnLoop([bird] { bird->scale.x = -bird->scale.x; });
        }
        void Change(int wires) {
            posIndex += wires;
            swiper->object->SetWorldAt(swiper->object->WorldAt() + Vec2{0, 1.3f * float(wires)});
            if (std::exchange(_hasFlown, true)) return;
            AnswerLater(swiper);
            Answer(swiper, "poke");
        }
        void Stop() { _tween.Kill(); }
    };
    FIELD(std::vector<Bird>, _birds);
    FIELD(SceneObject*, _boom, _heart);
    FIELD(SoundGroup, boomSFX, loveSFX);

    void OnCreate() override {
        for (Bird& bird : _birds) {
            auto* trigger = bird.swiper->Get<TriggerEmitter>();
            trigger->onTriggerEnter2D += [this, trigger](Collider& other) { Meet(trigger, other); };
            bird.Init();
        }
    }

    void Meet(TriggerEmitter* trigger, Collider& other) {
        if (IsOver) return;
        trigger->isActive = false;
        other.SetEnabled(false);
        for (Bird& bird : _birds) bird.Stop();
        bool isLove = other.HasTag(trigger->object->tag);
        SceneObject* sign = isLove ? _heart : _boom;
        sign->SetWorldAt((trigger->object->WorldAt() + other.object->WorldAt()) * 0.5f);
        Show(sign);
        ScaleBy(sign, {0.5f, 0.5f}, 1).SetEase(Ease::OutBack);
        if (isLove) {
            loveSFX.Play();
            Win(1);
            return;
        }
        for (SceneObject* bird : {trigger->object, other.object}) MoveToY(bird, -5, 1).SetEase(Ease::Linear).SetDelay(1);
        boomSFX.Play();
        Say(sign, "This wire is taken!");
        Fail(1);
    }
};
