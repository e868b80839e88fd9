// A ball falls through a field of pegs into the water. The ring that it meets brings its prize.
#include "game/minigames/RewardedGameBase.h"

class LuckyBallLayout : public RewardedGameBase {
    FIELD(Body*, ball);
    FIELD(SceneObject*, leftGate, rightGate);
    FIELD(std::vector<SceneObject*>, obstacles, rings);
    FIELD(std::vector<Label*>, amounts);     // on the rings
    FIELD(Particles*, splash);
    FIELD(float, pushes) = 3;                // a peg, to one side or the other, in units per second
    FIELD(float, water) = -1.75f;             // its height in the world
    FIELD(SoundGroup, doorSFX, dropSFX);
    FIELD(std::vector<SoundGroup>, hitSFX);  // one after the other

    struct Place { SceneObject* object; Vec2 at; };
    std::vector<Place> _places;              // of the ball and the rings
    std::vector<Reward> _rewards;

    void OnCreate() override {
        RewardedGameBase::OnCreate();
        _places = {{ball->object, ball->object->at}};
        for (auto* ring : rings) _places.push_back({ring, ring->at});
    }

    void OnReady() override {
        SetBall(false);                      // it waits
        for (auto& [object, at] : _places) {
            object->at = at;
            object->turn = 0;
            object->scale = {1, 1};
            object->Show();
        }
        leftGate->turn = rightGate->turn = 0;
        _rewards.clear();
        for (auto* amount : amounts) {
            _rewards.push_back(GetRandomReward());
            amount->Set("+" + std::to_string(_rewards.back().Amount));
        }
    }

    void SetBall(bool isOn) {
        ball->SetEnabled(isOn);
        ball->Get<Collider>()->SetEnabled(isOn);
    }

    size_t NearestRing() const {
        float x = ball->object->WorldAt().x;
        auto isNearer = [x](auto* a, auto* b) { return std::abs(a->WorldAt().x - x) < std::abs(b->WorldAt().x - x); };
        return size_t(std::min_element(rings.begin(), rings.end(), isNearer) - rings.begin());
    }

    Task<> Gamble(int) override {
        doorSFX.Play();
        TurnTo(leftGate, -100, 0.3f).SetEase(Ease::OutBounce);
        TurnTo(rightGate, 100, 0.3f).SetEase(Ease::OutBounce);
        SetBall(true);
        size_t ring = NearestRing();
        Win(_rewards[ring]);

        // A ball that lies still somewhere has to swim, too.
        auto left = obstacles;
        for (float rested = 0; ball->object->WorldAt().y > water && rested < 1;) {
            co_await NextPhysicsStep();
            rested = Length(ball->Speed()) < 0.05f ? rested + Time::STEP : 0;
            for (auto* peg : std::vector(left)) {
                if (!Touches(peg)) continue;
                std::erase(left, peg);
                Hit(peg, obstacles.size() - left.size());
            }
            if (std::exchange(ring, NearestRing()) != ring) Win(_rewards[ring]);
        }
        dropSFX.Play();
        splash->object->SetWorldAt(ball->object->WorldAt());
        splash->Play();
        ball->object->Hide();
        co_await Seconds(0.25);
        co_await FlyToCenter(rings[ring]);
    }

    bool Touches(SceneObject* peg) const {
        constexpr float NEAR = 0.03f;
        return Distance(peg->WorldAt(), ball->object->WorldAt()) < (peg->Get<Collider>()->circle + ball->Get<Collider>()->circle) / POINTS + NEAR;
    }

    // Each peg pushes the ball once, and rings a little higher than the one before.
    void Hit(SceneObject* peg, size_t number) {
        ball->SetTurnSpeed(0);
        ball->SetSpeed({Random::Range(0, 2) ? pushes : -pushes, ball->Speed().y});
        hitSFX[std::min(number, hitSFX.size()) - 1].Play();
        PunchScale(peg, {0.6f, 0.6f}, 0.4f, 3);
    }
};
COMPONENT(LuckyBallLayout)
