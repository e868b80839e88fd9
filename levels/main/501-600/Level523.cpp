// A troll, a piano on a thin rope, and a sign that begs nobody to shake anything.
#include "game/play/Level.h"

class Level523 : public MainLevelBase {
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(Toucher*, crossbow);
    FIELD(Swiper*, hanging, cord, notice);       // the piano, its rope, and the sign on the same beam
    FIELD(TriggerEmitter*, trollTrigger, arrowTE);
    FIELD(SceneObject*, mover, arrow, piano, troll, rope, joeAngry, joeHappy, trollWalks, trollLies, stars, stool);
    FIELD(SoundGroup, stepSFX, arrowSFX, fallSFX, pianoSFX, bonkSFX);

    static constexpr float ARROW_SPEED = 5, TROLL_SPEED = 0.35f, PIANO_TARGET_Y = -1;
    Vec2 _arrowPos, _swungFrom;
    float _pianoY = 0, _swungFar = 0;
    bool _hasShaken = false, _pianoFell = false, _hasMissed = false, _wasHoisted = false;
    double _scaredUntil = 0, _shakenAt = -1, _swungAt = -9;
    Tween _t;

    void OnStart() override {
        _arrowPos = arrow->WorldAt();
        _pianoY = piano->WorldAt().y;
        stepSFX.Play();
        shakeDetector->onShake += [this] {
            bool isStillTheSame = Time::now < std::exchange(_shakenAt, Time::now) + 0.4;  // who shakes for long wastes one piano, not two
            if (!isStillTheSame || !_wasHoisted || IsTrollBelow()) Drop();
        };
        for (Swiper* swung : {hanging, notice}) swung->onSwiped += [this] {
            if (Time::now < std::exchange(_swungAt, Time::now) + 1.5) Drop();    // one push after the other
            else Answer(piano, "poke");
        };
        hanging->swipeOptions[0].onSwiped += [this] { Drop(); };  // pulled down
        cord->onSwiped += [this] { Drop(); };        // torn, or cut
        trollTrigger->OnEnter("CustomTag1", [this] { if (!IsOver) Bury(); });
        trollTrigger->OnEnter("CustomTag2", [this] {
            if (IsOver) return;
            Say(trollTrigger, "BOO! Can I have your autograph?");
            Fail(0);
        });
        crossbow->onRelease += [this] {          // pulled to the piano or its rope, it is aimed
            crossbow->isActive = false;
            if (_t.IsPlaying()) return;
            arrowSFX.Play();
            bool isAimed = std::abs(Input::At().x) < 0.8f && Input::At().y > 0.3f;
            if (isAimed) arrow->turn = 55;
            _t = MoveBy(arrow, isAimed ? Vec2{2, 2.8f} : Vec2{5, 0}, ARROW_SPEED).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this] { Reload(); });
        };
        arrowTE->onTriggerEnter2D += [this](Collider& met) {
            if (!_t.IsPlaying()) return;
            _t.Kill();
            if (met.object == trollTrigger->object) Answer(trollTrigger, "arrow");
            else if (met.object == piano) Drop();
            Reload();
        };
    }

    void OnFrame() override {
        ShakeByHand();
        float hurry = _hasMissed ? 3 : Time::now < _scaredUntil ? -5 : 1;  // nothing can stop him any more; or he jumps back
        if (!IsOver) troll->SetWorldAt(troll->WorldAt() - Vec2{TROLL_SPEED * hurry * Time::delta, 0});
    }

    // A finger that comes back has shaken what it holds.
    void ShakeByHand() {
        if (!hanging->IsEventSent && !notice->IsEventSent) {
            _swungFrom = Input::At();
            _swungFar = 0;
        }
        float way = Length(Input::At() - _swungFrom);
        _swungFar = std::max(_swungFar, way);
        if (way < _swungFar - 0.15f && (!_wasHoisted || IsTrollBelow())) Drop();
    }

    bool IsTrollBelow() const { return std::abs(trollTrigger->object->WorldAt().x - piano->WorldAt().x) < 0.8f; }

    void Reload() {
        arrow->SetWorldAt(_arrowPos);
        arrow->turn = 0;
        crossbow->isActive = true;
    }

    Task<> Drop() {
        if (std::exchange(_hasShaken, true)) co_return;
        Hide(rope);
        fallSFX.Play();
        co_await MoveToY(piano, PIANO_TARGET_Y, 0.5f).SetEase(Ease::InQuad);
        if (_pianoFell) co_return;
        piano->Get<Collider>()->SetEnabled(false);
        AnswerLater(piano);
        pianoSFX.Play();
        Answer(trollTrigger, "piano");
        if (!_wasHoisted) _scaredUntil = Time::now + 0.8;
        co_await Seconds(1);
        if (std::exchange(_wasHoisted, true)) _hasMissed = true;
        else Hoist();
    }

    // The first piano that comes too early is pulled up again. He does that in his sleep.
    Task<> Hoist() {
        Say(mover, "Zzz … and up it goes … zzz");
        co_await MoveToY(piano, _pianoY, 1);
        Show(rope);
        piano->Get<Collider>()->SetEnabled(true);
        _hasShaken = false;
    }

    void Bury() {
        _pianoFell = true;
        pianoSFX.Play();
        ReplaceWith(joeAngry, joeHappy);
        ReplaceWith(trollWalks, trollLies);
        troll->tilt = {0, 180};
        troll->turn = 90;
        Show(stars);
        SendTheStool();
    }

    // They deliver everything.
    Task<> SendTheStool() {
        Win(3.2f);
        co_await Seconds(1.2f);
        Show(stool);
        co_await MoveBy(stool, {0, -5.2f}, 0.45f).SetEase(Ease::InQuad);
        bonkSFX.Play();
        Say(mover, "Zzz … and one stool … sign here … zzz");
    }
};
