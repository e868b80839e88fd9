// What falls counts down. What rises counts up. So let things fall: those in the tree, and the last one, which hangs from a balloon.
#include "game/play/Level.h"

// A counter that has to get from 5 to 0. Whatever is made to fall ends in Fell(), whatever is sent
// up in Rise(), and both go through Count(), which turns the sign round for an upside-down phone,
// shows the number and picks what comes next. At 1 the apples that fall by themselves are taken
// away, so the last step takes a balloon apple that is made to fall, or a rise with the phone
// turned over. ProveIt() then shuts off the touchers and plays the ending.
class Level360 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _wrongApple, _rightApple);
    FIELD(std::vector<Toucher*>, hanging, balloons);  // in the tree, and on the wrong apples
    FIELD(Text*, _counter);
    FIELD(DrZaradAnimController*, newton);
    FIELD(Dragger*, sign);
    FIELD(SoundGroup, _popSFX, upSFX, bonkSFX);

    static constexpr float TOP = 4.4f, BOTTOM = -4.6f;  // behind the leaves, and behind the hedge
    int _catchReq = 5;
    float _pressedAt = 0;
    bool _hasRisen = false, _isTurned = false, _isLast = false;

    void OnStart() override {
        // Pulling the sign down by more than 0.3 gets an answer, but leaves the counter alone.
        sign->onDragEnded += [this] {
            if (sign->object->WorldAt().y < sign->InitialPosition.y - 0.3f) Say(newton, "Down it is! But it still isn't zero.");
        };
        for (Toucher* apple : _rightApple) Hide(apple);      // until somebody has seen one fall
        for (Toucher* apple : hanging) apple->onPress += [this, apple] { Drop(apple); };
        newton->Get<ShakeDetector>()->onShake += [this] {
            for (Toucher* apple : hanging)
                if (apple->isActive) Drop(apple);
        };
        for (Toucher* apple : _rightApple) apple->onPress += [this, apple] {
            Begin(apple, TOP);
            Fell();
        };
        for (size_t i = 0; i < _wrongApple.size(); ++i) {
            balloons[i]->onPress += [this, i] {
                Hide(balloons[i]);
                Fell();
            };
            _wrongApple[i]->onPress += [this] { _pressedAt = Input::At().y; };
            _wrongApple[i]->onRelease += [this, i] {
                // Asked before the balloon is hidden. Pressed at 1.0 and let go at 0.4 is 0.6
                // down, so it falls; let go at 0.6, or with the balloon gone already, it counts as
                // a rise.
                bool isPulledDown = balloons[i]->object->IsShownItself() && Input::At().y < _pressedAt - 0.5f;
                if (!isPulledDown) return void(Rise(i));
                Hide(balloons[i]);               // it can't hold both of them
                Fell();
            };
        }
    }

    void OnFrame() override {
        // At zero the drifting has to stop, or it would go on changing the height of the apple
        // that ProveIt() lets fall.
        if (_catchReq <= 0) return;
        for (Toucher* apple : _rightApple) Drift(apple, -1.5f, TOP);
        for (size_t i = 0; i < _wrongApple.size(); ++i) {
            Drift(_wrongApple[i], balloons[i]->object->IsShownItself() ? 1.2f : -5, BOTTOM);
            // The exact comparison works because Begin() has just assigned this very constant. So
            // an apple without a balloon falls out below and starts again with one.
            if (_wrongApple[i]->object->at.y == BOTTOM) Show(balloons[i]);
        }
        if (Input::orientation == Orientation::UpsideDown && !std::exchange(_isTurned, true)) Say(newton, "Whoa! Now up is down!");
    }

    // Speed is in units per second: from 4.4 down to -4.6 an apple at -1.5 takes 6 seconds. One
    // that leaves at either end starts again at the given height, and nothing is counted.
    void Drift(Toucher* apple, float speed, float start) {
        float& y = apple->object->at.y;
        y += speed * Time::delta;
        if (y > TOP || y < BOTTOM) Begin(apple, start);
    }

    void Begin(Toucher* apple, float start) { apple->object->at.y = start; }

    // Wherever it hung, it finds the professor's head.
    Task<> Drop(Toucher* apple) {
        // Must come before Fell(): a shake can't count it twice then, and Count() doesn't hide it
        // at 1 while it is still on its way.
        apple->isActive = false;
        apple->Get<Picture>()->order = 3;        // out of the finger's way, and down behind the hedge
        Fell();
        co_await JumpTo(apple, newton->object->WorldAt() + Vec2{0, 2}, 0.2f, 1, 0.7f);
        bonkSFX.Play();
        // Read after the jump, so it is the number of this moment, which other apples may have
        // changed meanwhile.
        if (_catchReq > 0) Say(newton, "Ouch! {count}!", {{"count", std::to_string(_catchReq)}});
        co_await JumpTo(apple, {0.9f, BOTTOM}, 0.6f, 1, 0.8f);
    }

    void Rise(size_t i) {
        upSFX.Play();
        Begin(_wrongApple[i], BOTTOM);
        Count(1);
    }

    void Fell() {
        _popSFX.Play();
        Count(-1);
    }

    // A rise comes in as 1 and a fall as -1, before the phone is asked how it is held. Turned over
    // at 1, a rise becomes -1 and gives 0.
    void Count(int change) {
        // Who holds the phone upside down has a world where everything falls up.
        if (Input::orientation == Orientation::UpsideDown) change = -change;
        _catchReq += change;
        if (change > 0 && !std::exchange(_hasRisen, true)) Say(newton, "It went up! So did the number!");
        _counter->Set(std::to_string(_catchReq));
        PunchScale(_counter, {0.3f, 0.3f}, 0.3f);
        if (_catchReq <= 0) return void(ProveIt());
        // The first count, up or down, brings the falling apples out. After a rise from 1 to 2
        // they stay hidden, because _isLast is never taken back.
        if (_catchReq > 1 || _isLast) {
            for (Toucher* apple : _rightApple) apple->object->SetShown(!_isLast);
            return;
        }
        _isLast = true;                          // from here on nothing falls by itself
        // Apples dropped from the tree are inactive already, so they may finish their fall.
        for (auto* apples : {&_rightApple, &hanging})
            for (Toucher* one : *apples)
                if (one->isActive) Hide(one);
        Say(newton, "One more! But the last ones only go UP!");
    }

    Task<> ProveIt() {
        for (auto* apples : {&_wrongApple, &_rightApple, &hanging})
            for (Toucher* one : *apples) one->isActive = false;
        for (Toucher* one : balloons) one->isActive = false;
        HideAll(std::vector<SceneObject*>{_wrongApple[0]->object, _wrongApple[1]->object, _rightApple[1]->object});
        // It was hidden at 1 and is used once more, now above the professor's head.
        Toucher* last = _rightApple[0];
        Show(last);
        last->object->SetWorldAt({newton->object->WorldAt().x, 3});
        Win(1.8f);
        co_await MoveToY(last, -0.95f, 0.7f).SetEase(Ease::InQuad);
        bonkSFX.Play();
        newton->PlayAnim("happy");
        Say(newton, "Ouch! Zero! Gravity works!");
        JumpTo(last, {0.9f, -3.4f}, 0.6f, 1, 0.6f);
    }
};
