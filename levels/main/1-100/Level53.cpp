// A big boxer and a little one, with as many hearts. One that changes sides decides it.
#include "game/play/Level.h"

class Level53 : public MainLevelBase {
    FIELD(TriggerEmitter*, _target);
    FIELD(Toucher*, row, blueCorner);
    FIELD(std::vector<SceneObject*>, _blueHearts);
    FIELD(std::vector<Dragger*>, _redHearts);
    FIELD(SceneObject*, _blueIdle, _blueHit, _redIdle, _redHit);
    FIELD(SoundGroup, punchSFX, fallSFX);

    int _blueHp = 0, _redHp = 0;
    bool _isHeartMoved = false;

    void OnCreate() override {
        _blueHp = int(_blueHearts.size());
        _redHp = int(_redHearts.size());
        for (Dragger* heart : _redHearts) heart->isActive = heart == _redHearts.back();
        _target->OnEnter("CustomTag1", [this](Collider& heart) { Steal(heart.object); });
        for (Dragger* heart : _redHearts) {
            Vec2 home = heart->object->WorldAt();
            heart->onDragEnded += [=, this] {
                Vec2 way = heart->object->WorldAt() - home;
                if (std::abs(way.y) > 0.5f) Steal(heart->object);  // thrown away: the little one is quick
                else if (std::abs(way.x) < 0.2f && !_isHeartMoved) // only tapped: it is the loose one
                    Say(_redIdle->IsShown() ? _redIdle : _redHit, "Hands off my hearts!");
            };
        }
        row->onPress += [this] {                 // the one he reached for has just gone
            if (_redHp > 0) Input::SlideTo(*_redHearts[size_t(_redHp - 1)]->object, Input::Touches()[0]);
        };
        blueCorner->onRelease += [this] {        // the little one is pulled to them, and helps himself
            if (_redHp > 0 && row->Get<Collider>()->Contains(Input::At())) Steal(_redHearts[size_t(_redHp - 1)]->object);
        };
        Fight();
    }

    void Steal(SceneObject* heart) {
        if (IsOver || std::exchange(_isHeartMoved, true)) return;
        _target->isActive = false;
        ReplaceWith(heart, _blueHearts[size_t(_blueHp)]);
        ++_blueHp;
        --_redHp;
        Say(_blueIdle->IsShown() ? _blueIdle : _blueHit, "Ha! Mine!");
    }

    Task<> Fight() {
        while (true) {
            ReplaceWith(_redIdle, _redHit);
            punchSFX.Play();
            Hide(_blueHearts[size_t(--_blueHp)]);
            if (_blueHp < 1) {
                Fall(_blueIdle, 90, {-0.3f, -0.5f});
                Fail(1);
            }
            co_await Seconds(0.5f);
            ReplaceWith(_redHit, _redIdle);
            if (_blueHp < 1) {
                Say(_redIdle, "Ha! I had more hearts!");
                co_return;
            }
            co_await Seconds(Pause());

            ReplaceWith(_blueIdle, _blueHit);
            punchSFX.Play();
            LoseRedHeart();
            if (_redHp < 1) {
                Fall(_redIdle, -90, {0.3f, -0.5f});
                Win(1);
            }
            co_await Seconds(0.5f);
            ReplaceWith(_blueHit, _blueIdle);
            if (_redHp < 1) {
                Say(_redIdle, "He stole my heart!");
                co_return;
            }
            co_await Seconds(Pause());
        }
    }

    float Pause() const { return _isHeartMoved ? 0.2f : 1; }  // it's decided, so let them get on with it

    // The heart that the finger holds is spared: the one below goes.
    void LoseRedHeart() {
        --_redHp;
        size_t top = size_t(std::max(_redHp, 0));
        if (top > 0 && _redHearts[top]->IsDragging) std::swap(_redHearts[top], _redHearts[top - 1]);
        Hide(_redHearts[top]);
        if (!_isHeartMoved && _redHp > 0) _redHearts[size_t(_redHp - 1)]->isActive = true;
    }

    void Fall(SceneObject* boxer, float turn, Vec2 to) {
        TurnTo(boxer, turn, 1);
        MoveLocalTo(boxer, to, 1);
        fallSFX.Play();
    }
};
