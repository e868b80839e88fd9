// Home and what hangs on it, as a player uses it.
#include "game/home/ModeButtons.h"
#include "game/home/QuitConfirmationPopup.h"
#include "game/shop/EconomyManager.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "game/stickers/CollectionsLayout.h"
#include "game/stickers/VorlenPointsInfoPopup.h"
#include "game/ui/NoInternetConnectionPopup.h"
#include "game/ui/UnlockWarningPopup.h"
#include "services/Settings.h"
#include "tests/Game.h"
#include "tests/Peer.h"

namespace {
using HomeScreens = GameTest;

TEST_F(HomeScreens, BeginsWithTheFirstLevelAndPlaysIt) {
    Open();
    EXPECT_TRUE(home->IsFocused());
    KeepPicture("home");
    Tap({0, -1.5f});                             // the play button of the card in front
    Wait(0.2f);
    EXPECT_TRUE(LevelManager::IsCurrentLevelPlaying);
    EXPECT_EQ(LevelManager::CurrentLevelID, "1");
}

TEST_F(HomeScreens, CardsWithoutLevelsCannotBePressed) {
    Open();
    for (int i = 0; i < 4; ++i) {                // all the way to the last card
        Swipe({1.5f, 0}, {-2, 0});
        KeepPicture("home-card-" + std::to_string(i));
        auto* carousel = home->object->Find("levelListAdapter")->Get<Carousel>();
        auto* card = carousel->Cards()[size_t(carousel->Front())]->Get<CarouselGalleryExtensionComponent>();
        if (LevelManager::TotalLevelCount(card->levelType) > 0) continue;
        Tap({0, -1.5f});
        Wait(0.3f);
        EXPECT_TRUE(home->IsFocused());
    }
    EXPECT_FALSE(LevelManager::IsCurrentLevelPlaying);
}

TEST_F(HomeScreens, TheFirstStickerIsOfferedPaidOnceAndThereAfterARestart) {
    Open();
    WinLevels(3);
    Open();
    auto* popup = Get<CollectionDetailsPopup>();
    ASSERT_TRUE(popup->IsFocused());
    Back();
    EXPECT_TRUE(popup->IsFocused());             // it wants to be taken
    Wait(1);
    KeepPicture("sticker-hidden");
    Wait(6);
    KeepPicture("sticker-won");
    Tap(popup, "defaultClaimButton");
    Tap(popup, "defaultClaimButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 100);
    Wait(1);
    EXPECT_TRUE(home->IsFocused());

    Open();
    EXPECT_TRUE(home->IsFocused());
    EXPECT_EQ(EconomyManager::BulbCount(), 100);
    EXPECT_EQ(VorlenPointsManager::CollectedPrizeCount(), 1);
    EXPECT_EQ(home->object->Find("collectionsButton")->Find("sticker")->Get<Icon>()->picture, "stickers/cat");
}

TEST_F(HomeScreens, AHandShowsTheStickerThatCanBeTakenAndThenTheAlbum) {
    Open();
    WinLevels(3);
    home->HideAsync();
    home->ShowAsync();
    Wait(0.1f);
    home->ShowVorlenPointsTutorial();
    Wait(0.3f);
    KeepPicture("tutorial-sticker");
    auto* hand = home->object->Find("tutorialHand");
    for (auto* point : home->object->GetInParts<VorlenPointsPrizePoint>())
        if (point->IsOn() && point->current->IsShown()) EXPECT_LT(Distance(point->object->WorldAt(), hand->WorldAt()), 0.01f);
    Tap(home, "button1");
    Wait(6.5f);
    Tap(Get<CollectionDetailsPopup>(), "defaultClaimButton");
    Wait(0.5f);
    EXPECT_TRUE(hand->IsShown());
    EXPECT_EQ(home->object->Find("vorlenPointsTutorial")->Get<SortingGroup>()->alpha, 1);
    KeepPicture("tutorial-album");
    Tap(home, "button2");
    Wait(0.5f);
    EXPECT_TRUE(Get<CollectionsLayout>()->IsFocused());
    Back();
    EXPECT_TRUE(home->IsFocused());
    EXPECT_EQ(Time::scale, 1);
}

TEST_F(HomeScreens, WhoPlaysPastAStickerHasItWithoutBulbs) {
    Open();
    auto& first = VorlenPointsManager::PrizeList()[0];
    WinLevels(first.levelNo);
    EXPECT_TRUE(VorlenPointsManager::IsCurrentPrizeCanCollected());
    WinLevels(1);
    EXPECT_TRUE(VorlenPointsManager::IsPrizeCollected(first));
    EXPECT_NE(VorlenPointsManager::CurrentPrizeData(), &first);
    VorlenPointsManager::CollectPrize(first, false);
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
}

TEST_F(HomeScreens, TheBarAfterALevelTakesOneStepAndHoldsTheInputMeanwhile) {
    Open();
    auto& prizes = VorlenPointsManager::PrizeList();
    WinLevels(prizes[0].levelNo + 2);            // the first sticker lies behind
    Scene* scene = LoadSceneText("scene: {steps: {use: sticker-slider}}");
    auto* steps = scene->Find("steps")->Get<VorlenPointsEndSlider>();
    steps->Initialize();
    EXPECT_TRUE(Input::isLocked);
    EXPECT_EQ(steps->slider->value, 1);
    EXPECT_EQ(steps->slider->max, float(prizes[1].levelNo - prizes[0].levelNo));
    Wait(2.5f);
    EXPECT_FALSE(Input::isLocked);
    EXPECT_EQ(steps->slider->value, 2);
    EXPECT_EQ(steps->progressText->Plain(), "2 / " + std::to_string(prizes[1].levelNo - prizes[0].levelNo));
    EXPECT_FALSE(steps->IsFull());

    steps->Initialize();
    Wait(0.1f);
    UnloadScene(scene);                          // whoever leaves early can still press
    Wait(0.1f);
    EXPECT_FALSE(Input::isLocked);
}

TEST_F(HomeScreens, StickersInTheAlbumOpenOnceAndTellWhatTheyWait) {
    Open();
    WinLevels(4);
    Tap(home, "collectionsButton");
    auto* album = Get<CollectionsLayout>();
    ASSERT_TRUE(album->IsFocused());
    auto stickers = album->object->GetInParts<CollectionStickerButton>();
    std::erase_if(stickers, [](auto* sticker) { return !sticker->object->IsShown(); });
    EXPECT_EQ(stickers.size(), VorlenPointsManager::PrizeList().size());
    EXPECT_EQ(stickers[0]->stickerImageLocked->color.a, 1);  // still closed …
    Wait(2);
    EXPECT_EQ(stickers[0]->stickerImageLocked->color.a, 0);  // … and open before the player's eyes
    KeepPicture("album");
    Tap(stickers[1]->object->WorldAt());
    Wait(0.3f);
    EXPECT_TRUE(Get<UnlockWarningPopup>()->IsFocused());
    KeepPicture("unlock-warning");
    Back();
    Tap(stickers[0]->object->WorldAt());
    Wait(0.3f);
    EXPECT_TRUE(Get<CollectionDetailsPopup>()->IsFocused());
    KeepPicture("sticker");
    Back();
    Back();
    EXPECT_TRUE(home->IsFocused());
    Tap(home, "collectionsButton");
    EXPECT_EQ(stickers[0]->stickerImageLocked->color.a, 0);
}

TEST_F(HomeScreens, TheBackKeyAsksBeforeItCloses) {
    Open();
    Input::Back();
    Wait(0.05f);
    auto* popup = Get<QuitConfirmationPopup>();
    ASSERT_TRUE(popup->IsFocused());
    Tap(popup, "noButton");                      // while it still slides in
    Wait(0.5f);
    EXPECT_TRUE(home->IsFocused());
    Back();
    EXPECT_TRUE(popup->IsFocused());
    KeepPicture("quit");
    Tap(popup, "noButton");                      // as good as the first time
    Wait(0.5f);
    EXPECT_TRUE(home->IsFocused());
}

TEST_F(HomeScreens, TheDailyLevelIsInFrontUntilItIsWon) {
    WinLevels(LevelManager::DAILY_UNLOCK_LEVEL_NO);
    for (bool isDue : {true, false}) {
        if (!isDue) LevelManager::Daily().SucceedLevel(LevelManager::Daily().GetTodayDailyNo());
        Store::Save();
        Open();
        EXPECT_EQ(home->object->GetInParts<Carousel>().at(0)->Front(), isDue ? 2 : 1);
        LevelManager::StartLevel(11);
        Wait(0.5f);
        EXPECT_EQ(UIManager::ActiveLayout()->object->Find("dailyLevelsButton")->IsShown(), isDue);
    }
}

TEST_F(HomeScreens, TheTrackExplainsItself) {
    Open();
    Tap(home, "infoButton");
    Wait(0.3f);
    EXPECT_TRUE(Get<VorlenPointsInfoPopup>()->IsFocused());
    KeepPicture("iq");
    Tap(Get<VorlenPointsInfoPopup>(), "okButton");
    Wait(0.3f);
    EXPECT_TRUE(home->IsFocused());
}

TEST_F(HomeScreens, NewBulbsFlyInBeforeTheyAreCounted) {
    Open();
    auto* count = home->object->Find("bulbCountText")->Get<Label>();
    EconomyManager::AddOrSubtractBulb(25);
    Wait(0.5f);
    EXPECT_EQ(count->text, "50");
    Wait(0.6f);
    EXPECT_EQ(count->text, "75");
    EconomyManager::AddOrSubtractBulb(-5);
    EXPECT_EQ(count->text, "70");
}

TEST_F(HomeScreens, TheDailyLevelAsksForTheDateAndForgetsAboutItWhenThePlayerHasGone) {
    Open();
    WinLevels(LevelManager::DAILY_UNLOCK_LEVEL_NO);
    TimePeer clock;                              // silent at first
    Settings::Get().time = {.server = "127.0.0.1", .port = clock.port};
    Scene* scene = LoadSceneText(R"(scene: {daily: {frame: green, size: 300, parts: {icon: {}, timer: {label: "", DailyTimer: {timerText: timer}}},
        DailyLevelsButton: {lockText: ~, dateText: ~, dayText: ~, monthText: ~, readyText: ~, lockIcon: icon, readyIcon: icon, completedIcon: icon, dailyTimer: timer}}})");
    scene->root->Add<Canvas>();
    scene->root->Get<SortingGroup>()->order = 500;
    auto ask = [&] {
        Wait(0.05f);
        int before = clock.asked;
        Tap({0, 0});
        EXPECT_TRUE(WaitUntil([&] { return clock.asked > before; }));
    };
    auto* noInternet = Get<NoInternetConnectionPopup>();
    ask();
    scene->root->Hide();
    clock.Answer("nonsense");
    WaitUntil([&, late = Time::realNow + 7] { return Time::realNow > late; }, 20);  // it waits 5 s for an answer
    EXPECT_FALSE(noInternet->IsVisible());
    scene->root->Show();
    ask();
    EXPECT_TRUE(WaitUntil([&] { return noInternet->IsVisible(); }, 20));
    Settings::Get() = {};
}

TEST_F(HomeScreens, TheDailyTimerKeepsWhatIsLeftOfALongFrame) {
    Engine::Reset();
    Scene* scene = LoadSceneText("scene: {timer: {label: '', DailyTimer: {timerText: timer}}}");
    auto* timer = scene->Find("timer")->Get<DailyTimer>();
    int timesUp = 0;
    timer->Initialize(std::chrono::seconds(4), [&] { ++timesUp; });
    Engine::Frame(2.5f);
    EXPECT_EQ(timer->timerText->text, "00:00:02");
    Engine::Frame(0.5f);
    EXPECT_EQ(timer->timerText->text, "00:00:01");
    Engine::Frame(1);
    EXPECT_EQ(timesUp, 1);
    EXPECT_FALSE(timer->object->IsShown());
    timer->Initialize(std::chrono::seconds(0), [&] { ++timesUp; });
    EXPECT_FALSE(timer->object->IsShown());
    EXPECT_EQ(timesUp, 1);
}

TEST_F(HomeScreens, WhoHasWonAllIsNotSentToALevelThatIsNotThere) {
    auto text = [&] {
        Open();
        for (auto* button : home->object->GetInParts<MainLevelsButton>()) return button->levelText->Plain();
        return std::string();
    };
    EXPECT_EQ(text(), "PLAY 1");
    WinLevels(LevelManager::TotalLevelCount(LevelType::Main));
    EXPECT_EQ(text(), "ALL WON!");
}
}
