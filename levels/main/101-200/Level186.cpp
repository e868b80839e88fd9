// A song that makes sailors walk over the edge, and four corks for four ears.
#include "game/play/Level.h"

class Level186 : public MainLevelBase {
    FIELD(TriggerEmitter*, _man1, _man2);
    FIELD(SceneObject*, _target);
    FIELD(std::vector<SceneObject*>, _man1Ears, _man2Ears);
    FIELD(SceneObject*, _man1Hypnotised, _man1Normal, _man2Hypnotised, _man2Normal, _marrySad, _marryHappy, whale, singer, spar);
    FIELD(SoundGroup, _slideSFX, _popSFX, _singSFX);
    FIELD(std::vector<Dragger*>, plugs, men);
    FIELD(float, _man1Speed) = 0.15f;
    FIELD(float, _man2Speed) = 0.1f;

    bool _isPolite = false;                      // the second waits behind the first
    size_t _man1EarsIndex = 0, _man2EarsIndex = 0;
    Sound _song;

    void OnCreate() override {
        _song = _singSFX.Start();
        _man1->OnEnter("CustomTag1", [this] { FallIntoWater(_man1, _man1Speed); });
        _man2->OnEnter("CustomTag1", [this] { FallIntoWater(_man2, _man2Speed); });
        for (Dragger* plug : plugs) plug->onDragEnded += [this, plug] { LetGo(plug->object); };
        for (Dragger* man : men) man->onDragEnded += [this, man] { HoldBack(man->object); };
    }

    // Pulled away from her he only comes back; but there may be a cork where he was pulled to.
    void HoldBack(SceneObject* man) {
        if (IsOver) return;
        auto away = [&](Dragger* plug) { return plug->object->IsShown() ? Distance(plug->object->WorldAt(), man->WorldAt()) : 99; };
        Dragger* nearest = *std::ranges::min_element(plugs, {}, away);
        if (away(nearest) < 1) return LetGo(nearest->object);
        if (man == _man1->object ? _man1EarsIndex < 2 : _man2EarsIndex < 2)
            Answer(man == _man1->object ? _man1Hypnotised : _man2Hypnotised, "poke");
    }

    void LetGo(SceneObject* cork) {              // into the nearer man; whom it passed on the way keeps his ears free
        if (Distance(cork->WorldAt(), singer->WorldAt() + Vec2{0, 1}) < 0.9f) {  // a voice like that
            Answer(singer, "plugs");
            TurnBy(cork, 720, 0.4f);
            MoveTo(cork, cork->Get<Dragger>()->InitialPosition, 0.4f).OnComplete([this] { DoHit(spar, 0.5f); });
            return;
        }
        auto way = [&](TriggerEmitter* man) {    // who has no ear left doesn't count
            Vec2 off = cork->WorldAt() - man->object->WorldAt();
            return man->isActive && std::abs(off.x) < 1.1f && std::abs(off.y) < 1.45f ? Distance(cork->WorldAt(), man->object->WorldAt()) : 99;
        };
        TriggerEmitter* man = way(_man1) < way(_man2) ? _man1 : _man2;
        if (IsOver || way(man) == 99) return;
        if (man == _man1) {
            Cover(cork, _man1Ears, _man1EarsIndex);
            if (_man1EarsIndex == 2) WakeUp(_man1, _man1Speed, _man1Hypnotised, _man1Normal);
        } else {
            Cover(cork, _man2Ears, _man2EarsIndex);
            if (_man2EarsIndex == 2) WakeUp(_man2, _man2Speed, _man2Hypnotised, _man2Normal);
        }
    }

    static float DeckAt(float x) { return Map(x, -0.6f, 1.4f, -0.04f, 0.24f); }

    void OnFrame() override {
        if (IsOver) return;
        for (auto [man, speed] : {std::pair{_man1, _man1Speed}, {_man2, _man2Speed}}) {
            if (man->object->Get<Dragger>()->IsDragging) continue;
            Vec2 at = man->object->WorldAt();
            Vec2 before = at;
            at += (_target->WorldAt() - at) * std::clamp(speed * Time::delta, 0.0f, 1.0f);
            float first = _man1->object->WorldAt().x;
            if (man == _man2 && _man1EarsIndex == 2 && before.x < first && at.x > first - 1) {
                at.x = std::max(before.x, first - 1);
                if (!std::exchange(_isPolite, true)) Say(_man2, "Excuse me! She's calling me!");
            }
            at.y = MoveTowards(before.y, DeckAt(at.x), 8 * Time::delta);
            man->object->SetWorldAt(at);
        }
    }

    void Cover(SceneObject* cork, const std::vector<SceneObject*>& ears, size_t& index) {
        if (index == 2) return;
        Hide(cork);
        Show(ears[index++]);
        _popSFX.Play();
        _song.SetVolume(1 - 0.25f * float(_man1EarsIndex + _man2EarsIndex));
    }

    void WakeUp(TriggerEmitter* man, float& speed, SceneObject* hypnotised, SceneObject* normal) {
        man->isActive = man->object->Get<Dragger>()->isActive = false;
        ReplaceWith(hypnotised, normal);
        speed = 0;
        if (_man1EarsIndex != 2 || _man2EarsIndex != 2) return;
        for (TriggerEmitter* one : {_man1, _man2}) MoveToY(one, DeckAt(one->object->WorldAt().x), 0.3f);  // who was pulled up to a cork
        ReplaceWith(_marryHappy, _marrySad);     // nobody listens
        Show(whale);
        MoveBy(whale, {0, 1.6f}, 0.7f).SetEase(Ease::OutBack).OnComplete([this] { Say(whale, "Encore! Encore!"); });
        Win(2.4f);
    }

    void FallIntoWater(TriggerEmitter* man, float& speed) {
        if (IsOver) return;
        speed = 0;
        MoveToY(man, -5, 3);
        TurnBy(man, -360, 1).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        _slideSFX.Play();
        Say(_marryHappy, "Both his ears loved it!");
        _man1->isActive = _man2->isActive = false;
        Fail(2);
    }
};
