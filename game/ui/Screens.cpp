/*
 * Gives screens their common way to appear, disappear and follow each other. SetVisible shows or
 * hides the object, and by way of OnUIEnterAsync and OnUIExitAsync the screen joins or leaves the
 * navigation stack. Layouts change at once and send their parts in one after the other. Popups
 * wrap their tweens around SetVisible, with IsAnimating keeping a show and a hide from
 * overlapping.
 */
#include "game/ui/Screens.h"

#include "engine/draw/Window.h"
#include "game/ui/Buttons.h"

void UIBase::OnAdded() {
    object->GetOrAdd<SortingGroup>();
    // A screen that lies inside another scene's tree isn't the root, and gets no canvas of its own
    // here.
    if (object == object->scene->root) object->GetOrAdd<Canvas>();
}

void UIBase::OnCreate() {
    if (auto* canvas = Get<Canvas>()) canvas->LayOut();
    for (auto* button : object->GetInParts<Button>())
        if (!button->Get<ButtonBase>()) button->GetOrAdd<ButtonSounds>();
    object->Hide();
}

void UIBase::SetVisible(bool isVisible) {
    object->SetShown(isVisible);
    if (isVisible) OnUIEnterAsync();
    else OnUIExitAsync();
    OnVisibilityChanged.Raise(this);
}

Task<> UIBase::OnUIEnterAsync() {
    UIManager::AddToNavigationStack(this);
    co_return;
}

Task<> UIBase::OnUIExitAsync() {
    UIManager::RemoveFromNavigationStack(this);
    co_return;
}

// Layouts.

// What stands on top drops in, what is in the middle pops up, and what lies below rises, one after the other. It is there for
// the finger from the start.
static void Arrive(const SceneObject& screen, Vec2 side, float& after) {
    // The delay is shared by reference, so nested parts go on where their siblings stopped: the
    // first part starts at 0 s, the second at 0.03 s, the third at 0.06 s.
    for (auto* part : screen.Parts()) {
        if (!part->IsShown() || part->Get<Backdrop>() || part->Get<Particles>() || part->Get<UIBase>()) continue;
        auto* box = part->Get<Box>();
        // A side handed down wins over the part's own pin, so that the entries of a list come from
        // where the list is pinned. Other holders hand down nothing, and their parts go by their
        // own pins.
        Vec2 from = box && side == Vec2{} ? PlaceOf(box->pin) : side;
        if (box && !part->Get<Drawable>() && !part->Get<Scroll>()) {  // what only holds others
            Arrive(*part, part->Get<List>() ? from : Vec2{}, after);
            continue;
        }
        Juice::Arrive(part, {0, from.y * 2}, from.y == 0 ? 0.5f : 1, after);
        after += 0.03f;
    }
}

Task<> LayoutBase::ShowAsync() {
    SetVisible(true);
    float after = 0;
    Arrive(*object, {}, after);
    co_return;
}

Task<bool> LayoutBase::HideAsync() {
    SetVisible(false);
    co_return true;
}

Task<> LayoutBase::NavigateToAsync(LayoutBase* targetLayout) {
    if (!targetLayout) {
        Log::Error("NavigateToAsync --> targetLayout is null!");
    } else if (targetLayout != this) {
        Window::Dissolve();
        // The target is shown before this one hides, so there is no moment without an active
        // layout.
        co_await targetLayout->ShowAsync();
        co_await HideAsync();
    }
}

Task<> LayoutBase::NavigateFromActiveLayoutAsync(std::function<LayoutBase*()> previousUILayoutFunc) {
    LayoutBase* activeLayout = UIManager::ActiveLayout();
    if (!activeLayout) {
        Log::Error("NavigateFromActiveLayoutAsync --> activeLayout is null!");
        co_return;
    }
    // The layout is captured now, because by the time back is pressed the active layout is this
    // one.
    PreviousUILayoutFunction = previousUILayoutFunc ? std::move(previousUILayoutFunc) : [activeLayout] { return activeLayout; };
    co_await activeLayout->NavigateToAsync(this);
}

static LayoutBase* Asked(const std::function<LayoutBase*()>& function) { return function ? function() : nullptr; }
Task<> LayoutBase::NavigateToNextLayoutAsync() { co_await NavigateToAsync(Asked(NextUILayoutFunction)); }
Task<> LayoutBase::NavigateToPreviousLayoutAsync() { co_await NavigateToAsync(Asked(PreviousUILayoutFunction)); }

// Popups.

void PopupBase::OnAdded() {
    UIBase::OnAdded();
    object->GetOrAdd<StopsTime>();
}

Task<> PopupBase::ShowAsync() {
    if (IsAnimating) co_return;
    if (!useDefaultAnimation) Window::Dissolve();
    SetVisible(true);
    if (popupHolder) Juice::Arrive(popupHolder, {}, 0.7f, 0.12f);  // once it hides what lies behind
    IsAnimating = true;
    // A Close during the last hide animation leaves this set, and without the reset the popup
    // would close as soon as it had come.
    _closesAfterwards = false;
    co_await ShowAnimation();
    IsAnimating = false;
    // HideAsync refuses while IsAnimating is true, so a Close that came during the show is carried
    // out only here.
    if (std::exchange(_closesAfterwards, false)) HideAsync();
}

Task<bool> PopupBase::HideAsync() {
    if (IsAnimating) co_return false;
    if (!useDefaultAnimation) Window::Dissolve();
    IsAnimating = true;
    co_await HideAnimation();
    IsAnimating = false;
    // Comes after the animation, so the popup keeps its place in the stack until it is gone from
    // sight.
    SetVisible(false);
    co_return true;
}

void PopupBase::Close() {
    if (IsAnimating) _closesAfterwards = true;
    else HideAsync();
}

// Runs in real time because popups carry StopsTime; in game time the fade would stand still, and
// the show that awaits it with it.
static Tween Fade(PopupBase* popup, float from, float to, float seconds) {
    auto* group = popup->Get<SortingGroup>();
    group->alpha = from;
    auto set = [group](float alpha) { group->alpha = alpha; };
    return Animate(popup, from, to, seconds, set).SetEase(popup->fadeEase).SetRealTime();
}

Task<> PopupBase::ShowAnimation() {
    if (!useDefaultAnimation) co_return;
    if (popupHolder) {
        float rest = popupHolder->at.y;
        // Upward starts at -150, Downward at 150 and None at 0; each slides to the height where
        // the panel rested before.
        popupHolder->at.y = animationType == AnimationType::Upward ? -150 : animationType == AnimationType::Downward ? 150 : 0;
        MoveLocalToY(popupHolder, rest, fadeOutDuration).SetEase(fadeEase).SetRealTime();
    }
    co_await Fade(this, 0, 1, fadeOutDuration);
}

Task<> PopupBase::HideAnimation() {
    if (!useDefaultAnimation) co_return;
    // The panel is gone before one can read what lies behind it.
    if (popupHolder) ScaleTo(popupHolder, 0, fadeInDuration * 0.6f).SetEase(Ease::InQuad).SetRealTime();
    co_await Fade(this, 1, 0, fadeInDuration);
    // The panel was shrunk to 0, and the next show animation only moves and fades it.
    if (popupHolder) popupHolder->scale = {1, 1};
}

Tween PopIn(Thing thing, float from, float seconds) {
    if (auto* drawn = thing->Get<Drawable>(); drawn && drawn->color.a == 0) FadeTo(drawn, 1, seconds).SetRealTime();
    // The scale of this moment is where the tween ends: with 0.5 for `from` it grows from 0.5 to
    // 1.
    thing->scale = {1, 1};
    return ScaleTo(thing, from, seconds).From().SetEase(Ease::OutBack).SetRealTime();
}
