// A hamster in a ball has to cross between the mowers, one stop at a time. The ball holds one bump. Who drives the mowers, and
// what would make them look the other way? A tap stops one for a while, wherever it is. And a carrot fits through a crack.
#include "game/play/Level.h"

class Level125 : public MainLevelBase {
    FIELD(Toucher*, _button);
    FIELD(TriggerEmitter*, _ball);
    FIELD(std::vector<SceneObject*>, _positions, stops);
    FIELD(SceneObject*, crack, meal);
    FIELD(Dragger*, carrot);
    FIELD(std::vector<SceneObject*>, mowers, pilots);
    FIELD(SoundGroup, ballSFX);

    static constexpr float LANE = 2.3f, LAP = 3.2f, PATH = -0.6f;
    int _ballNextPos = 0;
    bool _isRolling = false, _goesOn = false;    // whoever taps on the way doesn't want to stop
    Tween _roll;
    std::array<float, 3> _time{}, _stoppedFor{}; // seconds that each mower has driven about, and still waits
    float _luredFor = 0, _lure = 0;              // seconds in which they wait beside a carrot, and where
    bool _wasHungry = false;
    float _hungryFor = 0;                        // seconds in which the last one stands in the way for a bite

    void OnStart() override {
        auto roll = [this] { _isRolling ? void(_goesOn = true) : void(Roll()); };
        _button->onPress += roll;
        _ball->Get<Swiper>()->swipeOptions[0].onSwiped += roll;  // a push is as good
        _ball->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            _roll.Kill();
            if (crack->IsShown()) {
                Say(_ball, "Wuaaah!");
                Fail(0);
            } else BounceBack();
        });
        for (size_t i = 0; i < mowers.size(); ++i) {
            mowers[i]->Get<Toucher>()->onPress += [this, i] {
                if (IsHungry(i)) return Say(mowers[i], "Not before I've had a bite!");
                _stoppedFor[i] = 3;
                Juice::Bounce(pilots[i]);
                Answer(mowers[i], "poke");
            };
            mowers[i]->Get<Toucher>()->onRelease += [this, i] { PullAside(i); };
        }
        carrot->onDragEnded += [this] {
            Vec2 at = carrot->object->WorldAt();
            float toMower = Distance(at, mowers[2]->WorldAt()), toBall = Distance(at, _ball->object->WorldAt());
            bool isForBall = crack->IsShown() && toBall < toMower;
            if (IsHungry(2) && at.y < 1.65f && toMower < 0.9f && !isForBall) return Feed();
            if (!crack->IsShown() || IsOver || toBall > 1.3f) return;
            _roll.Kill();
            meal->SetWorldAt(_ball->object->WorldAt());
            Eat();
        };
        carrot->onDrag += [this] { Lure(carrot->object->WorldAt().x); };
    }

    void Feed() {
        _hungryFor = 0;
        _luredFor = 4;                           // lunch is eaten beside the road
        _lure = LANE;
        Say(mowers[2], "Crunch! Thanks! Brrrm!");
    }

    void PullAside(size_t mower) {
        if (IsHungry(mower) && Input::IsAt(carrot, 0.6f)) return Feed();
        float pull = Input::At().x - mowers[mower]->WorldAt().x;
        if (IsHungry(mower) || std::abs(pull) < 0.5f) return;
        _stoppedFor[mower] = 3;
        _time[mower] = (pull > 0) == (mower == 1) ? 0 : LAP;  // it goes on from there
        MoveToX(mowers[mower], std::copysign(LANE, pull), 0.3f);
    }

    void Lure(float x) {
        float aside = x - PATH;
        if (std::abs(aside) < 0.5f) return;
        if (_luredFor <= 0) Say(mowers[1], "A carrot! Over there!");
        _luredFor = 7;
        _hungryFor = 0;
        _lure = std::clamp(PATH + std::copysign(std::max(std::abs(aside), 1.2f), aside), -LANE, LANE);
    }

    bool IsHungry(size_t mower) const { return mower == 2 && _hungryFor > 0; }

    void GetHungry() {
        if (_luredFor > 0 || std::exchange(_wasHungry, true)) return;
        _hungryFor = 9;
        WaitAndDo(0.8f, [this] {                 // when it stands there
            if (!IsOver && IsHungry(2)) Say(mowers[2], "Sniff … a carrot! I'm waiting here.");
        });
    }

    void OnFrame() override {
        if (meal->IsShown()) return;
        _luredFor -= Time::delta;
        _hungryFor -= Time::delta;
        for (size_t i = 0; i < mowers.size(); ++i) {
            _stoppedFor[i] -= Time::delta;
            pilots[i]->at.y = _luredFor > 0 || _stoppedFor[i] > 0 ? 0.5f : 0.3f;
            if (_stoppedFor[i] > 0) continue;
            if (_luredFor <= 0 && !IsHungry(i)) _time[i] += Time::delta;
            float side = i == 1 ? LANE : -LANE;
            float goal = _luredFor > 0 ? _lure : IsHungry(i) ? PATH : side * std::cos(PI * _time[i] / LAP);
            Vec2 at = mowers[i]->WorldAt();
            mowers[i]->SetWorldAt({at.x + std::clamp(goal - at.x, -4 * Time::delta, 4 * Time::delta), at.y});
        }
    }

    void BounceBack() {
        Show(crack);
        _goesOn = false;
        if (IsHungry(2)) Say(mowers[2], "Hey! I was sniffing here first!");
        else Say(_ball, "Boing! Once more like that, and I need a helmet.");
        _roll = MoveTo(_ball, stops[size_t(--_ballNextPos)]->WorldAt(), 0.3f);
    }

    Task<> Roll() {
        _isRolling = true;
        _roll = MoveTo(_ball, _positions[size_t(_ballNextPos++)]->WorldAt(), 1).SetEase(Ease::Linear);
        ballSFX.Play();
        co_await Seconds(0.4f);
        _goesOn = false;                         // that was only a double tap
        co_await Seconds(0.7f);
        co_await _roll;
        if (IsOver) co_return;
        if (_ballNextPos > 2) co_return co_await Eat();
        _isRolling = false;
        if (std::exchange(_goesOn, false)) Roll();
        else if (_ballNextPos == 2) GetHungry();
    }

    // Nobody stays at work when there is lunch, and so the mowers go home alone.
    Task<> Eat() {
        Win(4);
        Hide(_ball);
        ReplaceWith(carrot, meal);
        Say(mowers[1], "Squeak! Is there one for us, too?");
        co_await Seconds(0.9f);
        constexpr Vec2 SEATS[] = {{-0.9f, -0.45f}, {1.35f, -0.45f}, {0.25f, -0.85f}};  // around the meal
        for (size_t i = 0; i < pilots.size(); ++i) {
            pilots[i]->SetParent(nullptr);
            JumpTo(pilots[i], meal->WorldAt() + SEATS[i], 0.8f, 2, 0.8f);
            MoveBy(mowers[i], {i == 1 ? -7.0f : 7.0f, 0}, 3).SetEase(Ease::InSine);
        }
        co_await Seconds(1);
        Say(meal, "Er … who is driving?");
    }
};
