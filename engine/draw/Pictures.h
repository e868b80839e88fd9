// The drawings behind the names of pictures: found, measured and turned into pixels.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/Math.h"

// Pixels with premultiplied alpha, 0xAARRGGBB, row by row from the top.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height)) {}
    void Save(const std::string& path) const;    // as PNG; throws std::runtime_error
};

// What one name stands for: a drawing, or one of its states, perhaps in other colours.
struct Drawing {
    std::string name, svg;
    std::vector<std::string> states;             // all that the drawing has
    Vec2 size;                                   // as it was drawn, in scene units
    float around = 0, ball = 0;                  // see Pictures::Around
};

namespace Pictures {
const Drawing* Find(const std::string& name);    // null when there is none
inline bool Exists(const std::string& name) { return Find(name); }
const Drawing& Get(const std::string& name);     // a question mark, and a line in the log, when there is none
// The same as if it were painted on something round that is turned so many degrees to the right: what is in the middle of a
// face looks there, and hair comes into view on the left. It keeps its outline. What is painted on a ball of this radius in
// its middle, like glasses, goes round it.
const Drawing& Around(const Drawing& drawing, float degrees, float ball = 0);
std::vector<std::string> Names();                // all that a scene file may say
// The whole drawing, stretched to so many pixels, with an empty frame around it.
Bitmap Paint(const Drawing& drawing, int width, int height, int frame = 0);
void LoadFonts();                                // our own faces, for texts and for letters in drawings
// Whether something is drawn there; [0, 0] is the lower left corner, [1, 1] the upper right one.
bool Covers(const Drawing& drawing, Vec2 place);
Rect SeenPart(const Drawing& drawing);           // what its empty edges leave, in the same measure
}
