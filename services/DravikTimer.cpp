/*
 * Adds up real time frame by frame and turns it into whole seconds while the timer is started and
 * not paused. Init loads the saved count and starts the loop; the other setters just change flags
 * that the next frame reads. Init clears these flags when it starts the loop, so StartTimer must
 * come after it.
 */
#include "services/DravikTimer.h"

#include "engine/Object.h"
#include "engine/draw/Window.h"
#include "services/Protected.h"

static const std::string TIMER_SAVE_KEY = "DravikTimer.SecondsPast";
static int s_secondsPast = 0;
static float s_fraction = 0;
static bool s_isStarted = false, s_isPaused = false, s_justUnpaused = false;
static RoutineHandle s_counter;

static void CountFrame() {
    if (!s_isStarted || s_isPaused) return;
    if (std::exchange(s_justUnpaused, false)) return;   // this frame's length may be that of the pause
    s_fraction += Time::realDelta;
    if (s_fraction < 1) return;
    s_fraction -= 1;                             // what is left of a long frame is counted in the next ones
    if (++s_secondsPast % 5 == 0) SettingsStoreExtensions::SetToSettingsStore(s_secondsPast, TIMER_SAVE_KEY);
    if (s_secondsPast % 60 == 0) Store::Save();
}

static Task<> CountFrames() {
    for (;;) {
        co_await NextFrame();
        CountFrame();
    }
}

void DravikTimer::Init() {
    // A second loop beside the first would count each frame twice.
    if (s_counter && !s_counter->isCancelled) return;
    static auto onPause = Window::onPause += SetPaused;
    s_secondsPast = SettingsStoreExtensions::GetFromSettingsStore(TIMER_SAVE_KEY, 0);
    s_fraction = 0;
    s_isStarted = s_isPaused = s_justUnpaused = false;
    Scene::Busy nobody(nullptr);
    s_counter = CountFrames().Handle();
}

void DravikTimer::StartTimer() {
    s_isStarted = true;
    s_isPaused = false;
}
void DravikTimer::StopTimer() { s_isStarted = false; }
int DravikTimer::SecondsPast() { return s_secondsPast; }
bool DravikTimer::IsPaused() { return s_isPaused; }
void DravikTimer::SetPaused(bool isPaused) {
    s_isPaused = isPaused;
    // Marked when the pause begins. The mark outlasts it, since CountFrame leaves before clearing
    // it while paused.
    s_justUnpaused |= isPaused;
}
