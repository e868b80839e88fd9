// A small giraffe who lets his head hang, into a hat. Somebody has to lift his chin. Up there is lunch, and somebody lives in it.
#include "game/play/Level.h"

class Level507 : public MainLevelBase {
    FIELD(Swiper*, head);
    FIELD(Picture*, neck, mouth);
    FIELD(Toucher*, headToucher);
    FIELD(Dragger*, hat);                        // he hides in it
    FIELD(SceneObject*, neckPivot, tree, bareTree, bird, nest);
    FIELD(SoundGroup, stretchSFX, joySFX, munchSFX);

    void OnCreate() override {
        head->swipeOptions[0].onSwiped += [this] {
            if (IsOver) return;
            if (std::exchange(_isUp, true)) {
                if (neck->Size().y > 2.9f) TakeOffHat();         // pulled off at its top
                return;
            }
            AnswerLater(head);
            SizeTo(neck, {neck->Size().x, 3}, 1);
            MoveLocalToY(head, 2, 1);
            MoveLocalTo(neck, {0.4f, 1.35f}, 1);
            TurnTo(neckPivot, -40, 1);
            mouth->flipX = mouth->flipY = false;
            stretchSFX.Play();
            joySFX.Play(1);
            if (_isFound) {
                Lunch();
                return;
            }
            hat->object->SetParent(head->object);            // he's still in it, and slips further in
            MoveLocalTo(hat, hat->object->at * 0.45f, 0.6f).SetDelay(0.4f);
            WaitAndDo(1.1f, [this] { if (!IsOver) Say(head, "I'm up! Why is it so DARK up here?"); });
            WaitAndDo(7, [this] { if (!IsOver) TakeOffHat(); });
        };
        headToucher->onPress += [this] { _pressedAt = Input::At().y; };
        headToucher->onRelease += [this] { if (!IsOver && !_isUp && _lift > 0.2f) Say(head, "Aah! Higher!"); };
        hat->onDragEnded += [this] {
            if (_isUp) {
                if (!IsOver) TakeOffHat();
                return;
            }
            bool isTap = hat->WayFromHome() < 0.15f;
            if (IsOver || isTap || std::exchange(_isFound, true)) return;
            if (hat->object->WorldAt().x < 1) JumpTo(hat, {-0.75f, -3}, 0.4f, 1, 0.5f);     // not back onto his nose
            Say(head, "Hey! I was hiding! I'm SO small.");
        };
        GetOrAdd<ShakeDetector>()->onShake += [this] { if (_isUp && !IsOver) TakeOffHat(); };
        _restingNeck = neck->Size().y;
        _restingTurn = neckPivot->turn;
        head->swipeOptions[1].onSwiped += [this] {
            if (!_isUp) Say(head, "It can't hang any lower.");
            else if (!IsOver) TakeOffHat();      // it's pulled off by whatever sticks out of it
        };
    }

    void TakeOffHat() {
        hat->isActive = false;
        hat->object->SetParent(object);
        JumpTo(hat, {0.2f, -3}, 0.5f, 1, 0.8f);
        TurnTo(hat, 0, 0.8f);
        Lunch();
    }

    Task<> Lunch() {
        Win(5);
        co_await Seconds(1.1f);
        Say(head, "Oh! LEAVES!");
        TurnTo(neckPivot, -46, 0.2f).SetLoops(4, Loop::Yoyo);
        ShakePlace(tree, 0.8f, {0.12f, 0.08f});
        munchSFX.Play();
        co_await Seconds(0.9f);
        ReplaceWith(tree, bareTree);
        co_await Seconds(0.5f);
        Show(nest);
        Tweens::Kill(bird);
        co_await JumpTo(bird, nest->WorldAt() + Vec2{0, 0.3f}, 0.6f, 1, 0.6f);
        Say(bird, "Chirp! Then YOU'RE my tree now!");
    }

    // Under the finger the head comes up a little, and sinks again when it's let go.
    void OnFrame() override {
        if (IsOver || _isUp) return;
        float wanted = headToucher->IsPressing ? std::clamp(Input::At().y - _pressedAt, 0.0f, 1.0f) : 0;
        _lift += std::clamp(wanted - _lift, -3 * Time::delta, 3 * Time::delta);
        neck->SetSize({neck->Size().x, _restingNeck + _lift * 0.3f});
        neckPivot->turn = _restingTurn + _lift * 35;
    }

    bool _isFound = false, _isUp = false;
    float _pressedAt = 0, _lift = 0, _restingNeck = 0, _restingTurn = 0;
};
