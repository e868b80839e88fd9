// A strip of pages that two arrows, or a wipe, move across the screen.
#pragma once
#include "puzzle/Toucher.h"

ENUM(PageDirection, Horizontal, Vertical)

class PageChanger : public ToolBase {
public:
    static constexpr float PAGE_WIDTH = 5.2f, PAGE_HEIGHT = 5.52f;
    using Direction = PageDirection;
    FIELD(Toucher*, rightButton) = nullptr;
    FIELD(Toucher*, leftButton) = nullptr;
    FIELD(Toucher*, upButton) = nullptr;
    FIELD(Toucher*, downButton) = nullptr;
    FIELD(SceneObject*, pagesHolder) = nullptr;  // its own object when none is named. Page n lies n - 1 widths right, or heights up
    FIELD(int, totalPageCount) = 2;
    FIELD(int, initialPageNo) = 1;
    FIELD(Direction, direction) = Direction::Horizontal;
    FIELD(bool, overridePageWidth) = false;
    FIELD(bool, overridePageHeight) = false;
    FIELD(float, overriddenPageWidth) = PAGE_WIDTH;
    FIELD(float, overriddenPageHeight) = PAGE_HEIGHT;

    Event<int> onPageChanged;                // when the new page has arrived
    int CurrentPageNo = 1;
    bool IsPageMoving = false;

    float PageWidth() const { return overridePageWidth ? overriddenPageWidth : PAGE_WIDTH; }
    float PageHeight() const { return overridePageHeight ? overriddenPageHeight : PAGE_HEIGHT; }
    Toucher* ForwardButton() const { return direction == Direction::Horizontal ? rightButton : upButton; }
    Toucher* BackwardButton() const { return direction == Direction::Horizontal ? leftButton : downButton; }
    void MovePage(bool forward);
    void SetButtonsActive(bool activate);

    void OnCreate() override;
    void OnFrame() override;

private:
    void Wipe(Vec2 way);
    Vec2 OnePage() const;
    void ShowButtons();
    static constexpr int NOBODY = -1;
    int _finger = NOBODY;                        // that holds nothing, and may wipe
};
