// The cat is late for breakfast: three lanes, three meals, and things in the way. Each meal makes it rounder, and at last
// all lanes are blocked. Who can't run any more can still roll.
#include "game/play/Level.h"

// Runs a three-lane chase in which the cat only changes lanes while obstacles and meals slide
// towards it. The first touch makes OnFrame call Run. Swipes, taps and pulls then become lane
// steps through ChangeLane, and the cat's trigger sends hits to Stumble and meals to Eat. The
// second meal calls in the wall, and its arrival makes OnFrame call Stop. Only from then on does
// Bowl do anything, so the input handlers can call it freely, and it plays the ending.
class Level50 : public MainLevelBase {
    FIELD(Swiper*, catSwiper, roadSwiper);   // a swipe counts wherever it is made
    FIELD(Toucher*, road);
    FIELD(SceneObject*, waiting, running, full, dizzy, shadow, wall, fish);
    FIELD(std::vector<SceneObject*>, obstacles, meals, eaten, pins);
    FIELD(SoundGroup, catDrinkingSFX, catEatingSFX, bumpSFX);

    // _catPos is -1, 0 or 1, from the lowest lane to the highest, and _counter is the number of
    // meals eaten.
    int _catPos = 0, _counter = 0, _missed = 0;
    Vec2 _pressedAt;
    SceneObject* _pulled = nullptr;              // the meal under the finger
    std::optional<float> _swipedAt;              // the height where the finger was when the cat changed lanes
    bool _hasStumbled = false, _isStuck = false;
    bool _wantsToRoll = false;                   // sent off before the wall was there
    std::vector<Tween> _obstacleTweens;          // none before the first touch

    void OnCreate() override {
        for (Swiper* swiper : {catSwiper, roadSwiper}) {
            swiper->swipeOptions.at(0).onSwiped += [this] { Swipe(1); };
            swiper->swipeOptions.at(1).onSwiped += [this] { Swipe(-1); };
            swiper->swipeOptions.at(2).onSwiped += [this, swiper] {
                // True only after the second meal, when the wall is on its way; Stop then waits
                // 1.5 seconds instead of 14.
                _wantsToRoll = _counter == 2;
                _swipedAt = (swiper == catSwiper ? swiper->object->WorldAt() : Input::At()).y;  // aslant, to a meal
                Bowl();
            };
            swiper->swipeOptions.at(3).onSwiped += [this] {  // a meal is pulled to the cat
                if (_pulled) GoTo(_pulled->WorldAt().y);
                Bowl();
            };
        }
        catSwiper->Get<Toucher>()->onPress += [this] { _pulled = nullptr; };
        catSwiper->Get<Toucher>()->onClick += [this] { Bowl(); };
        for (SceneObject* pin : pins) pin->Get<Toucher>()->onRelease += [this] { Bowl(); };  // sent against the rocks
        road->onPress += [this] {
            _pressedAt = Input::At();
            // A shown meal within 0.7 of the press is remembered, so that a swipe that follows
            // heads for its lane instead of stepping just one.
            auto isThere = [this](SceneObject* meal) { return meal->IsShown() && Distance(meal->WorldAt(), _pressedAt) < 0.7f; };
            auto meal = std::find_if(meals.begin(), meals.end(), isThere);
            _pulled = meal == meals.end() ? nullptr : *meal;
        };
        road->onClick += [this] {                // a tap on another lane leads there, too
            if (Distance(Input::At(), _pressedAt) > 0.2f) return;
            // The lane is noted before GoTo, since a tap that moves the cat to another lane must
            // not also set it rolling, unless it was on a meal.
            int lane = _catPos;
            GoTo(Input::At().y);
            if (_catPos == lane || _pulled) Bowl();  // or sent to the fish behind the rocks
        };
        catSwiper->Get<TriggerEmitter>()->onTriggerEnter2D += [this](Collider& other) {
            if (other.HasTag("CustomTag1")) Stumble(other);
            if (other.HasTag("CustomTag2")) Eat(other.object);
        };
    }

    static constexpr float LANE = 1.75f;

    void OnStart() override { Say(waiting, "Ready, steady …"); }

    void Run() {
        ReplaceWith(waiting, running);
        for (SceneObject* obstacle : obstacles) ComeCloser(obstacle);
    }

    void ComeCloser(SceneObject* obstacle) {
        // Speed based, so 1.5 is a speed and not a duration: everything moves equally fast and
        // keeps its distance from the rest.
        _obstacleTweens.push_back(MoveToX(obstacle, -5, 1.5f).SetSpeedBased().SetEase(Ease::Linear));
    }

    void GoTo(float height) {
        float way = height - catSwiper->object->WorldAt().y;
        // Steps until less than about half a lane is left. With way = 3.5, left goes 3.5, 1.75, 0,
        // which makes two steps up.
        for (float left = std::abs(way); left > 0.8f; left -= LANE) ChangeLane(way > 0 ? 1 : -1);
    }

    void Swipe(int step) {
        if (_pulled) {
            GoTo(_pulled->WorldAt().y);
            return void(Bowl());                 // or down to its plate
        }
        // Taken anew at each step, so that GoOnSwiping measures the next lane from here.
        _swipedAt = Input::At().y;
        ChangeLane(step);
    }

    // A long swipe leads over two lanes.
    void GoOnSwiping() {
        if (!Input::IsDown()) _swipedAt.reset();
        // A further lane takes 0.8 * 1.75 = 1.4 of height since the last change, and lifting the
        // finger ends the swipe.
        if (!_swipedAt || std::abs(Input::At().y - *_swipedAt) < 0.8f * LANE) return;
        Swipe(Input::At().y > *_swipedAt ? 1 : -1);
    }

    void ChangeLane(int step) {
        // As step is 1 or -1, this holds just in the outer lane on that side and keeps _catPos
        // within -1 to 1.
        if (_catPos == step) return;
        _catPos += step;
        SceneObject* cat = catSwiper->object;
        cat->SetWorldAt(cat->WorldAt() + Vec2{0, LANE * float(step)});
    }

    void Stumble(Collider& over) {
        bumpSFX.Play();
        if (!std::exchange(_hasStumbled, true)) {  // cats have some lives to spare
            Hide(&over);
            ShakeTurn(running, 0.5f);
            return Say(running, "Ouch! Eight lives left.");
        }
        Lose(over.object->name == "pepper" ? "Hot! Hot! HOT!" : "Ouch!");
    }

    void Lose(const char* words) {
        // Switched off first, so that no later contact counts as a hit or a meal.
        catSwiper->Get<TriggerEmitter>()->isActive = false;
        SitDown(dizzy);
        Say(dizzy, words);
        Fail(0);
    }

    void SitDown(SceneObject* cat) {
        // Halts the wall as well, because ComeCloser stores every tween it starts.
        for (Tween& tween : _obstacleTweens) tween.Kill();
        ReplaceWith(running, cat);
    }

    void Eat(SceneObject* food) {
        Hide(food);
        ++_counter;
        // The place in meals picks the entry in eaten. A food that isn't in meals gets
        // meals.size(), so eaten then needs one entry more, or at() throws.
        auto meal = size_t(std::find(meals.begin(), meals.end(), food) - meals.begin());
        Show(eaten.at(meal));
        (meal == 1 ? catDrinkingSFX : catEatingSFX).Play();
        // Growth counts from the normal size, not from the last one: 1.4 by 1.3 after one meal,
        // 1.8 by 1.6 after two.
        ScaleTo(running, {1 + 0.4f * float(_counter), 1 + 0.3f * float(_counter)}, 0.2f).SetEase(Ease::OutBack);
        // Exactly two, so that the fish, eaten later in Bowl, doesn't send the wall again.
        if (_counter != 2) return;
        Say(running, "Am I too fat for one path?");
        ComeCloser(wall);
    }

    void Stop() {
        _isStuck = true;
        SitDown(full);
        Say(full, "No way past! And I'm as round as a ball …");
        WaitAndDo(_wantsToRoll ? 1.5f : 14, [this] { Bowl(); });
    }

    Task<> Bowl() {
        // Clears _isStuck while testing it, so of all the taps, swipes, tilts and the timer from
        // Stop only the first gets past.
        if (!std::exchange(_isStuck, false)) co_return;
        Hide(shadow);
        TurnBy(full, -540, 1.6f).SetEase(Ease::InOutSine);
        MoveBy(full, {3.2f, 0}, 1.6f).SetEase(Ease::InOutSine);
        co_await Seconds(0.6);
        bumpSFX.Play();
        for (SceneObject* pin : pins) {
            JumpBy(pin, {4.5f, 0}, 1.6f, 1, 1);
            TurnBy(pin, -500, 1);
        }
        co_await Seconds(0.5);
        co_await JumpTo(fish, full->WorldAt() + Vec2{0.4f, 0}, 0.8f, 1, 0.5f);
        Eat(fish);
        Win(2);
        Say(full, "Strike! Who wants to bowl with me?");
    }

    void OnFrame() override {
        if (_obstacleTweens.empty() && Input::IsDown() && Time::delta > 0) Run();
        GoOnSwiping();
        if (IsOver) return;
        if (_isStuck && Input::Acceleration().x > 0.3f) Bowl();
        // SitDown swaps running for full, so Stop isn't called again in the next frame.
        if (running->IsShown() && wall->WorldAt().x < 0.4f) Stop();
        for (SceneObject* meal : meals)
            if (meal->IsShown() && meal->WorldAt().x < -3.4f) ComeAgain(meal->Parent());
    }

    void ComeAgain(SceneObject* missed) {
        if (++_missed < 3) Say(running, "My breakfast!");
        missed->SetWorldAt({4.5f, missed->WorldAt().y});
        // The old tween has to go before ComeCloser starts a new one, or the kill would take the
        // new one too.
        Tweens::Kill(missed);
        ComeCloser(missed);
    }
};
