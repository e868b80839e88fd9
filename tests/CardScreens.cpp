// Cards of our other games: those that came with the game, and those from a server that may say anything.
#include "game/othergames/CrossPromo.h"
#include "game/shop/MyIAPManager.h"
#include "game/won/LevelSucceedLayout.h"
#include "tests/Game.h"
#include "tests/Peer.h"

namespace {
// Shows the party after a level again and again and reads which game its card names. CardAfter
// sets the current level by hand, starts the party and checks on the way that either the card or
// the guests are shown, never both. One test uses the games that came with the game, the other a
// list and clips from a local Peer, whose address must be in the settings before Open.
class CardScreens : public GameTest {
protected:
    // Settings outlive the test, and the next one must not ask a peer that is gone.
    ~CardScreens() override { Settings::Get() = {}; }
    // The name on the card of the party after that level, if there is one.
    std::string CardAfter(int levelNo) {
        auto* party = Get<LevelSucceedLayout>();
        LevelManager::CurrentLevelNo = levelNo;
        LevelManager::CurrentLevelID = std::to_string(levelNo);
        home->ShowAsync();
        party->Init(false);
        Wait(0.2f);
        auto* card = party->object->Find("crossPromo");
        EXPECT_NE(card->IsShown(), party->object->Find("guests")->IsShown());
        return card->IsShown() ? card->Find("nameText")->Get<Label>()->text : "";
    }
};

TEST_F(CardScreens, AfterEverySecondLevelAGuestBringsAnother) {
    Open();
    EXPECT_EQ(CardAfter(1), "");
    std::vector<std::string> names;
    // Even levels bring a card and odd ones none. There are five games, so the sixth card, after
    // level 12, is the first game again.
    for (int level = 2; level <= 12; level += 2) {
        names.push_back(CardAfter(level));
        Wait(4);
        KeepPicture("card-" + std::to_string(level));
        EXPECT_EQ(CardAfter(level + 1), "");
    }
    EXPECT_EQ(names, (std::vector<std::string>{"Frog Post", "Granny's Rocket", "Toast Must Fall", "Cat in a Box", "Sock Detective", "Frog Post"}));
    // Shows that a card would still come, so that its absence below is due to the purchase.
    EXPECT_NE(CardAfter(2), "");
    MyIAPManager::Grant("no_ads", "1");
    Wait(0.1f);
    // The open party changes at once, without another Init.
    EXPECT_TRUE(Get<LevelSucceedLayout>()->object->Find("guests")->IsShown());
    EXPECT_EQ(CardAfter(4), "");
}

TEST_F(CardScreens, AServerNamesGamesAndNothingElseOnThisMachine) {
    Peer peer;
    std::string clip = "shape: [460, 340]\n";
    // After the first line come three lines for each game: name, id and clip. Only Good passes:
    // Up's clip and Web's id lead out of their folders, Tool's clip brings a component, Large's is
    // over 100,000 bytes, Gone's doesn't exist and Half lacks its last lines. Both kinds of line
    // ends must be understood.
    peer.Answer("/cross/android/games.txt", "7\r\nGood\r\ngood.game\r\ngood.yaml\nUp\nup.game\n../store.json\nWeb\n../../other\ngood.yaml\n"
                                            "Tool\ntool.game\ntool.yaml\nLarge\nlarge.game\nlarge.yaml\nGone\ngone.game\ngone.yaml\nHalf");
    peer.Answer("/cross/video/good.yaml", clip);
    peer.Answer("/cross/video/tool.yaml", clip + "parts: {trap: {MusicButton: {}}}");
    peer.Answer("/cross/video/large.yaml", clip + "#" + std::string(100'000, 'x'));
    Settings::Get().ourGames.address = peer.address;
    Open();
    auto folder = player.folder / "clips";
    EXPECT_TRUE(WaitUntil([&] { return CrossPromoController::Next().name == "Good"; }));
    EXPECT_EQ(CardAfter(2), "Good");
    // With one game left, it simply comes again.
    EXPECT_EQ(CardAfter(4), "Good");
    // Clips that were refused must not stay in the folder either.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);

    // Forgets the first start's requests, so that the loop below judges only the second's.
    peer.TakeRequests();
    Open();                                      // the next start knows the clip
    EXPECT_TRUE(WaitUntil([&] { return CrossPromoController::Next().name == "Good"; }));
    for (auto& request : peer.TakeRequests()) EXPECT_EQ(request.find("good.yaml"), std::string::npos);
}
}
