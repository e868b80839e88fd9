// Home and what hangs on it, as a player uses it.
#include <gtest/gtest.h>

#include "game/EconomyManager.h"
#include "game/LevelManager.h"
#include "game/LocalizationHelper.h"
#include "game/ui/CollectionDetailsPopup.h"
#include "game/ui/CollectionsLayout.h"
#include "game/ui/HomeLayout.h"
#include "game/ui/ModeButtons.h"
#include "game/ui/NoInternetConnectionPopup.h"
#include "game/ui/QuitConfirmationPopup.h"
#include "game/ui/UnlockWarningPopup.h"
#include "services/Settings.h"
#include "tests/Peer.h"
#include "tests/Player.h"

namespace {
class Home : public testing::Test {
protected:
    ~Home() override { Engine::Reset(); }

    // The game as it is after its start.
    void Open() {
        Engine::Reset();
        Store::Load();
        LoadScene("art/screens/LevelManager.yaml");
        home = Get<HomeLayout>();
        home->ShowAsync();
        Wait(0.5f);
        Audio::TakeHistory();
    }
    static void WinLevels(int count) {
        for (int i = 0; i < count; ++i) LevelManager::GetLevelSupplier(LevelType::Main).SucceedLevel(LevelManager::ReachedLevelNo(LevelType::Main));
    }
    template <class T> static T* Get() { return *UIManager::GetUIAsync<T>().Handle()->value; }
    static void Wait(float seconds) {
        for (; seconds > 0; seconds -= 1 / 60.f) Engine::Frame(1 / 60.f);
    }
    static void Tap(Vec2 at) {
        Input::Press(0, at);
        Wait(0.05f);
        Input::Release(0);
        Wait(0.05f);
    }
    static void Tap(UIBase* screen, const char* name) { Tap(screen->object->Find(name)->WorldAt()); }
    static void Swipe(Vec2 from, Vec2 by) {
        Input::Press(0, from);
        for (int i = 1; i <= 8; ++i) {
            Wait(1 / 60.f);
            Input::Move(0, from + by * (float(i) / 8));
        }
        Input::Release(0);
        Wait(1);
    }
    static void Back() {
        Input::onBack.Raise();
        Wait(0.4f);
    }

    NewPlayer player;
    HomeLayout* home = nullptr;
};

TEST_F(Home, BeginsWithTheFirstLevelAndPlaysIt) {
    Open();
    EXPECT_TRUE(home->IsFocused());
    Tap({0, -1.5f});                             // the play button of the card in front
    Wait(0.2f);
    EXPECT_TRUE(LevelManager::IsCurrentLevelPlaying);
    EXPECT_EQ(LevelManager::CurrentLevelID, "1");
}

TEST_F(Home, CardsWithoutLevelsCannotBePressed) {
    Open();
    for (int i = 0; i < 4; ++i) {                // all the way to the last card
        Swipe({1.5f, 0}, {-2, 0});
        auto* carousel = home->object->Find("levelListAdapter")->Get<Carousel>();
        auto* card = carousel->Cards()[size_t(carousel->Front())]->Get<CarouselGalleryExtensionComponent>();
        if (LevelManager::TotalLevelCount(card->levelType) > 0) continue;
        Tap({0, -1.5f});
        Wait(0.3f);
        EXPECT_TRUE(home->IsFocused());
    }
    EXPECT_FALSE(LevelManager::IsCurrentLevelPlaying);
}

TEST_F(Home, TheFirstStickerIsOfferedPaidOnceAndThereAfterARestart) {
    Open();
    WinLevels(3);
    Open();
    auto* popup = Get<CollectionDetailsPopup>();
    ASSERT_TRUE(popup->IsFocused());
    Back();
    EXPECT_TRUE(popup->IsFocused());             // it wants to be taken
    Wait(6);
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

TEST_F(Home, AHandShowsTheStickerThatCanBeTakenAndThenTheAlbum) {
    Open();
    WinLevels(3);
    home->HideAsync();
    home->ShowAsync();
    Wait(0.1f);
    home->ShowVorlenPointsTutorial();
    Wait(0.3f);
    auto* hand = home->object->Find("tutorialHand");
    for (auto* point : home->object->GetInParts<VorlenPointsPrizePoint>())
        if (point->IsOn() && point->current->IsShown()) EXPECT_LT(Distance(point->object->WorldAt(), hand->WorldAt()), 0.01f);
    Tap(home, "button1");
    Wait(6.5f);
    Tap(Get<CollectionDetailsPopup>(), "defaultClaimButton");
    Wait(0.5f);
    Tap(home, "button2");
    Wait(0.5f);
    EXPECT_TRUE(Get<CollectionsLayout>()->IsFocused());
    Back();
    EXPECT_TRUE(home->IsFocused());
    EXPECT_EQ(Time::scale, 1);
}

TEST_F(Home, WhoPlaysPastAStickerHasItWithoutBulbs) {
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

TEST_F(Home, TheBarAfterALevelTakesOneStepAndHoldsTheInputMeanwhile) {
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

TEST_F(Home, StickersInTheAlbumOpenOnceAndTellWhatTheyWait) {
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
    Tap(stickers[1]->object->WorldAt());
    Wait(0.3f);
    EXPECT_TRUE(Get<UnlockWarningPopup>()->IsFocused());
    Back();
    Tap(stickers[0]->object->WorldAt());
    Wait(0.3f);
    EXPECT_TRUE(Get<CollectionDetailsPopup>()->IsFocused());
    Back();
    Back();
    EXPECT_TRUE(home->IsFocused());
    Tap(home, "collectionsButton");
    EXPECT_EQ(stickers[0]->stickerImageLocked->color.a, 0);
}

TEST_F(Home, TheBackKeyAsksBeforeItCloses) {
    Open();
    Input::onBack.Raise();
    Wait(0.05f);
    auto* popup = Get<QuitConfirmationPopup>();
    ASSERT_TRUE(popup->IsFocused());
    Tap(popup, "noButton");                      // while it still slides in
    Wait(0.5f);
    EXPECT_TRUE(home->IsFocused());
    Back();
    EXPECT_TRUE(popup->IsFocused());
    Back();
    EXPECT_TRUE(home->IsFocused());
}

TEST_F(Home, NewBulbsFlyInBeforeTheyAreCounted) {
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

TEST_F(Home, TheDailyLevelAsksForTheDateAndForgetsAboutItWhenThePlayerHasGone) {
    Open();
    WinLevels(LevelManager::DAILY_UNLOCK_LEVEL_NO);
    TimePeer clock;                              // silent at first
    Settings::Get().time = {"127.0.0.1", clock.port};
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

TEST_F(Home, TheDailyTimerKeepsWhatIsLeftOfALongFrame) {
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
}
