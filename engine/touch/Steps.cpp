/*
 * Turns a list of nodes into touches. The constructor reads the whole list into functions, so a
 * malformed step fails before anything is played; the first Frame starts playing them as
 * coroutines. Objects are looked for by Find when a step's turn comes, not when it is read.
 * Fingers go down and up through PutDown and Lift, which keep _down up to date, so the destructor
 * knows what is still pressed. Errors during play are kept and thrown again from Frame.
 */
#include "engine/touch/Steps.h"

#include "engine/Engine.h"

// The messages in Find have their 10 s written out, so they must change together with this.
constexpr float PATIENCE = 10;                   // for what is not shown yet
constexpr float TAP = 0.08f, PAUSE = 0.12f;      // how long a finger stays for a tap, and before and after a way

// A hand goes on while the game stands still.
template <class Kind> struct OfAHand : Kind {
    using Kind::Kind;
    bool IsOfTheGame() const override { return false; }
    // While isResting is set, no wait of a hand comes due, whatever its own clock or frame says,
    // so the steps stay where they are.
    bool IsDue() override { return !StepPlayer::isResting && Kind::IsDue(); }
};
using HandSeconds = OfAHand<RealSeconds>;
using HandFrame = OfAHand<NextFrame>;

// Reading.

template <class T> static T ReadAs(const Node& node) {
    FieldReader reader(nullptr, node);
    return ReadValue<T>(reader, node);
}

static Orientation ReadOrientation(const Node& node) {
    static const std::vector<std::string> WORDS = {"upright", "upside-down", "left", "right"};
    constexpr Orientation MEANINGS[] = {Orientation::Upright, Orientation::UpsideDown, Orientation::Left, Orientation::Right};
    for (size_t i = 0; i < WORDS.size(); ++i)
        if (node.Text() == WORDS[i]) return MEANINGS[i];
    node.FailUnknown("way to hold the phone", node.Text(), WORDS);
}

// What is done with the whole phone.

static Task<> Rest(float seconds) { co_await HandSeconds(seconds); }
static Task<> Shake(float seconds) {
    Input::Shake(seconds);
    co_await HandSeconds(seconds);
}
static Task<> HoldPhone(Orientation how, float tilt) {
    Input::HoldPhone(how, tilt);
    co_await HandSeconds(0.3);
}
static Task<> GoBack() {
    Input::Back();
    co_await HandSeconds(0.1);
}

std::vector<StepPlayer::Step> StepPlayer::ReadList(const Node& steps) {
    if (steps && !steps.IsList()) steps.Fail("a list of steps should stand here");
    std::vector<Step> list;
    // One hand is made for each list and shared by its steps, so `release` lifts just what `press`
    // put down in the same list; the lists under `fingers` come through here too.
    auto hand = std::make_shared<std::vector<int>>();
    for (auto& step : steps.Items()) list.push_back(Read(step, hand));
    return list;
}

// The form of a step is checked here, while reading; what comes back merely calls a coroutine with
// copies of what was read. Many of these functions hold `this`, so they must not outlive their
// player.
StepPlayer::Step StepPlayer::Read(const Node& step, const Hand& hand) {
    // A bare word such as `shake` becomes a pair with an empty node. In {tap: cat, beside: [1, 0]}
    // the first pair is the step itself, and the loop below takes the others as its options.
    auto pairs = step.IsText() ? std::vector{std::pair(step.Text(), Node())} : step.Pairs();
    if (pairs.empty()) step.Fail("a step should stand here, like {tap: cat}");
    const std::string word = pairs[0].first;
    const Node said = pairs[0].second;
    float time = 0;                              // as usual
    Vec2 beside;                                 // so far from its aim it ends; what is `exact: yes` is never given any
    for (size_t i = 1; i < pairs.size(); ++i) {
        auto& [more, value] = pairs[i];
        if (more == "time" && (word == "drag" || word == "swipe")) time = ReadAs<float>(value);
        else if (more == "beside" && (word == "drag" || word == "tap")) beside = ReadAs<Vec2>(value);
        else if (more != "exact" || (word != "drag" && word != "tap")) step.Fail("'" + more + "' does not belong to '" + word + "'");
    }

    auto place = [&](const Node& node) {
        if (!node) step.Fail("'" + word + "' needs a place: [x, y] or the name of an object");
        return node.IsText() ? Place{node, {}} : Place{node, ReadAs<Vec2>(node)};
    };
    auto items = [&](size_t least, size_t most, const char* example) {
        if (!said.IsList() || said.Size() < least || said.Size() > most) step.Fail(std::string("this should read like ") + example);
        return said.Items();
    };
    auto number = [&](float usual) { return said ? ReadAs<float>(said) : usual; };

    // `is` notes each word it compares, so a step that fits none has gathered the complete list
    // for the message at the end. A new kind of step must be asked for through `is`, before that
    // message.
    std::vector<std::string> words;
    auto is = [&](const char* one) {
        words.push_back(one);
        return word == one;
    };
    if (is("tap")) return [this, at = place(said), beside] { return Hold(at, TAP, beside); };
    if (is("drag")) {
        std::vector<Place> way;
        for (auto& node : items(2, 99, "{drag: [cat, [1, 2]]}")) way.push_back(place(node));
        // For coordinates this moves the end itself; for a name `at` was zero and now carries the
        // offset, which Drag adds once the object is found.
        way.back().at += beside;
        return [this, way, time] { return Drag(way, time); };
    }
    if (is("swipe")) {
        auto ends = items(2, 2, "{swipe: [[0, -1], [0, 1]]}");
        return [this, from = place(ends[0]), to = place(ends[1]), time] { return Swipe(from, to, time); };
    }
    if (is("hold")) {
        auto both = items(2, 2, "{hold: [button, 2.5]}");
        return [this, at = place(both[0]), seconds = ReadAs<float>(both[1])] { return Hold(at, seconds); };
    }
    if (is("press")) return [this, at = place(said), hand] { return Press(at, hand); };
    if (is("release")) return [this, hand] { return Release(hand); };
    if (is("fingers")) {
        std::vector<std::vector<Step>> lists;
        for (auto& list : items(1, 10, "{fingers: [[{hold: [left, 1]}], [{tap: right}]]}")) lists.push_back(ReadList(list));
        return [this, lists] { return PlayTogether(lists); };
    }
    if (is("pinch")) {
        auto both = items(2, 2, "{pinch: [balloon, 2]}");
        return [this, at = place(both[0]), factor = ReadAs<float>(both[1])] { return Pinch(at, factor); };
    }
    if (is("shake")) return [seconds = number(0.5f)] { return Shake(seconds); };
    if (is("tilt")) return [degrees = number(0)] { return HoldPhone(Input::orientation, degrees); };
    if (is("phone")) return [how = ReadOrientation(said)] { return HoldPhone(how, 0); };
    if (is("back")) return GoBack;
    if (is("wait")) return [seconds = number(0)] { return Rest(seconds); };
    step.FailUnknown("step", word, words);
}

// Finding.

// "cat/tail" is any tail inside a cat.
static bool IsCalled(const SceneObject* object, std::string_view path) {
    // The last part must be the object's own name; the rest is looked for in everything around it.
    // For house/cat/tail, each cat around the tail is tried until one has a house around it.
    size_t slash = path.rfind('/');
    if (object->name != path.substr(slash == path.npos ? 0 : slash + 1)) return false;
    if (slash == path.npos) return true;
    for (auto* around = object->Parent(); around; around = around->Parent())
        if (IsCalled(around, path.substr(0, slash))) return true;
    return false;
}

// What can be seen of its area, or of its picture when it has none; people are pictures made of parts.
static Rect SeenOf(const SceneObject& object) {
    auto* area = object.Get<Collider>();
    Rect bounds = area ? area->WorldBounds() : DrawnInWorld(object);
    Rect screen = Rect::Around({}, {SCREEN_WIDTH, Engine::ScreenHeight()});
    // Something from x = 2 to 6 on a screen that ends at 3 is cut to 2 to 3, so its middle is 2.5.
    // What lies wholly outside stays uncut, and WhereToTouch notices that its middle is beyond the
    // screen.
    return bounds.Overlaps(screen) ? Rect{screen.Clamp(bounds.min), screen.Clamp(bounds.max)} : bounds;
}

// Where a finger reaches it: in the middle, or in the middle of what other things leave free. Nowhere, if it lies under
// them or beyond the screen.
static std::optional<Vec2> WhereToTouch(const SceneObject& object) {
    Rect seen = SeenOf(object);
    if (!Rect::Around({}, {SCREEN_WIDTH, Engine::ScreenHeight()}).Contains(seen.Center())) return {};
    if (!object.TakesPointer() || Input::TopmostAt(seen.Center()) == &object) return seen.Center();
    constexpr int STEPS = 12;
    std::vector<Vec2> free;
    Vec2 sum;
    for (int i = 0; i < STEPS * STEPS; ++i) {
        Vec2 place = seen.min + seen.Size() * Vec2{float(i % STEPS) + 0.5f, float(i / STEPS) + 0.5f} / STEPS;
        if (Input::TopmostAt(place) != &object) continue;
        free.push_back(place);
        sum += place;
    }
    if (free.empty()) return {};
    // The average of the free places may itself be covered, say when something lies on the middle
    // and leaves a ring, so the free place nearest to it is taken.
    Vec2 center = sum / float(free.size());
    return *std::min_element(free.begin(), free.end(), [&](Vec2 a, Vec2 b) { return Distance(a, center) < Distance(b, center); });
}

// Why a finger doesn't reach it.
static std::string WhatIsInTheWay(const SceneObject& object) {
    if (!object.IsShown()) return "it is hidden";
    if (Input::isLocked) return "the game takes no touches";
    Vec2 at = SeenOf(object).Center();
    if (!Rect::Around({}, {SCREEN_WIDTH, Engine::ScreenHeight()}).Contains(at)) return "it lies beyond the screen";
    auto* cover = Input::TopmostAt(at);
    return cover ? "it lies under '" + cover->name + "'" : "none of its areas is there";
}

Task<StepPlayer::Found> StepPlayer::Find(Place place, bool isToTouch) {
    if (!place.said.IsText()) co_return Found{nullptr, place.at};
    const std::string& name = place.said.Text();
    std::vector<std::string> names;
    SceneObject* there = nullptr;
    for (double since = Time::realNow; Time::realNow - since < PATIENCE; co_await HandFrame()) {
        names.clear();
        for (Scene* scene : Scene::All())
            for (auto& object : scene->Objects()) {
                names.push_back(object->name);
                if (!IsCalled(object.get(), name)) continue;
                if (!there || !there->IsShown()) there = object.get();
                if (!object->IsShown() || !object->IsAlive()) continue;
                if (!isToTouch) co_return Found{object.get(), SeenOf(*object).Center()};
                // While input is locked even a free place is not used; the search goes on until
                // touches count again or the time is up.
                if (auto at = WhereToTouch(*object); at && !Input::isLocked) co_return Found{object.get(), *at};
            }
    }
    if (there && isToTouch) place.said.Fail("'" + name + "' could not be touched for 10 s: " + WhatIsInTheWay(*there));
    if (there) place.said.Fail("'" + name + "' has not been shown for 10 s");
    place.said.FailUnknown("object", name, names);
}

// Touching.

int StepPlayer::PutDown(Vec2 at) {
    int finger = 1;
    while (std::find(_down.begin(), _down.end(), finger) != _down.end()) ++finger;
    _down.push_back(finger);
    Input::Press(finger, at);
    return finger;
}

void StepPlayer::Lift(int finger) {
    std::erase(_down, finger);
    Input::Release(finger);
}

// Serves both `tap` and `hold`. For {tap: cat, beside: [0.5, 0]} the finger rests on the cat for
// 0.08 s, then glides 0.5 to the right in 0.3 s and is lifted there.
Task<> StepPlayer::Hold(Place place, float seconds, Vec2 slip) {
    Vec2 at = (co_await Find(place)).at;
    int finger = PutDown(at);
    co_await HandSeconds(seconds);
    if (slip != Vec2{}) co_await Glide(finger, at, at + slip, 0.3f);
    Lift(finger);
    co_await HandSeconds(PAUSE);
}

Task<> StepPlayer::Press(Place place, Hand hand) {
    hand->push_back(PutDown((co_await Find(place)).at));
    co_await HandSeconds(PAUSE);
}

Task<> StepPlayer::Release(Hand hand) {
    for (int finger : std::exchange(*hand, {})) Lift(finger);
    co_await HandSeconds(PAUSE);
}

Task<> StepPlayer::Glide(int finger, Vec2 from, Vec2 to, float seconds) {
    for (float time = 0; time < seconds;) {
        co_await HandFrame();
        time += Time::realDelta;
        // Cutting at 1 makes the last move end on `to` even when a frame overshoots the time. The
        // curve starts and ends slowly: a quarter of the time covers about 0.16 of the way, half
        // of it 0.5.
        float progress = std::min(time / seconds, 1.0f);
        Input::Move(finger, Lerp(from, to, progress * progress * (3 - 2 * progress)));
    }
}

Task<> StepPlayer::Drag(std::vector<Place> way, float seconds) {
    auto [dragged, at] = co_await Find(way[0]);
    int finger = PutDown(at);
    co_await HandSeconds(PAUSE);
    // A player looks at the thing, not at the finger, which may hold it at its edge or from below.
    Vec2 hold = dragged && dragged->IsShown() ? at - SeenOf(*dragged).Center() : Vec2{};
    for (size_t i = 1; i < way.size(); ++i) {
        // Each stop is shifted by `hold`: a finger 0.2 to the right of the thing's middle ends 0.2
        // to the right of the goal, so the middle arrives there. Goals need only be shown, as
        // nothing is pressed on them.
        Vec2 to = (co_await Find(way[i], false)).at + hold;
        if (way[i].said.IsText()) to += way[i].at;                     // beside what is named
        float usual = std::clamp(Distance(at, to) * 0.15f, 0.4f, 0.8f);
        // A given time is split evenly: four places with `time: 3` make three glides of 1 s each.
        co_await Glide(finger, at, to, seconds > 0 ? seconds / float(way.size() - 1) : usual);
        at = to;
    }
    co_await HandSeconds(PAUSE);
    Lift(finger);
    co_await HandSeconds(PAUSE);
}

Task<> StepPlayer::Swipe(Place from, Place to, float seconds) {
    // The start is looked for last, because the wait for the end may take seconds in which the
    // start could move.
    Vec2 end = (co_await Find(to, false)).at, start = (co_await Find(from)).at;
    int finger = PutDown(start);
    co_await HandFrame();
    co_await Glide(finger, start, end, seconds > 0 ? seconds : 0.15f);
    Lift(finger);
    co_await HandSeconds(PAUSE);
}

// The thumb rests on the thing while the other finger moves, on the side where there is more room.
Task<> StepPlayer::Pinch(Place place, float factor) {
    // This is how far apart the fingers are at the closer end: factor 2 goes from 0.7 to 1.4,
    // factor 0.5 from 1.4 to 0.7.
    constexpr float NARROW = 0.7f;
    Vec2 thumb = (co_await Find(place)).at, side{thumb.x > 0 ? -1.0f : 1.0f, 0};
    Vec2 from = thumb + side * (factor < 1 ? NARROW / factor : NARROW), to = thumb + (from - thumb) * factor;
    int fingers[] = {PutDown(thumb), PutDown(from)};
    co_await HandSeconds(PAUSE);
    co_await Glide(fingers[1], from, to, 0.6f);
    co_await HandSeconds(PAUSE);
    for (int finger : fingers) Lift(finger);
    co_await HandSeconds(PAUSE);
}

// Playing.

StepPlayer::StepPlayer(const Node& steps) : _steps(ReadList(steps)) {}

StepPlayer::~StepPlayer() {
    // Playing is cancelled first, so that no step goes on after its fingers are lifted. The loop
    // calls Input directly, because Lift would take entries out of _down while it is being walked.
    if (_playing) _playing->Cancel();
    for (int finger : _down) Input::Release(finger);
}

// The coroutine owns this copy of the list, so each step's function lives on while the task it
// returned is running.
Task<> StepPlayer::Play(std::vector<Step> steps) {
    for (auto& step : steps) co_await step();
}

Task<> StepPlayer::PlayTogether(std::vector<std::vector<Step>> lists) {
    std::vector<Task<>> all;
    for (auto& list : lists) all.push_back(Play(list));
    co_await Together(std::move(all));
}

Task<> StepPlayer::PlayAll() {
    try {
        co_await Play(_steps);
    } catch (...) {
        _mistake = std::current_exception();
    }
}

bool StepPlayer::Frame() {
    if (!_playing) _playing = PlayAll();
    // The mistake is cleared as it is thrown, so it reaches the caller once.
    if (_mistake) std::rethrow_exception(std::exchange(_mistake, nullptr));
    return !_playing->IsDone();
}
