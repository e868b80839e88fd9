/*
 * Shows the levels of the current type in pages of buttons, with a row of ranges to jump by.
 * InitializeAndNavigateAsync brings the layout up and Init fills it from a Configuration; ShowPage
 * then gives each button its level number. Moving the pages is what changes the current page: the
 * arrows and range buttons only move the scroll, whose onMoved finds the page and calls
 * UpdateVisual. The current level type must be set beforehand, since counts, progress and the
 * started level all go by it.
 */
#include "game/play/LevelMenuLayout.h"

#include "game/play/LevelManager.h"

COMPONENT(LevelMenuLayout)
COMPONENT(LevelButton)
COMPONENT(IntervalButton)
COMPONENT(LevelMenuButton)

void LevelButton::Initialize(int levelNo) {
    _levelNo = levelNo;
    auto& levels = LevelManager::GetLevelSupplier();
    int reached = levels.ReachedLevelNo();
    // With 12 reached, 11 is passed, 12 is current and 13 is locked. Skipped is a kind of passed,
    // so it must be tested before passed when the color is chosen.
    bool isLocked = levelNo > reached, isPassed = levelNo < reached, isSkipped = isPassed && levels.IsLevelSkipped(levelNo);
    // The last page may have more places than levels; those left over are hidden.
    object->SetShown(levelNo <= levels.TotalLevelCount());
    button->SetEnabled(!isLocked);
    levelNoText->Set(std::to_string(levelNo));
    Get<Frame>()->color = isLocked ? lockedColor : isSkipped ? skippedColor : isPassed ? completedColor : currentColor;
    Get<Beckons>()->beckons = levelNo == reached ? 0.08f : 0;
    lockImage->SetShown(isLocked);
    skippedImage->SetShown(isSkipped);
    checkmarkImage->SetShown(isPassed && !isSkipped);
    LikeStatus like = isPassed ? levels.GetLevelLikeStatus(levelNo) : LikeStatus::None;
    likeImage->SetShown(like == LikeStatus::Like);
    dislikeImage->SetShown(like == LikeStatus::Dislike);
}

void LevelButton::OnClick() {
    ButtonBase::OnClick();
    LevelManager::StartLevel(_levelNo);
}

void IntervalButton::Initialize(int intervalIndex, int interval, int maxNo, std::function<void(int)> onClick) {
    _intervalIndex = intervalIndex;
    _onClick = std::move(onClick);
    // Index 1 with an interval of 100 and 150 levels reads "101-150".
    intervalText->Set(std::to_string(intervalIndex * interval + 1) + "-" + std::to_string(std::min(maxNo, (intervalIndex + 1) * interval)));
}

void IntervalButton::SetCurrent(bool isCurrent) {
    intervalText->object->scale = Vec2{1, 1} * (isCurrent ? 1.2f : 1);
    intervalIndicator->SetShown(isCurrent);
}

void IntervalButton::OnClick() {
    ButtonBase::OnClick();
    _onClick(_intervalIndex);
}

void LevelMenuButton::OnClick() {
    ButtonBase::OnClick();
    LevelMenuLayout::InitializeAndNavigateAsync(false, false);
}

// The grid.

Task<> LevelMenuLayout::InitializeAndNavigateAsync(bool masterLevels, bool returnHomepage) {
    // Stays empty unless the way back is to lead home.
    std::function<LayoutBase*()> previous;
    if (returnHomepage) {
        auto* home = co_await UIManager::GetUIAsync<LayoutBase>(UIControllerId::HomeLayout);
        previous = [home] { return home; };
    }
    auto* layout = co_await UIManager::GetUIAsync<LevelMenuLayout>();
    co_await layout->NavigateFromActiveLayoutAsync(previous);
    // Master levels come 12 to a page in 3 larger columns and open at page 1; the others come 20
    // to a page in 4 columns, with ranges of 100, and open at the reached page.
    layout->Init(masterLevels ? Configuration{12, 12, 3, 1.2f, false} : Configuration{20, 100, 4, 1, true});
}

void LevelMenuLayout::OnCreate() {
    LayoutBase::OnCreate();
    nextPageButton->onClick += [this] { NextPage(); };
    previousPageButton->onClick += [this] { PreviousPage(); };
    pages->onMoved += [this] {
        // The nearest page counts, so the number changes halfway: at 1.6 pages it is page 3.
        int pageNo = int(std::lround(pages->Position() / pages->snap)) + 1;
        // The exchange stores the new page and lets the visuals be updated only when it differs
        // from the old one.
        if (std::exchange(_currentPageNo, pageNo) != pageNo) UpdateVisual();
    };
}

void LevelMenuLayout::Init(const Configuration& configuration) {
    _now = configuration;
    int maxNo = LevelManager::TotalLevelCount();
    // Rounded up: 150 levels at 20 to a page give 169 / 20 = 8 pages.
    _totalPageCount = (maxNo + _now.levelCountInEachPage - 1) / _now.levelCountInEachPage;
    titleText->Set(LevelManager::CurrentLevelType == LevelType::Master ? "MASTER LEVELS" : "LEVELS");
    dotsHolder->dots = _totalPageCount;

    int intervalCount = (maxNo + _now.interval - 1) / _now.interval;
    // Buttons are added but never removed; when fewer ranges are needed the rest are hidden below
    // and used again later.
    while (int(_intervalButtons.size()) < intervalCount)
        _intervalButtons.push_back(object->scene->Copy(intervalButtonPrefab->object, intervalScroll->object)->Get<IntervalButton>());
    for (int i = 0; i < int(_intervalButtons.size()); ++i) {
        _intervalButtons[size_t(i)]->object->SetShown(i < intervalCount);
        if (i < intervalCount) _intervalButtons[size_t(i)]->Initialize(i, _now.interval, maxNo, [this](int index) { ChangeInterval(index); });
    }

    pages->Get<Grid>()->Fill(_totalPageCount, [this](SceneObject* page, int index) { ShowPage(page, index); });
    int reachedPageNo = (LevelManager::ReachedLevelNo() + _now.levelCountInEachPage - 1) / _now.levelCountInEachPage;
    // With 100 levels all done the reached number is 101, which would be page 6 of 5, so it is
    // held to 5. The inner max keeps the upper bound at 1 when there are no pages, as clamp needs.
    _currentPageNo = _now.showLastPage ? std::clamp(reachedPageNo, 1, std::max(_totalPageCount, 1)) : 1;
    pages->MoveTo(float(_currentPageNo - 1) * pages->snap);
    // Needed here because _currentPageNo is already set, so onMoved sees no change and would not
    // update.
    UpdateVisual();
}

void LevelMenuLayout::ShowPage(SceneObject* page, int index) {
    auto* grid = page->GetInParts<Grid>().front();
    grid->grid = _now.columnCount;
    grid->object->scale = {_now.scale, _now.scale};
    grid->Fill(_now.levelCountInEachPage, [this, index](SceneObject* item, int place) {
        // Both indexes begin at 0: place 0 of page index 1 is level 1 * 20 + 0 + 1 = 21.
        item->Get<LevelButton>()->Initialize(index * _now.levelCountInEachPage + place + 1);
    });
}

// Leaves _currentPageNo alone; onMoved changes it as the pages glide.
void LevelMenuLayout::GoToPage(int pageNo) { pages->GlideTo(float(pageNo - 1) * pages->snap); }

void LevelMenuLayout::ChangeInterval(int intervalIndex) {
    // Range index 2 gives 2 * 100 / 20 = 10, the page that begins with level 201.
    pages->MoveTo(float(intervalIndex * _now.interval / _now.levelCountInEachPage) * pages->snap);
}

void LevelMenuLayout::UpdateVisual() {
    dotsHolder->page = _currentPageNo - 1;
    previousPageButton->object->SetShown(_currentPageNo > 1);
    nextPageButton->object->SetShown(_currentPageNo < _totalPageCount);
    int current = CalculateIntervalNo(_currentPageNo);
    for (int i = 0; i < int(_intervalButtons.size()); ++i) _intervalButtons[size_t(i)]->SetCurrent(i == current);
    ScrollHorizontallyTo(intervalScroll, _intervalButtons.at(size_t(current)), intervalScroll->Get<Box>()->Size().x / 2);
}

// The range that the last level of the page belongs to.
int LevelMenuLayout::CalculateIntervalNo(int pageNo) const {
    // At 20 to a page, page 5 ends with 100 and gives 99 / 100 = 0, while page 6 gives 1. The last
    // page is cut to the level count, so it cannot point past the last range.
    int lastNo = std::min(pageNo * _now.levelCountInEachPage, LevelManager::TotalLevelCount());
    return std::max(lastNo - 1, 0) / _now.interval;
}
