// Birds walk on wires. A swipe sends one up or down, at night a long drag from wire to wire; the two lovebirds should meet, and nobody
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
            if (!swiper->IsEventSent || Time::now < _movedAt + 0.12 || std::abs(way) < 0.75f) return;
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
    FIELD(SceneObject*, _boom, _heart, stars, moon);
    FIELD(Dragger*, sun);
    FIELD(Shape*, dusk);
    FIELD(SoundGroup, boomSFX, loveSFX, owlSFX, snoreSFX);

    bool _isNight = false, _isRunning = false, _hasYawned = false;
    std::optional<double> _bumpedAt;             // two who don't belong together

    static constexpr float SUNSET = -1.4f;       // below the horizon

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
            else if (y < 0.9f && !std::exchange(_hasYawned, true)) Say(_birds[2].swiper, "Yaaawn! Is it night yet?");
        };
        sun->onDragEnded += [this] {
            _hasYawned = false;
            if (!sun->object->IsShown() || IsOver) return;
            if (sun->object->WorldAt().y < 0.9f) Say(_birds[2].swiper, "Nearly night. I can still see the sun!");
            else Answer(sun, "poke");
        };
    }

    // Roosters go to bed early. Owls don't.
    void Sunset() {
        Hide(sun);
        Show(stars);
        _birds[1].Leave();
        _birds[2].Leave();
        CallEachOther();
        SceneObject *owl = _birds[1].swiper->object, *rooster = _birds[2].swiper->object;
        Say(owl, "Good morning!");
        owlSFX.Play();
        MoveTo(owl, {-4.5, 3}, 2.5f).SetEase(Ease::InSine).SetDelay(0.8f);
        snoreSFX.Play();
        TurnTo(rooster, 90, 0.5f);
        MoveToY(rooster, -3.1f, 0.7f).SetEase(Ease::OutBounce);
    }

    // Now they stand still and look for each other. Nobody walks when he can run.
    void CallEachOther() {
        _isNight = true;
        Bird &she = _birds.front(), &he = _birds.back();
        bool isSheLeft = she.swiper->object->WorldAt().x < he.swiper->object->WorldAt().x;
        for (Bird* one : {&she, &he}) {
            one->Stop();
            one->swiper->object->scale.x = (one == &she) == isSheLeft ? -1 : 1;
            ScaleToY(one->swiper, 0.85f, 0.25f).SetLoops(FOREVER, Loop::Yoyo);
        }
        WaitAndDo(1.5f, [this, &she] {
            if (!IsOver && !_isRunning) Say(she.swiper, "Psst! I'm on the wrong wire!");
        });
    }

    void RunTogether() {
        _isRunning = true;
        SceneObject *she = _birds.front().swiper->object, *he = _birds.back().swiper->object;
        float middle = (she->WorldAt().x + he->WorldAt().x) / 2;
        for (SceneObject* one : {she, he}) MoveToX(one, middle, 0.7f).SetEase(Ease::InQuad);
    }

    void OnFrame() override {
        if (IsOver) return;
        if (_isNight)                            // by day there's traffic: one wire at a time
            for (Bird& bird : _birds) bird.FollowFinger();
        if (_isNight)                            // tapped, let go on the other one, or flicked there, it sits down beside him
            for (const Touch& touch : Input::Touches())
                if (touch.phase == TouchPhase::Ended) JoinAt(touch);
        if (_isNight && !_isRunning && _birds.front().posIndex == _birds.back().posIndex) RunTogether();
    }

    void JoinAt(const Touch& touch) {
        for (auto [bird, mate] : {std::pair(&_birds.front(), &_birds.back()), std::pair(&_birds.back(), &_birds.front())}) {
            Vec2 at = bird->swiper->object->WorldAt();
            bool isTapped = Distance(touch.at, at) < 0.6f && Distance(touch.at, touch.startedAt) < 0.2f;
            bool isBrought = std::abs(touch.startedAt.x - at.x) < 0.5f && Distance(touch.at, mate->swiper->object->WorldAt()) < 0.9f;
            if ((isTapped || isBrought) && bird->posIndex != mate->posIndex) bird->Change(mate->posIndex - bird->posIndex);
        }
    }

    // Once they let each other pass.
    void Squeeze(SceneObject* one, SceneObject* other) {
        if (_bumpedAt) return;                   // both of them tell it
        _bumpedAt = Time::now;
        boomSFX.Play();
        for (SceneObject* bird : {one, other}) ShakeTurn(bird, 0.6f);
        Say(other, "Hey! Taken until bedtime!");
    }

    void Meet(TriggerEmitter* trigger, Collider& other) {
        auto isInTheWay = [](const Component& bird) { return bird.Get<Swiper>() && bird.Get<Swiper>()->isActive; };
        if (IsOver || !isInTheWay(*trigger) || !isInTheWay(other)) return;
        if (!other.HasTag(trigger->object->tag) && (!_bumpedAt || Time::now < *_bumpedAt + 1)) return Squeeze(trigger->object, other.object);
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
            Win(2.6f);
            WaitAndDo(1, [this] {                // up there one looks away
                SceneObject* witness = _isNight ? moon : sun->object;
                TurnBy(witness, 180, 0.5f);
                Say(witness, "I didn't see anything!");
            });
            return;
        }
        for (SceneObject* bird : {trigger->object, other.object}) MoveToY(bird, -5, 1).SetEase(Ease::Linear).SetDelay(1);
        boomSFX.Play();
        Say(sign, "This wire is taken!");
        Fail(1);
    }
};
