// All levels of one kind, page by page, to play them again.
#pragma once
#include "game/ui/Buttons.h"

// One place in the grid, filled again by Initialize whenever its page is shown. A click starts its
// number in the type that is current at that moment.
class LevelButton : public ButtonBase {
public:
    FIELD(Label*, levelNoText);
    FIELD(SceneObject*, checkmarkImage, likeImage, dislikeImage, skippedImage, lockImage);
    FIELD(Color, lockedColor, skippedColor, completedColor, currentColor);
    void Initialize(int levelNo);
    void OnClick() override;

private:
    // A position in the play order, not an identifier; -1 until Initialize.
    int _levelNo = -1;
};

// Leads to a range like 101-200.
class IntervalButton : public ButtonBase {
public:
    FIELD(Label*, intervalText);
    FIELD(SceneObject*, intervalIndicator);    // marks the range that is shown
    // Must come before the first click, which calls onClick with intervalIndex, counted from 0.
    void Initialize(int intervalIndex, int interval, int maxNo, std::function<void(int)> onClick);
    void SetCurrent(bool isCurrent);
    void OnClick() override;

private:
    CallbackWith<int> _onClick;
    int _intervalIndex = -1;
};

// One layout serves master and other levels alike; each opening runs Init again with its own
// Configuration.
class LevelMenuLayout : public LayoutBase {
    FIELD(Label*, titleText);
    FIELD(Scroll*, pages, intervalScroll);
    FIELD(Button*, previousPageButton, nextPageButton);
    FIELD(Dots*, dotsHolder);
    FIELD(IntervalButton*, intervalButtonPrefab);

public:
    static Task<> InitializeAndNavigateAsync(bool masterLevels, bool returnHomepage);
    void OnCreate() override;
    Task<> ShowExampleAsync() override { return InitializeAndNavigateAsync(false, false); }

    int CurrentPageNo() const { return _currentPageNo; }
    void NextPage() { GoToPage(_currentPageNo + 1); }
    void PreviousPage() { GoToPage(_currentPageNo - 1); }
    void ChangeInterval(int intervalIndex);  // to the page where that range begins

private:
    // The interval is a multiple of the page size (12 of 12, 100 of 20), so that each range begins
    // at the top of a page.
    struct Configuration { int levelCountInEachPage, interval, columnCount; float scale; bool showLastPage; };
    void Init(const Configuration& configuration);
    void GoToPage(int pageNo);
    void ShowPage(SceneObject* page, int index);
    void UpdateVisual();
    int CalculateIntervalNo(int pageNo) const;

    std::vector<IntervalButton*> _intervalButtons;
    Configuration _now{};
    // Pages are counted from 1, while the scroll and the dots count from 0.
    int _totalPageCount = 0, _currentPageNo = 1;
};

// Opens the grid in its ordinary form, without setting home as the way back.
class LevelMenuButton : public ButtonBase {
    void OnClick() override;
};
