// A boy who eats whatever falls on him. Some of it isn't sweet, but all of it can be caught. Five sweets fill him.
#include "game/play/Level.h"

class Level215 : public MainLevelBase {
    FIELD(TriggerEmitter*, _boy);
    FIELD(std::vector<SceneObject*>, _items);
    FIELD(SceneObject*, _munching, _foaming, _full, _foam, aunt);
    FIELD(SoundGroup, _eatSFX);

    std::vector<Tween> _itemTweens;
    size_t _eaten = 0;
    bool _hasTriedSoap = false;

    void OnCreate() override {
        _itemTweens.resize(_items.size());
        for (size_t i = 0; i < _items.size(); ++i) {  // whatever falls can be caught, and fed to him or taken away
            Rain(i);
            _items[i]->Get<Dragger>()->onDragStarted += [this, i] { _itemTweens[i].Kill(); };
        }
        WaitAndDo(2.6f, [this] { if (!IsOver) Say(aunt, "Not the soap, dear!"); });
        _boy->onTriggerEnter2D += [this](Collider& item) {
            if (IsOver) return;
            Hide(item.object);
            _eatSFX.Play();
            item.HasTag("CustomTag1") ? Foam() : Eat();
        };
    }

    // What nobody catches comes down once more, until he is full.
    void Rain(size_t item) {
        _itemTweens[item] = MoveToY(_items[item], -5, 1.5f).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this, item] {
            _items[item]->at.y += 16;
            Rain(item);
        });
    }

    void Foam() {
        if (!std::exchange(_hasTriedSoap, true)) return Say(_boy, "Hic! Bubbles! That wasn't a sweet!");
        _boy->isActive = false;
        for (Tween& tween : _itemTweens) tween.Kill();
        ReplaceWith(_munching, _foaming);
        _foam->SetWorldAt(_boy->object->WorldAt() + Vec2{0, 0.9f});
        Show(_foam);
        Say(aunt, "Well, now he's clean inside, too.");
        Fail(0);
    }

    void Eat() {
        static constexpr std::array<const char*, 4> LEFT = {"Mmm! Four more!", "Three more!", "Two more!", "One more! A small one!"};
        if (_eaten == LEFT.size()) return Finish();
        Say(_boy, LEFT[_eaten++]);
    }

    void Finish() {
        _boy->isActive = false;
        for (Tween& tween : _itemTweens) tween.Kill();
        ReplaceWith(_munching, _full);
        Say(_boy, "That was good! What's for lunch?");
        Win(1.5f);
    }
};
