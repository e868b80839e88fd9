// A boy who eats whatever falls on him. Some of it isn't sweet, but all of it can be caught. Five sweets fill him.
#include "game/play/Level.h"

class Level215 : public MainLevelBase {
    FIELD(TriggerEmitter*, _boy, aunt);
    FIELD(std::vector<SceneObject*>, _items);
    FIELD(SceneObject*, _munching, _foaming, _full, _foam, tub);
    FIELD(CharacterAnimController*, glutton);
    FIELD(SoundGroup, _eatSFX, _tubSFX);

    std::vector<Tween> _itemTweens;
    size_t _eaten = 0, _soaps = 0;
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
        aunt->OnEnter("CustomTag1", [this](Collider& soap) { Collect(soap.object); });
    }

    // What nobody catches comes down once more, until he is full.
    void Rain(size_t item) {
        _itemTweens[item] = MoveToY(_items[item], -5, 1.3f).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this, item] {
            _items[item]->at.y += 16;
            Rain(item);
        });
    }

    void Collect(SceneObject* soap) {
        static constexpr std::array<const char*, 4> THANKS = {"My soap! Thank you!", "Another one! Lovely!", "I'll need it soon …", "Now I've got them all!"};
        if (IsOver) return;
        Hide(soap);
        Say(aunt, THANKS[_soaps++ % THANKS.size()]);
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
        if (_eaten < LEFT.size()) Say(_boy, LEFT[_eaten++]);
        else Finish();
    }

    Task<> Finish() {
        _boy->isActive = false;
        for (Tween& tween : _itemTweens) tween.Kill();
        ReplaceWith(_munching, _full);
        Say(_boy, "That was good! What's for lunch?");
        Win(3.4f);
        co_await Seconds(1.6f);
        tub->SetWorldAt({_boy->object->WorldAt().x, 5});
        Show(tub);
        co_await MoveToY(tub, -2.35f, 0.5f).SetEase(Ease::InQuad);
        _tubSFX.Play();
        glutton->PlayAnim("shocked");
        PunchScale(tub, {0.15f, -0.15f}, 0.4f);
        aunt->Get<CharacterAnimController>()->PlayAnim("tricky");
        Say(aunt, "Bath time!");
    }
};
