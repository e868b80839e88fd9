// What things fall on when a finger lets go of them: the floor of a background, a table, a shelf.
#pragma once
#include "puzzle/ToolBase.h"

class Ground : public Component {
public:
    // How high the far edge of a floor lies, from the object's place. What stood on it stands as near as before, and what
    // comes from a shelf lands at its edge. When nothing is said, things land on top of the picture.
    FIELD(std::optional<float>, floor);

    // Where a thing comes to rest that is let go here, as wide as it is, and stood at this height before.
    static float Below(const SceneObject& thing, const Rect& where, float before);
};
