// Clouds in front of the sun, and one of them is a sheep. It floats back to the warm place, unless it's put on the grass.
#include "game/play/Level.h"

class Level310 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sun);
    FIELD(SceneObject*, _bud, _bloomed, bee);
    FIELD(Dragger*, sheep);
    FIELD(std::vector<Dragger*>, clouds);
    FIELD(int, _coveringClouds) = 4;
    Vec2 _sunAt;
    FIELD(SoundGroup, munchSFX);

    static constexpr float GRASS = -0.5f;  // where its feet touch the hill

    void OnCreate() override {
        // Those that cover it at the start are counted already.
        _sun->OnExit("CustomTag1", [this] {
            if (--_coveringClouds == 3) Say(_sun, "Peekaboo!");
            if (_coveringClouds != 0) return;
            ReplaceWith(_bud, _bloomed);
            Tweens::Kill(bee);
            MoveTo(bee, _bloomed->WorldAt() + Vec2{0, 0.5f}, 0.7f);
            Say(bee, "Open at last! A table for one!");
            Dine();
        });
        for (Dragger* cloud : clouds) cloud->onDragEnded += [this, cloud] {
            if (IsOver) return;
            if (Distance(cloud->object->WorldAt(), _sun->object->WorldAt()) < 0.85f) Say(_sun, "A bit further, please!");
            else if (_coveringClouds == 1) PointAtSheep();
        };
        // The sun may come out itself, but the sheep stays where it's warm.
        auto* sunDragger = _sun->Get<Dragger>();
        sunDragger->onDrag += [this] {
            Vec2 way = _sun->object->WorldAt() - std::exchange(_sunAt, _sun->object->WorldAt());
            if (Distance(sheep->object->WorldAt(), _sunAt) < 1.5f) sheep->object->SetWorldAt(sheep->object->WorldAt() + way);
        };
        sunDragger->onDragEnded += [this] {
            if (!IsOver) PointAtSheep();
        };
        _sunAt = _sun->object->WorldAt();
        sheep->onDragStarted += [this] { Tweens::Kill(sheep); };
        sheep->onDragEnded += [this] {
            if (IsOver) return;
            if (Vec2 at = sheep->object->WorldAt(); at.y < GRASS) {
                MoveTo(sheep, {at.x, std::min(at.y, -1.2f)}, 0.2f);
                return Say(sheep, "Baa! Grass!");
            }
            Vec2 warm = _sun->object->WorldAt() + Vec2{0.35f, -0.4f};
            if (Distance(sheep->object->WorldAt(), warm) < 0.9f) return;
            Say(sheep, "Baa. It's cold out here. And nothing to eat.");
            MoveTo(sheep, warm, 2);
        };
        WaitAndDo(0.1f, [this] {
            _sun->OnEnter("CustomTag1", [this] { _coveringClouds = std::min(4, _coveringClouds + 1); });
        });
    }

    void PointAtSheep() {                        // it is easily taken for one of the clouds
        if (Distance(sheep->object->WorldAt(), _sun->object->WorldAt()) < 0.85f) Say(sheep, "I'm a cloud. Baa.");
    }

    Task<> Dine() {
        Win(4);
        co_await Seconds(1.2f);
        sheep->CancelDrag();
        sheep->isActive = false;
        Tweens::Kill(sheep);
        co_await JumpTo(sheep, _bloomed->WorldAt() + Vec2{1.25f, 0.2f}, 0.5f, 2, 0.7f);
        Say(sheep, "For two!");
        co_await Seconds(0.9f);
        munchSFX.Play();                         // it thought of the menu, not of the table
        co_await ScaleTo(_bloomed, {1, 0}, 0.3f);
        Say(bee, "Hey! That was the TABLE!");
    }
};
