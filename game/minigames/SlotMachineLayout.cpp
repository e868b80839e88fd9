// Three reels that always agree in the end.
#include "game/minigames/RewardedGameBase.h"
#include "game/minigames/SpinLights.h"

using LightMode = SpinLights::LightMode;

// A reel: an endless strip of symbols, of which its parts show the ones that pass, from the lowest up.
class SlotMachineGroup : public Component {
public:
    FIELD(float, rowHeight) = 190;
    Event<> onStep;

    void Init(const std::vector<std::string>& symbols) {
        _strip = Shuffle(symbols);
        _last = 0;
        Place(0);
    }

    // It runs so many rows on and stops with the target in the middle.
    Tween Spin(const std::string& target, int rows, float seconds) {
        int start = _last;
        if (!_replaced.second.empty()) _strip[_replaced.first] = std::exchange(_replaced.second, "");
        return Animate(object, 0, float(rows), seconds, [=, this](float passed) {
            // The target slips in when nobody can read the symbols.
            if (passed > float(rows) / 2 && _replaced.second.empty()) {
                _replaced.first = size_t(start + rows + int(object->Parts().size()) / 2) % _strip.size();
                _replaced.second = std::exchange(_strip[_replaced.first], target);
            }
            Place(float(start) + passed);
        }).SetEase(Ease::InOutCubic);
    }

    SceneObject* Middle() const { return object->Part(int(object->Parts().size()) / 2); }

private:
    void Place(float row) {
        int last = int(row + 1e-3f);
        float blur = std::min((row - _row) * 0.45f, 0.7f);
        _row = row;
        for (int i = 0; i < int(object->Parts().size()); ++i) {
            auto* slot = object->Part(i);
            slot->Get<Picture>()->Become(_strip[size_t(last + i) % _strip.size()]);
            slot->at.y = (float(i - int(object->Parts().size()) / 2) - (row - float(last))) * rowHeight;
            slot->scale = {1 - blur * 0.3f, 1 + blur};
        }
        if (std::exchange(_last, last) != last) onStep.Raise();
    }

    std::vector<std::string> _strip;
    std::pair<size_t, std::string> _replaced;  // a symbol that gave way to the last target
    int _last = 0;
    float _row = 0;
};
COMPONENT(SlotMachineGroup)

class SlotMachineLayout : public RewardedGameBase {
    FIELD(SceneObject*, slotHandle, machine, payTable);
    FIELD(std::vector<SlotMachineGroup*>, reels);
    FIELD(SpinLights*, spinLights);
    FIELD(Particles*, coins);
    FIELD(Label*, words);                    // on its sign, where the praise comes later
    FIELD(SoundGroup, leverSFX, spinSFX, doneSFX, coinsSFX);

    double _ticked = 0;

    void OnCreate() override {
        RewardedGameBase::OnCreate();
        for (auto* reel : reels) reel->onStep += [this] { Tick(); };
    }

    void ResetConfigs() override {
        std::vector<std::string> symbols;
        for (auto& reward : RewardedGameSettings::Instance()->rewards) {
            auto* worth = payTable->Part(int(symbols.size()));
            worth->Get<Icon>()->Become(reward.symbol);
            worth->Get<Label>()->Set(std::to_string(reward.Amount));
            symbols.push_back(reward.symbol);
        }
        for (auto* reel : reels) reel->Init(symbols);
        slotHandle->tilt = {};
    }

    void OnReady() override {
        spinLights->SetMode(LightMode::Random);
        words->SetAlpha(1);
    }

    // No faster than an ear can tell.
    void Tick() {
        if (Time::now - _ticked < 0.07) return;
        _ticked = Time::now;
        spinSFX.Play();
    }

    Task<> Gamble(int) override {
        auto& reward = GetRandomReward();
        Win(reward);
        leverSFX.Play();
        TiltTo(slotHandle, {180, 0}, 0.5f).SetEase(Ease::InOutSine).SetLoops(2, Loop::Yoyo);
        spinLights->SetMode(LightMode::Spin);
        co_await Seconds(0.35);

        std::vector<int> rows;
        for (size_t i = 0; i < reels.size(); ++i) rows.push_back(Random::Range(200, 400));
        std::sort(rows.begin(), rows.end()); // they stop from left to right
        std::vector<Task<>> spins;
        for (size_t i = 0; i < reels.size(); ++i) spins.push_back(Spin(reels[i], reward.symbol, rows[i]));
        co_await Together(spins);

        spinLights->SetMode(LightMode::Flash);
        coins->Play();
        coinsSFX.Play();
        co_await Seconds(0.8);
        co_await FadeTo(words, 0, 0.2f);
    }

    Task<> Spin(SlotMachineGroup* reel, std::string symbol, int rows) {
        co_await reel->Spin(symbol, rows, float(rows) * 0.02f);
        doneSFX.Play();
        PunchScale(reel->Middle(), {0.35f, 0.35f}, 0.7f, 4);
        PunchPlace(machine, {0, -0.06f}, 0.25f, 6);
    }
};
COMPONENT(SlotMachineLayout)
