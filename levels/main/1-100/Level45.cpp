// A red light is wanted, but the road is open. Two cars drive on and on until both barriers are down.
#include "game/play/Level.h"

class Level45 : public MainLevelBase {
    FIELD(SnapWhenRotating*, snapWhenRotating1, snapWhenRotating2);
    FIELD(SceneObject*, snail, leftPost, rightPost, lightPost, leftLightOff, rightLightOff, greenLight);
    FIELD(Toucher*, redLight);
    FIELD(Picture*, car1, car2);
    FIELD(std::vector<SceneObject*>, latecomers);
    FIELD(SoundGroup, carSFX, barrierSFX, hornSFX);

    struct Car {
        Picture* picture;
        bool hasStopped = false;
    };
    Car _cars[2];
    Vec2 _startScale;
    int _counter = 0, _waiting = 0;
    Sound _carLoopSound;

    void OnCreate() override {
        _cars[0].picture = car1;
        _cars[1].picture = car2;
        _startScale = car2->object->scale;
        FirstPass();
        Pass(car2, 4).SetLoops(FOREVER);
        _carLoopSound = carSFX.Start();
        for (auto* barrier : {snapWhenRotating1, snapWhenRotating2}) {
            barrier->onSnapped += [this, barrier] {
                AnswerLater(barrier);
                AnswerLater(barrier == snapWhenRotating1 ? leftPost : rightPost);
                Check();
            };
            barrier->Get<Rotator>()->onRelease += [barrier] {
                if (std::abs(barrier->object->turn) > 12) Say(barrier, "Lower! They still fit under me!");
            };
        }
        redLight->onClick += [this] {
            Show(snail);
            MoveBy(snail, {-0.5f, 0}, 3).SetEase(Ease::Linear);
            Say(snail, "Thanks! This may take a while.");
            Win(2.6f);
            Queue();
        };
    }

    Task<> Queue() {
        co_await Seconds(0.8f);
        for (SceneObject* late : latecomers) {
            Show(late);
            MoveBy(late, {0, 2.4f}, 0.7f).SetEase(Ease::OutSine);
            hornSFX.Play(0.5f);
            co_await Seconds(0.6f);
        }
    }

    // Up the road into the distance, fading on the second half of the way.
    Sequence Pass(Picture* car, float seconds) {
        Sequence pass;
        pass.Belong(car);
        pass.Append(MoveToY(car, 0.8f, seconds).SetEase(Ease::Linear));
        pass.Join(ScaleTo(car, 0.2f, seconds).SetEase(Ease::Linear));
        pass.Insert(seconds / 2, ColorTo(car, {0, 0, 0, 0}, seconds / 2).SetEase(Ease::Linear));
        return pass;
    }

    void FirstPass() {
        float seconds = (0.8f - car1->object->WorldAt().y) / 0.775f;
        Pass(car1, seconds).OnComplete([this] {
            car1->object->SetWorldAt({car1->object->WorldAt().x, -2.3f});
            car1->object->scale = _startScale;
            car1->color = WHITE;
            Pass(car1, 4).SetLoops(FOREVER);
        });
    }

    void Check() {
        barrierSFX.Play();
        if (++_counter != 2) return Say(lightPost, "They can still get past!");
        ReplaceWith(leftLightOff, rightLightOff);
        ReplaceWith(greenLight, redLight);
        AnswerLater(lightPost);
        _carLoopSound.FadeOut(1);
    }

    // The first car waits at the barrier, the next one behind it. Who was past it already drives on.
    void OnFrame() override {
        if (_counter != 2) return;
        for (Car& car : _cars) {
            float y = car.picture->object->WorldAt().y;
            if (IsOver && y > 0.75f) Hide(car.picture);          // and doesn't come round again among the latecomers
            if (car.hasStopped || std::abs(y - (_waiting ? -1.2f : -0.3f)) >= 0.1f) continue;
            Tweens::Kill(car.picture);
            car.picture->color = WHITE;      // it had begun to fade into the distance
            if (!_waiting++) --car.picture->order;
            car.hasStopped = true;
        }
    }
};
