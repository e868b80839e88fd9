// A baby who has everything, a bobble on his cap included. The bobble has eight legs.
#include "game/play/Level.h"

class Level397 : public MainLevelBase {
    FIELD(Dragger*, _spider);
    FIELD(std::vector<SceneObject*>, _babyFaces);
    FIELD(PictureName, _spiderFace);
    FIELD(SceneObject*, wool, child);
    FIELD(SoundGroup, _crySFX, _slideSFX, _ghostSFX);

    static constexpr Vec2 BOBBLE{0, 0};          // on his cap
    bool _isAwake = false;

    void OnStart() override {
        _crySFX.Play();
        _spider->onDrag += [this] {
            if (!std::exchange(_isAwake, true)) {
                _spider->Get<Picture>()->Become(_spiderFace);
                _ghostSFX.Play();
            }
            Vec2 at = _spider->object->WorldAt();
            if (at.x > 1) Leave({5, at.y});
            else if (at.x < -1) Leave({-5, at.y});
            else if (at.y > 1) Leave({at.x, 5});
            else if (at.y < -1) Leave({at.x, -5});
        };
        _spider->onDragEnded += [this, asleep = _spider->Get<Picture>()->picture] {
            _isAwake = false;
            if (!_spider->isActive) return;
            Vec2 at = _spider->object->WorldAt();
            if (Length(at) > 0.6f) {             // off his head is off
                Leave({at.x < 0 ? -5.0f : 5.0f, at.y});
                return;
            }
            _spider->Get<Picture>()->Become(asleep);   // plays the bobble again
            Wriggle();
        };
        _spider->Get<Swiper>()->onSwiped += [this] {   // wiped off, from beside it
            if (IsFromWall()) Answer(child, "poke");
            else if (_spider->isActive && !_isAwake) Leave({5, 0});
        };
        child->Get<Swiper>()->onSwiped += [this] {     // at the cap, for instance: what is on top goes, too
            if (!_spider->isActive) return;
            if (IsFromWall()) Answer(child, "poke");
            else if (Input::At().y > -1.1f) Leave({5, 0});
            else Wriggle();
        };
    }

    // Who wants to give him the picture or a star wipes nothing off.
    static bool IsFromWall() {
        Vec2 from = Input::Touches()[0].startedAt;
        return from.y > 0.8f && std::abs(from.x) > 0.9f;
    }

    void Wriggle() {
        ShakeTurn(_spider, 0.6f, 15);
        Say(_spider, "(Wriggle, wriggle.)");
    }

    Task<> Leave(Vec2 to) {
        _spider->isActive = false;
        _spider->CancelDrag(false);
        ScaleTo(_spider, 1.6f, 0.2f);
        AnswerLater(_spider);
        Say(_spider, "Oh! Sorry. It was so warm.");
        co_await ShakeTurn(_spider, 1, 15);
        _slideSFX.Play();
        co_await MoveTo(_spider, to, 1).SetEase(Ease::Linear);
        ReplaceWith(_babyFaces[0], _babyFaces[1]);
        Win(3.8f);
        co_await Seconds(0.6f);
        Show(wool);                              // she makes up for it
        co_await MoveTo(_spider, {1.3f, 0.3f}, 0.8f);
        wool->SetParent(nullptr);
        co_await JumpTo(wool, BOBBLE, 0.5f, 1, 0.5f);
        Say(_spider, "I've knitted you a new one!");
    }
};
