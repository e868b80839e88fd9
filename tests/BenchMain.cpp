// The scene that tests/bench measures: 300 pictures of 128 pixels turn and drift, and 120 circles fall into a box.
#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/draw/Window.h"

// Builds one scene in a window, runs 600 frames of it and prints the time to the first frame, the
// mean and 99th percentile of the frame times, and the memory in use. Places and sizes are thought
// of in pixels around the middle of a 720 by 1280 picture and turned into units by PIXEL. Each
// frame advances the scene by a fixed 1/60 s, so it always covers ten seconds of play, however
// long the frames really take.
constexpr int FRAMES = 600;
constexpr float PIXEL = 1 / 128.0f;              // in units, in a window 1280 pixels high

// One random speed drives both the turn and the drift of at most one pixel a frame. Beyond 360
// pixels the picture changes sides; the overshoot is never more than one step, so the next step
// brings it back within the edge and it doesn't flip again.
class Drifting : public Component {
public:
    float speed = Random::Range(-1.0f, 1.0f);
    void OnFrame() override {
        object->turn += speed / 60 / RADIANS;
        object->at.x += speed * PIXEL;
        if (std::abs(object->at.x) > 360 * PIXEL) object->at.x *= -1;
    }
};

// The wall clock, not a steady one, because BORN_MS is set outside this process and must be
// comparable.
static double Now() { return std::chrono::duration<double, std::milli>(std::chrono::system_clock::now().time_since_epoch()).count(); }

static SceneObject* AddPicture(Scene& scene, int index, float size) {
    static const char* const NAMES[] = {"sun", "watermelon", "cat-face", "cookie", "soccer-ball", "red-apple", "pizza", "globe-showing-americas",
        "clown-face", "tomato", "orange-circle", "cherry-blossom", "sunflower", "alarm-clock", "bear", "frog", "lion", "panda", "pig-face",
        "tiger-face", "wheel", "coin", "doughnut", "full-moon", "basketball", "rosette", "hibiscus", "koala", "fox", "hamster"};
    auto* object = scene.AddObject(NAMES[index % 30]);
    auto* picture = object->Add<Picture>();
    picture->picture = object->name;
    picture->SetSize({size, size});
    return object;
}

static void Fill(Scene& scene) {
    for (int i = 0; i < 300; ++i) {
        auto* object = AddPicture(scene, i, 1);
        object->at = {Random::Range(-360.0f, 360.0f) * PIXEL, Random::Range(-640.0f, 640.0f) * PIXEL};
        object->Add<Drifting>();
    }
    struct Wall { Vec2 at, size; };
    // The inner faces lie on the edges of the picture: the floor's top is at -645 + 5 = -640, the
    // sides' at 365 - 5 = 360.
    for (auto [at, size] : {Wall{{0, -645}, {720, 10}}, {{-365, 0}, {10, 1280}}, {{365, 0}, {10, 1280}}}) {
        auto* wall = scene.AddObject("wall");
        wall->at = at * PIXEL;
        auto* area = wall->Add<Collider>();
        area->box = size * PIXEL;
        area->solid = true;
        wall->Add<Body>()->type = BodyType::Static;
    }
    for (int i = 0; i < 120; ++i) {
        auto* ball = AddPicture(scene, i, 40 * PIXEL);
        // Twelve to a row, from the upper edge upwards. Ball 13 is in column 1 of row 1: x = 60 +
        // 50 - 360 = -250, y = 640 + 60 = 700. Being 40 pixels wide and at least 50 apart, none
        // overlap at the start.
        ball->at = Vec2{float(60 + i % 12 * 50 - 360), float(640 + i / 12 * 60)} * PIXEL;
        auto* area = ball->Add<Collider>();
        area->circle = 20 * PIXEL;
        area->solid = true;
        ball->Add<Body>()->bounce = 0.3f;
    }
}

int main() {
    const char* born = std::getenv("BORN_MS");
    if (!Window::Open("bench", 1280)) return 1;
    auto* scene = new Scene("bench");
    Fill(*scene);
    std::vector<double> times;
    for (int i = 0; i < FRAMES; ++i) {
        double start = Now();
        Window::Frame(1 / 60.0f);
        times.push_back(Now() - start);
        // Without BORN_MS this is only the length of the first frame.
        if (i == 0) std::printf("first frame after %.0f ms\n", Now() - (born ? std::atof(born) : start));
    }
    double sum = 0;
    for (double time : times) sum += time;
    std::sort(times.begin(), times.end());
    std::string status = Files::Read("/proc/self/status");
    // Linux gives VmRSS in kB, hence the division by 1024 below.
    int memory = std::atoi(status.c_str() + status.find("VmRSS:") + 6);
    // Of 600 sorted times the one at index 594 is taken, so five are as slow or slower.
    std::printf("frame mean %.2f ms, p99 %.2f ms, memory %d MB\n", sum / FRAMES, times[FRAMES * 99 / 100], memory / 1024);
}
