// A sleigh that has been packed without thinking. What lies above and what lies below make a word. Rudolf wants to play with one of them.
#include "levels/SwapPlaces.h"

class Level434 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);     // four above, four below
    FIELD(Picture*, oddTop, oddBottom);          // a present that doesn't exist
    FIELD(std::vector<SceneObject*>, finery);    // Rudolf tries on every present that is right
    FIELD(SceneObject*, car, scaredSanta, happySanta, rudolf, ball, falling, notFalling);
    FIELD(SoundGroup, _fallFunnySFX, _ghostSFX, _bellSantaSFX);

    SwapPlaces _load;
    std::set<std::string> _read;                 // words that have been made
    size_t _odd = 0;
    std::optional<size_t> _tapped;
    double _tappedAt = -10;
    Vec2 _ballHome, _pressedAt;
    bool _isGivenBack = false;
    Task<> _reading;
    std::array<std::pair<size_t, size_t>, 4> _columns{{{0, 4}, {1, 5}, {2, 6}, {3, 7}}};  // what lay above and below each other

    void OnStart() override {
        _fallFunnySFX.Play();
        for (SceneObject* item : items) item->Get<Dragger>()->onDragEnded += [this, item] { JoinWord(item); };
        _load.swapsOnTaps = false;               // here they may mean a word
        _load.Start(items, [this] { CheckWin(); }, _ghostSFX);
        for (size_t i = 0; i < items.size(); ++i) {
            items[i]->Get<Dragger>()->onDragStarted += [this] { _pressedAt = Input::At(); };
            items[i]->Get<Dragger>()->onDragEnded += [this, i] { if (Distance(Input::At(), _pressedAt) < 0.2f) Tap(i); };
        }
        Wrap(0);                                 // what comes of packing like that
    }

    // Who lays the sun on the flower means a sunflower: the sun goes to the place above it.
    void JoinWord(SceneObject* half) {
        if (Distance(half->WorldAt(), car->WorldAt()) < 1.3f) Say(car, "Ho-ho? And who wished for THAT?");    // a present for him
        if (Distance(half->WorldAt(), rudolf->WorldAt()) < 0.7f) Say(car, "Rudolf? Do YOU want it?");
        for (size_t i = 0; i < items.size(); ++i) {
            if (items[i] == half || items[i]->tag != half->tag || Distance(items[i]->at, half->at) > 0.6f) continue;
            half->at = items[i]->at + Vec2{0, _load.SlotOf(i) < 4 ? -0.7f : 0.7f};
        }
    }

    // Who taps the sun and then the flower means a sunflower, too. The ball and the flower, side by side, change places.
    void Tap(size_t half) {
        auto first = std::exchange(_tapped, half);
        bool isQuick = Time::now < std::exchange(_tappedAt, Time::now) + QUICK_TAPS;
        if (IsOver || !first || first == half) return;
        size_t slot = _load.SlotOf(*first);
        bool isWord = items[*first]->tag == items[half]->tag, isRow = slot / 4 == _load.SlotOf(half) / 4;
        if (!isWord && !(isQuick && isRow)) return;
        _tapped.reset();
        size_t other = isWord ? _load.ThingAt(slot ^ 4) : *first;     // what lies above or below the first half
        if (other == half) return;
        _ghostSFX.Play();
        _load.Swap(other, half);
    }

    const std::string& GetTagByValue(size_t val) const { return items[_load.ThingAt(val)]->tag; }

    // Whatever lies one above the other is packed.
    void Wrap(size_t column) {
        constexpr std::array WORDS{"Ho-ho? And who wished for THAT?", "Ho-ho … what IS it?", "Rudolf? Do YOU want it?"};
        oddTop->Become(items[_columns[column].first]->Get<Picture>()->picture);
        oddBottom->Become(items[_columns[column].second]->Get<Picture>()->picture);
        for (Picture* half : {oddTop, oddBottom}) Show(half);
        Say(car, WORDS[_odd++ % 3]);
    }

    void CheckWin() {
        if (IsOver) return;
        static const std::map<std::string, const char*> words = {
            {"CustomTag1", "Ho-ho! SUNFLOWER!"}, {"CustomTag2", "Ho-ho! FOOTBALL!"}, {"CustomTag3", "Ho-ho! EARRING!"}, {"CustomTag4", "Ho-ho! TOOTHBRUSH!"}};
        int pairs = 0;
        HideAll(finery);
        std::vector<std::string> read;
        std::optional<size_t> odd;
        for (size_t i = 0; i < 4; ++i) {
            std::pair now{_load.ThingAt(i), _load.ThingAt(i + 4)};
            bool isNew = std::exchange(_columns[i], now) != now;
            if (GetTagByValue(i) != GetTagByValue(i + 4)) {
                if (isNew) odd = i;
                continue;
            }
            ++pairs;
            Show(finery[size_t(GetTagByValue(i).back() - '1')]);
            if (!_read.insert(GetTagByValue(i)).second) continue;
            read.push_back(words.at(GetTagByValue(i)));
        }
        for (Picture* half : {oddTop, oddBottom}) Hide(half);
        if (odd && read.empty()) Wrap(*odd);
        TurnTo(car, 12 - 3 * float(pairs), 0.3f);   // it steadies with every pair
        if (pairs == 4) _load.Stop();
        _reading = pairs == 4 ? PlayBall(read) : ReadOut(read);
    }

    // Two pairs at once are read one after the other.
    Task<> ReadOut(std::vector<std::string> words) {
        for (auto& word : words) {
            Say(car, word);
            co_await Seconds(1.1f);
        }
    }

    // All is packed, and a ball is a ball.
    Task<> PlayBall(std::vector<std::string> words) {
        co_await ReadOut(words);
        _ballHome = ball->WorldAt();
        Hide(finery[1]);
        Say(rudolf, "A BALL! Only one little game!");
        _ghostSFX.Play();
        ball->Get<Collider>()->circle = 0.8f;    // it hops away below the finger
        for (SceneObject* thing : {ball, rudolf}) thing->GetOrAdd<Toucher>()->onPress += [this] { GiveBack(); };
        co_await JumpTo(ball, rudolf->WorldAt() + Vec2{-0.35f, 0.95f}, 0.8f, 1, 0.6f);
        if (!_isGivenBack) JumpBy(ball, {0, 0}, 0.5f, 24, 14);
        co_await Seconds(14);
        GiveBack();
    }

    Task<> GiveBack() {
        if (std::exchange(_isGivenBack, true)) co_return;
        Tweens::Kill(ball);
        _ghostSFX.Play();
        co_await JumpTo(ball, _ballHome, 0.8f, 1, 0.5f);
        Fly();
    }

    Task<> Fly() {
        Win(4.4f);
        ReplaceWith(scaredSanta, happySanta);
        TurnTo(car, -15, 1);
        ReplaceWith(falling, notFalling, false);
        _bellSantaSFX.Play();
        Show(finery[1]);
        Say(rudolf, "Ta-daa!");
        co_await Seconds(1.5f);                  // and off he goes with all of it
        Say(happySanta, "Rudolf! Those are for the CHILDREN!");
        for (SceneObject* thing : finery) MoveLocalBy(thing, {-4, 0}, 1.2f).SetEase(Ease::InQuad);
        MoveLocalBy(rudolf, {-4, 0}, 1.2f).SetEase(Ease::InQuad);
        co_await Seconds(1.3f);                  // a chase across the sky
        ScaleTo(car, 0.4f, 1.2f);
        MoveTo(car, {1.7f, 0.9f}, 1.2f).SetEase(Ease::InOutQuad);
    }
};
