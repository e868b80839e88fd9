// A man among geese. They come nearer for as long as he is on his way.
#include "game/play/Level.h"

class Level416 : public MainLevelBase {
    FIELD(TriggerEmitter*, _guy);
    FIELD(std::vector<SceneObject*>, _zombies);  // geese by now
    FIELD(SceneObject*, _sadFace, _happyFace);
    FIELD(SoundGroup, _zombieSFX, _screamSFX);
    FIELD(float, zombieSpeed) = 2.2f;

    bool dragging = false;
    Vec2 _manWas;

    void OnStart() override {
        auto* dragger = _guy->Get<Dragger>();
        dragger->onDragStarted += [this] {
            _zombieSFX.Play();
            dragging = true;
        };
        dragger->onDragEnded += [this] { dragging = false; };
        _guy->OnEnter("CustomTag2", [=, this] {
            if (IsOver) return;
            dragging = dragger->isActive = false;
            dragger->CancelDrag(false);
            ReplaceWith(_sadFace, _happyFace, false);
            Say(_guy, "Phew!");
            Win(0);
        });
        _guy->OnEnter("CustomTag1", [this](Collider& goose) {
            if (IsOver) return;
            dragging = false;
            _screamSFX.Play();
            Say(goose.object, "HONK! Got you!");
            Fail(0);
        });
    }

    void OnFrame() override {
        Vec2 man = _guy->object->WorldAt();
        bool isRunning = Distance(std::exchange(_manWas, man), man) > 0.001f;
        if (!dragging || !isRunning || IsOver) return;
        for (SceneObject* goose : _zombies) goose->SetWorldAt(goose->WorldAt() + (man - goose->WorldAt()) * std::min(Time::delta * zombieSpeed, 1.0f));
    }
};
