// Somebody taps whatever he sees, in any order. Advertisements come, fail or come late, and now and then his phone dies. There
// is always a way on, and no bulb is lost.
#include <random>

#include "game/GameManager.h"
#include "game/shop/EconomyManager.h"
#include "tests/Game.h"

namespace {
class AnyOrder : public GameTest, public testing::WithParamInterface<int> {
protected:
    AnyOrder() : _random(unsigned(GetParam())) {
        using enum AdAnswer;
        for (auto* network : {&Settings::Get().ads.max, &Settings::Get().ads.adMob})
            for (auto* answers : {&network->rewarded, &network->interstitial}) {
                answers->clear();
                for (int i = 0; i < 40; ++i) answers->push_back(One<AdAnswer>({Works, Works, Works, Fails, GrowsOld, FailsToOpen, OpensLate, RewardsLate}));
            }
    }
    ~AnyOrder() override {
        Settings::Get() = {};
        Clock::shift = std::chrono::milliseconds(0);
    }
    int Dice(int sides) { return int(_random() / 8 % unsigned(sides)); }
    template <class T> T One(const std::vector<T>& list) { return list[size_t(Dice(int(list.size())))]; }

    static void Start() {
        InternetConnectionChecker::Reset();
        Engine::Reset();
        Store::Load();
        GameManager::Start();
        Wait(3);
    }
    static std::vector<Button*> Buttons() {
        std::vector<Button*> buttons;
        for (Scene* scene : Scene::All())
            for (auto* button : scene->root->GetInParts<Button>()) {
                bool canBeTapped = button->IsOn() && button->isInteractable && Input::TopmostAt(button->object->WorldAt()) == button->object;
                bool isTheEnd = button->object->name == "PayThenDie" || scene->name == "QuitConfirmationPopup";
                if (canBeTapped && !isTheEnd && !Input::isLocked) buttons.push_back(button);
            }
        return buttons;
    }

private:
    std::minstd_rand _random;
};

TEST_P(AnyOrder, LeadsOn) {
    WinLevels(Dice(40));
    Store::Save();
    Start();
    for (int step = 0, stuck = 0; step < 400; ++step) {
        auto buttons = Buttons();
        stuck = buttons.empty() ? stuck + 1 : 0;
        ASSERT_LT(stuck, 60) << "in step " << step;
        if (LevelManager::IsCurrentLevelPlaying && !Scene::sheet && !UIManager::ActivePopup()) {
            LevelManager::FinishLevel(Dice(8) ? LevelFinishStatus::Success : LevelFinishStatus::Fail);
            Wait(2);
        } else if (buttons.empty() || Dice(10) == 0) {
            Input::Back();
            Wait(0.5f);
        } else if (Dice(60) == 0) {
            int bulbs = EconomyManager::BulbCount();
            Start();
            ASSERT_GE(EconomyManager::BulbCount(), bulbs);
        } else {
            Tap(One(buttons)->object->WorldAt());
            Wait(One<float>({0, 0.1f, 0.3f, 1, 5.3f}));
        }
        Clock::shift = Clock::shift.load() + std::chrono::seconds(Dice(100));
    }
}
INSTANTIATE_TEST_SUITE_P(, AnyOrder, testing::Range(0, 8));
}
