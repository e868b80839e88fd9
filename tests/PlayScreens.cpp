// What lies around a level, as a player uses it.
#include "engine/Files.h"
#include "game/LevelRun.h"
#include "game/home/MasterLevelsLayout.h"
#include "game/othergames/OtherGames.h"
#include "game/play/GameplayLayout.h"
#include "game/play/LevelFile.h"
#include "game/play/LevelMenuLayout.h"
#include "game/settings/AudioManager.h"
#include "game/shop/EconomyManager.h"
#include "game/stickers/VorlenPointsManager.h"
#include "game/ui/NoInternetConnectionPopup.h"
#include "game/won/LevelSucceedLayout.h"
#include "tests/Game.h"
#include "tests/SpokenLanguage.h"

namespace {
// The fixture plays levels by tapping the real screens. The pointers gameplay and party are null
// until Play sets them, so a test calls it first or fetches the layouts itself.
class PlayScreens : public GameTest {
protected:
    // Opens the game with all levels before this one won. What was bought or set earlier in the
    // same test is kept, so a second call shows what lasts. The ASSERT leaves just this method,
    // not the test that called it.
    void Play(int levelNo) {
        Open();
        WinLevels(levelNo - 1);
        Store::Set("phone.notificationPermission", 1);  // nobody asks for it
        LevelManager::StartLevel(levelNo);
        Wait(0.3f);
        gameplay = Get<GameplayLayout>();
        party = Get<LevelSucceedLayout>();
        ASSERT_TRUE(gameplay->IsFocused());
    }
    // The way the level's own file tells.
    void Solve() {
        // Runs the steps under "win" until the level is over or there are no steps left. It does
        // not check that the level was won; the tests see that by the party.
        StepPlayer player(LevelFile::Load(LevelManager::CurrentLevelID).win);
        while (LevelManager::IsLevelRunning() && player.Frame()) Engine::Frame(1 / 60.f);
    }
    // Waiting runs frames, but Time::now stands still while something pauses the game. The tests
    // ask this after opening and closing what lies over a level.
    static bool DoesTimePass() {
        double before = Time::now;
        Wait(0.1f);
        return Time::now > before;
    }
    // Counts the shown rows from 1. With fewer rows it gives null, which the callers do not
    // expect, so the hints must be open.
    static SceneObject* HintRow(int number) {
        for (auto* row : Get<GameplayLayout>()->object->GetInParts<UnlockHintButton>())
            if (row->object->IsShown() && --number == 0) return row->object;
        return nullptr;
    }
    static Vec2 LevelInGrid(int levelNo) {
        for (auto* one : Get<LevelMenuLayout>()->object->GetInParts<LevelButton>())
            if (one->object->IsShown() && one->levelNoText->text == std::to_string(levelNo)) return one->object->WorldAt();
        // A level that is not on the page gives a point far outside the picture.
        return {100, 100};
    }
    GameplayLayout* gameplay = nullptr;
    LevelSucceedLayout* party = nullptr;
};

TEST_F(PlayScreens, AWonLevelEndsWithAPartyAndLeadsToTheNext) {
    Play(1);
    KeepPicture("gameplay");
    Solve();
    SeeTheEnd();
    Wait(3);
    ASSERT_TRUE(party->IsFocused());
    KeepPicture("party");
    Tap(party, "nextLevelButton");               // there is applause first
    // The early tap above must have changed nothing, so the party is still in front once its
    // buttons have come.
    Wait(4.5f);
    EXPECT_TRUE(party->IsFocused());
    KeepPicture("party-buttons");
    Tap(party, "mainLikeButton");
    Tap(party, "mainDislikeButton");
    Back();
    EXPECT_TRUE(party->IsFocused());
    // The thumb is not stored yet: that happens on the way to the next level, and then the last
    // one given, Dislike, counts. Back does not leave the party.
    EXPECT_EQ(LevelManager::GetLevelSupplier().GetLevelLikeStatus(1), LikeStatus::None);
    Tap(party, "nextLevelButton");
    Wait(0.3f);
    EXPECT_EQ(LevelManager::GetLevelSupplier().GetLevelLikeStatus(1), LikeStatus::Dislike);
    EXPECT_TRUE(gameplay->IsFocused());
    EXPECT_EQ(LevelManager::CurrentLevelNo, 2);
    EXPECT_EQ(LevelManager::ReachedLevelNo(), 2);
}

TEST_F(PlayScreens, HintsAreBoughtInOrderAndStayOpen) {
    Play(1);
    Tap(gameplay, "hintsButton");
    Wait(0.3f);
    KeepPicture("hints");
    EXPECT_FALSE(DoesTimePass());
    // The third row is tapped, but the first hint is bought: they open in order. Of 50 bulbs 25
    // are left.
    Tap(HintRow(3)->WorldAt());
    EXPECT_TRUE(LevelManager::IsHintUnlocked(1));
    EXPECT_FALSE(LevelManager::IsHintUnlocked(3));
    EXPECT_EQ(EconomyManager::BulbCount(), 25);
    Tap(HintRow(1)->WorldAt());                  // is open, and costs nothing more
    EXPECT_EQ(EconomyManager::BulbCount(), 25);
    Tap(HintRow(3)->WorldAt());
    EXPECT_EQ(EconomyManager::BulbCount(), 0);
    // Without bulbs the tap leads to the shop instead of opening the hint.
    Tap(HintRow(3)->WorldAt());
    Back();                                      // from the shop
    KeepPicture("hints-bought");
    EXPECT_FALSE(LevelManager::IsHintUnlocked(3));
    Back();
    EXPECT_TRUE(gameplay->IsFocused());
    EXPECT_TRUE(DoesTimePass());

    // The same level once more: open hints and spent bulbs outlast the restart.
    Play(1);
    EXPECT_TRUE(LevelManager::IsHintUnlocked(2));
    EXPECT_EQ(EconomyManager::BulbCount(), 0);
}

TEST_F(PlayScreens, HintsCanBePictures) {
    // The first level, as it would be with other hints.
    std::string file = "levels/main/1-100/Level1.yaml", text = Files::Read(Files::Installed(file));
    // All three places are found before the text changes. This works because the insertion lies
    // behind "hints:" and "end:" and so does not move them; with another order in the file, they
    // would have to be found anew.
    size_t hints = text.find("hints:"), end = text.find("end:"), scene = text.find("scene:\n") + 7;
    text.insert(scene, "  hintPictures: {HintImageHelper: {hintSprites: [cat, sun]}}\n");
    // Pictures are dealt out by <image>, not by row: the first gets cat, the third row gets sun,
    // and the second keeps its words.
    text.replace(hints, end - hints, "hints: [<image>, Look up!, <image>]\n");
    // An entry here makes the game read this file instead of the installed one.
    Files::fetched[file] = player.folder / "Level1.yaml";
    Files::Replace(Files::fetched[file], text);
    Play(1);
    for (int i = 1; i <= 3; ++i) LevelManager::UnlockHint(i);
    for (int i = 0; i < 2; ++i) {                // the second time they are the same
        Tap(gameplay, "hintsButton");
        Wait(0.3f);
        KeepPicture("hints-pictures");
        EXPECT_EQ(HintRow(1)->Find("hintImage")->Get<Icon>()->picture, "cat");
        EXPECT_EQ(HintRow(3)->Find("hintImage")->Get<Icon>()->picture, "sun");
        EXPECT_FALSE(HintRow(2)->Find("hintImage")->IsShown());
        Back();
    }
    // The table is shared by the whole program, so later tests would otherwise meet the changed
    // level.
    Files::fetched.clear();
}

TEST_F(PlayScreens, ASkipIsPaidOnceAndOnlyWhileThereIsSomethingToSkip) {
    Play(1);
    // 49 bulbs, one fewer than a skip costs.
    EconomyManager::AddOrSubtractBulb(-1);
    Tap(gameplay, "skipLevelButton");
    Wait(0.3f);
    KeepPicture("skip");
    Tap(gameplay, "skipButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 49);  // too few
    Back();                                      // from the shop
    EXPECT_TRUE(LevelManager::IsLevelRunning());
    EconomyManager::AddOrSubtractBulb(51);
    // Two taps in a row must pay once: 49 and 51 make 100, and 50 are left.
    Tap(gameplay, "skipButton");
    Tap(gameplay, "skipButton");
    Wait(0.3f);
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
    EXPECT_TRUE(LevelManager::GetLevelSupplier().IsLevelSkipped(1));
    ASSERT_TRUE(party->IsFocused());
    Wait(6);
    Tap(party, "nextLevelButton");
    Wait(0.3f);
    EXPECT_TRUE(gameplay->IsFocused());
    EXPECT_EQ(LevelManager::CurrentLevelNo, 2);

    // This one is won behind the open question whether to skip it.
    Tap(gameplay, "skipLevelButton");
    Wait(0.3f);
    // Marks the running level as over while the question is still open, as if it had been won at
    // that moment.
    for (Scene* scene : Scene::All())
        if (auto* level = scene->root->Get<LevelBase>()) level->IsOver = true;
    // There is nothing left to skip, so the 50 bulbs stay.
    Tap(gameplay, "skipButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
}

TEST_F(PlayScreens, AllThreeHintsAreBoughtWithTheTabClosedInBetween) {
    Play(1);
    // 50 and 30 make 80, enough for three hints at 25 with 5 left over. The rounds end at 55, 30,
    // 5 and 5.
    EconomyManager::AddOrSubtractBulb(30);
    auto* tab = gameplay->object->Find("hintsTab")->Get<HintsTab>();
    for (int bought = 1; bought <= 4; ++bought) {  // the fourth time there is nothing left to buy
        Tap(gameplay, "hintsButton");
        Wait(0.3f);
        ASSERT_TRUE(tab->IsFocused());
        // Before the purchase of a round, the hints of earlier rounds are open: in round 2 row 1
        // is open while 2 and 3 are locked, and in round 4 none is locked.
        for (int i = 1; i <= 3; ++i) EXPECT_EQ(HintRow(i)->Find("lockedHintBox")->IsShown(), i >= bought) << i;
        // It is the last row each time, and yet the next hint in order is the one that opens.
        Tap(HintRow(3)->WorldAt());
        EXPECT_EQ(EconomyManager::BulbCount(), 80 - 25 * std::min(bought, 3));
        for (int i = 1; i <= std::min(bought, 3); ++i)
            EXPECT_EQ(HintRow(i)->Find("unlockedTextHintBox")->Get<Label>()->Plain(), LevelFile::Load("1").hints[size_t(i - 1)]);
        Tap(tab, "closeButton");
        Wait(0.4f);
        EXPECT_TRUE(gameplay->IsFocused());
        EXPECT_TRUE(DoesTimePass());
    }
}

TEST_F(PlayScreens, TheLastLevelLeadsToOurOtherGamesAndThenToAllLevels) {
    KeepDailyLevels(0);                          // else today's card lies in front
    Open();
    int last = LevelManager::TotalLevelCount();
    // All but the last level are won, so the play button starts that one.
    WinLevels(last - 1);
    for (auto& prize : VorlenPointsManager::PrizeList())  // else a sticker comes first
        if (prize.levelNo <= last) VorlenPointsManager::CollectPrize(prize, false);
    // Opened again, so that home shows the levels won and prizes collected since.
    Open();
    party = Get<LevelSucceedLayout>();
    for (int time = 1; time <= 2; ++time) {      // the second time it is one that was won before
        Tap({0, -1.5f});                         // the play button of the card in front
        Wait(0.5f);
        if (time == 2) {
            // With every level won there is no next one to start, so the play button leads to the
            // grid.
            ASSERT_TRUE(Get<LevelMenuLayout>()->IsFocused());
            KeepPicture("grid-all-won");
            Tap(LevelInGrid(last));
        }
        Wait(0.5f);
        ASSERT_EQ(LevelManager::CurrentLevelNo, last);
        ASSERT_TRUE(LevelManager::IsLevelRunning());
        Solve();
        Wait(12);
        KeepPicture("party-last");
        ASSERT_TRUE(party->IsFocused());
        Tap(party, "nextLevelButton");
        Wait(1);
        ASSERT_TRUE(Get<FinalCrossPromoLayout>()->IsFocused());
        KeepPicture("last-level");
        // Both ways out are tried, the button the first time and Back the second; each has to lead
        // home.
        time == 1 ? Tap(Get<FinalCrossPromoLayout>(), "homeButton") : Back();
        Wait(0.5f);
        ASSERT_TRUE(home->IsFocused());
        EXPECT_TRUE(LevelManager::IsAllLevelsCompleted());
    }
}

TEST_F(PlayScreens, WhatWasRefusedOrLeftOpenIsThereAgain) {
    Play(1);
    auto* skip = gameplay->object->Find("skipLevelPopup")->Get<SkipLevelPopup>();
    // The second round shows that a popup once closed can be opened and closed again.
    for (int i = 0; i < 2; ++i) {
        Tap(gameplay, "skipLevelButton");
        Wait(0.3f);
        ASSERT_TRUE(skip->IsFocused());
        Tap(skip, "closeButton");
        Wait(0.3f);
        EXPECT_TRUE(gameplay->IsFocused());
    }
    for (int levelNo = 1; levelNo <= 2; ++levelNo) {
        Tap(gameplay, "settingsButton");         // left open …
        EXPECT_FALSE(DoesTimePass());
        // Leaves the level without closing the settings, which had stopped the time. The next
        // level must find them closed and the time running.
        LevelManager::ReturnHomepage();
        Wait(0.3f);
        LevelManager::StartLevel(levelNo);
        Wait(0.5f);
        EXPECT_FALSE(gameplay->object->Find("settingsHolder")->IsShown());  // … it is closed in the next level
        EXPECT_TRUE(DoesTimePass());
    }
}

TEST_F(PlayScreens, AThumbCountsOnceHoweverOftenItIsGiven) {
    Play(1);
    // White is the colour of a thumb that is not given.
    auto white = [&](const char* thumb) { return party->object->Find(thumb)->Get<Frame>()->color == WHITE; };
    for (int levelNo = 1; levelNo <= 2; ++levelNo) {
        Solve();
        Wait(8);
        ASSERT_TRUE(party->IsFocused());
        // In the second level both are white again: the choice made in the first must not show
        // here.
        EXPECT_TRUE(white("mainLikeButton"));
        EXPECT_TRUE(white("mainDislikeButton"));
        Tap(party, "mainDislikeButton");
        // Like replaces the dislike, and a second tap on it does not take it back.
        for (int i = 0; i < 2; ++i) {
            Tap(party, "mainLikeButton");
            Wait(1);
            EXPECT_FALSE(white("mainLikeButton"));
            EXPECT_TRUE(white("mainDislikeButton"));
        }
        Tap(party, "nextLevelButton");
        Wait(0.5f);
        EXPECT_EQ(LevelManager::GetLevelSupplier().GetLevelLikeStatus(levelNo), LikeStatus::Like);
    }
}

TEST_F(PlayScreens, SettingsStopTheTimeAndAreKept) {
    Play(1);
    Tap(gameplay, "settingsButton");
    EXPECT_FALSE(DoesTimePass());
    EXPECT_TRUE(Audio::IsMusicPlaying());
    Tap(gameplay, "notificationButton");
    // The switch shows its state by its picture, so the picture is what is checked.
    EXPECT_EQ(gameplay->object->Find("notificationButton")->Get<Icon>()->picture, "switches/notifications-off");
    Tap(gameplay, "musicButton");
    KeepPicture("settings");
    EXPECT_FALSE(Audio::IsMusicPlaying());
    Tap({-1, 0});                                // the dimmed ground
    EXPECT_TRUE(DoesTimePass());
    Tap(gameplay, "settingsButton");
    Back();
    EXPECT_TRUE(gameplay->IsFocused());
    // Going home with the settings open has to let the time run again as well.
    Tap(gameplay, "settingsButton");
    LevelManager::ReturnHomepage();
    EXPECT_TRUE(DoesTimePass());
    EXPECT_TRUE(home->IsFocused());
    // The music was switched off in the level, and home respects that.
    EXPECT_FALSE(Audio::IsMusicPlaying());

    AudioManager::SetMusicStatus(true);
    // Asked twice to be silent, but a single call with false brings the music back: the requests
    // are not counted.
    AudioManager::ChangeMusicStatusByAdManager(true);
    AudioManager::ChangeMusicStatusByAdManager(true);
    EXPECT_FALSE(Audio::IsMusicPlaying());
    EXPECT_TRUE(AudioManager::MusicStatus());    // the player's choice has not changed
    AudioManager::ChangeMusicStatusByAdManager(false);
    EXPECT_TRUE(Audio::IsMusicPlaying());
}

TEST_F(PlayScreens, TheGridOpensWhereThePlayerIsAndStartsWhatWasReached) {
    Play(22);
    auto& levels = LevelManager::GetLevelSupplier();
    levels.SetLevelLikeStatus(21, LikeStatus::Like);
    Tap(gameplay, "levelMenuButton");
    auto* grid = Get<LevelMenuLayout>();
    ASSERT_TRUE(grid->IsFocused());
    EXPECT_FALSE(DoesTimePass());
    // The grid opens at the page with level 22, the one being played, not at the first.
    EXPECT_EQ(grid->CurrentPageNo(), 2);
    KeepPicture("grid");
    Tap(LevelInGrid(23));                             // still locked
    EXPECT_TRUE(grid->IsFocused());
    // A swipe to the right goes back a page; on the first page the button for going further back
    // is hidden.
    Swipe({-1, 0}, {2, 0});
    EXPECT_EQ(grid->CurrentPageNo(), 1);
    EXPECT_FALSE(grid->object->Find("previousPageButton")->IsShown());
    Tap(grid, "nextPageButton");
    Wait(1);
    EXPECT_EQ(grid->CurrentPageNo(), 2);
    Back();
    EXPECT_TRUE(gameplay->IsFocused());
    EXPECT_TRUE(DoesTimePass());

    Tap(gameplay, "levelMenuButton");
    // Opened anew, the grid is at the second page again, so level 3 needs another swipe.
    Swipe({-1, 0}, {2, 0});
    Tap(LevelInGrid(3));
    Wait(0.3f);
    EXPECT_TRUE(gameplay->IsFocused());
    EXPECT_EQ(LevelManager::CurrentLevelNo, 3);
    EXPECT_TRUE(DoesTimePass());
}

TEST_F(PlayScreens, TheMasterLevelsHaveADoorOfTheirOwn) {
    Open();
    LevelManager::SetLevelType(LevelType::Master);
    Get<MasterLevelsLayout>()->NavigateFromActiveLayoutAsync();
    Wait(0.5f);
    KeepPicture("master");
    // The master levels count on their own and begin at 1.
    EXPECT_EQ(Get<MasterLevelsLayout>()->object->Find("playButton")->Get<Label>()->Plain(), "PLAY 1");
    Back();
    EXPECT_TRUE(home->IsFocused());
    // Going back has to restore the main levels too, or home would go on with the wrong kind.
    EXPECT_EQ(LevelManager::CurrentLevelType, LevelType::Main);
}

TEST_F(PlayScreens, AFullBarLeadsToTheSticker) {
    // The first prize is due at this level, so finishing it fills the bar.
    Play(VorlenPointsManager::PrizeList()[0].levelNo);
    LevelManager::FinishLevel(LevelFinishStatus::Success);
    Wait(8);
    KeepPicture("party-sticker");
    // The way on is the sticker's button this time, which takes the next button's place and leads
    // home, where a hand points the way.
    EXPECT_FALSE(party->object->Find("nextLevelButton")->IsShown());
    Tap(party, "badgeUnlockedButton");
    Wait(0.3f);
    EXPECT_TRUE(home->IsVisible());
    EXPECT_TRUE(home->object->Find("tutorialHand")->IsShown());
}

TEST_F(PlayScreens, ADailyLevelPaysOnceAndCanBeShown) {
    Play(1);
    LevelManager::SetLevelType(LevelType::Daily);
    // Type and number are set by hand and the layouts are told, so no daily level has to be
    // loaded. Number 20 appears as the date July 2.
    LevelManager::CurrentLevelNo = 20;
    gameplay->Init();
    LevelManager::OnLevelStarted(20);
    Wait(0.05f);
    EXPECT_EQ(gameplay->object->Find("levelTmp")->Get<Label>()->text, "July 2");
    EXPECT_FALSE(gameplay->object->Find("skipLevelButton")->IsShown());
    party->Init(true);
    Wait(4.5f);
    KeepPicture("party-daily");
    auto pictures = player.folder / "Pictures";
    // Shared pictures go to the test player's own folder while this is set, not to that of whoever
    // runs the tests.
    setenv("XDG_PICTURES_DIR", pictures.c_str(), 1);
    Tap(party, "shareButton");
    KeepPicture("party-shared");
    unsetenv("XDG_PICTURES_DIR");
    EXPECT_TRUE(std::filesystem::exists(pictures / "Bulbs_Daily_20.png"));
    Tap(party, "defaultClaimButton");
    // 50 bulbs and a reward of 25. Going home afterwards must not pay a second time, so the count
    // is checked again there.
    EXPECT_EQ(EconomyManager::BulbCount(), 75);
    Tap(party, "dailyHomeButton");
    Wait(0.3f);
    EXPECT_TRUE(home->IsFocused());
    EXPECT_EQ(EconomyManager::BulbCount(), 75);
}

TEST_F(PlayScreens, NoInternetIsSaidUntilItIsBack) {
    Open();
    auto* popup = Get<NoInternetConnectionPopup>();
    bool isConnected = false;
    // Reads the variable at each check, so the test can bring the connection back midway.
    InternetConnectionChecker::isNetworkReachable = [&] { return isConnected; };
    InternetConnectionChecker::CheckConnection();
    Wait(0.5f);
    ASSERT_TRUE(popup->IsFocused());
    KeepPicture("no-internet");
    Tap(popup, "gotItButton");
    Wait(0.6f);
    // Closed while there is still no connection, the popup is in front again after 0.6 seconds.
    EXPECT_TRUE(popup->IsFocused());
    isConnected = true;
    Back();
    Wait(0.6f);
    EXPECT_TRUE(home->IsFocused());
}

TEST_F(PlayScreens, StepsCanPressTheButtonsAroundALevelWithoutATrace) {
    // 50 and 7 make 57, a number that shows below whether the player's own bulbs come back.
    EconomyManager::AddOrSubtractBulb(7);
    {
        LevelRun run("1", 1);
        run.Play(Node::Parse("[{tap: hintsButton}, {wait: 0.5}, {tap: lockedHintBox}, {wait: 0.1}, back, {wait: 0.5}, back]", "steps"), 0.1f);
        // The run has 50 bulbs of its own: one hint leaves 25, where the player's 57 would leave
        // 32.
        EXPECT_EQ(EconomyManager::BulbCount(), 25);
        // These steps neither win nor lose the level, so there is no result.
        EXPECT_FALSE(run.result);
    }
    // The run ended with its block, and with it went the hint it had bought.
    EXPECT_EQ(EconomyManager::BulbCount(), 57);
}

namespace {
// Moves by a fixed step each frame without asking the time, so a pause does not stop it.
class Creeps : public Component {
    void OnFrame() override { object->at.x += 0.001f; }
};
}

TEST_F(PlayScreens, WhatMovesInAPausedLevelIsFound) {
    // Each case has a name, what it puts into the level, and whether the run has to report it.
    // Game time stands still in a pause, so what follows it is no fault; real time and frames go
    // on.
    const std::tuple<const char*, std::function<void(SceneObject*)>, bool> CASES[] = {
        {"in real time", [](SceneObject* thing) { MoveBy(thing, {1, 0}, 9).SetRealTime(); }, true},
        {"each frame", [](SceneObject* thing) { thing->Add<Creeps>(); }, true},
        {"wins in real time", [](SceneObject*) { After(0.5f, [] { LevelBase::OnFinished.Raise(LevelFinishStatus::Success, {}); }, true); }, true},
        {"in game time", [](SceneObject* thing) { MoveBy(thing, {1, 0}, 9); }, false},
        {"follows the finger", [](SceneObject* thing) {
             auto* follower = thing->Add<Follower>();
             follower->targetType = TargetType::Finger;
             follower->reversedDirection = true;
         }, false},
        {"speaks", [](SceneObject* thing) { Say(thing, "Hello!"); }, false},
        {"goes at a touch", [](SceneObject* thing) { thing->Add<SpeechBalloon>(); }, false},
    };
    for (auto& [name, begin, isFault] : CASES) {
        LevelRun run("1", 1);
        begin(run.scene->AddObject("thing"));
        // The count goes on through all cases, so just the errors added by this run matter.
        int errors = Log::ErrorCount();
        run.Play(Node::Parse("[{wait: 0.2}]", "steps"), 0.1f);
        EXPECT_EQ(Log::ErrorCount() > errors, isFault) << name;
    }
}

TEST_F(PlayScreens, SpeakOtherLanguages) {
    auto show = [&](const char* language, const std::string& texts) {
        // The language exists until the lambda returns, so the pictures are taken inside it. It is
        // chosen before Play, so that the level opens in it.
        SpokenLanguage spoken(language, "its name", texts);
        LocalizationHelper::ChangeLanguage(language);
        Play(1);
        Tap(gameplay, "hintsButton");
        Wait(0.3f);
        KeepPicture(std::string("hints-") + language);
        Back();
        KeepPicture(std::string("gameplay-") + language);
    };
    // Writes the rows as gettext entries. An empty context is left out: "Hint" becomes a msgid and
    // a msgstr, while "question_1" gets a msgctxt line before them.
    auto texts = [](std::initializer_list<std::array<const char*, 3>> rows) {
        std::string all;
        for (auto& [context, english, text] : rows) {
            if (*context) all += "\nmsgctxt \"" + std::string(context) + "\"";
            all += "\nmsgid \"" + std::string(english) + "\"\nmsgstr \"" + text + "\"\n";
        }
        return all;
    };
    Play(1);
    EconomyManager::AddOrSubtractBulb(100);
    // Hint 1 is opened beforehand and stays open through each Play, so its translated text is seen
    // in the pictures.
    LevelManager::UnlockHint(1);
    // Arabic runs from right to left, which the screens have to cope with.
    show("ar", texts({{"question_1", "Wake the cat up!", "أيقظ القطة!"}, {"", "Level {level}", "المستوى {level}"}, {"", "Hint", "تلميح"}, {"", "Skip", "تخطي"},
                      {"", "Levels", "المستويات"}, {"", "Settings", "الإعدادات"}, {"", "Hints", "تلميحات"}, {"", "Hint {number}", "تلميح {number}"},
                      {"hint_1_1", "Would you get up while the sun is so warm?", "هل ستنهض والشمس دافئة هكذا؟"}}));
    // Japanese has no spaces between words, so its lines must break elsewhere.
    show("ja", texts({{"question_1", "Wake the cat up!", "猫を起こして！"}, {"", "Level {level}", "レベル {level}"}, {"", "Hint", "ヒント"}, {"", "Skip", "スキップ"},
                      {"", "Levels", "レベル一覧"}, {"", "Settings", "設定"}, {"", "Hints", "ヒント"}, {"", "Hint {number}", "ヒント {number}"},
                      {"hint_1_1", "Would you get up while the sun is so warm?", "太陽がこんなに暖かいのに、起きたいと思いますか？"}}));
    // Set directly on the label, since no level is needed to see whether such a long question
    // fits.
    gameplay->QuestionTmp()->Set("This is a question so long that it has to be read twice, since it hides its trick between many words!");
    KeepPicture("gameplay-long-question");
}
}
