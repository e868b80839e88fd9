// The party after a level: first there is something to see, then something to do, and only then somebody who wants a word.
#include "game/GameManager.h"
#include "game/shop/EconomyManager.h"
#include "game/ui/TaskOverlay.h"
#include "game/won/LevelSucceedLayout.h"
#include "tests/Game.h"

namespace {
// The fixture reads the party straight from LevelSucceedLayout. Win ends a level, plays the party
// until somebody comes and gives that guest's name, which the first test lists level by level.
class PartyScreens : public GameTest {
protected:
    // Something still growing or fading in does not count yet: scale and, for a label, alpha must
    // have passed 0.9.
    static bool Has(const char* name) {
        auto* thing = Get<LevelSucceedLayout>()->object->Find(name);
        return thing->IsShown() && thing->scale.x > 0.9f && (!thing->Get<Label>() || thing->Get<Label>()->color.a > 0.9f);
    }
    static bool CanGoOn() { return Get<LevelSucceedLayout>()->object->Find("buttonsHolder")->Get<ButtonGroup>()->isInteractable; }
    // The TaskOverlay can be the active popup too, but it is no guest, so it gives the same empty
    // name as no popup at all.
    static std::string Guest() {
        auto* popup = UIManager::ActivePopup();
        return popup && !dynamic_cast<TaskOverlay*>(popup) ? popup->object->scene->name : "";
    }
    // Who comes to the party after this level, if anybody.
    static std::string Win() {
        LevelManager::FinishLevel(LevelFinishStatus::Success);
        std::string guest;
        std::vector<std::pair<std::string, Bitmap>> film;
        // 840 frames are 14 seconds at 60 a second; a guest ends the loop sooner.
        for (int frame = 0; frame < 14 * 60 && guest.empty(); ++frame) {
            if (std::getenv("BULBS_PICTURES") && frame % 30 == 0) film.push_back({std::to_string(frame / 60.f).substr(0, 3), Window::Photo(36)});
            Engine::Frame(1 / 60.f);
            if (std::getenv("BULBS_PICTURES")) SeenInOrder();  // things arrive as they are seen
            // A sheet in front is closed by its cross after 5.2 seconds, which the loop's own
            // count leaves out.
            if (Scene::sheet) {
                Wait(5.2f);
                Tap(Scene::sheet->Find("cross")->WorldAt());
            }
            guest = Guest();
            // A guest may come only once the buttons work, so that nobody interrupts the show.
            if (!guest.empty()) EXPECT_TRUE(CanGoOn()) << guest;
        }
        if (std::getenv("BULBS_PICTURES")) {
            for (int i = 0; i < 30; ++i) Engine::Frame(1 / 60.f), SeenInOrder();
            film.push_back({guest, Window::Photo(36)});
            Window::Sheet(film, 10).Save(std::getenv("BULBS_PICTURES") + std::string("/party-") + std::to_string(LevelManager::CurrentLevelNo) + ".png");
        }
        if (guest.empty()) return "-";
        Back();
        Wait(3);
        EXPECT_EQ(Guest(), "") << "two in a row";
        // "RateUsPopup" becomes "RateUs"; a name without "Popup" stays whole, since find then
        // gives npos.
        return guest.substr(0, guest.find("Popup"));
    }
};

TEST_F(PartyScreens, GuestsComeOneByOneAndLeaveTimeToPlay) {
    Store::Set("phone.notificationPermission", 1);
    WinLevels(3);
    VorlenPointsManager::CollectPrize(VorlenPointsManager::PrizeList()[0], false);
    GameManager::Start();
    Wait(3);
    std::vector<std::string> guests;
    for (int level = 4; level <= 14; ++level) {
        LevelManager::StartLevel(level);
        Wait(1);
        guests.push_back(Win());
        if (VorlenPointsManager::IsCurrentPrizeCanCollected()) VorlenPointsManager::CollectPrize(*VorlenPointsManager::CurrentPrizeData(), false);
    }
    // One entry for each level from 4 to 14: RateUs comes after 4 and again after 13, with at
    // least one quiet level between two guests.
    EXPECT_EQ(guests, (std::vector<std::string>{"RateUs", "-", "NoAdsOffer1", "-", "FirstPurchaseOffer1", "-", "-", "LevelChallengeInfo", "-", "RateUs", "-"}));
}

TEST_F(PartyScreens, ComesStepByStepOrAtOnceForWhoTaps) {
    Open();
    WinLevels(4);
    LevelManager::CurrentLevelNo = 4;
    LevelManager::CurrentLevelID = "4";
    // The third, unhurried party shows that tapping through the second one leaves nothing behind.
    for (bool isInHurry : {false, true, false}) {
        home->ShowAsync();
        auto* party = Get<LevelSucceedLayout>();
        party->Init(true);
        std::vector<std::string> seen;
        float seconds = 0;
        for (; !CanGoOn() && seconds < 10; seconds += 1 / 60.f) {
            Wait(1 / 60.f);
            // Each name is noted once, when first seen; the next button counts only together with
            // the row that holds it.
            for (auto* name : {"endTmp", "clap", "vorlenPointsSlider", "mainTopButtons", "nextLevelButton"})
                if (Has(name) && (name != std::string("nextLevelButton") || Has("mainBottomButtons")) && !std::count(seen.begin(), seen.end(), name)) seen.push_back(name);
            if (isInHurry) Tap({0, 3});
        }
        EXPECT_EQ(seen, (std::vector<std::string>{"endTmp", "clap", "vorlenPointsSlider", "mainTopButtons", "nextLevelButton"}));
        // Tapping must bring the buttons in under 3 seconds, and without taps they must take
        // longer, though the order stays the same.
        EXPECT_EQ(seconds < 3, isInHurry) << seconds;
    }
}
}
