// Who answers, and when.
#include "puzzle/Answers.h"
#include "puzzle/Balloon.h"
#include "puzzle/Character.h"
#include "puzzle/Dragger.h"
#include "puzzle/Inventory.h"
#include "puzzle/Pincher.h"
#include "puzzle/ShakeDetector.h"
#include "puzzle/Snapper.h"
#include "puzzle/Stretcher.h"
#include "puzzle/Swiper.h"
#include "puzzle/Toucher.h"
#include "puzzle/Voices.h"

COMPONENT(Answering)

// Who somebody is.

static std::string NameOf(const SceneObject& object) {
    if (auto* person = object.Get<CharacterAnimController>()) return person->person;
    auto* picture = object.Get<Picture>();
    return picture ? picture->picture : "";
}

// To whom a part belongs: the person around it, or else the thing with a tool or a voice.
static SceneObject* WhoHas(SceneObject* part) {
    SceneObject* who = nullptr;
    std::string voice;
    for (auto* object = part; object && object->Parent(); object = object->Parent()) {
        if (object->Get<Answers>() || object->Get<CharacterAnimController>()) return object;
        std::string here = VoiceOf(NameOf(*object));
        bool isSame = who && !here.empty() && (voice.empty() || voice == here);  // a cat's head is the cat
        if (isSame || (!who && (!here.empty() || object->TakesPointer()))) {
            who = object;
            voice = here;
        }
    }
    return who;
}

// A part of a drawing may have words of its own: an area marks it, and nothing is drawn for it.
static Collider* MarkedPart(const SceneObject& object) {
    auto* answers = object.Get<Answers>();
    bool isMarked = answers && !answers->IsQuiet() && object.IsShown() && object.GetInParts<Drawable>().empty();
    auto* area = isMarked ? object.Get<Collider>() : nullptr;
    return area && area->IsOn() ? area : nullptr;
}

static Rect PlaceOf(const SceneObject& object) {
    auto* area = MarkedPart(object);
    return area ? area->WorldBounds() : DrawnInWorld(object);
}

// What is seen at a place, as far as it answers at all. Scenery hides who stands behind it.
static SceneObject* WhoIsSeenAt(const Scene& scene, Vec2 at) {
    auto all = SeenInOrder();
    for (auto seen = all.rbegin(); seen != all.rend(); ++seen) {
        auto& drawable = *seen->drawable;
        if (drawable.object->scene != &scene || drawable.color.a * seen->alpha < 0.5f || !seen->cut.Contains(at)) continue;
        if (!drawable.Covers(seen->space.Inverse() * at) || !Mask::ShowsAt(drawable, at)) continue;
        SceneObject* who = WhoHas(drawable.object);
        if (who || !dynamic_cast<Text*>(&drawable)) return who;  // words are part of what they are written on
    }
    return nullptr;
}

static SceneObject* WhoIsAt(const Scene& scene, Vec2 at) {
    SceneObject* who = WhoIsSeenAt(scene, at);
    if (who && who->Get<Dragger>()) return who;      // lies in front of it
    for (auto& object : scene.Objects())
        if (auto* area = MarkedPart(*object); area && area->Contains(at)) return object.get();
    return who;
}

// What the finger holds is meant, also where one sees through it, but no wall that somebody stands before.
static SceneObject* WhoIsTouchedAt(const Scene& scene, Vec2 at, SceneObject* tool) {
    bool isHere = tool && tool->scene == &scene;
    SceneObject* who = isHere ? WhoIsAt(scene, at) : Input::Near(at, [&](Vec2 place) { return WhoIsAt(scene, place); });
    return isHere && (!who || (tool->Get<Dragger>() && !who->IsInside(tool) && !IsScenery(*tool))) ? WhoHas(tool) : who;
}

static bool IsAsleep(const SceneObject& who) {
    for (auto* picture : who.GetInParts<Picture>())
        if (picture->IsOn() && (picture->picture.find("sleep") != std::string::npos || picture->picture.find("fainted") != std::string::npos))
            return true;
    return false;
}

// Answering.

// Arms and heads go along with a mood. Where a level has areas on them they must not, or a contact would come or go.
static void ShowMood(SceneObject* who, const std::string& mood, float seconds) {
    auto* person = who->Get<CharacterAnimController>();
    auto* figure = person ? who->Find(who->name + "Figure") : nullptr;
    if (figure && figure->GetInParts<Collider>().empty()) person->ShowMood(mood, seconds);
}

static void Give(SceneObject* who, const Answer& answer) {
    if (!answer.mood.empty()) ShowMood(who, answer.mood, 1.5f);
    Audio::Play(answer.sound);
    if (!answer.says.empty()) Say(who, answer.says);
}

// What is said around somebody is said of him, too, unless he has words of his own.
static Answers* AnswersOf(SceneObject* who) {
    for (auto* object = who; object && object->Parent(); object = object->Parent())
        if (auto* answers = object->Get<Answers>()) return answers;
    return nullptr;
}

static bool IsQuiet(SceneObject* who) {
    auto* answers = AnswersOf(who);
    return answers && answers->IsQuiet();
}

// The words of the mood that somebody is in, if it has any.
static Answers* MoodAnswersOf(const SceneObject& who) {
    for (auto* mood : who.GetInParts<PersonMood>())
        if (auto* answers = mood->IsOn() ? mood->Get<Answers>() : nullptr) return answers;
    return nullptr;
}

const Answer* AnswerOf(SceneObject* who, const std::vector<std::string>& whats) {
    for (auto& what : whats)
        for (Answers* answers : {MoodAnswersOf(*who), AnswersOf(who)})
            if (const Answer* answer = answers ? answers->To(what) : nullptr) return answer;
    return nullptr;
}

static void AnswerPoke(SceneObject* who, const std::string& how = "poke") {
    if (IsQuiet(who)) return;
    Juice::Wobble(who);
    std::string voice = VoiceOf(NameOf(*who));
    const Answer* answer = AnswerOf(who, {how, "poke"});
    if (answer) Give(who, *answer);
    if (answer && !answer->sound.empty()) return;
    if (IsAsleep(*who)) {
        Audio::Play("snore-once");
        return;
    }
    Audio::Play(voice.empty() ? "click" : voice);
    if (!answer) ShowMood(who, "surprised", 0.9f);
}

// Neither yes nor no: it may have been the right idea, a bit beside.
static void SayAnything(SceneObject* who, const SceneObject& thing, bool isForHim) {
    using Words = std::array<const char*, 6>;
    static constexpr Words FOR_HIM = {"For me?", "Is it my birthday?", "Ooh! What's that for?", "Careful, I'm ticklish!", "And now?", "Interesting …"};
    static constexpr Words BESIDE = {"What are you up to?", "Interesting …", "Go on, I'm watching!", "Is that a new game?", "Ooh, what happens now?", "And then?"};
    static size_t next = 0;
    Say(who, (isForHim ? FOR_HIM : BESIDE)[(thing.name.size() + next++) % FOR_HIM.size()]);
}

// Only people, animals and what has a voice mind what is dropped on them, and who a scene gives something to say. False: nobody did.
static bool AnswerDrop(SceneObject* who, const SceneObject& thing) {
    if (IsQuiet(who)) return true;
    auto* person = who->Get<CharacterAnimController>();
    const Answer* answer = AnswerOf(who, {thing.name, "drop"});
    std::string voice = VoiceOf(NameOf(*who));
    if (!answer && !person && voice.empty()) return false;
    Juice::Shake(who);
    if (answer) Give(who, *answer);
    else if (person && !IsAsleep(*who)) SayAnything(who, thing, true);
    if (person && (!answer || answer->mood.empty()) && !IsAsleep(*who)) ShowMood(who, "confused", 1.2f);
    if (!answer || answer->sound.empty()) Audio::Play(voice.empty() ? "huh" : voice);
    return true;
}

// Who waits beside the screen, or on the next page, keeps quiet.
static bool IsInView(const SceneObject& who) { return std::abs(PlaceOf(who).Center().x) < SCREEN_WIDTH / 2; }

// Everybody is shaken, and one speaks: who has words for it, or else a person, or else an animal.
static void AnswerPhone(const Scene& scene, const std::string& how) {
    static const char* const SHAKEN[] = {"Whoa! An earthquake!", "Stop! I'm getting dizzy!", "Do I look like a bottle of juice?"};
    static const char* const TILTED[] = {"Whoa! Who tilted the floor?", "Hold me straight, please!", "I'm sliding!"};
    static size_t next = 0;
    SceneObject *speaker = nullptr, *sleeper = nullptr;
    int best = 0;
    for (auto& one : scene.Objects()) {
        SceneObject* who = one.get();
        if (!who->IsShown() || !who->IsAlive() || WhoHas(who) != who || IsQuiet(who) || !IsInView(*who)) continue;
        auto* answers = AnswersOf(who);
        bool isPerson = who->Get<CharacterAnimController>(), hasWords = answers && answers->Knows(how);
        if (!isPerson && !hasWords && VoiceOf(NameOf(*who)).empty()) continue;
        Juice::Shake(who);
        if (!hasWords && IsAsleep(*who)) sleeper = who;
        else if (int rank = hasWords ? 3 : isPerson ? 2 : 1; rank > best) speaker = who, best = rank;
    }
    Audio::Play(how == "shake" ? "rattle" : "creak");
    if (best == 3) Give(speaker, *AnswerOf(speaker, {how}));
    else if (speaker) Say(speaker, (how == "shake" ? SHAKEN : TILTED)[next++ % 3]);
    else if (sleeper) Say(sleeper, "Five more minutes …");
}

// How much two things lie on each other, as a part of the smaller one. Who holds a match by its head means what the finger shows.
static float Common(const Rect& his, const Rect& dropped) {
    constexpr Vec2 FINGER{0.3f, 0.3f};
    float common = his.Common(dropped).Area() / std::max(std::min(his.Area(), dropped.Area()), 1e-3f);
    return Rect{his.min - FINGER, his.max + FINGER}.Contains(Input::At()) ? std::max(common, 0.35f) : common;
}

// Something was brought to a thing that has no words for it. Whoever is near wonders.
static void Wonder(SceneObject& thing, const Rect& where) {
    if (!thing.isPassing) return;                // what stays where it is was no mistake
    constexpr float SCENERY = 20;                // what is that large is no thing
    SceneObject *target = nullptr, *speaker = nullptr;
    for (SceneObject* object : thing.scene->root->Parts()) {
        if (!object->IsShown() || thing.IsInside(object) || object == &thing || object->Get<Balloon>()) continue;
        Rect his = DrawnInWorld(*object);
        if (his.Area() > 0 && his.Area() < SCENERY && Common(his, where) > 0.3f) target = object;
    }
    if (!target) return;
    Juice::Shake(target);
    for (auto& one : thing.scene->Objects()) {
        SceneObject* who = one.get();
        bool canSpeak = who->Get<CharacterAnimController>() && who->IsShown() && who->IsAlive() && !who->IsInside(&thing) && !IsAsleep(*who) && !IsQuiet(who);
        if (canSpeak && (!speaker || Distance(who->WorldAt(), where.Center()) < Distance(speaker->WorldAt(), where.Center()))) speaker = who;
    }
    Audio::Play("huh");
    if (speaker) SayAnything(speaker, thing, false);
}

void Answering::Dropped(SceneObject& thing, const Rect& where) {
    SceneObject* who = nullptr;
    float most = 0;
    for (auto& object : thing.scene->Objects()) {
        if (!object->IsShown() || !object->IsAlive() || object->IsInside(&thing) || thing.IsInside(object.get())) continue;
        bool isSomebody = object->Get<Answers>() || object->Get<CharacterAnimController>() || !VoiceOf(NameOf(*object)).empty();
        if (!isSomebody || WhoHas(object.get()) != object.get()) continue;
        Rect his = PlaceOf(*object);
        if (his.Area() > 10 && IsQuiet(object.get())) continue;     // a silent sea speaks for nobody
        float common = Common(his, where);
        auto knows = [&](Answers* answers) { return answers && answers->Knows(thing.name); };
        if (common > 0.2f && (knows(object->Get<Answers>()) || knows(MoodAnswersOf(*object)))) common += 1;  // goes first, also before what lies behind him
        common -= std::min(his.Area(), 10.0f) * 0.01f;    // a part before the whole
        if (common > std::max(most, 0.2f)) who = object.get(), most = common;
    }
    bool hasSpoken = thing.scene->root->GetOrAdd<Answering>()->_saidAt > Time::now - 0.1;  // the level, when it was let go
    if (hasSpoken) return;
    if (!who || !AnswerDrop(who, thing)) Wonder(thing, where);
}

void Answering::OnStart() {
    GetOrAdd<ShakeDetector>()->onShake += [this] {
        if (Input::orientation != Orientation::UpsideDown) Feel("shake", Time::now);  // else it's a tilt
    };
}

void Answering::OnFrame() {
    if (_balloon && _balloon->IsShown()) {
        bool isTouched = Time::delta > 0 && Time::now > _saidAt + 0.3 &&
                         std::ranges::any_of(Input::Touches(), [](auto& touch) { return touch.phase == TouchPhase::Began; });
        if (isTouched || Time::now > _saidUntil) _balloon->Hide();
    }
    HearPokes();
    HearPinches();
    FeelThePhone();
}

Task<> DragByItself(Vec2 from, Vec2 to) {
    constexpr int OWN_FINGER = 1000;
    constexpr float DURATION = 0.35f;
    struct Finger { ~Finger() { Input::Release(OWN_FINGER); } } finger;
    Input::Press(OWN_FINGER, from);
    for (float time = 0; time < DURATION; time += Time::delta) {
        co_await NextFrame();
        Input::Move(OWN_FINGER, Lerp(from, to, time / DURATION));
    }
    Input::Move(OWN_FINGER, to);
    co_await Seconds(0.1f);
}

// A thing that a finger can take there. Handles, scenery and what comes off something else are none.
static SceneObject* ThingAt(Vec2 at) {
    auto* thing = Input::TopmostAt(at);
    if (thing && Inventory::Current && Inventory::Current->Wants(*thing)) return thing;
    auto* dragger = thing ? thing->Get<Dragger>() : nullptr;
    if (!dragger || !dragger->isActive || DrawnInWorld(*thing).Area() == 0 || IsScenery(*thing)) return nullptr;
    for (auto* whole = thing->Parent(); whole; whole = whole->Parent())
        if (whole->Get<Dragger>()) return nullptr;
    return thing;
}

// Who pulls somebody that can't be moved to a thing that can means to bring the two together, so the thing comes.
static bool LetCome(const SceneObject& who, Vec2 to, Vec2 at) {
    if (IsScenery(who)) return false;
    Vec2 from;
    bool hasLeft = !DrawnInWorld(who).Contains(at);  // else only what lies exactly there can be meant
    auto* thing = Input::Near(at, [&](Vec2 place) {
        auto* found = hasLeft || place == at ? ThingAt(from = place) : nullptr;
        auto* dragger = found ? found->Get<Dragger>() : nullptr;
        return found && (!dragger || dragger->comes) && !found->IsInside(&who) && !who.IsInside(found) ? found : nullptr;
    }, 0.4f);
    Telling telling(&who);
    if (thing) DragByItself(from, to + from - thing->Get<Collider>()->WorldBounds().Center());  // a hook without its line
    return thing;
}

// Who begins a bit beside a thing and goes on over it, as one wipes, takes it along. Who stops there may only point at it.
bool Answering::TakeAlong(const Touch& touch) {
    constexpr float STILL = 0.2f, BESIDE = 0.6f;
    float way = Distance(touch.startedAt, touch.at);
    if (_free != touch.id || way < STILL || Input::isLocked) return false;
    if (ThingAt(touch.at)) {
        if (_wipedAt || way < BESIDE) _wipedAt = touch.at;
        return false;
    }
    auto* thing = _wipedAt ? ThingAt(*std::exchange(_wipedAt, {})) : nullptr;
    return thing && Input::HandOver(*thing);
}

// What is only swiped may be pulled in vain: the wrong way, or too short.
static bool IsOnlySwiped(const SceneObject& thing) {
    auto tools = thing.GetAll<PointerTool>();
    return std::ranges::all_of(tools, [](auto* tool) { return dynamic_cast<Swiper*>(tool) || dynamic_cast<Toucher*>(tool); });
}

// A thing is tapped, and then the place where it would snap in.
bool Answering::BringTapped(const SceneObject& who, Vec2 at) {
    SceneObject *tapped = std::exchange(_tapped, nullptr), *tool = Input::PressedAt(at);
    Vec2 grip = _grip;                           // its middle may lie behind something
    if (tool && tool->Get<Snapper>()) {
        _tapped = tool;
        _grip = at - DrawnInWorld(*tool).Center();
    }
    auto& all = object->scene->Objects();
    bool isThere = std::ranges::any_of(all, [&](auto& one) { return one.get() == tapped; });
    if (!isThere || !tapped->IsShown() || !tapped->Get<Dragger>()->isActive) return false;
    for (auto* snapper : tapped->GetAll<Snapper>())
        for (auto& config : snapper->snapConfigs) {
            auto* place = config.triggerEmitter;
            auto* area = place && place->IsOn() && place->isActive ? place->Get<Collider>() : nullptr;
            if (!area || !area->IsOn() || (!area->Contains(at) && !place->object->IsInside(&who))) continue;
            DragByItself(DrawnInWorld(*tapped).Center() + grip, area->WorldBounds().Center() + grip);
            _tapped = nullptr;
            return true;
        }
    return false;
}

void Answering::HearPokes() {
    constexpr float STILL = 0.2f;                // how far a finger goes for a poke
    for (auto& touch : Input::Touches()) {
        auto poke = std::find_if(_pokes.begin(), _pokes.end(), [&](auto& one) { return one.finger == touch.id; });
        if (touch.phase == TouchPhase::Began) {
            if (poke != _pokes.end()) _pokes.erase(poke);
            SceneObject* tool = Input::PressedAt(touch.at);
            _free = tool ? NO_FINGER : touch.id;
            _wipedAt.reset();
            if (touch.isOverInterface || (tool && tool->Get<Button>() && IsOnInterface(*tool))) continue;
            bool isPulled = !tool || !PointerTool::HearPulls(*tool) || IsOnlySwiped(*tool);
            if (SceneObject* who = WhoIsTouchedAt(*object->scene, touch.at, tool)) _pokes.push_back({touch.id, touch.at, Time::realNow, who, isPulled});
        } else if (touch.phase == TouchPhase::Moved) {
            if (TakeAlong(touch) && poke != _pokes.end()) _pokes.erase(poke);
        } else if (touch.phase == TouchPhase::Ended && poke != _pokes.end()) {
            Poke done = *poke;
            _pokes.erase(poke);
            bool isStill = Distance(done.at, touch.at) < STILL;
            bool isPoke = (done.isPulled || isStill) && Input::Touches().size() == 1;
            if (!isPoke || Input::isLocked || !done.who->IsShown() || (isStill && BringTapped(*done.who, touch.at))) continue;
            if (isStill && Inventory::Current && Inventory::Current->HasToolFor(*done.who)) continue;  // on its way
            if (Telling::CameToSomething(*object->scene, done.since)) continue;
            if (isStill || !LetCome(*done.who, done.at, touch.at)) AnswerPoke(done.who);
        }
    }
}

// Two fingers on one thing that move apart, or together. What is made for that answers itself.
void Answering::HearPinches() {
    constexpr float MOVED = 0.3f;
    auto& touches = Input::Touches();
    if (touches.size() != 2) {
        _pinch.who = nullptr;
        return;
    }
    float distance = Distance(touches[0].at, touches[1].at);
    if (touches[1].phase == TouchPhase::Began) {
        SceneObject *who = nullptr, *one = Input::TopmostAt(touches[0].at), *other = Input::TopmostAt(touches[1].at);
        if (one && other && one != other) return;    // each hand does something of its own
        for (Vec2 at : {(touches[0].at + touches[1].at) * 0.5f, touches[0].at, touches[1].at}) {
            SceneObject* tool = Input::TopmostAt(at);
            if (tool && (tool->Get<Pincher>() || tool->Get<Stretcher>())) return;
            if (!who) who = WhoIsTouchedAt(*object->scene, at, tool);
        }
        _pinch = {who, distance, Time::realNow};
    }
    if (!_pinch.who || std::abs(distance - _pinch.distance) < MOVED || Input::isLocked) return;
    SceneObject* who = std::exchange(_pinch.who, nullptr);
    if (who->IsShown() && !Telling::CameToSomething(*object->scene, _pinch.since)) AnswerPoke(who, "pinch");
}

void Answering::Feel(const char* what, double since) {
    constexpr double PAUSE = 1;                  // a shake comes in many frames, and tilts, too
    if (Time::now > _feltAt + PAUSE) {
        _felt = what;
        _feltSince = since;
    }
    _feltAt = Time::now;
}

void Answering::FeelThePhone() {
    constexpr float MEANT = 0.3f, PATIENCE = 0.5f;   // in seconds
    bool isTilted = Input::IsTilted();
    float before = std::exchange(_tilted, isTilted ? _tilted + Time::delta : 0);
    if (before < MEANT && _tilted >= MEANT) Feel("tilt", Time::now - MEANT - 0.1);
    if (!_felt || Time::now < _feltAt + PATIENCE) return;
    std::string felt = std::exchange(_felt, nullptr);
    if (Input::isLocked || _saidAt >= _feltSince || Telling::CameToSomething(*object->scene, Time::realNow - (Time::now - _feltSince))) return;
    AnswerPhone(*object->scene, felt);
}

// Balloons.

void Say(Thing who, const std::string& words, const WordsFor& variables) { who->scene->root->GetOrAdd<Answering>()->Say(who, words, variables); }

void Answering::Say(SceneObject* who, const std::string& words, const WordsFor& variables) {
    if (_balloon) _balloon->Destroy();
    _balloon = object->scene->AddObject("balloon of answers");
    auto* group = _balloon->Add<SortingGroup>();
    group->layer = Layer::AfterDefault;
    group->order = 9000;
    _balloon->Add<Balloon>()->Say(who, words, variables);
    ScaleTo(_balloon, 0.2f, 0.25f).From().SetEase(Ease::OutBack);
    _saidAt = Time::now;
    _saidUntil = _saidAt + 1.3 + 0.06 * double(words.size());
    _readAt = _saidAt + 0.6 + 0.025 * double(words.size());
}
