// The game in its window, as it runs on a desktop: what is done comes from the window system, and what is heard is recorded.
#include <SDL.h>

#include <cstring>
#include <set>
#include <thread>

#include "engine/Files.h"
#include "game/GameManager.h"
#include "game/PlayCommand.h"
#include "tests/Game.h"

namespace {
// Runs the whole game in an offscreen window, feeds it SDL events and judges the sound by the file
// that SDL's disk driver writes. Run opens the window, starts the game and hands over to a script,
// a coroutine that clicks, waits in real time and finally sends SDL_QUIT. Loudest reads on in the
// recording from where the last call stopped, and the checks for silence and sound rest on it. The
// variables for SDL have to be set before the window opens, which is why the constructor does it.
class RealPlay : public GameTest {
public:
    RealPlay() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", recording.c_str(), 1);
    }
    ~RealPlay() override {
        // The environment belongs to the process, so later tests would otherwise get these drivers
        // too.
        for (auto* name : {"SDL_VIDEODRIVER", "SDL_AUDIODRIVER", "SDL_DISKAUDIOFILE"}) unsetenv(name);
    }

    // From the start of the program to its end.
    void Run(Task<> (RealPlay::*play)()) {
        ASSERT_TRUE(Window::Open("test"));
        Engine::Reset();
        Store::Load();
        isOver = false;
        // Holds the script for as long as the window runs; it has to outlive the call that starts
        // it.
        Task<> playing;
        GameManager::StartWith([&] { playing = (this->*play)(); });
        Window::Run();
        // Tells a script that came to its end from a window that closed too early.
        EXPECT_TRUE(isOver);
    }

    static void Send(uint32_t type, const std::function<void(SDL_Event&)>& fill = {}) {
        SDL_Event event{};
        event.type = type;
        if (fill) fill(event);
        SDL_PushEvent(&event);
    }
    static void PutAway(bool isPutAway) {
        Send(SDL_WINDOWEVENT, [&](SDL_Event& event) { event.window.event = isPutAway ? SDL_WINDOWEVENT_MINIMIZED : SDL_WINDOWEVENT_RESTORED; });
    }
    static Task<> Click(const char* name) {
        for (Scene* scene : Scene::All())
            if (auto* thing = scene->Find(name); thing && thing->IsShown()) co_return co_await Click(thing->WorldAt());
        ADD_FAILURE() << name << " is not there";
    }
    static Task<> Click(Vec2 at) {
        int width, height;
        SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
        auto button = [&](SDL_Event& event) {
            event.button.button = SDL_BUTTON_LEFT;
            float pixels = float(height) / (Engine::ScreenHeight() + Engine::strip);
            // The world has its origin near the middle and y pointing up, the window starts at the
            // top left with y pointing down. With 80 pixels to a unit, a height of 800 and no
            // strip, y = -1.5 becomes 400 + 120 = 520.
            event.button.x = int(float(width) / 2 + at.x * pixels);
            event.button.y = int(float(height) / 2 - (at.y + Engine::strip / 2) * pixels);
        };
        Send(SDL_MOUSEBUTTONDOWN, button);
        // The button stays down for a moment, so that press and release don't arrive together.
        co_await RealSeconds(0.05);
        Send(SDL_MOUSEBUTTONUP, button);
        co_await RealSeconds(0.3);
    }
    // The loudest moment since the last call.
    float Loudest() {
        std::string sound = exists(recording) ? Files::Read(recording) : "";
        float loudest = 0;
        for (size_t i = heard; i + 4 <= sound.size(); i += 4) {
            float sample;
            memcpy(&sample, &sound[i], 4);
            loudest = std::max(loudest, std::abs(sample));
        }
        // Only whole samples of four bytes count as heard: of 4099 bytes 4096 are done, and the
        // rest waits for the next call.
        heard = sound.size() / 4 * 4;
        return loudest;
    }
    Task<bool> IsQuiet() {
        co_await RealSeconds(0.3);               // what was on its way fades out
        // Called only to skip what was recorded up to now.
        Loudest();
        co_await RealSeconds(0.4);
        co_return Loudest() == 0;
    }
    // Music is made when it is first wanted, which takes a moment.
    Task<bool> IsHeard() {
        Loudest();
        for (double end = Time::realNow + 8; Time::realNow < end; co_await RealSeconds(0.1))
            if (Loudest() > 0) co_return true;
        co_return false;
    }
    Task<> PlayALevel() {
        co_await RealSeconds(0.3);
        co_await Click({0, -1.5f});              // the play button of the card in front
        co_await RealSeconds(0.5);
        EXPECT_TRUE(LevelManager::IsCurrentLevelPlaying);
    }
    // Nothing is heard meanwhile, and no time passes.
    Task<> LeaveAndComeBack() {
        std::atomic<bool> isAway = false;
        auto listening = Window::onPause += [&](bool isPaused) { isAway = isPaused; };
        // The script can't go on while the window is put away, so a thread of its own brings it
        // back.
        std::thread player([&] {
            while (!isAway) std::this_thread::yield();
            // Sound that was already on its way gets 200 ms to end; the 600 ms after that must be
            // silent.
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
            Loudest();
            std::this_thread::sleep_for(std::chrono::milliseconds(600));
            EXPECT_EQ(Loudest(), 0);
            PutAway(false);
        });
        double before = Time::realNow;
        PutAway(true);
        co_await Until([&] { return isAway.load(); });
        co_await NextFrame();
        player.join();
        // The listener refers to a local variable and has to go before this function ends.
        Window::onPause -= listening;
        // The window was away for at least 0.8 seconds, so a clock that had run on would fail
        // here.
        EXPECT_LT(Time::realNow - before, 0.5);
    }

    Task<> FirstVisit() {
        EXPECT_TRUE(co_await IsHeard());
        co_await PlayALevel();
        EXPECT_TRUE(co_await IsHeard());
        co_await LeaveAndComeBack();
        EXPECT_TRUE(co_await IsHeard());
        for (auto* button : {"settingsButton", "musicButton", "soundButton"}) co_await Click(button);
        EXPECT_TRUE(co_await IsQuiet());
        co_await LeaveAndComeBack();
        EXPECT_TRUE(co_await IsQuiet());
        isOver = true;
        Send(SDL_QUIT);
    }
    Task<> SecondVisit() {
        // The same player comes back, and what he switched off has to be off still.
        co_await PlayALevel();
        EXPECT_TRUE(co_await IsQuiet());
        co_await Click("settingsButton");
        co_await Click("musicButton");
        EXPECT_TRUE(co_await IsHeard());
        isOver = true;
        Send(SDL_QUIT);
    }

    // The player belongs to the base class and exists before this member, and the constructor's
    // body needs the path.
    std::filesystem::path recording = player.folder / "heard";
    // Atomic, because the thread in LeaveAndComeBack calls Loudest as well.
    std::atomic<size_t> heard = 0;
    bool isOver = false;
};

TEST_F(RealPlay, IsAsLoudAsThePlayerWantsWheneverHeComesBack) {
    Run(&RealPlay::FirstVisit);
    // The second start writes its recording from the beginning, so reading has to begin there too.
    heard = 0;
    Run(&RealPlay::SecondVisit);
}

TEST_F(RealPlay, EachStartHasItsOwnLuck) {
    std::set<uint64_t> luck;
    for (int start = 0; start < 2; ++start) {
        Engine::Reset();                         // whose chance is always the same
        Engine::Post([&] {
            luck.insert(Random::Bits());
            Send(SDL_QUIT);
        });
        EXPECT_EQ(PlayCommand({}), 0);
    }
    // Two equal numbers would leave just one in the set.
    EXPECT_EQ(luck.size(), 2u);
}
}
