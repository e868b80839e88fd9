// A cat among toy bricks. One piece of the wall is a very long dog.
#include "game/play/Level.h"

class Level404 : public MainLevelBase {
    FIELD(TriggerEmitter*, _mouse, longDog);
    FIELD(Body*, _catRb, _mouseRb);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(SoundGroup, _walkSFX, _angrySFX, dogSFX);

    static constexpr float SPEED = 2;
    Sound walkLoop;

    void OnCreate() override {
        walkLoop = _walkSFX.Start();
        walkLoop.SetVolume(0);
        _mouse->OnEnter("CustomTag1", [this] {
            walkLoop.Stop();
            _angrySFX.Play();
            Say(_mouse, "Tea is ready!");
            Win(0);
        });
        longDog->OnEnter("CustomTag2", [this](Collider& bone) { Run(bone.object); });
        for (Toucher* arrow : {_right, _left, _up, _down}) {
            arrow->onPress += [this] { walkLoop.SetVolume(1); };
            arrow->onRelease += [this] { walkLoop.SetVolume(0); };
        }
    }

    Task<> Run(SceneObject* bone) {
        longDog->isActive = false;
        bone->Get<Dragger>()->isActive = false;
        bone->Get<Dragger>()->CancelDrag(false);
        bone->SetParent(longDog->object);
        dogSFX.Play();
        Say(longDog, "BONE!");
        longDog->Get<Collider>()->SetEnabled(false);
        MoveLocalTo(bone, {1.1f, 0.05f}, 0.2f);
        co_await Seconds(0.4f);
        MoveBy(longDog, {-5, 0}, 1.6f).SetEase(Ease::InSine);
    }

    void OnPhysicsStep() override {
        if (IsOver) return;
        Vec2 step{float(_right->IsPressing) - float(_left->IsPressing), float(_up->IsPressing) - float(_down->IsPressing)};
        if (step != Vec2{}) _catRb->MoveTo(_catRb->object->WorldAt() + step * SPEED * Time::STEP);
    }
};
