/*
 * Works out angles, facings and weighted chance. A facing is a pair, the tilt about the y axis (0
 * or 180) and the turn: Facing computes it and SetFacing writes it, for both Face and LookAt2D.
 */
#include "engine/Extensions.h"

float ClampAngle0360(float angle) {
    if (angle >= 0 && angle <= 360) return angle;
    float rest = std::fmod(angle, 360.0f);
    // Full turns keep their side: 720 becomes 360, -720 becomes 0.
    if (rest == 0) return angle > 0 ? 360 : 0;
    return rest < 0 ? rest + 360 : rest;
}
float GetAngle(Vec2 v) {
    float angle = AngleOf(v);
    // A tiny negative angle plus 360 can round to 360 itself, which fmod brings to 0.
    return angle < 0 ? std::fmod(angle + 360, 360.0f) : angle;
}
int RoundToInt(double value) { return int(std::nearbyint(value)); }

void SetX(Thing thing, float x) { thing->SetWorldAt({x, thing->WorldAt().y}); }

static Vec2 Facing(Vec2 direction, bool isLookingRight) {
    float angle = AngleOf(direction);
    // Leftwards at 135 degrees gives tilt 180 and turn 45.
    return isLookingRight ? Vec2{0, angle} : Vec2{180, 180 - angle};
}
static void SetFacing(Thing thing, Vec2 facing) {
    thing->tilt = {0, facing.x};
    thing->turn = facing.y;
}
void Face(Thing thing, Vec2 direction) {
    bool isUpright = std::abs(direction.x) < 0.01f * Length(direction);  // straight up or down it keeps its side
    SetFacing(thing, Facing(direction, isUpright ? thing->tilt.y == 0 : direction.x >= 0));
}
Vec2 LookAt2D(Thing thing, Vec2 targetPosition, bool& isLookingRight, bool setRotation) {
    Vec2 direction = targetPosition - thing->WorldAt();
    if (thing->Parent()) direction = thing->Parent()->World().Inverse().Direction(direction);
    isLookingRight = direction.x >= 0;
    Vec2 facing = Facing(direction, isLookingRight);
    if (setRotation) SetFacing(thing, facing);
    return facing;
}

int PickRandomIndexWithProbability(const std::vector<float>& weights) {
    float total = 0;
    for (float weight : weights) total += weight;
    if (total == 0) return Random::Range(0, int(weights.size()));
    // With weights 0, 1, 3 and a random 0.5 the threshold is 2; the sums run 1, 4, so index 2 is
    // picked. Should rounding leave the threshold above the sum, the last weighted one stays
    // picked.
    double threshold = double(total) * Random::Value(), sum = 0;
    int picked = 0;
    for (size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] == 0) continue;           // never drawn, not even by the lowest number
        picked = int(i);
        if (threshold <= (sum += weights[i])) break;
    }
    return picked;
}

void PlayOneShotRandom(const std::vector<SoundGroup>& sounds, float volumeScale) {
    if (!sounds.empty()) Audio::Play(Random::Pick(sounds).name, 0, volumeScale);
}
