// Taps and drags wherever something is, without sense or plan, to find out whether anything breaks.
#pragma once
#include <random>

#include "engine/Object.h"

class RandomHand {
public:
    RandomHand(const Scene& scene, uint64_t seed) : _scene(scene), _chance(seed) {}
    ~RandomHand();
    void Frame();                            // call it before each Engine::Frame

private:
    float Between(float min, float max) { return std::uniform_real_distribution<float>(min, max)(_chance); }
    Vec2 SomePlace();

    const Scene& _scene;
    std::mt19937_64 _chance;                 // the game's own chance stays as it is
    struct Finger { bool isDown = false; Vec2 at, to; int framesLeft = 0; };
    Finger _fingers[2];
};
