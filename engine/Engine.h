// The engine: loaded scenes and the frames that bring them to life.
#pragma once
#include <chrono>

#include "engine/Event.h"
#include "engine/Extensions.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/Singletons.h"
#include "engine/Task.h"
#include "engine/draw/Draw.h"
#include "engine/motion/Tween.h"
#include "engine/sounds/Sound.h"
#include "engine/touch/Area.h"
#include "engine/touch/Input.h"

constexpr float SCREEN_WIDTH = 5.625f;       // scene units; the height follows the window, 10 at 9:16

class Engine {
public:
    // One frame: touches, physics steps with their contacts, posted actions, frames, tweens and waits, after-frames,
    // drawing, end-of-frame waits, and last the dead are buried.
    static void Frame(float realSeconds);
    static std::function<void()> draw;       // set by the window; without one nothing is drawn
    static float ScreenHeight();             // in scene units
    static void SetScreenHeight(float units);
    // So many units below the game are somebody else's. Its lower edge stays where ScreenHeight says.
    static inline float strip = 0;
    // Runs an action on the main thread in the next frame; from any thread.
    static void Post(std::function<void()> action);
    // Puts a loaded scene over the whole game from the next frame on, as a phone does with an advertisement or its store.
    // Until it is unloaded nothing else moves: no scene, no task, no posted action, no finger and no sound. Then the game
    // goes on as if no time had passed. It hears both by Window::onPause. Back keys reach the components of the sheet's root.
    // What the sheet answers goes back with Post, and so comes when the game goes on; tasks must not wait for the sheet's.
    static void OpenSheet(Scene* scene);
    // Forgets everything: scenes, time, waits. Tests start with it.
    static void Reset(uint64_t seed = 1);
};

// Builds a scene from its file. What `level` says (class and fields) is the root's business.
Scene* LoadScene(const std::string& path);
Scene* LoadSceneText(const std::string& text, const std::string& name = "text");
void UnloadScene(Scene* scene);              // at the end of the frame; its last callbacks run, contacts end in silence

// Hides one thing and shows another, which can first take the place, turn and scale of the first.
void ReplaceWith(Thing a, Thing b, bool copiesPlace = false);
template <class T> void ReplaceWith(Thing a, Thing b, T* thing) = delete;  // would count as a yes

// Run an action later, unless the owner is hidden or destroyed before.
RoutineHandle WaitAndDo(Component* owner, float seconds, std::function<void()> action);
RoutineHandle WaitAndDoRealtime(Component* owner, float seconds, std::function<void()> action);
RoutineHandle WaitAndDoEndOfFrame(Component* owner, std::function<void()> action);

// Makes a class known to scene files; the word, if any, is what an object says to have one, like `picture: sun`.
struct ComponentKind {
    std::string name, word;
    std::unique_ptr<Component> (*make)();
    static std::map<std::string, ComponentKind>& All();
    static bool Add(const char* name, const char* word, std::unique_ptr<Component> (*make)());
};
#define COMPONENT(Class) COMPONENT_WORD(Class, "")
#define COMPONENT_WORD(Class, word) \
    static const bool s_known##Class = ComponentKind::Add(#Class, word, []() -> std::unique_ptr<Component> { return std::make_unique<Class>(); });

// A word that stands for a whole object, like `person: tarvo`. What makes it gets the object's name and all that the scene
// file says of it, and returns the full description.
struct PieceWord {
    using Make = Node (*)(const std::string& name, const Node& user);
    static std::map<std::string, Make>& All();
};
#define PIECE_WORD(word, make) static const bool s_known##make = PieceWord::All().emplace(word, make).second;

#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"
