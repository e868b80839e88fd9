// Fast food needs wheels. Tarvo sits on four of them.
#include "game/play/Level.h"

class Level343 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvo);
    FIELD(std::vector<TriggerEmitter*>, _tableTEs);
    FIELD(std::vector<SceneObject*>, _tableWheels);
    FIELD(std::vector<Dragger*>, _turvoWheels);
    FIELD(SceneObject*, _chair, _table);
    FIELD(Dragger*, burger);
    FIELD(SoundGroup, _popSFX, _bongSFX, _raceSFX);

    int _cnt = 0;

    void OnStart() override {
        _turvo->PlayAnim("level250_tarvo_idle");
        for (size_t i = 0; i < _tableTEs.size(); ++i) {
            _tableTEs[i]->OnEnter("Object", [this, i](Collider& wheel) { Fit(i, wheel.object); });
            _turvoWheels[i]->onDragEnded += [this, i] { Drop(_turvoWheels[i]->object); };
        }
        for (SceneObject* one : {_table, _chair}) one->Get<Toucher>()->onRelease += [this, one] {  // and so can the whole table
            if (Distance(Input::At(), (one == _table ? _chair : _table)->WorldAt() + Vec2{0, -0.5f}) > 1.2f) return;
            for (Dragger* wheel : _turvoWheels)
                if (wheel->object->IsShown()) return FitNext(wheel->object);
        };
        burger->onDragEnded += [this] {          // the food can come to the wheels, too
            for (Dragger* wheel : _turvoWheels) {
                if (!wheel->object->IsShown() || Distance(burger->object->WorldAt(), wheel->object->WorldAt()) > 0.6f) continue;
                FitNext(wheel->object);
                return Answer(_table, "poke");
            }
        };
    }

    void Tip() {
        _bongSFX.Play();
        TurnTo(_chair, 80, 1);
        JumpTo(_turvo, {-0.85f, -2.95f}, 0.4f, 1, 0.6f);
        _turvo->PlayAnim("level250_tarvo_fall");
    }

    // Two wheels don't hold a chair, and would rather be where it's fast.
    Task<> BringTheRest() {
        for (Dragger* wheel : _turvoWheels) {
            wheel->CancelDrag(true);
            wheel->isActive = false;
        }
        co_await Seconds(0.6f);
        Tip();
        for (Dragger* wheel : _turvoWheels) {
            if (!wheel->object->IsShown()) continue;
            size_t place = 0;
            while (!_tableTEs[place]->isActive) ++place;
            if (_cnt == 2) Say(wheel, "Wait for us!");
            co_await JumpTo(wheel, _tableTEs[place]->object->WorldAt(), 0.8f, 2, 0.9f);
            Fit(place, wheel->object);
        }
    }

    // Anywhere on the table is meant for its next leg.
    void Drop(SceneObject* wheel) {
        Vec2 from = wheel->WorldAt() - _table->WorldAt();
        if (std::abs(from.x) < 1.6f && std::abs(from.y) < 1.5f) FitNext(wheel);
        else if (wheel->Get<Dragger>()->WayFromHome() > 0.3f) Answer(_table, "poke");  // off the chair, but where to?
    }

    void FitNext(SceneObject* wheel) {
        if (_cnt >= 2) return;                   // the rest are on their way
        for (size_t place = 0; place < _tableTEs.size(); ++place) Fit(place, wheel);
    }

    void Fit(size_t place, SceneObject* wheel) {
        if (!_tableTEs[place]->isActive || !wheel->IsShown()) return;
        _tableTEs[place]->isActive = false;
        ReplaceWith(wheel, _tableWheels[place]);
        _popSFX.Play();
        AnswerLater(_turvo);
        AnswerLater(_table);
        if (++_cnt == 2) BringTheRest();
        if (_cnt < 4) return;
        _raceSFX.Play();
        MoveBy(_table, {-1, 2}, 5).SetEase(Ease::Linear);
        ScaleTo(_table, 0.3f, 5).SetEase(Ease::Linear);
        _turvo->PlayAnim("level250_tarvo_laughing");
        Say(_turvo, "Now THAT'S fast food!");
        Win(3.4f);
        WaitAndDo(1.3f, [this] {
            _turvo->PlayAnim("panicking");
            Tweens::Kill(_turvo);
            JumpTo(_turvo, {0.75f, -0.9f}, 0.25f, 7, 2.4f);
            ScaleTo(_turvo, 0.45f, 2.4f);
            Say(_turvo, "Stop! I'm HUNGRY!");
        });
    }
};
