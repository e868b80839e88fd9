/*
 * Slides a strip of pages one page at a time, by arrow or by wipe, and shows the arrows that fit
 * the page number. OnCreate places the strip and hooks the arrows to MovePage; OnFrame follows a
 * finger that holds nothing, and Wipe turns its way into the same MovePage. IsPageMoving refuses a
 * second step until the first has arrived.
 */
#include "puzzle/PageChanger.h"

COMPONENT(PageChanger)

// The way that the strip goes for the next page.
Vec2 PageChanger::OnePage() const { return direction == Direction::Horizontal ? Vec2{-PageWidth(), 0} : Vec2{0, -PageHeight()}; }

void PageChanger::OnCreate() {
    CurrentPageNo = std::clamp(initialPageNo, 1, std::max(totalPageCount, 1));
    if (!pagesHolder) pagesHolder = object;
    // Page 3 of a horizontal strip with the default width puts the holder at x = -5.2 * 2 = -10.4.
    pagesHolder->SetWorldAt(OnePage() * float(CurrentPageNo - 1));
    for (auto* button : {rightButton, leftButton, upButton, downButton})
        if (button) Hide(button);
    ShowButtons();
    if (auto* button = ForwardButton()) button->onClick += [this] { MovePage(true); };
    if (auto* button = BackwardButton()) button->onClick += [this] { MovePage(false); };
}

void PageChanger::ShowButtons() {
    if (auto* button = ForwardButton()) button->object->SetShown(CurrentPageNo < totalPageCount);
    if (auto* button = BackwardButton()) button->object->SetShown(CurrentPageNo > 1);
}

void PageChanger::SetButtonsActive(bool activate) {
    if (auto* button = ForwardButton()) button->isActive = activate;
    if (auto* button = BackwardButton()) button->isActive = activate;
}

void PageChanger::MovePage(bool forward) {
    if (!isActive || IsPageMoving) return;
    IsPageMoving = true;
    if (auto* balloon = object->scene->Find("balloon of answers")) Hide(balloon);  // who spoke stays behind
    SetButtonsActive(false);
    // Not checked against totalPageCount here: at the ends ShowButtons hides the arrow, and Wipe
    // does nothing without a shown one.
    CurrentPageNo += forward ? 1 : -1;
    MoveBy(pagesHolder, OnePage() * (forward ? 1.0f : -1.0f), 0.5f).SetEase(Ease::Linear).OnComplete([this] {
        // Handlers run while IsPageMoving is still set, so a MovePage called directly from one of
        // them is ignored.
        onPageChanged(CurrentPageNo);
        ShowButtons();
        SetButtonsActive(true);
        IsPageMoving = false;
    });
}

// A wipe turns the page, too, where nothing else waits for a finger.
void PageChanger::OnFrame() {
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began && !touch.isOverInterface && !Input::PressedAt(touch.at)) _finger = touch.id;
        else if (touch.phase == TouchPhase::Ended && touch.id == _finger) {
            bool isPull = Telling::CameToSomething(*object->scene, Time::realNow);    // of somebody to a thing that comes
            if (!isPull) Wipe(touch.at - touch.startedAt);
        }
    }
    if (Input::Touches().empty()) _finger = NOBODY;
}

void PageChanger::Wipe(Vec2 way) {
    constexpr float LONG = 1;
    // After the swap x runs along the strip in both directions. A way of (-1.5, 0.6) needs max(1,
    // 1.2) = 1.2 and turns forward; (-1.5, 0.9) needs 1.8 and does nothing.
    if (direction == Direction::Vertical) std::swap(way.x, way.y);
    Toucher* button = way.x < 0 ? ForwardButton() : BackwardButton();
    if (std::abs(way.x) < std::max(LONG, 2 * std::abs(way.y)) || !button || !button->isActive || !button->object->IsShown()) return;
    Telling telling(object);
    MovePage(way.x < 0);
}
