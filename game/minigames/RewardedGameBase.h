// A toy: a screen with a class and a scene file, like any other. `use: toy-frame` brings what all toys have around them; the
// class says what happens in one turn:
//
//     class SpinWheelLayout : public RewardedGameBase {
//         FIELD(SceneObject*, wheel);
//         Task<> Gamble(int) override {
//             Win(GetRandomReward());
//             co_await TurnBy(wheel, 1080, 3);
//         }
//     };
#pragma once
#include "game/minigames/RewardedGamesManager.h"
#include "game/ui/Screens.h"

struct Reward {
    FIELD(int, Amount) = 0;                  // of bulbs
    FIELD(float, Probability) = 1;           // beside the others
    FIELD(std::string, Sprite);
    FIELD(std::string, symbol);              // on a slot machine
};

struct RewardedGameSettings : SingletonDataAsset<RewardedGameSettings> {
    static constexpr const char* FILE = "game/minigames/RewardedGameSettings.yaml";
    FIELD(std::vector<Reward>, rewards);
};

class RewardedGameBase : public LayoutBase {
public:
    FIELD(int, maxRewardCount) = 0;          // turns of one visit; 0: as many as the player likes
    FIELD(Button*, actionButton, skipButton, continueButton);
    FIELD(SceneObject*, popup, popupHolder); // the prize
    FIELD(Label*, praise, rewardTmp);
    FIELD(Icon*, rewardImage);
    FIELD(Backdrop*, shade);
    FIELD(Particles*, confetti, prizeStars, prizeCoins);

    void OnCreate() override;                // who overrides these calls them first
    void OnHidden() override;
    Task<> ShowAsync() override;
    Task<> ShowExampleAsync() override;
    void OnBackButtonSignalReceived() override { Close(); }

protected:
    virtual void ResetConfigs() {}           // a visit begins
    virtual void OnReady() {}                // and each turn
    // One turn, up to the moment when the player has seen what he gets.
    virtual Task<> Gamble(int place) = 0;

    void Play(int place = 0);                // the player wants a turn; place: what he has picked
    void Win(const Reward& reward);          // what this turn brings. The last word counts
    void Close();
    int TurnCount() const { return _turnCount; }
    static const Reward& GetRandomReward();

    // They grow from nothing, a little too large at first, and shrink to nothing.
    static Tween Appear(Thing thing, float seconds = 0.5f);
    static Tween Vanish(Thing thing, float seconds = 0.25f);
    // A prize comes to the player in a bow, larger and larger, and is gone.
    static Task<> FlyToCenter(SceneObject* prize);

private:
    Task<> Turn(int place);
    Task<bool> WatchAdvertisement();
    Task<> ShowReward();
    void ShowButtons(float after = 0);
    Tween BounceButton();
    void StopBouncing();
    Task<> _turn;
    Tween _bounce;
    Reward _reward;
    bool _isWatching = false;
    int _turnCount = 0;
};
