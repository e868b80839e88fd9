/*
 * Moves the bars for the main and master levels and places the stickers on the home track. The
 * base runs Prepare on the first Initialize, where limits, copies and listeners are set up; what
 * follows in Initialize is repeated and reads the progress again. The bars shown after a level go
 * through Grow, which locks input while the last step is played, whereas the home bars set or run
 * their value themselves. When a prize is collected, the end slider marks its sticker and the home
 * slider sets its points anew.
 */
#include "game/stickers/VorlenPointsSliders.h"

#include "game/play/LevelManager.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "game/stickers/VorlenPointsInfoPopup.h"

COMPONENT(MasterVorlenImage)
COMPONENT(VorlenPointsEndSlider)
COMPONENT(VorlenPointsPrizePoint)
COMPONENT(VorlenPointsHomeSlider)
COMPONENT(MasterLevelEndSlider)
COMPONENT(MasterLevelHomeSlider)

void MasterVorlenImage::OnCreate() {
    auto change = [this] { Get<Icon>()->Become(masterVorlenSprite); };
    // The badge's levels are all done, so the picture changes at once and no listener is needed.
    if (LevelManager::IsAllLevelsCompleted(LevelType::Master)) return change();
    // Shrinks to nothing and comes back; the picture changes at the turn, while the scale is 0.
    _listener = MasterBadgePopup::OnBadgeClaimed += [this, change] { ScaleTo(this, 0, 0.5f).SetLoops(2, Loop::Yoyo).OnLoop(change); };
}

Task<> VorlenPointsSliderBase::Initialize() {
    // The flag is set before Prepare runs, so a repeated Initialize can't copy points or add
    // listeners twice.
    if (!std::exchange(_isPrepared, true)) Prepare();
    co_return;
}

void VorlenPointsSliderBase::SetProgressText(int value) {
    progressText->SetVariable("value", std::to_string(value));
    progressText->SetVariable("max", std::to_string(int(slider->max)));
}

// Nothing can be pressed while the bar moves, whatever becomes of it.
struct InputLock {
    InputLock() { UIManager::SetDisablerOverlay(true); }
    ~InputLock() { UIManager::SetDisablerOverlay(false); }
    // A copy would lift the overlay a second time, while the first lock still holds.
    InputLock(const InputLock&) = delete;
};

Task<> VorlenPointsSliderBase::Grow(int value) {
    // Lives in the coroutine across each co_await, so the overlay is lifted when it ends or is
    // destroyed halfway.
    InputLock lock;
    // For a value of 8, bar and text show 7 while the slider pops in, and then move on to 8.
    slider->value = float(value - 1);
    SetProgressText(value - 1);
    co_await ScaleTo(this, 0, 0.5f).From().SetEase(Ease::OutBack);

    // Not awaited, so the text swells while the handle and the bar move; the number changes at the
    // peak, after 0.4 seconds.
    ScaleBy(progressText, {0.2f, 0.2f}, 0.4f).SetEase(Ease::InOutSine).SetLoops(2, Loop::Yoyo).OnLoop([this, value] { SetProgressText(value); });
    SceneObject* handle = slider->object->Find("handle");
    // The handle is optional. What is added to its scale here is taken off again after the bar has
    // moved.
    if (handle) co_await ScaleBy(handle, {0.25f, 0.25f}, 0.1f);
    co_await Animate(slider, slider->value, float(value), 1.2f, [this](float now) { slider->value = now; }).SetEase(Ease::InOutSine);
    if (handle) co_await ScaleBy(handle, {-0.25f, -0.25f}, 0.1f);
}

void VorlenPointsEndSlider::Prepare() {
    _listener = VorlenPointsManager::OnPrizeCollected += [this](auto&) {
        takenIcon->Show();
        PopIn(takenIcon, 0, 0.5f);
        PunchScale(stickerImage, {0.3f, 0.3f}, 0.6f, 4).SetRealTime();
    };
}

Task<> VorlenPointsEndSlider::Initialize() {
    co_await VorlenPointsSliderBase::Initialize();
    auto* prize = VorlenPointsManager::CurrentPrizeData();
    // No prize is left to lead to, so there is neither a length nor a sticker to show.
    if (!prize) {
        object->Hide();
        co_return;
    }
    auto* previous = VorlenPointsManager::GetPreviousPrize(prize);
    // The bar counts from the sticker before: with prizes at 10 and 25 and level 18 completed, max
    // is 15 and the bar grows from 7 to 8.
    int start = previous ? previous->levelNo : 0;
    slider->max = float(prize->levelNo - start);
    slider->color = prize->sliderColor;
    prizeLevelText->Set(std::to_string(prize->levelNo));
    stickerImage->Become(prize->StickerUnlocked());
    // The listener may have shown it for the prize before.
    takenIcon->Hide();
    co_await Grow(LevelManager::HighestCompletedLevelNo(LevelType::Main) - start);
}

// The track on the home screen.

constexpr float POINTS_PER_LEVEL = 14;           // so that stickers only a few levels apart can be told apart

void VorlenPointsHomeSlider::Prepare() {
    int levelCount = LevelManager::TotalLevelCount(LevelType::Main);
    slider->max = float(levelCount);
    auto* ground = slider->Get<Box>();
    // The track fills the view less a margin of 14 at each side, or grows beyond it: in a view 800
    // wide, 20 levels get 772 and not 280, while 100 levels get 1400.
    ground->size.x = std::max(way->Get<Box>()->Size().x - 2 * POINTS_PER_LEVEL, float(levelCount) * POINTS_PER_LEVEL);
    for (auto& prize : VorlenPointsManager::PrizeList()) {
        // The list goes by level, so the rest lie beyond the end too. Stopping here also keeps
        // point i the point of prize i, on which SetPrizePoints relies.
        if (prize.levelNo > levelCount) break;
        SceneObject* point = object->scene->Copy(prizePointPrefab->object, prizeParent);
        point->Show();
        _prizePoints.push_back(point->Get<VorlenPointsPrizePoint>());
    }
    _listener = VorlenPointsManager::OnPrizeCollected += [this](auto&) { SetPrizePoints(); };
    infoButton->onClick += [] { VorlenPointsInfoPopup::InitializeAndShowAsync(); };
}

Task<> VorlenPointsHomeSlider::Initialize() {
    co_await VorlenPointsSliderBase::Initialize();
    int completed = LevelManager::HighestCompletedLevelNo(LevelType::Main);
    slider->value = float(completed);
    SetProgressText(completed);
    SetPrizePoints();
    // Not awaited, so Initialize can end while the offer still waits for input to be free.
    if (!std::exchange(_hasOffered, true)) OfferPrize();
}

void VorlenPointsHomeSlider::SetPrizePoints() {
    // The sizes read below depend on the layout, so it is brought up to date first.
    way->Get<Box>()->LayOutParts();
    float width = slider->Get<Box>()->Size().x;
    auto* currentPrize = VorlenPointsManager::CurrentPrizeData();
    SceneObject* current = nullptr;
    for (size_t i = 0; i < _prizePoints.size(); ++i) {
        auto& prize = VorlenPointsManager::PrizeList()[i];
        // Measured from the middle of the bar: with a width of 1400 and 100 levels, level 25 lies
        // at 350 - 700 = -350.
        float x = width / slider->max * float(prize.levelNo) - width / 2;
        _prizePoints[i]->Initialize(prize.levelNo, x, VorlenPointsManager::IsPrizeCollected(prize), &prize == currentPrize, prize.StickerUnlocked());
        if (&prize == currentPrize) current = _prizePoints[i]->object;
    }
    // The next sticker and what leads to it are in view.
    if (current) ScrollHorizontallyTo(way, current, way->Get<Box>()->Size().x * 0.7f);
    else way->MoveTo(way->Length());
}

Vec2 VorlenPointsHomeSlider::CurrentPrizePosition() const {
    // Goes by what SetPrizePoints last showed, so Initialize has to run first. With no current
    // point, the place of the track itself is returned.
    auto current = std::find_if(_prizePoints.begin(), _prizePoints.end(), [](auto* point) { return point->current->IsShownItself(); });
    return (current == _prizePoints.end() ? way->object : (*current)->object)->WorldAt();
}

Task<> VorlenPointsHomeSlider::OfferPrize() {
    co_await Until([] { return !Input::isLocked; });
    // Asked after the wait, as the player may by then have left the screen or opened a popup.
    if (IsOn() && !UIManager::ActivePopup() && VorlenPointsManager::IsCurrentPrizeCanCollected())
        co_await CollectionDetailsPopup::InitializeAndShowAsync(VorlenPointsManager::CurrentPrizeData(), true);
}

void VorlenPointsPrizePoint::Initialize(int prizeLevel, float localPositionX, bool isCompleted, bool isCurrent, const std::string& sticker) {
    prizeLevelText->Set(std::to_string(prizeLevel));
    object->at.x = localPositionX;
    completed->SetShown(isCompleted);
    // Collected wins over current, so that one of the three states is shown in each case.
    current->SetShown(isCurrent && !isCompleted);
    locked->SetShown(!isCurrent && !isCompleted);
    // Only the current point shows its sticker, and it moves to the last place among its siblings.
    if (!current->IsShownItself()) return;
    stickerImage->Become(sticker);
    object->SetPlaceAmongSiblings(int(object->Parent()->Parts().size()) - 1);
}

// Master levels. The bar is never quite empty.

static void PrepareMasterSlider(Bar* slider) {
    slider->max = float(LevelManager::TotalLevelCount(LevelType::Master));
    // With 50 levels the bar runs from -5 to 50, so at 0 completed it is already filled by 5 parts
    // of 55.
    slider->min = -slider->max / 10;
}

void MasterLevelEndSlider::Prepare() { PrepareMasterSlider(slider); }

Task<> MasterLevelEndSlider::Initialize() {
    co_await VorlenPointsSliderBase::Initialize();
    // Grow needs a step to show; once all levels are done the bar is hidden instead.
    if (LevelManager::IsAllLevelsCompleted(LevelType::Master)) object->Hide();
    else co_await Grow(LevelManager::HighestCompletedLevelNo(LevelType::Master));
}

void MasterLevelHomeSlider::Prepare() { PrepareMasterSlider(slider); }

Task<> MasterLevelHomeSlider::Initialize() {
    co_await VorlenPointsSliderBase::Initialize();
    float completed = float(LevelManager::HighestCompletedLevelNo(LevelType::Master));
    // Without master levels max is 0, and the division is left out.
    float part = slider->max > 0 ? std::clamp(completed / slider->max, 0.0f, 1.0f) : 0;
    SetProgressText(0);
    // Takes from 0.2 to 1 second by the share completed, so half the levels take 0.6. It isn't
    // awaited: Initialize returns while the bar runs.
    Animate(slider, 0, completed, part * 0.8f + 0.2f, [this](float now) {
        slider->value = now;
        // The cast cuts off the fraction, so a number appears only once the bar has reached it.
        SetProgressText(int(now));
    }).SetEase(Ease::OutSine);
}
