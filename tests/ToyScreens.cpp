// The toys between levels, played for advertisements that these tests answer themselves.
#include <fstream>

#include "engine/touch/Steps.h"
#include "game/minigames/RewardedGameBase.h"
#include "game/minigames/SpinLights.h"
#include "game/shop/EconomyManager.h"
#include "services/Protected.h"
#include "services/Settings.h"
#include "game/ui/NoInternetConnectionPopup.h"
#include "tests/Content.h"
#include "tests/Game.h"

using Result = AdManager::RewardedAdResult;

namespace {
// Puts the advertisements into the hands of the test. A request is merely kept in _answer, and the
// game waits until AnswerAd says how it went. A test that wants another behaviour sets the two
// hooks again.
class Toys : public GameTest {
protected:
    Toys() {
        RewardedGamesManager::IsRewardedAdReady = [this] { return isReady; };
        RewardedGamesManager::ShowRewardedAd = [this](auto onComplete) { _answer = onComplete; };
    }
    // Settings outlive a test, so values set by Change must not reach the next one.
    ~Toys() override { Settings::Get() = {}; }
    void AnswerAd(Result result) {
        ASSERT_TRUE(_answer);
        // Emptied before the call, so that a new request made from inside the callback is kept. It
        // also makes a second answer to one request fail in the line above.
        std::exchange(_answer, {})(result);
    }
    // The player has won a level and goes on.
    static RewardedGameBase* GoOn(int won = 4) {
        LevelManager::CurrentLevelNo = won;
        LevelManager::GoOn();
        Wait(0.1f);
        return dynamic_cast<RewardedGameBase*>(UIManager::ActiveLayout());
    }
    void Change(const std::string& values) {     // from afar
        // The stream is a temporary and is closed at the end of this statement, so the file is
        // complete before the settings are read from it.
        std::ofstream(player.folder / "values.json") << values;
        Settings::Get().values.file = player.folder / "values.json";
        FirebaseManager::Reset();
        FirebaseManager::InitAsync();
    }
    bool isReady = true;

private:
    std::function<void(Result)> _answer;
};

TEST_F(Toys, ComeWhenTheyAreDue) {
    struct Case { int won, bulbs, purchases; bool isDue; LevelType type = LevelType::Main; };
    Open();
    auto check = [](std::vector<Case> cases) {
        for (auto& [won, bulbs, purchases, isDue, type] : cases) {
            SettingsStoreExtensions::SetToSettingsStore(purchases, "com.dravik.confirmedPurchaseCount");
            // Brings the count to exactly bulbs by adding the difference, whatever the case before
            // has left.
            EconomyManager::AddOrSubtractBulb(bulbs - EconomyManager::BulbCount());
            LevelManager::CurrentLevelNo = won;
            LevelManager::CurrentLevelType = type;
            EXPECT_EQ(RewardedGamesManager::ShouldStartRewardedGame(), isDue) << won << " " << bulbs << " " << purchases;
        }
    };
    // Without purchases a toy is due after 4 levels but not after 5, unless the bulbs are gone;
    // after 2 levels even that does not help. With a purchase and 101 bulbs it is not due after 4
    // but after 9, and with 100 bulbs already after 5.
    check({{4, 50, 0, true}, {5, 50, 0, false}, {5, 0, 0, true}, {2, 0, 0, false}, {4, 50, 0, false, LevelType::Master},
           {4, 101, 1, false}, {9, 101, 1, true}, {5, 100, 1, true}});
    // The list names the level that comes next: with "7,12" a toy is due after 11 won levels, not
    // after 9.
    Change(R"({"rewarded_games_show_levels": "7,12", "rewarded_games_frequency_iap_no_greater": 0})");
    check({{11, 50, 0, true}, {9, 50, 0, false}, {6, 0, 0, true}});
}

// With nothing but a finger, and a refusal for what is offered on the way.
TEST_F(Toys, StandOnTheWayFromLevelToLevel) {
    auto play = [](const Node& steps) {
        StepPlayer player(steps);
        while (player.Frame()) Engine::Frame(1 / 60.f);
    };
    // Answers within the request itself, since the steps below cannot call AnswerAd.
    RewardedGamesManager::ShowRewardedAd = [](auto onComplete) { onComplete(Result::Rewarded); };
    WinLevels(8);
    Open();
    LevelManager::StartReachedLevel();
    Wait(0.5f);
    // Wins the level with the steps that its own file holds, so this test needs no solution of its
    // own.
    play(LevelFile::Load(LevelManager::CurrentLevelID).win);
    play(Node::Parse("[{wait: 9}, back, {wait: 1}, {tap: nextLevelButton}, {wait: 2}, {tap: hat2/hat}, {wait: 8}, {tap: hat6/pickButton}, {wait: 1}]", "steps"));
    EXPECT_GT(EconomyManager::BulbCount(), 50);
    play(Node::Parse("[back, {wait: 1}]", "steps"));
    EXPECT_EQ(LevelManager::CurrentLevelNo, 10);
}

TEST_F(Toys, TakeTurnsWhateverComesBetween) {
    std::vector<std::string> names;
    // Eight visits for seven toys: the last shows that the row begins anew.
    for (int visit = 0; visit < 8; ++visit) {
        Open();                                  // each time after a start of the game
        isReady = false;
        // Without an advertisement no toy comes, and the turn is not used up. Otherwise the names
        // below would skip a toy after each refusal.
        EXPECT_FALSE(GoOn());
        isReady = true;
        LevelManager::ReturnHomepage();
        Wait(0.5f);
        auto* toy = GoOn();
        ASSERT_TRUE(toy);
        names.push_back(NameOf(typeid(*toy)));
    }
    EXPECT_EQ(names, (std::vector<std::string>{"WizardHatsLayout", "ShakeTheTreeLayout", "LuckyBallLayout", "SpinWheelLayout", "TrickyClownLayout",
                                               "KickTheChestLayout", "SlotMachineLayout", "WizardHatsLayout"}));
}

// What can be seen of the prize before it is handed over. Nothing where it is a surprise.
using Seen = std::string (*)(const SceneObject* toy);
// An empty text is found in any other, so the comparison in the paying test holds for these toys
// whatever they pay.
std::string Surprise(const SceneObject*) { return ""; }
std::string UnderPointer(const SceneObject* toy) {
    // The wheel has stopped with one slot upright. A turn within 1 degree of zero is taken as
    // under the pointer, across the jump from 360 to 0 as well.
    for (auto* slot : toy->Find("wheel")->Parts())
        if (std::abs(DeltaAngle(slot->WorldTurn(), 0)) < 1) return slot->Get<Label>()->text;
    return "none";
}
std::string UnderOpenCups(const SceneObject* toy) {
    std::string amounts;
    // A cup lifted above 100 counts as open. Several can be open at once, so the amounts are
    // joined, each with a space behind it. The test searches for the prize with that space, so
    // that "+5 " is not found in "+50 ".
    for (auto* cup : toy->Find("table")->GetInParts<Button>())
        if (cup->object->name == "cup" && cup->object->at.y > 100) amounts += cup->object->Parent()->Find("amountText")->Get<Label>()->text + " ";
    return amounts;
}
std::string OnReels(const SceneObject* toy) {
    // A set keeps equal pictures once. It can match a single picture of the pay table only if
    // every reel shows the same in its third place.
    std::set<std::string> symbols;
    for (auto* symbol : toy->GetInParts<Picture>())
        if (symbol->object->name == "symbol3") symbols.insert(symbol->picture);
    for (auto* worth : toy->Find("payTable")->Parts())
        if (symbols == std::set{worth->Get<Icon>()->picture}) return "+" + worth->Get<Label>()->text;
    return "none";
}
std::string OfMissingRing(const SceneObject* toy) {
    // The row whose rings are hidden has the same number as the label with its amount.
    for (int i = 1; i <= 5; ++i)
        if (!toy->Find("rings" + std::to_string(i))->IsShown()) return toy->Find("amounts" + std::to_string(i))->Get<Label>()->text;
    return "none";
}

struct Toy {
    const char *name, *poked;
    int turns;                                   // of one visit; 0: no end
    std::vector<const char*> picks;              // none: it has one button
    float comes, plays;                          // until the first turn can begin, and until its prize is there
    Seen seen = Surprise;
};
// Lets the test framework print the name of a toy in its messages instead of raw bytes.
std::ostream& operator<<(std::ostream& out, const Toy& toy) { return out << toy.name; }

// Runs each test below once for every toy in the list at the end. Opening the game and coming to
// the toy are separate, because the test with real advertisements has to set them up in between.
class ToyScreens : public Toys, public testing::WithParamInterface<Toy> {
protected:
    RewardedGameBase* OpenToy() {
        Open();
        return ComeToToy();
    }
    RewardedGameBase* ComeToToy() {
        // A fixed seed makes the prizes the same in every run.
        Random::Seed(7);
        static const std::vector<std::string> ORDER = {"WizardHats", "ShakeTheTree", "LuckyBall", "SpinWheel", "TrickyClown", "KickTheChest", "SlotMachine"};
        // The place in ORDER is the index that the game keeps for the toy whose turn it is:
        // SpinWheel gives 3. It is written before GoOn, which brings that toy, so ORDER has to
        // agree with the row that TakeTurnsWhateverComesBetween expects.
        Store::Set("com.dravik.rewardedGames.index", int(std::find(ORDER.begin(), ORDER.end(), GetParam().name) - ORDER.begin()));
        toy = GoOn();
        return toy;
    }
    // Toys with picks have a button at each pick, and turn chooses among them, so it must be less
    // than their number. The others have one action button for every turn.
    void TapForTurn(size_t turn = 0) {
        auto& picks = GetParam().picks;
        SceneObject* place = picks.empty() ? toy->object : toy->object->Find(picks[turn]);
        Tap(place->Find(picks.empty() ? "actionButton" : "pickButton")->WorldAt());
    }
    // Shown, nearly full size and at rest: while the popup still grows or shrinks it does not
    // count.
    bool IsPrizeShown() const { return toy->popup->IsShown() && toy->popupHolder->scale.x > 0.95f && !Tweens::IsMoving(toy->popupHolder); }
    float WaitForPrize() const {
        float seconds = 0;
        // Gives up after 20 seconds, so a toy that hangs fails the callers' limit of 12 instead of
        // stopping the run.
        for (; !IsPrizeShown() && seconds < 20; seconds += 0.05f) Wait(0.05f);
        return seconds;
    }
    void Film(const std::string& name, float seconds) const {
        // Films are kept only when BULBS_PICTURES is set; otherwise the time just passes, so that
        // the toy is equally far on.
        if (std::getenv("BULBS_PICTURES")) KeepFilm("toy-" + std::string(GetParam().name) + name, int(seconds * 10));
        else Wait(seconds);
    }
    RewardedGameBase* toy = nullptr;
};

TEST_P(ToyScreens, PaysWhatItShowsUntilTheVisitEnds) {
    auto& [name, poked, turns, picks, comes, plays, seen] = GetParam();
    ASSERT_TRUE(OpenToy());
    Film("-1-comes", comes);
    Wait(1.5f);
    KeepPicture("toy-" + std::string(name) + "-2-waits");
    // A toy without an end is played twice.
    int count = turns ? turns : 2;
    for (int turn = 0; turn < count; ++turn) {
        int before = EconomyManager::BulbCount();
        TapForTurn(size_t(turn));
        if (turn == 0) {                         // who doesn't watch to the end can try again
            AnswerAd(Result::Cancelled);
            Wait(0.5f);
            TapForTurn();
        }
        AnswerAd(Result::Rewarded);
        if (turn == 0) Film("-3-plays", plays);
        EXPECT_LT(WaitForPrize(), 12);
        Wait(0.1f);
        EXPECT_GT(EconomyManager::BulbCount(), before);
        EXPECT_EQ(toy->rewardTmp->text, "+" + std::to_string(EconomyManager::BulbCount() - before));
        // What the toy itself shows must contain the prize of the popup, for instance "+50 " among
        // the open cups.
        EXPECT_NE((seen(toy->object) + " ").find(seen == Surprise ? "" : toy->rewardTmp->text + " "), std::string::npos) << toy->rewardTmp->text;
        // Where the amount is one of the listed rewards, the popup must also show the picture that
        // belongs to it.
        for (auto& reward : RewardedGameSettings::Instance()->rewards)
            if (toy->rewardTmp->text == "+" + std::to_string(reward.Amount)) EXPECT_EQ(toy->popup->Find("rewardImage")->Get<Icon>()->picture, reward.Sprite);
        if (turn == count - 1) KeepPicture("toy-" + std::string(name) + "-4-last");
        // A toy without an end closes when no further advertisement is ready, so that is arranged
        // after its last prize and before the wait in which it closes.
        if (!turns && turn == count - 1) isReady = false;
        Wait(5);
    }
    EXPECT_EQ(toy->IsVisible(), turns > 0);      // without another advertisement it ends by itself
    if (turns) {
        KeepPicture("toy-" + std::string(name) + "-5-end");
        Tap(toy, "continueButton");
        Wait(0.5f);
    }
    EXPECT_TRUE(LevelManager::IsCurrentLevelPlaying);
    EXPECT_EQ(LevelManager::CurrentLevelNo, 5);
}

TEST_P(ToyScreens, WhoLeavesOrIsKilledInTheMiddleIsPaidOnce) {
    ASSERT_TRUE(OpenToy());
    int before = EconomyManager::BulbCount();
    Wait(GetParam().comes + 1.5f);
    TapForTurn();
    Back();                                      // the answer is still on its way
    // Going back is ignored as long as an advertisement has not been answered.
    EXPECT_TRUE(toy->IsVisible());
    AnswerAd(Result::Rewarded);
    Wait(0.7f);
    EXPECT_EQ(EconomyManager::BulbCount(), before);
    // Kept after the reward is earned but before the bulbs are counted: the state that a killed
    // game would leave behind.
    auto saved = Files::Read(player.folder / "store.json");
    Back();
    Wait(10);
    int paid = EconomyManager::BulbCount() - before;
    EXPECT_GT(paid, 0);
    EXPECT_EQ(LevelManager::CurrentLevelNo, 5);
    Open();
    // The prize was paid on leaving, so a new start must not pay it again.
    EXPECT_EQ(EconomyManager::BulbCount(), before + paid);
    std::ofstream(player.folder / "store.json") << saved;  // as if the game had been killed instead
    // The first start pays what the old store still owes, the same amount as before. The second
    // finds nothing left to pay.
    for (int start = 0; start < 2; ++start) {
        Open();
        EXPECT_EQ(EconomyManager::BulbCount(), before + paid) << start;
    }
}

// Whoever taps something else than a button gets an answer, and no advertisement.
TEST_P(ToyScreens, AnswersWhoPokesIt) {
    ASSERT_TRUE(OpenToy());
    Wait(GetParam().comes + 1.5f);
    // Empties the history, so that what is taken later comes from the taps alone.
    Audio::TakeHistory();
    Tap({2.7f, 4.2f});                           // the air
    Wait(0.1f);
    EXPECT_TRUE(Audio::TakeHistory().empty());
    Tap(DrawnInWorld(*toy->object->Find(GetParam().poked)).Center());
    Wait(0.1f);
    EXPECT_EQ(Audio::TakeHistory().size(), 1u);
    TapForTurn();
    Wait(0.1f);
    EXPECT_EQ(Audio::TakeHistory(), std::vector<std::string>{"gen-click"});
}

// With the advertisements that players see.
TEST_P(ToyScreens, CostsOneAdvertisementATurn) {
    Open();
    FirebaseManager::InitAsync();
    MyAdManager::Init();
    // Replaces the hooks of the fixture by the real manager. It is set up after Open, and the
    // second of waiting lets an advertisement arrive before the toy asks for one.
    RewardedGamesManager::IsRewardedAdReady = MyAdManager::IsRewardedAdReady;
    RewardedGamesManager::ShowRewardedAd = [](auto onComplete) { MyAdManager::ShowRewardedAd(onComplete); };
    Wait(1);
    ASSERT_TRUE(ComeToToy());
    auto keep = [&](const char* moment) { KeepPicture("toy-" + std::string(GetParam().name) + moment); };
    Wait(GetParam().comes + 1.5f);
    keep("-a-start");
    int before = EconomyManager::BulbCount();
    TapForTurn();
    GiveUpHalfWay();
    // Half an advertisement pays nothing, and the same turn can be tapped again.
    EXPECT_EQ(EconomyManager::BulbCount(), before);
    TapForTurn();
    Watch();
    // The two pictures are taken at 20 and 45 percent of the playing time, while the prize is
    // still open.
    Wait(GetParam().plays * 0.2f);
    keep("-b-during");
    Wait(GetParam().plays * 0.25f);
    keep("-c-before");
    EXPECT_LT(WaitForPrize(), 12);
    Wait(0.6f);
    keep("-d-prize");
    EXPECT_GE(EconomyManager::BulbCount(), before + 25);
    Wait(4);
    ASSERT_TRUE(toy->IsVisible());               // the next advertisement is there in time
    keep("-e-after");
    Tap(toy, "skipButton");
    Wait(0.5f);
    EXPECT_EQ(LevelManager::CurrentLevelNo, 5);
}

// Each name must also stand in ORDER, and each object named here must exist in that toy's layout.
// The function at the end names the tests after the toys instead of numbering them.
INSTANTIATE_TEST_SUITE_P(, ToyScreens,
                         testing::Values(Toy{"WizardHats", "wizard", 3, {"hat5", "hat1", "hat3"}, 1.5f, 2.5f}, Toy{"ShakeTheTree", "trunk", 5, {}, 1, 4.5f},
                                         Toy{"LuckyBall", "ball", 3, {}, 1, 6, OfMissingRing}, Toy{"SpinWheel", "wheel", 0, {}, 1, 7, UnderPointer},
                                         Toy{"TrickyClown", "clown", 3, {"cup2", "cup1", "cup3"}, 7.5f, 2.5f, UnderOpenCups}, Toy{"KickTheChest", "chest", 3, {}, 1, 3.5f},
                                         Toy{"SlotMachine", "knob", 0, {}, 1, 9, OnReels}),
                         [](auto& info) { return info.param.name; });

TEST_F(Toys, CanBeLeftAgainWhenTheNextLevelCouldNotBeFetched) {
    ContentPeer server;                          // has nothing
    Open();
    // Index 5 is KickTheChest, which is played with its one action button.
    Store::Set("com.dravik.rewardedGames.index", 5);
    RewardedGamesManager::ShowRewardedAd = [](auto onComplete) { onComplete(Result::Rewarded); };
    auto* toy = GoOn();
    Wait(1);
    auto level = LevelFile::PathOf("5");
    // Points level 5 to a file in the player's folder that this test has not written, while the
    // server has nothing to give either.
    Files::fetched[level] = player.folder / "nothing";
    Tap(toy, "actionButton");
    // With no further advertisement the toy ends by itself after the prize and asks for the next
    // level, which is what brings up the trouble.
    isReady = false;
    auto* trouble = Get<NoInternetConnectionPopup>();
    ASSERT_TRUE(WaitUntil([&] { return trouble->IsVisible(); }, 20));
    Wait(0.5f);
    Tap(trouble, "gotItButton");
    Wait(0.5f);
    EXPECT_TRUE(toy->IsFocused());
    KeepPicture("toy-left-again");
    // With the entry gone the level is found in its usual place again, and the same toy can be
    // left.
    Files::fetched.erase(level);
    Tap(toy, "continueButton");
    Wait(0.5f);
    EXPECT_EQ(LevelManager::CurrentLevelNo, 5);
}

TEST_F(Toys, HaveAllTheirTurnsAgainAtTheNextVisit) {
    Open();
    RewardedGamesManager::ShowRewardedAd = [](auto onComplete) { onComplete(Result::Rewarded); };
    for (int visit = 0; visit < 2; ++visit) {
        // Set again for each visit, as the turn has passed to another toy by then.
        Store::Set("com.dravik.rewardedGames.index", 5);
        auto* toy = GoOn();
        ASSERT_TRUE(toy);
        Wait(3);
        for (int turn = 1; turn <= toy->maxRewardCount; ++turn) {
            Tap(toy, "actionButton");
            Wait(12);
            // The button stays large while turns are left and is small after the last: with three
            // turns yes, yes, no.
            EXPECT_EQ(toy->actionButton->object->scale.x > 0.5f, turn < toy->maxRewardCount) << visit << " " << turn;
        }
        Tap(toy, "continueButton");
        Wait(0.5f);
    }
}

TEST_F(Toys, LampsRunRoundAndFlashTogether) {
    using Mode = SpinLights::LightMode;
    auto* scene = LoadSceneText("scene: {ring: {SpinLights: {}, parts: {lamp: {shape: [1, 1], each: {count: 4, step: 1}}}}}");
    auto* lights = scene->Find("ring")->Get<SpinLights>();
    // Sets the mode, then writes after each wait one digit per lamp, 1 for lit, and a space.
    auto seen = [&](Mode mode, std::vector<float> waits) {
        std::string all;
        lights->SetMode(mode);
        for (float wait : waits) {
            Wait(wait);
            for (auto* lamp : lights->object->Parts()) all += lamp->Get<Drawable>()->color == lights->onColor ? '1' : '0';
            all += ' ';
        }
        return all;
    };
    // The light moves on every 0.25 seconds. The first look at 0.12 falls in the middle of a step,
    // so small errors in time do not matter, and at 1.12 the first lamp is lit again.
    EXPECT_EQ(seen(Mode::Spin, {0.12f, 0.25f, 0.25f, 0.25f, 0.25f}), "1000 0100 0010 0001 1000 ");
    EXPECT_EQ(seen(Mode::Flash, {0.4f, 0.2f, 0.25f}), "1111 0000 1111 ");
    EXPECT_EQ(seen(Mode::On, {0.1f, 3}), "1111 1111 ");
    EXPECT_EQ(seen(Mode::Off, {0.1f, 3}), "0000 0000 ");
}
}
