// Mosquitoes over a dinner. They like it warm, and have hats for when it isn't.
#include "game/play/Level.h"

class Level177 : public MainLevelBase {
    FIELD(Swiper*, _windowPiece, _termometerHigh);
    FIELD(SceneObject*, _termometerLow, _table);
    FIELD(std::vector<SceneObject*>, _flies);
    FIELD(CharacterAnimController*, joe, mary);
    FIELD(Dragger*, swatter);
    FIELD(SoundGroup, _10slideSFX, _138slideSFX, _mosquitoLoopSFX, hitSFX);

    FIELD(PictureName, mid);

    bool _isHit = false, _isCooler = false;
    Sound _mosquitoLoop;
    std::map<SceneObject*, Tween> _flights;

    void OnStart() override {
        _mosquitoLoop = _mosquitoLoopSFX.Start();
        for (SceneObject* fly : _flies) {
            fly->SetWorldAt(Point(0.7f, 1.5f));
            Fly(fly);
        }
        swatter->onDrag += [this] {                 // waved through them, too
            if (Distance(swatter->object->WorldAt(), _table->WorldAt() + Vec2{0, 1.1f}) < 1.7f) Hit(_flies[0]);
        };
        _windowPiece->swipeOptions[0].onSwiped += [this] {
            _windowPiece->isActive = false;
            MoveBy(_windowPiece, {0, 0.5f}, 0.5f);
            AnswerLater(_windowPiece);
            Say(_windowPiece, "Warm in here! Come in, everybody!");
            _10slideSFX.Play();
        };
        _termometerHigh->swipeOptions[1].onSwiped += [this] {
            if (_isCooler) Answer(_termometerHigh, "poke");
            else Say(_termometerHigh, "Warmer? I'm at the top already!");
        };
        _termometerHigh->swipeOptions[0].onSwiped += [this] {
            if (!std::exchange(_isCooler, true)) return PutOnHats();
            ReplaceWith(_termometerHigh, _termometerLow);
            _138slideSFX.Play();
            for (SceneObject* fly : _flies) Freeze(fly);
            _mosquitoLoop.FadeOut(1.5f);
            WaitAndDo(1.5f, [this] {
                for (CharacterAnimController* guest : {joe, mary}) guest->PlayAnim("cold");
            });
            Win(2.5f);
        };
    }

    Vec2 Point(float low, float high) const {
        return _table->WorldAt() + Vec2{Random::Range(-1.5f, 1.5f), Random::Range(low, high)};
    }

    void Fly(SceneObject* fly) {
        _flights[fly] = MoveTo(fly, Point(0.7f, 1.5f), 2).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this, fly] { Fly(fly); });
    }

    void PutOnHats() {
        _termometerHigh->Get<Picture>()->Become(mid);
        AnswerLater(_termometerHigh);
        _138slideSFX.Play();
        for (SceneObject* fly : _flies) Show(fly->Parts()[0]);
        Say(_flies[0], "Twenty? Hats on, everybody!");
        WaitAndDo(0.6f, [this] { _termometerHigh->swipeOptions[0].IsEventSent = false; });  // who hasn't let go turns on
    }

    Task<> Hit(SceneObject* fly) {               // it flies out, and comes back with a friend
        if (IsOver || std::exchange(_isHit, true)) co_return;
        _flights[fly].Kill();
        hitSFX.Play();
        co_await MoveTo(fly, {3.6f, 2}, 0.5f);
        co_await Seconds(0.7f);
        if (IsOver) co_return;
        _flies.push_back(object->scene->Copy(fly, fly->Parent()));
        Fly(fly);
        Fly(_flies.back());
        Say(fly, "I've brought my brother!");
    }

    Task<> Freeze(SceneObject* fly) {
        co_await Seconds(Random::Range(0.0f, 1.0f));
        _flights[fly].Kill();
        float seconds = Random::Range(1.25f, 1.5f);
        TurnTo(fly, 180, seconds);
        MoveToY(fly, Point(-1.2f, -0.8f).y, seconds);
    }
};
