/*
 * Works out how high a dropped thing comes to rest, from the highest picture top under its middle
 * and from a floor, if the scene has one.
 */
#include "puzzle/Ground.h"

COMPONENT(Ground)

float Ground::Below(const SceneObject& thing, const Rect& where, float before) {
    constexpr float DEEP = 0.4f;                 // what is let go a bit too low still lands on the table
    std::optional<float> highest, floor;
    for (auto& object : thing.scene->Objects()) {
        auto* ground = object->Get<Ground>();
        if (!ground || !ground->IsOn() || object->IsInside(&thing)) continue;
        if (ground->floor) {
            floor = object->ToWorld({0, *ground->floor}).y;
            continue;
        }
        Rect box = DrawnInWorld(*object);
        bool isBelow = where.Center().x > box.min.x && where.Center().x < box.max.x && box.max.y < where.min.y + DEEP;
        if (isBelow && box.max.y > highest.value_or(-1e6f)) highest = box.max.y;
    }
    // With a floor edge at -2, what stood at -1 gets -2.2, and what stood at -3 gets -3 again.
    float ground = floor && before > *floor ? *floor - 0.2f : before;
    if (!highest) return std::min(where.min.y, ground);
    return floor ? std::max(*highest, ground) : *highest;
}
