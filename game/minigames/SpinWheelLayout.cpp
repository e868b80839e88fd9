// A wheel with eight prizes. Where it stops, there is one.
#include "game/minigames/RewardedGameBase.h"
#include "game/minigames/SpinLights.h"

using LightMode = SpinLights::LightMode;

class SpinWheelLayout : public RewardedGameBase {
    FIELD(SceneObject*, wheel, pointer);
    FIELD(std::vector<Label*>, spinWheelRewards);  // each 45 degrees on from the one before
    FIELD(SpinLights*, spinLights);
    FIELD(Ease, ease) = Ease::OutCubic;
    FIELD(int, turnCount) = 5;
    FIELD(float, turnDuration) = 5;
    FIELD(SoundGroup, spinSFX, pegSFX, stopSFX);

    std::vector<Reward> _rewards;
    int _pegs = 0;                           // that have passed the pointer

    // _rewards[i] and spinWheelRewards[i] belong together by index; Gamble relies on this when it
    // wins from one and punches the other.
    void ResetConfigs() override {
        _rewards.clear();
        for (auto* slot : spinWheelRewards) {
            _rewards.push_back(GetRandomReward());
            slot->Set("+" + std::to_string(_rewards.back().Amount));
        }
        wheel->turn = pointer->turn = 0;
    }

    void OnReady() override { spinLights->SetMode(LightMode::Random); }

    Task<> Gamble(int) override {
        // The prize is settled and won before the wheel moves; the turning only leads to it.
        size_t index = size_t(Random::Range(0, int(_rewards.size())));
        Win(_rewards[index]);
        spinLights->SetMode(LightMode::Spin);
        spinSFX.Play();
        // KnockPointer counts from the wheel's absolute angle, so what the last spin left must go
        // first.
        wheel->turn = 0;
        co_await TurnBy(wheel, 25, 0.4f).SetEase(Ease::OutQuad);  // it takes a swing
        _pegs = 0;
        // With five turns and index 3 this is -1800 - 135 = -1935 degrees.
        co_await TurnThrough(wheel, -float(turnCount * 360) - float(index) * 45, turnDuration).SetEase(ease).OnStep([this] { KnockPointer(); });
        spinLights->SetMode(LightMode::Flash);
        stopSFX.Play();
        PunchScale(spinWheelRewards[index], {0.35f, 0.35f}, 0.8f, 5);
        co_await Seconds(0.7);
    }

    // Each peg of the rim flicks it aside.
    void KnockPointer() {
        // The borders lie halfway between prizes: -22 degrees gives 0 pegs, -23 gives 1, -68 gives
        // 2. The swing to 25 still gives 0, as the cast cuts toward zero.
        int pegs = int((22.5f - wheel->turn) / 45);
        // However many pegs pass in one frame, there is one click.
        if (std::exchange(_pegs, pegs) == pegs) return;
        pegSFX.Play();
        pointer->turn = 24;
        TurnTo(pointer, 0, 0.25f).SetEase(Ease::OutBack);
    }
};
COMPONENT(SpinWheelLayout)
