// A mother turtle in a hurry. On her feet she is slow, on her back she is a curling stone.
#include "game/play/Level.h"

class Level197 : public MainLevelBase {
    FIELD(Toucher*, _turtle);
    FIELD(Swiper*, _turtleBack);
    FIELD(Dragger*, ball);
    FIELD(TriggerEmitter*, _snake, bowled);
    FIELD(std::vector<SceneObject*>, _smallTurtles);
    FIELD(SoundGroup, _snakeSFX, _plopSFX, _slideSFX, splashSFX);
    FIELD(SceneObject*, splash);

    std::vector<Tween> _trembling;

    Task<> SlideOn() {                           // nobody has told her about brakes
        co_await Seconds(1.7f);
        Say(_smallTurtles[2], "Mum? The brakes! MUM!");
        co_await Seconds(1);
        splashSFX.Play();
        Show(splash);
        ScaleTo(splash, 0, 0.3f).From().SetEase(Ease::OutBack);
        co_await Seconds(0.5f);
        Hide(splash);
        co_await MoveTo(_turtleBack, {1.5f, -2.4f}, 0.9f).SetEase(Ease::OutSine);  // the next wave brings her back
        Say(_turtleBack, "Wheee! Push me!");
    }

    void TurnOver() {
        if (!_turtle->object->IsShown()) return;
        _plopSFX.Play();
        ReplaceWith(_turtle, _turtleBack);
        Answer(_turtleBack, "poke");
    }

    void Slide() {
        _turtleBack->isActive = false;
        _slideSFX.Play();
        MoveBy(_turtleBack, {10, 0}, 3).SetEase(Ease::InOutSine);
    }

    // A slope is as good as a push.
    void OnFrame() override {
        if (_turtleBack->isActive && _turtleBack->object->IsShown() && Input::Acceleration().x > 0.25f) Slide();
    }

    void OnStart() override {
        _snakeSFX.Play();
        for (SceneObject* child : _smallTurtles) _trembling.push_back(MoveBy(child, {0.01f, 0}, 0.1f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo));
        _turtle->Get<Swiper>()->onSwiped += [this] { TurnOver(); };  // pushed, from behind her
        _turtle->onPress += [this] {
            TurnOver();
            Input::HandOver(*_turtleBack->object);  // one swipe may do both
        };
        ball->onDragEnded += [this] {            // the first push turns her over, the second one sends her off
            if (Distance(ball->object->WorldAt(), _turtle->object->WorldAt()) < 1.1f) WaitAndDo(0.2f, [this] { TurnOver(); });
        };
        _turtleBack->swipeOptions[0].onSwiped += [this] { Slide(); };
        _turtleBack->swipeOptions[1].onSwiped += [this] { Say(_turtleBack, "My children are over there!"); };
        bowled->OnEnter("CustomTag2", [this] { if (_turtleBack->isActive) Slide(); });  // a ball is a push, too
        _snake->OnEnter("CustomTag1", [this] {
            _snake->isActive = false;
            JumpBy(_snake, {5, 0}, 3, 1, 2);
            TurnTo(_snake, -180, 2);
            for (Tween& tremble : _trembling) tremble.Kill();
            for (size_t i = 0; i < _smallTurtles.size(); ++i) JumpBy(_smallTurtles[i], {0, 0}, 0.4f + 0.1f * float(i), 3, 1.5f);
            Say(_smallTurtles[1], "Strike, Mum!");
            Win(5.8f);
            SlideOn();
        });
    }
};
