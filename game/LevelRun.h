// One level played from its start by steps, with nobody watching. The screen around it is there too: its buttons can be
// pressed, and what is bought there leaves no trace.
#pragma once
#include <memory>
#include <optional>

#include "engine/Engine.h"
#include "engine/Store.h"
#include "engine/touch/Steps.h"
#include "game/play/Level.h"
#include "game/play/LevelFile.h"

class LevelRun {
public:
    LevelRun(const std::string& id, uint64_t seed, float screenHeight = 10);  // throws SceneError
    ~LevelRun();

    // Plays the steps, then lets the level go on until it ends or `patience` seconds pass without an end. Soon after the
    // start and after the steps the game is paused for a second, in which everything must stand still.
    void Play(const Node& steps, float patience);
    void PlayAtRandom(float seconds, uint64_t seed);
    void PlayOut();                              // what is still seen of the level when its result is known

    std::optional<LevelFinishStatus> result;
    bool isLastStepNeeded = true;                // or else all was decided before it
    std::string heard;                           // sounds and words, a line for each moment
    float Seconds() const { return float(scene->now); }
    Scene* scene = nullptr;

private:
    void Frame();
    void Listen();
    void Pause();
    std::string _said;
    Store::Trial _store;
    Event<LevelFinishStatus, Vec2>::Id _listening;
};
