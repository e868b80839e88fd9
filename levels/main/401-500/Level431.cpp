// Four pipes, four balls that turn them, and a fifth ball that a cat has found. She wants it back, unless she gets something softer.
#include "game/play/Level.h"

class Level431 : public MainLevelBase {
    FIELD(Toucher*, ball1, ball2, ball3, ball4, btn);
    FIELD(SceneObject*, line1, line2, line3, line4, ball5, limp, fresh, gush, cat, toy, leak);
    FIELD(std::vector<SceneObject*>, flow);      // the water, from pipe to pipe
    FIELD(TriggerEmitter*, ball5Snapped, fairCloud);
    FIELD(PictureName, btnRed, btnGreen);
    FIELD(SoundGroup, _buttonSFX, _beepSFX, _pcButtonSFX);
    FIELD(float, moveSpeed) = 0.3f;

    bool isBtn1 = false, isBtn2 = false, isBtn3 = false, isBtn4 = false;
    bool _wasStolen = false;
    Vec2 _home;                                  // of her toy

    void OnStart() override {
        btn->isActive = false;
        btn->onPress += [this] {
            if (IsOver) return;
            if (std::exchange(_wasStolen, true)) Water();
            else Steal();
        };
        _home = toy->WorldAt();
        fairCloud->OnEnter("CustomTag2", [this] {    // now she can spare the ball
            fairCloud->Get<Dragger>()->CancelDrag(false);
            fairCloud->Get<Dragger>()->isActive = false;
            MoveTo(fairCloud, {-1.5f, -3}, 0.3f);
            Say(cat, "Ooh! WHITE wool!");
            if (std::exchange(_wasStolen, true)) Lend();
        });
        Bind(ball1, line1, isBtn1, 90, 0);
        Bind(ball2, line2, isBtn2, 90, 0);
        Bind(ball3, line3, isBtn3, 0, 90);
        Bind(ball4, line4, isBtn4, 270, 0);
        ball5Snapped->OnEnter("CustomTag1", [this](Collider& ball) {
            if (IsOver) return;
            ReplaceWith(ball5Snapped, ball5, false);
            Hide(ball.object);
            AnswerLater(cat);
            CheckWin();
        });
    }

    Task<> Steal() {
        btn->isActive = false;
        _buttonSFX.Play();
        for (size_t i = 0; i < 3; ++i) {
            Show(flow[i]);
            co_await Seconds(0.25f);
        }
        co_await Seconds(0.2f);
        ball5Snapped->isActive = false;
        toy->SetWorldAt(ball5->WorldAt());
        ReplaceWith(ball5, toy, false);
        Show(ball5Snapped);
        HideAll(flow);
        CheckWin();
        Say(cat, "Meow! And what do I play with?");
        co_await JumpTo(toy, _home, 0.6f, 1, 0.7f);
        ball5Snapped->isActive = true;
        co_await Seconds(14);
        Lend();                                  // she has a heart for flowers
    }

    Task<> Lend() {
        if (IsOver || !toy->IsShown()) co_return;
        co_await Seconds(0.8f);
        toy->Get<Dragger>()->CancelDrag(false);
        co_await JumpTo(toy, ball5->WorldAt(), 0.6f, 1, 0.6f);
        ReplaceWith(toy, ball5);
        Hide(ball5Snapped);
        CheckWin();
        if (btn->isActive && !IsOver) Water();
    }

    Task<> Water() {
        Win(5.2f);
        _buttonSFX.Play();
        for (SceneObject* water : flow) {
            Show(water);
            co_await Seconds(0.25f);
        }
        Show(gush);
        co_await Seconds(0.4f);
        ReplaceWith(limp, fresh, false);
        Say(fresh, "Aaah! A shower!");
        co_await Seconds(1.6f);
        toy->SetWorldAt(ball5->WorldAt());       // the lender has had enough
        ReplaceWith(ball5, toy, false);
        Show(ball5Snapped);
        HideAll(flow);
        Hide(gush);
        Say(cat, "That's enough. Mine!");
        JumpTo(toy, _home, 0.6f, 1, 0.7f);
        co_await Seconds(0.5f);                  // and she has seen that there are more
        constexpr std::array<Vec2, 4> HEAP{{{-2.35f, -3.05f}, {-1.85f, -3.2f}, {-1.3f, -3.2f}, {-1.05f, -2.75f}}};
        Toucher* balls[] = {ball1, ball2, ball3, ball4};
        SceneObject* pipes[] = {line1, line2, line3, line4};
        for (size_t i = 0; i < HEAP.size(); ++i) {
            JumpTo(balls[i], HEAP[i], 0.8f, 1, 0.6f);
            TurnBy(pipes[i], 400, 0.8f);
            co_await Seconds(0.12f);
        }
    }

    void Bind(Toucher* ball, SceneObject* line, bool& isSet, float set, float back) {
        auto turn = [=, this, &isSet] {
            if (IsOver) return;
            Tweens::Kill(line);
            _beepSFX.Play();
            TurnTo(line, isSet ? back : set, moveSpeed);
            isSet = !isSet;
            CheckWin();                          // the button needn't wait for the pipe
        };
        ball->onPress += turn;
        ball->onRelease += [=, this] {
            if (!IsOver && !Input::IsAt(ball, 0.7f)) Say(ball, "I can't come. I'm holding a pipe!");
        };
        line->GetOrAdd<Toucher>()->onPress += turn;
    }

    void CheckWin() {
        bool isReady = isBtn1 && isBtn2 && isBtn3 && isBtn4 && ball5->IsShown();
        if (isReady && !btn->isActive) _pcButtonSFX.Play();
        btn->Get<Picture>()->Become(isReady ? btnGreen : btnRed);
        btn->isActive = isReady;
        leak->SetShown(ball5->IsShown() && !isReady);
    }
};
