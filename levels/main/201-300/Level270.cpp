// Balls of wool that grow together. One of them is the bobble of a cap.
#include "game/play/Level.h"

class Level270 : public MainLevelBase {
    FIELD(SceneObject*, _happyTom, _sadTom, tom, granny, mouse);
    FIELD(std::vector<TriggerEmitter*>, _ropeBalls);
    FIELD(std::vector<Dragger*>, _ballDragger);
    FIELD(SoundGroup, _plopSFX);

    int _totalBalls = 0;
    bool _isMissed = false;                      // the bobble
    Dragger* _currentDragger = nullptr;
    Vec2 _takenAt;

    void OnCreate() override {
        for (size_t i = 0; i < _ropeBalls.size(); ++i) {
            _ballDragger[i]->onDragStarted += [this, i] { _takenAt = _ropeBalls[i]->object->WorldAt(); };
            _ballDragger[i]->onDrag += [this, i] {
                _currentDragger = _ballDragger[i];
                bool isBobble = i == 4 && Distance(_ropeBalls[i]->object->WorldAt(), _ballDragger[i]->InitialPosition) > 0.5f;
                if (isBobble && !std::exchange(_isMissed, true)) Say(granny, "There's a draught on my head!");
            };
            _ballDragger[i]->onDragEnded += [this, i] {
                _currentDragger = nullptr;
                if (_ropeBalls[i]->object->WorldAt().y < 0.5f) AnswerLater(_ropeBalls[i]);  // off the cap
                bool isTapped = Distance(_ropeBalls[i]->object->WorldAt(), _takenAt) < 0.1f;  // then it answers
                if (!isTapped) WaitAndDo(0.7f, [this, i] { Touch(i); });  // has fallen, also from high up
            };
            _ropeBalls[i]->OnEnter("CustomTag1", [this, i](Collider& other) {
                auto* ball = other.Get<Dragger>();
                if (_currentDragger == _ballDragger[i] && ball->isActive) Merge(_ropeBalls[i]->object, ball);
            });
        }
    }

    // Let go above another one, it falls onto it.
    void Touch(size_t i) {
        Dragger* fallen = _ballDragger[i];
        for (Dragger* ball : _ballDragger)
            if (ball != fallen && ball->isActive && fallen->isActive && !fallen->IsDragging && ball->Get<Collider>()->Overlaps(*fallen->Get<Collider>()))
                return void(Merge(fallen->object, ball));
    }

    Task<> Merge(SceneObject* big, Dragger* ball) {
        ball->isActive = false;                  // merged once
        ball->object->Get<Collider>()->SetEnabled(false);
        _plopSFX.Play();
        float size = 1 + 0.42f * float(++_totalBalls);
        if (big == _ropeBalls[4]->object) size *= 0.75f / 0.55f;  // the bobble is drawn smaller, and there's as much wool
        int merges = _totalBalls;
        co_await MoveTo(ball, big->WorldAt(), 0.25f);
        Hide(ball);
        ScaleTo(big, size, 0.25f).SetEase(Ease::OutBack);
        if (merges == 3) AnswerLater(tom);       // the last one isn't lying about
        if (merges != 4) {
            Say(_sadTom, merges == 3 ? "One more!" : "More!");
            co_return;
        }
        big->Get<Dragger>()->CancelDrag();
        JumpTo(big, {-1.1f, -2.2f}, 0.8f, 1, 0.5f);
        ReplaceWith(_sadTom, _happyTom);
        Win(1.7f);
        co_await Seconds(0.6f);
        mouse->Get<TweenAnimation>()->Kill();
        co_await JumpTo(mouse, _ballDragger[4]->InitialPosition, 1, 1, 0.7f);  // the new bobble
        Say(granny, "Ah. Nice and warm again!");
    }
};
