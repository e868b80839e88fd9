/*
 * Runs the game frame by frame: Frame moves time on, steps physics, calls the scenes, resumes
 * waits and draws, in a fixed order. OpenSheet and UnloadScene only note what is wanted, and the
 * end of Frame carries it out. A stack keeps for each open sheet the time, scale and input lock of
 * what it covers, and Unload gives them back. The queue of posted actions is filled from other
 * threads too and so has a lock.
 */
#include "engine/Engine.h"

#include <deque>
#include <mutex>

#include "engine/draw/Window.h"

std::function<void()> Engine::draw;
static float s_screenHeight = 10;
static double s_physicsTime = 0;
static std::mutex s_postLock;
static std::deque<Callback> s_posted;
static std::vector<Scene*> s_toUnload;

// Sheets, the topmost last, each with the time that it has stopped.
namespace {
struct Sheet {
    Scene* scene;
    double now, realNow;
    float scale;
    bool isLocked;
};
std::vector<Sheet> s_sheets;
std::vector<Scene*> s_toOpen;
}

void Engine::OpenSheet(Scene* scene) {
    auto* group = scene->root->GetOrAdd<SortingGroup>();
    group->layer = Layer::Interface;
    group->order = 100'000;
    s_toOpen.push_back(scene);
}

static void Open(Scene* scene) {
    // Saved before scale and lock are overwritten below. Time::now itself runs on from here: a
    // sheet opened at 12 and closed at 15 puts it back to 12.
    s_sheets.push_back({scene, Time::now, Time::realNow, Time::scale, Input::isLocked});
    Scene::sheet = scene;
    Time::scale = 1;
    Input::isLocked = false;
    Window::Pause(true);
}

static void Unload(Scene* scene) {
    // One unloaded before it ever opened must leave this list, or Frame would open a deleted scene
    // right after.
    std::erase(s_toOpen, scene);
    delete scene;
    auto sheet = std::find_if(s_sheets.begin(), s_sheets.end(), [&](auto& one) { return one.scene == scene; });
    if (sheet == s_sheets.end()) return;
    // A sheet closed from under another hands on what it saved: if the lower one opened at 10 and
    // the upper at 14, the upper now gives back 10.
    if (auto above = sheet + 1; above != s_sheets.end()) {
        above->now = sheet->now, above->realNow = sheet->realNow, above->scale = sheet->scale, above->isLocked = sheet->isLocked;
    } else {
        Time::now = sheet->now;
        Time::realNow = sheet->realNow;
        Time::scale = sheet->scale;
        Input::isLocked = sheet->isLocked;
    }
    s_sheets.erase(sheet);
    Scene::sheet = s_sheets.empty() ? nullptr : s_sheets.back().scene;
    Window::Pause(false);
}

float Engine::ScreenHeight() { return s_screenHeight; }
void Engine::SetScreenHeight(float units) { s_screenHeight = units; }

void Engine::Post(std::function<void()> action) {
    std::lock_guard guard(s_postLock);
    s_posted.push_back(std::move(action));
}

// What running actions post runs in the same frame. One that throws ends the run; the rest goes on in the next frame.
static void RunPosted() {
    for (;;) {
        Callback action;
        {
            // The lock is let go before the action runs, since an action that calls Post would
            // lock the same mutex again.
            std::lock_guard guard(s_postLock);
            if (s_posted.empty()) return;
            action = std::move(s_posted.front());
            s_posted.pop_front();
        }
        try {
            action();
        } catch (const std::exception& e) {
            Log::Error("a posted action failed: ", e.what());
            return;
        }
    }
}

void Engine::Frame(float realSeconds) {
    ++Time::frame;
    Time::realDelta = realSeconds;
    Time::delta = realSeconds * Time::scale;
    Time::realNow += Time::realDelta;
    Time::now += Time::delta;

    auto forAll = [](auto call) {
        // A copy, so that a scene loaded by one of the calls does not upset the loop.
        auto scenes = Scene::All();
        for (Scene* scene : scenes) call(*scene);
    };
    auto startNew = [&] { forAll([](Scene& scene) { scene.StartNew(); }); };

    forAll([](Scene& scene) { if (!Scene::StandsStill(&scene)) scene.now += Time::delta; });
    startNew();
    Input::Deliver();
    // After a long pause the steps are not made up for.
    s_physicsTime = std::min(s_physicsTime + Time::delta, 0.25);
    // The tiny allowance keeps a step that is due from slipping to the next frame through
    // rounding. After a pause of 3 seconds at scale 1 only 0.25 are worked off.
    while (s_physicsTime >= Time::STEP - 1e-6) {
        s_physicsTime -= Time::STEP;
        startNew();
        forAll([](Scene& scene) { scene.ForEachOn(&Component::OnPhysicsStep); });
        Physics::Step();
        Contacts::Step();
        Wait::Poll(Phase::PhysicsStep);
    }
    if (!Scene::sheet) RunPosted();
    startNew();
    forAll([](Scene& scene) { scene.ForEachOn(&Component::OnFrame); });
    Tweens::Frame();  // first, so that whoever waited as long finds things at their ends
    Wait::Poll(Phase::Frame);
    forAll([](Scene& scene) { scene.ForEachOn(&Component::OnAfterFrame); });
    if (draw) {
        Physics::Glide(float(s_physicsTime / Time::STEP));
        draw();
        Physics::Land();
    }
    Wait::Poll(Phase::EndOfFrame);
    forAll([](Scene& scene) { scene.BuryDead(); });
    // Erased only after Unload, so that a last callback asking for the same scene again finds it
    // noted.
    for (; !s_toUnload.empty(); s_toUnload.erase(s_toUnload.begin())) Unload(s_toUnload.front());
    if (!Scene::sheet) Audio::Frame(realSeconds);
    // After the unloading, so that a new sheet saves the restored time and not that of a sheet
    // just closed.
    for (Scene* scene : std::exchange(s_toOpen, {})) Open(scene);
}

void Engine::Reset(uint64_t seed) {
    while (!Scene::All().empty()) Unload(Scene::All().back());
    s_toUnload.clear();
    Run::CancelAll([](const Run&) { return true; });
    Tweens::Reset();
    {
        std::lock_guard guard(s_postLock);
        s_posted.clear();
    }
    // Only after the scenes are gone, as unloading a sheet writes its saved time and scale back.
    Time::now = Time::realNow = s_physicsTime = 0;
    Time::delta = Time::realDelta = 0;
    Time::scale = 1;
    Time::frame = 0;
    s_screenHeight = 10;
    Random::Seed(seed);
    Input::Reset();
    Audio::Reset();
}

void UnloadScene(Scene* scene) {
    auto isIn = [scene](auto& scenes) { return std::find(scenes.begin(), scenes.end(), scene) != scenes.end(); };
    // The pointer is only compared, so a scene not loaded or already noted is passed over.
    if (isIn(Scene::All()) && !isIn(s_toUnload)) s_toUnload.push_back(scene);
}

void ReplaceWith(Thing a, Thing b, bool copiesPlace) {
    if (copiesPlace) {
        b->SetWorldAt(a->WorldAt());
        b->SetWorldZ(a->WorldZ());
        b->tilt = a->tilt;                   // who looked to the left still does, and stands on his feet
        b->SetWorldTurn(a->WorldTurn());
        b->scale = a->scale;
    }
    a->Hide();
    b->Show();
}

// The action is taken by value, so that it lives in the coroutine while it waits.
static Task<> Later(Component&, float seconds, Callback action) {
    co_await Seconds(seconds);
    action();
}
static Task<> LaterInRealTime(Component&, float seconds, Callback action) {
    co_await RealSeconds(seconds);
    action();
}
static Task<> LaterThisFrame(Component&, Callback action) {
    co_await EndOfFrame();
    action();
}

// What is hidden starts nothing.
static RoutineHandle UntilHidden(const Component* owner, const Task<>& task) {
    task.Handle()->endsWhenHidden = true;
    if (!owner->object->IsShown()) task.Handle()->Cancel();
    return task.Handle();
}

RoutineHandle WaitAndDo(Component* owner, float seconds, std::function<void()> action) {
    return UntilHidden(owner, Later(*owner, seconds, std::move(action)));
}
RoutineHandle WaitAndDoRealtime(Component* owner, float seconds, std::function<void()> action) {
    return UntilHidden(owner, LaterInRealTime(*owner, seconds, std::move(action)));
}
RoutineHandle WaitAndDoEndOfFrame(Component* owner, std::function<void()> action) {
    return UntilHidden(owner, LaterThisFrame(*owner, std::move(action)));
}
