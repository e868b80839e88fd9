// A car park seen from above. Everybody is in somebody's way, one sleeps until somebody honks, and some leave something behind.
#include "game/play/Level.h"

// A car drives off only when each car among its blockers has left, and the last one out wins.
// Swipes and WakeUp lead to Drive, which either sends the car off and marks it in _left, or makes
// somebody honk. The sleeper also has to be awake. A horn wakes him only once _isCalled is set, by
// a tap on a car, a swipe at him or a car stuck behind him.
class Level112 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, items);
    FIELD(std::vector<SceneObject*>, found);     // what lies under cars
    FIELD(ShakeDetector*, asphalt);
    FIELD(SceneObject*, zzz);
    FIELD(SoundGroup, carSFX, hornSFX);

    struct Way {
        std::vector<int> blockers;
        Vec2 direction;
    };
    // Indexed like items, so both need nine entries in the same order. The longest chain is 2, 5,
    // 4, 7, 6, 3; besides, 1 must go before 7 and 8 before 6. Blockers must not form a circle, or
    // the level can't be won.
    const std::array<Way, 9> WAYS = {{{{}, {-1, 0}}, {{2}, {1, 0}}, {{}, {1, 0}}, {{6}, {0, -1}}, {{5}, {1, 0}}, {{2}, {0, 1}}, {{7, 8}, {1, 0}}, {{1, 4}, {0, 1}}, {{}, {0, -1}}}};
    std::array<bool, 9> _left{};
    int _count = 0;
    bool _isForwards = false;

    static constexpr size_t SLEEPER = 8;         // has a free way, and doesn't know it
    bool _isAsleep = true, _isCalled = false;

    void OnCreate() override {
        for (size_t i = 0; i < items.size(); ++i) {
            items[i]->swipeOptions[0].onSwiped += [this, i] {
                _isForwards = true;
                Drive(i);
            };
            items[i]->onSwiped += [this, i] {    // comes after the one above
                if (!std::exchange(_isForwards, false)) Say(items[i], "I only drive forwards!");
            };
            items[i]->Get<Toucher>()->onClick += [this, i] {
                const Touch& finger = Input::Touches()[0];
                if (Distance(finger.at, finger.startedAt) > 0.2f) return;
                if (i != SLEEPER && _isCalled && _isAsleep) Honk(i, "HOOONK!");
                _isCalled = true;
            };
        }
        asphalt->onShake += [this] { WakeUp(); };
    }

    // A horn wakes the sleeper, but not the first one.
    void Honk(size_t who, const std::string& words) {
        hornSFX.Play();
        Say(items[who], words);
        if (_isCalled) WaitAndDo(0.7f, [this] { WakeUp(); });
    }

    void Call() {
        Say(items[SLEEPER], _isCalled ? "Zzz … only a horn can wake me … zzz" : "Zzz … five more minutes … zzz");
        // Only the call that sets _isCalled starts the 10 seconds; if a tap has set it before, no
        // timer runs.
        if (!std::exchange(_isCalled, true)) WaitAndDo(10, [this] { WakeUp(); });
    }

    Task<> WakeUp() {
        // Horn, timer and shaking may all come here; the first clears _isAsleep and the others
        // leave.
        if (!std::exchange(_isAsleep, false)) co_return;
        Hide(zzz);
        AnswerLater(items[SLEEPER]);
        Juice::Shake(items[SLEEPER]);
        Say(items[SLEEPER], "Aaah! I'm late!");
        co_await Seconds(0.5f);
        // He may have been swiped away during the half second, and a second Drive would count him
        // twice.
        if (!_left[SLEEPER]) Drive(SLEEPER);
    }

    void Drive(size_t i) {
        for (int blocker : WAYS[i].blockers)
            if (!_left[size_t(blocker)]) {
                // Take car 6 with 7 gone and 8 asleep: _isCalled is set before the horn, so this
                // very honk wakes 8 after 0.7 seconds.
                bool isSleeper = size_t(blocker) == SLEEPER && _isAsleep;
                _isCalled = _isCalled || isSleeper;
                if (isSleeper) Honk(i, "HOOONK!");
                else Honk(size_t(blocker), "Honk! Me first!");
                return;
            }
        if (i == SLEEPER && _isAsleep) return Call();
        carSFX.Play();
        items[i]->isActive = false;
        bool isLast = ++_count == int(items.size());
        // This has to run before MoveBy, while the car is still over the thing. The last car gets
        // no answer, since MakeHome then moves the things.
        for (SceneObject* thing : found)
            if (!isLast && Distance(thing->WorldAt(), items[i]->object->WorldAt()) < 0.5f)
                WaitAndDo(1.4f, [thing] { Answer(thing, "poke"); });
        ScaleBy(items[i], {0, -0.05f}, 0.25f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        MoveBy(items[i], WAYS[i].direction * 10, 1).SetSpeedBased().SetEase(Ease::Linear);
        _left[i] = true;
        if (!isLast) return;
        MakeHome();
        Win(3);
    }

    // The cat gets the whole place, and what the others have left.
    Task<> MakeHome() {
        // The list has to hold cat, socks and key in this order.
        SceneObject *cat = found[0], *socks = found[1], *key = found[2];
        co_await Seconds(1);
        cat->Get<Picture>()->Become("cat-loaf");
        for (SceneObject* thing : found) ScaleTo(thing, thing == cat ? 3.6f : 1.8f, 0.8f);
        MoveTo(socks, {-0.75, -1.25}, 0.8f);
        MoveTo(key, {1.5, -1.25}, 0.8f);
        co_await MoveTo(cat, {0.4, -0.3}, 0.8f).SetEase(Ease::OutBack);
        Say(cat, "I AM home. And now I've got a key!");
    }
};
