// Bars that show how far the player is: on the way to the next sticker, and through the master levels. A screen shows one and
// calls Initialize each time. art/pieces has them ready: `use: sticker-track`, `use: sticker-slider`, `use: master-slider`.
#pragma once
#include "game/master/MasterBadgePopup.h"
#include "game/stickers/VorlenPointsManager.h"
#include "game/ui/Buttons.h"

// An icon that gets another picture when the master badge is won, and keeps it.
class MasterVorlenImage : public Component {
public:
    FIELD(std::string, masterVorlenSprite) = "crown";
    void OnCreate() override;
    void OnDestroy() override { MasterBadgePopup::OnBadgeClaimed -= _listener; }
private:
    Event<>::Id _listener;
};

class VorlenPointsSliderBase : public ScreenPart {
public:
    FIELD(Bar*, slider);
    FIELD(Label*, progressText);             // may have {value} and {max}

    virtual Task<> Initialize();
    bool IsFull() const { return slider->IsOn() && slider->IsFull(); }

protected:
    virtual void Prepare() = 0;              // once
    void SetProgressText(int value);
    Task<> Grow(int value);                  // comes up one step short of it, and takes that step

private:
    bool _isPrepared = false;
};

// On the screen after a level: from the sticker before to the next one, one step further.
class VorlenPointsEndSlider : public VorlenPointsSliderBase {
public:
    FIELD(Label*, prizeLevelText);
    FIELD(Icon*, stickerImage);
    FIELD(SceneObject*, takenIcon);          // on the sticker, once it is the player's
    Task<> Initialize() override;
    void OnDestroy() override { VorlenPointsManager::OnPrizeCollected -= _listener; }
protected:
    void Prepare() override;
private:
    Event<const VorlenPointsManager::Prize&>::Id _listener;
};

// One sticker on the track: still to come, the next one, or taken.
class VorlenPointsPrizePoint : public ScreenPart {
public:
    FIELD(SceneObject*, locked, current, completed);  // one of them is shown
    FIELD(Icon*, stickerImage);
    FIELD(Label*, prizeLevelText);
    void Initialize(int prizeLevel, float localPositionX, bool isCompleted, bool isCurrent, const std::string& sticker);
};

// On the home screen: the whole way, as long as it needs to be, to be pulled along.
class VorlenPointsHomeSlider : public VorlenPointsSliderBase {
public:
    FIELD(Scroll*, way);
    FIELD(SceneObject*, prizeParent);
    FIELD(VorlenPointsPrizePoint*, prizePointPrefab);
    FIELD(Button*, infoButton);

    Task<> Initialize() override;            // the first time, a sticker that waits to be taken is offered
    Vec2 CurrentPrizePosition() const;       // of the one to be taken, in the world
    void OnDestroy() override { VorlenPointsManager::OnPrizeCollected -= _listener; }
protected:
    void Prepare() override;
private:
    void SetPrizePoints();
    Task<> OfferPrize();
    std::vector<VorlenPointsPrizePoint*> _prizePoints;
    Event<const VorlenPointsManager::Prize&>::Id _listener;
    bool _hasOffered = false;
};

// On the screen after a master level.
class MasterLevelEndSlider : public VorlenPointsSliderBase {
public:
    Task<> Initialize() override;
protected:
    void Prepare() override;
};

// On the master levels' own screen.
class MasterLevelHomeSlider : public VorlenPointsSliderBase {
public:
    Task<> Initialize() override;
protected:
    void Prepare() override;
};
