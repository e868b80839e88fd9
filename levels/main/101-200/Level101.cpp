// A race that is decided by who is held back.
#include "game/play/Level.h"

class Level101 : public MainLevelBase {
    FIELD(Toucher*, goButton);
    FIELD(std::vector<ToucherMultiTouch*>, cars);
    FIELD(std::vector<SceneObject*>, targetPositions, medals);
    FIELD(SoundGroup, carsSFX, yellowCarSFX);

    bool _raceStarted = false;
    std::array<float, 3> _speed = {0.9f, 1.0f, 0.8f};
    std::array<bool, 3> _touching{}, _finished{};
    std::vector<int> _winnerIndex;

    void OnCreate() override {
        for (size_t i = 0; i < 3; ++i) {
            cars[i]->onPress += [this, i] { _touching[i] = true; };
            cars[i]->onRelease += [this, i] {
                _touching[i] = false;
                if (i == 0 && _winnerIndex.size() == 2) yellowCarSFX.Play();
            };
        }
        goButton->onClick += [this] {
            if (std::exchange(_raceStarted, true)) return;
            goButton->isActive = false;
            carsSFX.Play();
        };
    }

    void OnFrame() override {
        if (!_raceStarted || IsOver) return;
        for (size_t i = 0; i < 3; ++i) {
            if (_finished[i] || _touching[i]) continue;
            SceneObject* car = cars[i]->object;
            car->SetWorldAt(car->WorldAt() + Vec2{_speed[i] * Time::delta, 0});
            if (car->WorldAt().x < targetPositions[i]->WorldAt().x) continue;
            _finished[i] = true;
            SceneObject* medal = medals[_winnerIndex.size()];
            medal->SetWorldAt(car->WorldAt() + Vec2{-0.9f, 0});
            Show(medal);
            _winnerIndex.push_back(int(i));
        }
        if (_winnerIndex.size() < 3) return;
        yellowCarSFX.StopAll();
        _winnerIndex == std::vector{2, 1, 0} ? Win(0) : Fail(0);
    }
};
