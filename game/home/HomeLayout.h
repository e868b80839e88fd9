// The way to all the game has: the prize track on top, a card for each kind of level, and buttons below.
#pragma once
#include "game/play/LevelTypes.h"
#include "game/stickers/VorlenPointsSliders.h"
#include "game/stickers/VorlenPointsTutorial.h"

// One card. In front it opens and comes to life; at the side it shows its back.
class CarouselGalleryExtensionComponent : public ScreenPart {
public:
    FIELD(LevelType, levelType) = LevelType::Main;
    FIELD(Label*, levelTypeText);            // what the card is called
    FIELD(Icon*, topLayer);                  // its back
    FIELD(SceneObject*, activatedItems);     // all that is seen in front,
    FIELD(SceneObject*, playable, comingText);  // where the second stands for the first while there are no levels
    void OnCreate() override;
    void SetVisual(bool isFront, bool animate);
};

// The row of cards: master, main and daily levels, and the same once more.
class LevelListAdapter : public Component {
public:
    void OnCreate() override;
    void SetScrollPosition();                // brings the card that suits the player to the front
private:
    void Highlight(int front);
    bool _isJumping = true;                  // not moved by the player
};

class HomeLayout : public LayoutBase {
    FIELD(VorlenPointsHomeSlider*, vorlenPointsSlider);
    FIELD(VorlenPointsTutorial*, vorlenPointsTutorial);
    FIELD(Button*, settingsButton, collectionsButton, ourOtherGamesButton, masterBadgeButton);
    FIELD(LevelListAdapter*, levelListAdapter);
public:
    void OnCreate() override;
    void OnDestroy() override;
    Task<> ShowAsync() override;
    Task<> OnUIEnterAsync() override;
    Task<> OnUIExitAsync() override;
    void OnBackButtonSignalReceived() override;
    void ShowVorlenPointsTutorial();         // how to take the first sticker

private:
    void SetCollectionButtonImage(const CollectionPrizeData& prize);
    Task<> OfferMasterReward();
    Event<const VorlenPointsManager::Prize&>::Id _listener;
    Event<>::Id _badgeListener;
};
