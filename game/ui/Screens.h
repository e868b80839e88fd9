// How a screen is made: a class, and a scene file of the same name beside it, in the room that it belongs to.
//
//     class QuitConfirmationPopup : public PopupBase {                     // co_await UIManager::GetUIAsync<…>() gives it
//         FIELD(Button*, yesButton, noButton);
//         void OnCreate() override {
//             PopupBase::OnCreate();
//             yesButton->onClick += [] { Window::Close(); };
//             noButton->onClick += [this] { Close(); };
//         }
//     };
//     COMPONENT(QuitConfirmationPopup)                                     // in the .cpp file
//
//     scene:
//       shade: {backdrop: "#2B3A5599"}
//       popupHolder:
//         frame: white
//         size: [900, 620]
//         parts:
//           title: {label: "Leave already?", pin: Top, at: [0, -70]}
//           yesButton: {frame: pink, label: "Yes", size: [350, 150], pin: BottomLeft, at: [60, 60], Button: {}}
//           noButton: {frame: green, label: "No", size: [350, 150], pin: BottomRight, at: [-60, 60], Button: {}}
//
// Screens come in by themselves: what is pinned to the top drops in, the middle pops up, the rest rises. `rays: blue` behind them
// turns, `beckons: 0.05` draws the eye to a button, and `growsTo: 1.2` fills the room of long phones.
//
// Each field takes the part of its name; `name: ~` under `fields:` says that there is none. The widgets stand in
// engine/ui/Widgets.h, lists in Box.h and Scroll.h, buttons with a life of their own in Buttons.h.
#pragma once
#include "engine/Engine.h"
#include "game/ui/UIManager.h"

// What stands on a screen: its fields take the things of their names around it, and `~` says that there is none.
class ScreenPart : public Component {
public:
    void ReadFields(FieldReader& read) override {
        read.findsByName = !read.isOwnClass;
        Component::ReadFields(read);
    }
};

// A screen of any kind. It is loaded once, hidden, and stays.
class UIBase : public ScreenPart {
public:
    static inline Event<UIBase*> OnVisibilityChanged;
    void OnAdded() override;
    void OnCreate() override;                // who overrides it calls it first
    void OnDestroy() override { UIManager::RemoveFromNavigationStack(this); }

    bool IsVisible() const { return object->IsShown(); }
    void SetVisible(bool isVisible);         // at once, without animation
    bool IsFocused() const { return UIManager::CheckIfFocused(this); }

    virtual Task<> ShowAsync() = 0;
    virtual Task<bool> HideAsync() = 0;      // true when it was hidden
    virtual Task<> OnUIEnterAsync();
    virtual Task<> OnUIExitAsync();
    virtual void OnBackButtonSignalReceived() {}
    // Opens it with something to see, for makers: `./play RateUsPopup`. Who must be told what to show overrides it.
    virtual Task<> ShowExampleAsync() { return ShowAsync(); }
};

// Fills the window; one of them is shown at a time.
class LayoutBase : public UIBase {
public:
    std::function<LayoutBase*()> PreviousUILayoutFunction, NextUILayoutFunction;

    Task<> ShowAsync() override;
    Task<bool> HideAsync() override;
    void OnBackButtonSignalReceived() override { NavigateToPreviousLayoutAsync(); }
    Task<> ShowExampleAsync() override { return NavigateFromActiveLayoutAsync(); }

    virtual Task<> NavigateToNextLayoutAsync();
    virtual Task<> NavigateToPreviousLayoutAsync();
    // The usual way to open it. Back leads to where `previous` says, or else to the layout that is active now.
    Task<> NavigateFromActiveLayoutAsync(std::function<LayoutBase*()> previousUILayoutFunc = {});
    Task<> NavigateToAsync(LayoutBase* targetLayout);
};

// Something arrives: it grows from that size, and fades in where it was invisible. Goes on while a popup stops the time.
Tween PopIn(Thing thing, float from, float seconds);

// Comes up over the others; game time stands still meanwhile.
class PopupBase : public UIBase {
public:
    enum class AnimationType { None, Upward, Downward };
    friend const EnumWords& WordsOf(AnimationType) {
        static const EnumWords words = ParseEnumWords("None, Upward, Downward");
        return words;
    }

    FIELD(bool, useDefaultAnimation) = true; // no: it hides all that lies behind, and comes and goes like a layout
    FIELD(SceneObject*, popupHolder);        // the panel that slides
    FIELD(AnimationType, animationType) = AnimationType::Downward;
    FIELD(float, fadeOutDuration) = 0.2f;    // of showing
    FIELD(float, fadeInDuration) = 0.2f;     // of hiding
    FIELD(Ease, fadeEase) = Ease::InOutSine;
    void OnAdded() override;

    bool IsAnimating = false;
    Task<> ShowAsync() override;
    Task<bool> HideAsync() override;         // false while it is animating
    // What the player asks for with a button or the back key: while the popup still slides in, it is done afterwards.
    void Close();
    void OnBackButtonSignalReceived() override { Close(); }

    virtual Task<> ShowAnimation();
    virtual Task<> HideAnimation();
private:
    bool _closesAfterwards = false;
};
