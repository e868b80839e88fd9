// A race that is decided by who is held back.
#include "game/play/Level.h"

class Level101 : public MainLevelBase {
    FIELD(Toucher*, goButton);
    FIELD(std::vector<ToucherMultiTouch*>, cars);
    FIELD(std::vector<SceneObject*>, targetPositions, medals, dust);
    FIELD(SoundGroup, carsSFX, yellowCarSFX, zoomSFX);

    static constexpr float START = -2.2f;
    bool _raceStarted = false, _wasHeld = false;
    std::array<float, 3> _speed = {0.9f, 1.0f, 0.8f};
    std::array<bool, 3> _touching{}, _finished{};
    std::vector<int> _winnerIndex;

    void OnCreate() override {
        for (size_t i = 0; i < 3; ++i) {
            cars[i]->onPress += [this, i] {
                _touching[i] = true;
                _wasHeld = _wasHeld || _raceStarted;
                if (_raceStarted && i == 0 && !_finished[i]) Say(cars[i], "Hey! Let go!");
            };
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

    // By a finger on him, or by one that he runs against. Between two lanes it stops both.
    bool IsHeld(size_t runner) const {
        Vec2 at = cars[runner]->object->WorldAt();
        return _touching[runner] || std::ranges::any_of(Input::Touches(), [at](const Touch& touch) {
            return std::abs(touch.at.x - at.x) < 0.5f && std::abs(touch.at.y - at.y) < 0.6f;
        });
    }

    // Whoever is pulled back comes along, as far as the start.
    void PullBack(size_t runner) {
        SceneObject* car = cars[runner]->object;
        Vec2 at = car->WorldAt();
        for (const Touch& touch : Input::Touches())
            if (_touching[runner] && std::abs(touch.startedAt.y - at.y) < 0.5f)
                car->SetWorldAt({std::clamp(touch.at.x + 0.5f, std::min(START, at.x), at.x), at.y});
    }

    void OnFrame() override {
        if (!_raceStarted || IsOver) return;
        for (size_t i = 0; i < 3; ++i) {
            bool isHeld = !_finished[i] && IsHeld(i);
            _wasHeld = _wasHeld || isHeld;
            dust[i]->SetShown(isHeld);           // he runs all the same
            dust[i]->SetWorldAt(cars[i]->object->WorldAt() + Vec2{-0.3f, -0.35f});
            if (isHeld) PullBack(i);
            if (_finished[i] || isHeld) continue;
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
        if (_winnerIndex == std::vector{2, 1, 0}) {
            LapOfHonour(cars[2]->object);
            return;
        }
        int first = _winnerIndex[0];
        Say(cars[size_t(first)], first == 2 ? "I'm first! But those two are mixed up."
                                 : _wasHeld ? "First! You have more than one finger, you know."
                                            : "First! Did anybody try to stop me?");
        Fail(0);
    }

    // She was only being polite.
    Task<> LapOfHonour(SceneObject* snail) {
        Win(3);
        float place = snail->WorldAt().x;
        co_await Seconds(0.3f);
        zoomSFX.Play();
        Show(dust[2]);
        co_await MoveToX(snail, 4, 0.4f).SetEase(Ease::InQuad);
        Hide(dust[2]);
        snail->SetWorldAt({-4, snail->WorldAt().y});
        co_await MoveToX(snail, place, 0.5f).SetEase(Ease::OutQuad);
        Say(snail, "Oh! Was I too fast?");
    }
};
