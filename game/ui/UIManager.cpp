/*
 * Finds screens by class name, loads them when needed and keeps the order in which they were
 * opened. Load looks among the living scenes before it reads a file, so a screen that is there is
 * used again. Screens enter and leave the stack as they are shown and hidden, and the drawing
 * order, the active layout and the back key follow from it.
 */
#include "game/ui/UIManager.h"

#include <filesystem>

#include "engine/Files.h"
#include "game/ui/Screens.h"

static std::vector<UIBase*> s_navigationStack;   // the last one is on top
static std::map<std::string, std::string> s_files;

void UIManager::SetFile(const std::string& screenClass, const std::string& file) { s_files[screenClass] = file; }

static bool IsRegistered(const std::string& screenClass) {
    // A class counts as known when SetFile named it, or when UIControllerId lists it with a value
    // other than zero.
    auto& words = WordsOf(UIControllerId{}).words;
    return s_files.contains(screenClass) || std::any_of(words.begin(), words.end(), [&](auto& word) { return word.second && word.first == screenClass; });
}

// A screen's file lies beside its class, whatever room that is in.
static std::string FileOf(const std::string& screenClass) {
    // A file given to SetFile wins over the search through the rooms.
    if (auto file = s_files.find(screenClass); file != s_files.end()) return file->second;
    for (auto& room : std::filesystem::directory_iterator(Files::Installed("game")))
        if (std::filesystem::exists(room.path() / (screenClass + ".yaml"))) return "game/" + room.path().filename().string() + "/" + screenClass + ".yaml";
    return "";
}

std::vector<std::string> UIManager::Names() {
    std::vector<std::string> names;
    for (auto& [name, id] : WordsOf(UIControllerId{}).words)
        if (!FileOf(name).empty()) names.push_back(name);
    return names;
}

UIBase* UIManager::Load(std::string screenClass) {
    // "a::B" becomes "B". Without a colon rfind gives npos, and npos + 1 is 0, so nothing is
    // erased.
    screenClass.erase(0, screenClass.rfind(':') + 1);     // a class of a namespace
    auto fail = [&](const char* message) { Log::Error("GetUIAsync() --> ", message, " --> ", screenClass); };
    for (Scene* scene : Scene::All())
        if (auto* screen = scene->root->Get<UIBase>(); screen && scene->name == screenClass && scene->root->IsAlive()) return screen;
    if (!IsRegistered(screenClass)) return fail("uiControllerId isn't registered!"), nullptr;
    std::string file = FileOf(screenClass);
    if (file.empty()) return fail("uiContainer cannot be found!"), nullptr;
    Scene* scene = LoadScene(file);
    if (auto* screen = scene->root->Get<UIBase>()) return screen;
    // A scene without a screen at its root is of no use to the caller, who gets null and couldn't
    // unload it.
    UnloadScene(scene);
    return fail("No ui element found that type of"), nullptr;
}

// What lies in a hidden screen waits there, and is not open meanwhile.
template <class T> static T* Topmost() {
    // The test comes before the decrement, so the unsigned index ends at 0 without wrapping, and
    // an empty stack is passed over.
    for (size_t i = s_navigationStack.size(); i-- > 0;)
        if (auto* screen = dynamic_cast<T*>(s_navigationStack[i]); screen && screen->IsVisible()) return screen;
    return nullptr;
}

LayoutBase* UIManager::ActiveLayout() { return Topmost<LayoutBase>(); }
PopupBase* UIManager::ActivePopup() { return Topmost<PopupBase>(); }
bool UIManager::CheckIfFocused(const UIBase* screen) { return screen && Topmost<UIBase>() == screen; }

void UIManager::AddToNavigationStack(UIBase* screen) {
    // Popups that lie in a layout come back with it, and stay above it.
    std::erase(s_navigationStack, screen);
    // What lies inside the screen moves to the end in its old order, and the screen goes in just
    // before it. With P inside A, showing A turns [A, P, B] into [B, A, P].
    auto isElsewhere = [&](UIBase* other) { return !other->object->IsInside(screen->object); };
    s_navigationStack.insert(std::stable_partition(s_navigationStack.begin(), s_navigationStack.end(), isElsewhere), screen);
    // Popups are drawn above all layouts.
    for (int i = 0; i < int(s_navigationStack.size()); ++i) {
        UIBase* open = s_navigationStack[size_t(i)];
        // The place in the stack is the drawing order: a layout at 3 gets 3, a popup at 1 gets
        // 1001.
        open->Get<SortingGroup>()->order = i + (dynamic_cast<PopupBase*>(open) ? 1000 : 0);
    }
}

void UIManager::RemoveFromNavigationStack(UIBase* screen) { std::erase(s_navigationStack, screen); }

static void OnBackKey() {
    UIBase* top = Topmost<UIBase>();
    // While the input is locked the key is swallowed, without a sound.
    if (!top || Input::isLocked) return;
    top->OnBackButtonSignalReceived();
    Audio::Play("gen-click-close");
}
static const auto s_backKey = Input::onBack += OnBackKey;
