// A cat among toy bricks. One piece of the wall is a very long dog.
#include "game/play/Level.h"

class Level404 : public MainLevelBase {
    FIELD(TriggerEmitter*, _mouse, longDog);
    FIELD(SceneObject*, tea, zz, nose);
    FIELD(Picture*, belly);
    FIELD(Dragger*, bone);
    FIELD(Collider*, room);
    FIELD(Body*, _catRb);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(SoundGroup, _walkSFX, _angrySFX, dogSFX);

    static constexpr float SPEED = 4.3f, SHORTEST = 0.12f;  // so far she goes at one tap
    Sound walkLoop;
    bool _isTea = false, _isLonger = false;
    Vec2 _way;
    float _onward = 0;

    void OnCreate() override {
        walkLoop = _walkSFX.Start();
        walkLoop.SetVolume(0);
        _mouse->OnEnter("CustomTag1", [this] {
            if (!std::exchange(_isTea, true)) Tea();
        });
        longDog->OnEnter("CustomTag2", [this](Collider& treat) { Run(treat.object); });
        _up->onPress += [this] {                 // what is in her way?
            Vec2 below = longDog->object->WorldAt() - _catRb->object->WorldAt();
            if (longDog->isActive && std::abs(below.x) < 1.2f && below.y > 0 && below.y < 0.7f) Answer(longDog, "poke");
        };
        bone->onDragEnded += [this] {            // he smells it from anywhere in the room
            if (longDog->isActive && room->Contains(bone->object->WorldAt()) && Distance(bone->object->WorldAt(), _mouse->object->WorldAt()) > 0.5f) Run(bone->object);
        };
        longDog->Get<Toucher>()->onRelease += [this] {   // he is pulled to it
            if (longDog->isActive && Input::IsAt(bone, 0.7f)) Run(bone->object);
        };
        longDog->Get<Swiper>()->onSwiped += [this] { if (longDog->isActive && !std::exchange(_isLonger, true)) Stretch(); };
        for (Toucher* arrow : {_right, _left, _up, _down}) {
            arrow->onPress += [this] { walkLoop.SetVolume(1); };
            arrow->onRelease += [this] { walkLoop.SetVolume(0); };
        }
    }

    // That's all that comes of pulling him.
    Task<> Stretch() {
        constexpr Vec2 MORE{0.9f, 0};
        Vec2 size = belly->Size();
        Say(longDog, "Zzz. That only makes me longer.");
        for (float way : {1, -1}) {
            SizeTo(belly, way > 0 ? size + MORE : size, 0.3f);
            MoveLocalBy(belly, MORE * (way / 2), 0.3f);
            for (SceneObject* front : {nose, zz}) MoveLocalBy(front, MORE * way, 0.3f);
            co_await Seconds(1.5f);
        }
        _isLonger = false;
    }

    Task<> Tea() {
        walkLoop.Stop();
        _angrySFX.Play();
        Show(tea);
        Hide(zz);
        MoveTo(_catRb, {1.5f, 1.42f}, 0.4f);     // to the table
        longDog->object->SetWorldAt({-4.5f, 0.95f});
        co_await MoveToX(longDog, -1.62f, 0.9f).SetEase(Ease::OutQuad);
        Say(longDog, "Any biscuits?");
        Win(0.9f);
    }

    Task<> Run(SceneObject* bone) {
        longDog->isActive = false;
        bone->Get<Dragger>()->isActive = false;
        bone->Get<Dragger>()->CancelDrag(false);
        bone->SetParent(longDog->object);
        dogSFX.Play();
        Hide(zz);
        Say(longDog, "BONE!");
        AnswerLater(longDog);
        longDog->Get<Collider>()->SetEnabled(false);
        MoveLocalTo(bone, {1.1f, 0.05f}, 0.2f);
        co_await Seconds(0.4f);
        MoveBy(longDog, {-5, 0}, 1.6f).SetEase(Ease::InSine);
    }

    void OnPhysicsStep() override {
        if (_isTea) return;
        Vec2 step{float(_right->IsPressing) - float(_left->IsPressing), float(_up->IsPressing) - float(_down->IsPressing)};
        if (step != Vec2{}) _way = step, _onward = SHORTEST;
        else if ((_onward -= Time::STEP) <= 0) return;
        _catRb->MoveTo(_catRb->object->WorldAt() + _way * SPEED * Time::STEP);
    }
};
