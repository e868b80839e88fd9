#include "engine/draw/Window.h"

#include <SDL.h>
#include <cairo.h>
#include <gio/gio.h>

#include <filesystem>

#include "engine/Engine.h"
#include "engine/Store.h"
#include "engine/draw/Painter.h"

Event<bool> Window::onPause, Window::onFocus;

static SDL_Window* s_window;
static Painter* s_painter;                       // lives as long as the program
static bool s_isOpen = false, s_isPutAway = false;
static float s_pixelsPerUnit = 1;                // of the window's own coordinates
static int s_pixelsAcross = 1, s_pixelsDown = 1;
static float s_before = 0;                       // how much is still seen of the picture that gives way

// Where there is no message bus, none is started for us.
static void DontWaitForABus() {
    const char* folder = std::getenv("XDG_RUNTIME_DIR");
    if (!folder || !std::filesystem::exists(std::filesystem::path(folder) / "bus")) setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 0);
}

// A window that can be seen, or, for photos on machines without a display, one that can't.
static bool Start(bool isSeen, const std::string& title, int height, Vec2 screen) {
    DontWaitForABus();
    if (!isSeen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    std::string_view driver = SDL_GetCurrentVideoDriver();
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN;
    if (isSeen) {
        SDL_Rect desktop{0, 0, 1920, 1080};
        SDL_GetDisplayUsableBounds(0, &desktop);
        height = std::min(height, desktop.h * 9 / 10);
        flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    }
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    // SDL may fall back to a window that nobody can see, which counts only where it was asked for.
    if (!isSeen || std::getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy"))
        s_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(float(height) * screen.x / screen.y), height, flags);
    if (s_window && SDL_GL_CreateContext(s_window)) {
        SDL_GL_SetSwapInterval(0);
        s_painter = new Painter;
        return true;
    }
    s_window = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
}

bool Window::Open(const std::string& title, int height, Vec2 screen) {
    s_isOpen = Start(true, title, height, screen);
    if (!s_isOpen) Log::Error("there is no display to show the game on");
    return s_isOpen;
}

void Window::Close() { s_isOpen = false; }

void Window::Pause(bool isPaused) {
    static int reasons = 0;
    reasons += isPaused ? 1 : -1;
    if (reasons == (isPaused ? 1 : 0)) onPause.Raise(isPaused);
}

bool Window::Copy(const std::string& text) { return SDL_SetClipboardText(text.c_str()) == 0; }

bool Window::OpenAddress(const std::string& address) {
    if (!s_isOpen) return false;
    // SDL says that all went well even where there is nothing to open it with.
    std::string scheme = address.substr(0, address.find(':'));
    GAppInfo* program = g_app_info_get_default_for_uri_scheme(scheme.c_str());
    if (!program) return false;
    g_object_unref(program);
    return SDL_OpenURL(address.c_str()) == 0;
}

// Tall windows show more above and below; on wide ones the sides show more of the background, but no more than a tablet
// does: what waits beside the scene is not for the player's eyes.
static constexpr float UNITS_ACROSS = 7.5f;

float Window::Fit(float ratio) {
    float whole = ratio > 1.8f ? ratio * SCREEN_WIDTH : 10;
    Engine::SetScreenHeight(std::max(whole - Engine::strip, 10.0f));
    return Engine::ScreenHeight() + Engine::strip;
}

static void Measure() {
    int width, height;
    SDL_GetWindowSize(s_window, &width, &height);
    SDL_GL_GetDrawableSize(s_window, &s_pixelsAcross, &s_pixelsDown);
    s_pixelsPerUnit = float(height) / Window::Fit(float(height) / float(std::max(width, 1)));
}

static float PixelsPerUnit() { return float(s_pixelsDown) / (Engine::ScreenHeight() + Engine::strip); }

static void Draw() {
    s_painter->DrawScenes(s_pixelsAcross, s_pixelsDown, PixelsPerUnit(), UNITS_ACROSS);
    if (s_before <= 0) return;
    s_painter->DrawKept(s_before * s_before);
    constexpr float SECONDS = 0.3f;
    s_before -= std::min(Time::realDelta, 1 / 30.0f) / SECONDS;  // loading takes nothing of it away
}

void Window::Dissolve() {
    if (!s_isOpen || s_before > 0) return;
    s_painter->KeepScenes(s_pixelsAcross, s_pixelsDown, PixelsPerUnit(), UNITS_ACROSS);
    s_before = 1;
}

// What a hand does.

enum { MOUSE = 0, LEFT_BEHIND = 1, PINCHING = 50, REAL = 100 };

static Vec2 ToScene(float x, float y) {
    int width, height;
    SDL_GetWindowSize(s_window, &width, &height);
    return Vec2{x - float(width) / 2, float(height) / 2 - y} / s_pixelsPerUnit - Vec2{0, Engine::strip / 2};
}

static Vec2 MouseAt() {
    int x, y;
    SDL_GetMouseState(&x, &y);
    return ToScene(float(x), float(y));
}

// Fingers that stay pressed where the mouse left them.
static void LeaveFinger(Vec2 at) {
    static std::vector<std::pair<int, Vec2>> left;
    for (size_t i = 0; i < left.size(); ++i) {
        if (Distance(left[i].second, at) > 0.4f) continue;
        Input::Release(left[i].first);
        left.erase(left.begin() + long(i));
        return;
    }
    int id = LEFT_BEHIND;
    for (auto& finger : left) id = std::max(id, finger.first + 1);
    left.emplace_back(id, at);
    Input::Press(id, at);
}

// Places marked for fingers that go down, or up, at the same moment.
static std::vector<Vec2> s_marks;
static void LeaveMarkedFingers() {
    for (Vec2 at : std::exchange(s_marks, {})) LeaveFinger(at);
}

// The wheel moves two fingers on both sides of the mouse, which are lifted when it has rested for a while.
static struct {
    Vec2 middle;
    float reach = 0, wanted = 0, rest = 0;       // reach 0: no fingers

    void Turn(float steps, Vec2 at) {
        if (reach == 0) {
            middle = at;
            reach = wanted = 0.35f;
            Move(&Input::Press);
        }
        wanted = std::clamp(wanted * std::pow(1.2f, steps), 0.05f, 3.0f);
        rest = 0.4f;
    }
    void Frame(float seconds) {
        if (reach == 0) return;
        reach = Lerp(reach, wanted, std::min(seconds * 15, 1.0f));
        Move(&Input::Move);
        if ((rest -= seconds) > 0) return;
        for (int finger : {0, 1}) Input::Release(PINCHING + finger);
        reach = 0;
    }
    void Move(void (*move)(int, Vec2)) const {
        for (int finger : {0, 1}) move(PINCHING + finger, middle + Vec2{finger ? reach : -reach, 0});
    }
} s_pinch;

// How the phone is held: turned by the quarter, and tilted while an arrow is down.
static void HoldPhone(int quarterTurns) {
    constexpr Orientation HELD[] = {Orientation::Upright, Orientation::Left, Orientation::UpsideDown, Orientation::Right};
    auto turns = (std::find(HELD, HELD + 4, Input::orientation) - HELD + quarterTurns + 4) % 4;  // a level may have begun since
    auto* keys = SDL_GetKeyboardState(nullptr);
    constexpr float TILT = 35;
    Input::HoldPhone(HELD[turns], TILT * float(keys[SDL_SCANCODE_RIGHT] - keys[SDL_SCANCODE_LEFT]),
                     TILT * float(keys[SDL_SCANCODE_UP] - keys[SDL_SCANCODE_DOWN]));
}

static void Hear(const SDL_Event& event) {
    auto finger = [&] { return REAL + int(event.tfinger.fingerId % 1000); };
    auto touched = [&] {
        int width, height;
        SDL_GetWindowSize(s_window, &width, &height);
        return ToScene(event.tfinger.x * float(width), event.tfinger.y * float(height));
    };
    switch (event.type) {
        case SDL_QUIT: Window::Close(); break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) Input::Press(MOUSE, ToScene(float(event.button.x), float(event.button.y)));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) Input::Release(MOUSE);
            break;
        case SDL_MOUSEMOTION: {
            Vec2 at = ToScene(float(event.motion.x), float(event.motion.y));
            if (event.motion.state & SDL_BUTTON_LMASK) Input::Move(MOUSE, at);
            else Input::Hover(at);
            break;
        }
        case SDL_MOUSEWHEEL:
            if (!Scroll::Turn(MouseAt(), event.wheel.preciseY)) s_pinch.Turn(event.wheel.preciseY, MouseAt());
            break;
        case SDL_FINGERDOWN: Input::Press(finger(), touched()); break;
        case SDL_FINGERMOTION: Input::Move(finger(), touched()); break;
        case SDL_FINGERUP: Input::Release(finger()); break;
        case SDL_KEYDOWN:
            if (event.key.repeat) break;
            switch (event.key.keysym.sym) {
                case SDLK_ESCAPE:
                case SDLK_AC_BACK: Input::Back(); break;
                case SDLK_f:
                    if (event.key.keysym.mod & KMOD_SHIFT) s_marks.push_back(MouseAt());
                    else LeaveFinger(MouseAt());
                    break;
                case SDLK_s: Input::Shake(); break;
                case SDLK_q: HoldPhone(1); break;
                case SDLK_e: HoldPhone(-1); break;
                default: HoldPhone(0);
            }
            break;
        case SDL_KEYUP:
            if (event.key.keysym.sym == SDLK_LSHIFT || event.key.keysym.sym == SDLK_RSHIFT) LeaveMarkedFingers();
            HoldPhone(0);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Window::onFocus.Raise(false);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Window::onFocus.Raise(true);
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_RESTORED) {
                bool isPutAway = event.window.event == SDL_WINDOWEVENT_MINIMIZED;
                if (isPutAway != std::exchange(s_isPutAway, isPutAway)) Window::Pause(isPutAway);
                if (isPutAway) Store::Save();
            }
            break;
        case SDL_USEREVENT:
            SDL_RestoreWindow(s_window);
            SDL_RaiseWindow(s_window);
            break;
        default: break;
    }
}

void Window::Raise() {
    SDL_Event event{};
    event.type = SDL_USEREVENT;
    SDL_PushEvent(&event);
}

void Window::Frame(float seconds) {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Hear(event);
    s_pinch.Frame(seconds);
    Measure();
    Engine::draw = Draw;
    Engine::Frame(seconds);
    Engine::draw = nullptr;
    SDL_GL_SwapWindow(s_window);
}

void Window::Run() {
    constexpr double FRAME = 1 / 60.0;
    auto now = [] { return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); };
    SDL_GL_SetSwapInterval(1);
    Audio::Open();
    for (double last = now() - FRAME; s_isOpen;) {
        if (SDL_Event event; s_isPutAway && SDL_WaitEvent(&event)) {
            Hear(event);
            last = now() - FRAME;
            continue;
        }
        // The display sets the pace unless it is faster than the game.
        if (double early = last + FRAME - now(); early > 0.002) SDL_Delay(uint32_t(early * 1000 + 0.5));
        double seconds = std::min(now() - last, 0.1);
        last = now();
        Frame(float(seconds));
    }
    Store::Save();
    Audio::Close();
}

// Photos.

static Bitmap Take(Vec2 size, float pixelsPerUnit, float strip) {
    if (!s_painter && !Start(false, "", 16, {1, 1})) throw std::runtime_error(std::string("pictures can't be drawn here: ") + SDL_GetError());
    return s_painter->Photo(int(std::lround(size.x * pixelsPerUnit)), int(std::lround(size.y * pixelsPerUnit)), pixelsPerUnit, strip);
}

Bitmap Window::Photo(float pixelsPerUnit, float width) { return Take({width, Engine::ScreenHeight()}, pixelsPerUnit, 0); }

Bitmap Window::PhotoOfAll(float pixelsPerUnit, float ratio) {
    float height = Engine::ScreenHeight() + Engine::strip;
    return Take({std::min(height / ratio, UNITS_ACROSS), height}, pixelsPerUnit, Engine::strip);
}

Bitmap Window::Sheet(const std::vector<std::pair<std::string, Bitmap>>& pictures, int columns) {
    constexpr int GAP = 8, WORDS = 22;
    int width = 0, height = 0, rows = (int(pictures.size()) + columns - 1) / columns;
    for (auto& [words, picture] : pictures) {
        width = std::max(width, picture.width + GAP);
        height = std::max(height, picture.height + GAP + WORDS);
    }
    Bitmap sheet(width * std::min(columns, int(pictures.size())) + GAP, height * rows + GAP);
    Pictures::LoadFonts();
    auto surfaceOf = [](const Bitmap& bitmap) {
        auto* pixels = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(bitmap.pixels.data()));
        return cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, bitmap.width, bitmap.height, bitmap.width * 4);
    };
    auto* surface = surfaceOf(sheet);
    auto* cairo = cairo_create(surface);
    cairo_set_source_rgb(cairo, 1, 1, 1);
    cairo_paint(cairo);
    cairo_select_font_face(cairo, "Fredoka", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(cairo, 16);
    for (int i = 0; i < int(pictures.size()); ++i) {
        auto& [words, picture] = pictures[size_t(i)];
        int x = GAP + i % columns * width, y = GAP + i / columns * height;
        auto* one = surfaceOf(picture);
        cairo_set_source_surface(cairo, one, x, y);
        cairo_paint(cairo);
        cairo_surface_destroy(one);
        cairo_set_source_rgb(cairo, INK.r, INK.g, INK.b);
        cairo_move_to(cairo, x, y + picture.height + 17);
        cairo_show_text(cairo, words.c_str());
    }
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    return sheet;
}
