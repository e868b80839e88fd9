/*
 * Plays one level without a window, frame by frame, and keeps its result and what was heard. The
 * constructor resets the engine and builds the level with its gameplay screen; Play, PlayAtRandom
 * and PlayOut then move time on through Frame, which also listens. Engine, input and
 * LevelManager's current level are shared, so one run must be gone before the next begins in the
 * same process.
 */
#include "game/LevelRun.h"

#include <sstream>

#include "engine/touch/RandomHand.h"
#include "game/play/GameplayLayout.h"
#include "game/play/LevelManager.h"

LevelRun::LevelRun(const std::string& id, uint64_t seed, float screenHeight) {
    Engine::Reset(seed);
    Engine::SetScreenHeight(screenHeight);           // before the question finds its place
    // Listens before the level is loaded, so that no result is missed.
    _listening = LevelBase::OnFinished += [this](LevelFinishStatus status, Vec2) { result = status; };
    scene = LoadLevel(id);
    auto [type, number] = AllLevelsInfoAsset::SplitLevelTypeAndIDNo(id);
    LevelManager::CurrentLevelType = type;
    LevelManager::CurrentLevelNo = number;
    LevelManager::CurrentLevelID = id;
    auto loading = UIManager::GetUIAsync<GameplayLayout>();
    // Reads the value without waiting, so the layout has to be finished by the time GetUIAsync
    // returns.
    GameplayLayout* gameplay = *loading.Handle()->value;
    gameplay->object->Find("giftButton")->Destroy();  // not today
    gameplay->Init();
    gameplay->SetVisible(true);
    scene->root->Get<LevelBase>()->Initialize(gameplay->QuestionTmp());
}

LevelRun::~LevelRun() {
    // The listener holds this run, and must not outlive it.
    LevelBase::OnFinished -= _listening;
    LevelManager::CurrentLevelType = LevelType::Main;
    Engine::Reset();
}

void LevelRun::Frame() {
    Engine::Frame(1 / 60.0f);
    Listen();
}

void LevelRun::Listen() {
    std::string now;
    for (auto& sound : Audio::TakeHistory()) now += " " + sound;
    auto* balloon = scene->Find("balloon of answers");
    std::string said = balloon && balloon->IsShown() ? balloon->GetInParts<Text>().front()->Plain() : "";
    if (said != _said && !said.empty()) now += " \"" + said + "\"";
    // Remembered even when empty, so the same words are noted again if the balloon was gone in
    // between, but not in every frame it stays.
    _said = said;
    if (now.empty()) return;
    char time[16];
    std::snprintf(time, sizeof time, "%5.1f s", Seconds());
    heard += time + now + "\n";
}

// All that a player could see of an object.
static std::string Seen(const SceneObject& object) {
    std::ostringstream seen;
    auto write = [&](auto... numbers) { ((seen << numbers << ' '), ...); };
    // What changes inside a hidden object doesn't count as movement, but appearing or vanishing
    // does.
    if (!object.IsShown()) return "hidden";
    Affine world = object.World();
    write(world.x.x, world.x.y, world.y.x, world.y.y, world.origin.x, world.origin.y);
    for (auto* drawable : object.GetAll<Drawable>()) {
        Rect bounds = drawable->Bounds();
        Color color = drawable->color;
        write(drawable->IsOn(), bounds.min.x, bounds.min.y, bounds.max.x, bounds.max.y, color.r, color.g, color.b, color.a);
    }
    if (auto* picture = object.Get<Picture>()) write(picture->picture);
    if (auto* text = object.Get<Text>()) write(text->Plain(), text->visibleCharacters);
    return seen.str();
}

// While the game is paused nothing moves and nothing is decided, though fingers press the buttons of a popup.
void LevelRun::Pause() {
    if (Time::scale == 0) return;                    // a popup is open, and a finger would close it
    auto look = [this] {
        std::map<const SceneObject*, std::string> all;
        for (auto& object : scene->Objects()) all[object.get()] = Seen(*object);
        return all;
    };
    StepPlayer::isResting = true;
    // Has to come before the look at the result: an end that the last step brought about is not
    // the pause's doing.
    Frame();                                         // hears what the hand has just done
    bool hasEnded = result.has_value();
    float scale = std::exchange(Time::scale, 0);
    Engine::Frame(0);                                // who was given a new mood just now puts on its face
    auto before = look();
    constexpr int FINGER = 90;
    // Far outside the screen, where the finger presses nothing but the game still notices that one
    // is down.
    Input::Press(FINGER, {40, 40});
    // One second in 20 steps of 0.05; the finger is lifted after 0.75, so both holding and letting
    // go are tried.
    for (int i = 0; i < 20; ++i) {
        if (i == 15) Input::Release(FINGER);
        Engine::Frame(0.05f);
    }
    std::string moving;
    for (auto& [object, seen] : look())
        if (seen != before[object]) moving += " " + object->name;
    if (!moving.empty()) Log::Error("this doesn't stand still while the game is paused:", moving);
    if (result && !hasEnded) Log::Error("the level ends while the game is paused");
    StepPlayer::isResting = false;
    Time::scale = scale;
}

// The steps before the last deed, and the rest. They stay together when a finger that was pressed down stays there.
static std::vector<Node> InTwo(const Node& steps) {
    auto items = steps.Items();
    auto isDeed = [](const Node& step) { return step.IsText() ? step.Text() != "release" : !step["wait"]; };
    auto last = std::find_if(items.rbegin(), items.rend(), isDeed);
    bool isPressed = std::ranges::any_of(items, [](auto& step) { return step.IsMap() && step["press"]; });
    if (isPressed || last == items.rend() || last.base() - 1 == items.begin()) return {steps};
    return {Node::Of(std::vector(items.begin(), last.base() - 1), steps), Node::Of(std::vector(last.base() - 1, items.end()), steps)};
}

void LevelRun::Play(const Node& steps, float patience) {
    int frame = 0;
    for (int i = 0; i < 4; ++i) Frame();
    Pause();                                         // before there is a finger
    for (auto& part : InTwo(steps)) {
        // True only between the two parts. It asks IsOver and not the result, because the result
        // comes after a delay: a level decided by the first part would otherwise look undecided
        // here.
        if (frame > 0) isLastStepNeeded = !scene->root->Get<LevelBase>()->IsOver;
        StepPlayer player(part);
        for (; !result && player.Frame(); ++frame) Frame();
    }
    if (!result) Pause();                            // when most is in motion
    // Ends as soon as there is a result, so patience is only the longest wait.
    for (double end = Time::realNow + patience; !result && Time::realNow < end;) Frame();
}

void LevelRun::PlayOut() {
    // Only after a result: 1.4 seconds more for what the screen shows then.
    for (double end = Time::realNow + 1.4; result && Time::realNow < end;) Frame();
}

void LevelRun::PlayAtRandom(float seconds, uint64_t seed) {
    RandomHand hand(*scene, seed);
    // The hand acts before each frame, so that the frame already answers it. A result ends the run
    // early, and the caller starts another.
    for (double end = Time::realNow + seconds; !result && Time::realNow < end;) {
        hand.Frame();
        Frame();
    }
}
