// Birds walk on wires. A swipe sends one up or down, a long drag from wire to wire; the two lovebirds should meet, and nobody
// else. When the sun is pulled down, the others have better things to do.
#include "game/play/Level.h"

class Level81 : public MainLevelBase {
    struct Bird {
        FIELD(Swiper*, swiper);
        FIELD(float, duration);
        FIELD(int, posIndex);
        Tween _tween;
        bool _hasFlown = false;
        double _movedAt = -1;

        void Init() {
            swiper->swipeOptions[0].onSwiped += [this] { Change(posIndex != 4 ? 1 : 0); };
            swiper->swipeOptions[1].onSwiped += [this] { Change(posIndex != 1 ? -1 : 0); };
            swiper->onSwiped += [this] {             // comes after those two
                if (_movedAt != Time::now) Say(swiper, "Not that way. Up or down!");
            };
            SceneObject* bird = swiper->object;
            _tween = MoveLocalToX(bird, -bird->at.x, duration).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
            _tween.OnLoop([bird] { bird->scale.x = -bird->scale.x; });
        }
        void FollowFinger() {
            float way = Input::At().y - swiper->object->WorldAt().y;
            if (!swiper->IsEventSent || _movedAt < 0 || Time::now < _movedAt + 0.12 || std::abs(way) < 0.9f) return;
            if (posIndex != (way > 0 ? 4 : 1)) Change(way > 0 ? 1 : -1);
        }
        void Change(int wires) {
            _movedAt = Time::now;
            posIndex += wires;
            swiper->object->SetWorldAt(swiper->object->WorldAt() + Vec2{0, 1.3f * float(wires)});
            if (std::exchange(_hasFlown, true)) return;
            AnswerLater(swiper);
            Answer(swiper, "poke");
        }
        void Stop() { _tween.Kill(); }
        void Leave() {
            Stop();
            swiper->isActive = false;
        }
    };
    FIELD(std::vector<Bird>, _birds);
    FIELD(SceneObject*, _boom, _heart, stars);
    FIELD(Dragger*, sun);
    FIELD(Shape*, dusk);
    FIELD(SoundGroup, boomSFX, loveSFX, owlSFX, snoreSFX);

    static constexpr float SUNSET = -1.9f;

    void OnCreate() override {
        for (Bird& bird : _birds) {
            auto* trigger = bird.swiper->Get<TriggerEmitter>();
            trigger->onTriggerEnter2D += [this, trigger](Collider& other) { Meet(trigger, other); };
            bird.Init();
        }
        sun->onDrag += [this] {
            float from = sun->InitialPosition.y, y = sun->object->WorldAt().y;
            dusk->SetAlpha(0.75f * std::clamp((from - y) / (from - SUNSET), 0.0f, 1.0f));
            if (y < SUNSET && !IsOver) Sunset();
        };
    }

    // Roosters go to bed early. Owls don't.
    void Sunset() {
        Hide(sun);
        Show(stars);
        _birds[1].Leave();
        _birds[2].Leave();
        SceneObject *owl = _birds[1].swiper->object, *rooster = _birds[2].swiper->object;
        Say(owl, "Good morning!");
        owlSFX.Play();
        MoveTo(owl, {-4.5, 3}, 2.5f).SetEase(Ease::InSine).SetDelay(0.8f);
        snoreSFX.Play();
        TurnTo(rooster, 90, 0.5f);
        MoveToY(rooster, -3.1f, 0.7f).SetEase(Ease::OutBounce);
    }

    void OnFrame() override {
        if (IsOver) return;
        for (Bird& bird : _birds) bird.FollowFinger();
    }

    void Meet(TriggerEmitter* trigger, Collider& other) {
        auto isInTheWay = [](const Component& bird) { return bird.Get<Swiper>() && bird.Get<Swiper>()->isActive; };
        if (IsOver || !isInTheWay(*trigger) || !isInTheWay(other)) return;
        trigger->isActive = false;
        other.SetEnabled(false);
        for (Bird& bird : _birds) bird.Stop();
        bool isLove = other.HasTag(trigger->object->tag);
        SceneObject* sign = isLove ? _heart : _boom;
        sign->SetWorldAt((trigger->object->WorldAt() + other.object->WorldAt()) * 0.5f + Vec2{0, isLove ? 0.75f : 0});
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
