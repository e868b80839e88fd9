// Two guards, three children and a pillow. Whoever holds it must have thrown it.
#include "game/play/Level.h"

class Level278 : public MainLevelBase {
    FIELD(std::vector<TweenAnimation*>, _prisoners);
    FIELD(std::vector<Toucher*>, children);
    FIELD(TriggerEmitter*, _guard1, _guard2);
    FIELD(Dragger*, torch);
    FIELD(SceneObject*, _guard1Angry, _guard1Shocked, _guard2Stick, _fight, comet, pillow, tent);
    FIELD(std::vector<SceneObject*>, mate1Faces, mate2Faces, mate3Faces);
    FIELD(SoundGroup, _bonkSFX, _fightSFX);

    bool _isDazed = false, _isBlamed = false;
    int _hits = 0;

    void OnCreate() override {
        _guard1->onTriggerEnter2D += [this](Collider& thrown) {
            if (thrown.object == pillow && !_isDazed && !IsOver) Daze();
        };
        _guard2->onTriggerEnter2D += [this](Collider& thrown) {
            if (thrown.object == pillow) Blame();
        };
        pillow->Get<Dragger>()->onDragEnded += [this] {                  // at his arm or his boots
            Vec2 way = pillow->WorldAt() - _guard1->object->WorldAt();
            if (_guard2->isActive || _isBlamed || std::abs(way.x) > 0.9f || way.y > -0.5f) return;
            Answer(pillow, "poke");
            Daze();
        };
        torch->onDragEnded += [this] {                                   // up into the sky
            if (torch->object->WorldAt().y > 0.4f) Answer(tent, "poke");
        };
        for (Toucher* child : children) child->onRelease += [this] {     // led past him
            if (!_isBlamed && Input::At().x > _guard1->object->WorldAt().x) Answer(_guard1, "poke");
        };
    }

    Task<> Daze() {
        _isDazed = true;
        _bonkSFX.Play();
        _guard2->isActive = true;
        ReplaceWith(_guard1Angry, _guard1Shocked);
        co_await MoveToY(_guard1, -0.6f, 0.5f).SetEase(Ease::Linear).SetLoops(2, Loop::Yoyo);
        _isDazed = false;
        if (_isBlamed) co_return;
        ReplaceWith(_guard1Shocked, _guard1Angry);
        Say(_guard1, "Who was that?");
        int hits = ++_hits;
        if (hits == 2) {                         // who else could it have been?
            co_await Seconds(0.7f);
            Blame();
            co_return;
        }
        co_await Seconds(10);                    // so long he looks round
        if (hits == _hits && !_isDazed) _guard2->isActive = false;
    }

    Task<> Blame() {
        if (std::exchange(_isBlamed, true)) co_return;
        ReplaceWith(pillow, _guard2Stick);
        Say(_guard1, "YOU!");
        co_await Seconds(0.5f);
        Hide(_guard1);
        Hide(_guard2);
        Show(_fight);
        _fightSFX.Play();
        for (auto* faces : {&mate1Faces, &mate2Faces, &mate3Faces}) ReplaceWith((*faces)[0], (*faces)[1]);
        MovePrisoners();
        WaitAndDo(5, [this] {
            Show(comet);
            Say(mate2Faces[1], "Look! A shooting star!");
        });
        Win(5.5f);
    }

    Task<> MovePrisoners() {
        for (TweenAnimation* prisoner : _prisoners) {
            prisoner->Play();
            co_await Seconds(1);
        }
    }
};
