// The toys between levels.
#include "game/minigames/RewardedGameBase.h"
#include "game/shop/EconomyManager.h"
#include "tests/Game.h"

namespace {
class ToyScreens : public GameTest {
protected:
    RewardedGameBase* OpenToy(UIControllerId id) {
        Open();
        auto* toy = *UIManager::GetUIAsync<RewardedGameBase>(id).Handle()->value;
        toy->ShowExampleAsync();
        Wait(0.5f);
        return toy;
    }
};

// Each with pictures of what happens in the middle of its first turn.
struct Toy { UIControllerId id; const char* button; float comes, plays; };
class EachToy : public ToyScreens, public testing::WithParamInterface<Toy> {};

TEST_P(EachToy, Screens) {
    auto& [id, button, comes, plays] = GetParam();
    auto* toy = OpenToy(id);
    std::string name = "toy-" + WordFor(id).substr(0, WordFor(id).find("Layout"));
    KeepFilm(name + "-1-comes", 20);
    Wait(comes);
    KeepPicture(name + "-2-waits");
    Tap(toy, button);
    KeepFilm(name + "-3-plays", int(plays * 10));
    KeepPicture(name + "-4-prize");
    Wait(4);
    KeepPicture(name + "-5-again");
}
INSTANTIATE_TEST_SUITE_P(Toy, EachToy,
                         testing::Values(Toy{UIControllerId::WizardHatsLayout, "pickButton", 2, 4}, Toy{UIControllerId::ShakeTheTreeLayout, "actionButton", 2, 6},
                                         Toy{UIControllerId::LuckyBallLayout, "actionButton", 2, 6}, Toy{UIControllerId::SpinWheelLayout, "actionButton", 2, 8},
                                         Toy{UIControllerId::TrickyClownLayout, "pickButton", 6, 4}, Toy{UIControllerId::KickTheChestLayout, "actionButton", 2, 5},
                                         Toy{UIControllerId::SlotMachineLayout, "actionButton", 2, 10}));
}
