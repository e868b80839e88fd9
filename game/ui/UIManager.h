// Opens screens, and knows which of them are open.
#pragma once
#include "engine/Engine.h"
#include "game/ui/UIControllerId.h"

class LayoutBase;
class PopupBase;
class UIBase;

class UIManager {
public:
    // The one screen of that class, loaded at its first use and still hidden then. Null when it can't be loaded.
    template <class T> static Task<T*> GetUIAsync() { co_return dynamic_cast<T*>(Load(NameOf(typeid(T)))); }
    // The same for a screen of a room further down, whose class can't be included:
    //     auto* home = co_await UIManager::GetUIAsync<LayoutBase>(UIControllerId::HomeLayout);
    template <class T> static Task<T*> GetUIAsync(UIControllerId id) { co_return dynamic_cast<T*>(Load(WordFor(id))); }
    // Where the screen of a class lies if not beside it.
    static void SetFile(const std::string& screenClass, const std::string& file);

    static LayoutBase* ActiveLayout();       // the topmost one that is open, or null
    static PopupBase* ActivePopup();

    // Swallows all presses and the back key while it is on.
    static void SetDisablerOverlay(bool isEnabled) { Input::isLocked = isEnabled; }

    static void AddToNavigationStack(UIBase* screen);       // on top, wherever it was
    static void RemoveFromNavigationStack(UIBase* screen);
    static bool CheckIfFocused(const UIBase* screen);       // it is on top

    static UIBase* Load(std::string screenClass);
    static std::vector<std::string> Names(); // the classes of all that can be loaded
};
