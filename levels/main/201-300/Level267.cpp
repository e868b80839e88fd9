// A race that the turtle can only win without her shell.
#include "game/play/Level.h"

class Level267 : public MainLevelBase {
    FIELD(Swiper*, turtleBack, turtleSwiper);    // the shell, and the rest of her
    FIELD(SceneObject*, turtle, rabbitSurprised, rabbitHappy, crowd);
    FIELD(TriggerEmitter*, rabbit);
    FIELD(Dragger*, finish, lettuce, carrot);
    FIELD(SoundGroup, _slideSFX);

    Tween _turtleTween, _rabbitTween;

    void OnCreate() override {
        _turtleTween = MoveToX(turtle, 1.7f, 0.3f).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this] { Arrive(); });
        _rabbitTween = MoveToX(rabbit, 1.7f, 0.5f).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this] {
            _turtleTween.Kill();
            Fail(0);
        });
        finish->onDragEnded += [this] {          // that's a way to win, too
            float ahead = finish->object->WorldAt().x - turtle->WorldAt().x;
            float lead = turtle->WorldAt().x - rabbit->object->WorldAt().x;
            if (IsOver) return;
            if (lead < 0 || ahead > 1.5f * lead + 0.3f) return Answer(rabbit, "poke");  // he would still be the first
            finish->CancelDrag(false);
            finish->isActive = false;
            _turtleTween.Kill();
            _rabbitTween.Kill();
            MoveBy(turtle, {std::max(ahead - 0.3f, 0.0f), 0}, 0.5f).OnComplete([this] { Arrive(); });
        };
        for (Dragger* food : {lettuce, carrot}) food->onDragEnded += [this, food] {  // anywhere in a lane is meant for its runner
            for (SceneObject* runner : {rabbit->object, turtle})
                if (!IsOver && std::abs(food->object->WorldAt().y - runner->WorldAt().y) < 0.32f) Answer(runner, food->object->name);
        };
        for (Swiper* side : {turtleBack, turtleSwiper}) side->onSwiped += [this] { TakeOff(); };
        rabbit->OnEnter("CustomTag1", [this] {
            _slideSFX.Play();
            rabbit->isActive = false;
            _rabbitTween.Kill();
            AnswerLater(rabbit);
            ReplaceWith(rabbitHappy, rabbitSurprised);
            TurnTo(rabbit, -70, 0.2f);
            MoveBy(rabbit, {0.2f, -0.1f}, 0.2f);
        });
    }

    void Arrive() {
        Win(2.2f);                               // and the shell finds somebody, too
        JumpTo(crowd, turtleBack->object->WorldAt() + Vec2{0, 0.45f}, 0.7f, 1, 0.7f);
        crowd->Get<Picture>()->order = 6;
        WaitAndDo(0.8f, [this] { Say(crowd, "At last, a second floor!"); });
    }

    void TakeOff() {                             // wherever one pulls, it lands in the other lane
        if (!std::exchange(turtleBack->isActive, false)) return;
        turtleSwiper->isActive = false;
        turtleBack->object->SetParent(object);
        MoveBy(turtleBack, {0, 0.6f}, 0.1f);
        AnswerLater(turtle);
        AnswerLater(turtleBack);
    }
};
