// A boy who eats whatever falls on him. Some of it isn't sweet.
#include "game/play/Level.h"

class Level215 : public LevelBase {
    FIELD(TriggerEmitter*, _boy);
    FIELD(std::vector<SceneObject*>, _items);
    FIELD(SceneObject*, _munching, _foaming, _full, _foam, aunt);
    FIELD(SoundGroup, _eatSFX);

    std::vector<Tween> _itemTweens;

    void OnCreate() override {
        for (SceneObject* item : _items) _itemTweens.push_back(MoveToY(item, -5, 1.5f).SetSpeedBased().SetEase(Ease::Linear));
        for (size_t i = 0; i < _items.size(); ++i)   // soap can be taken away
            if (auto* dragger = _items[i]->Get<Dragger>()) dragger->onDragStarted += [this, i] { _itemTweens[i].Kill(); };
        _itemTweens.back().OnComplete([this] {
            ReplaceWith(_munching, _full);
            Win(0);
        });
        WaitAndDo(1.2f, [this] { if (!IsOver) Say(aunt, "Not the soap, dear!"); });
        _boy->onTriggerEnter2D += [this](Collider& item) {
            Hide(item.object);
            _eatSFX.Play();
            if (!item.HasTag("CustomTag1")) return;
            _boy->isActive = false;
            for (Tween& tween : _itemTweens) tween.Kill();
            ReplaceWith(_munching, _foaming);
            _foam->SetWorldAt(_boy->object->WorldAt() + Vec2{0, 0.9f});
            Show(_foam);
            Fail(0);
        };
    }
};
