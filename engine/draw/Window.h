// The phone on the desktop: shows the game, and tells it what a hand does.
//
// Mouse: a finger. Wheel: scrolls, or else two fingers that spread or pinch where the mouse is. F: leaves a finger
// pressed there, or lifts it again. S: shakes the phone. Arrows: tilt it. Q and E: turn it to the left and to the right.
// Esc: back.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/Event.h"
#include "engine/draw/Pictures.h"

namespace Window {
// As high as this, in the shape of a screen of so many units. False, with a line in the log: there is no display.
bool Open(const std::string& title, int height = 960, Vec2 screen = {5.625f, 10});
void Run();                                      // until the player closes the window, or Close
void Close();
void Raise();                                    // before the player's other windows; from any thread
void Dissolve();                                 // what is seen now gives way, from the middle, to what comes next
void Frame(float seconds);                       // hears, moves and draws once, for who runs the clock himself
extern Event<bool> onPause;                      // true: put away or under a sheet, and time stands still; false: back again
void Pause(bool isPaused);                       // tells so, once when there are several reasons

extern Event<bool> onFocus;                      // false: another window has come to the front

bool Copy(const std::string& text);              // to the clipboard
// In the player's browser, or mail program for mailto:. False: there is none for it.
bool OpenAddress(const std::string& address);

// What the player sees now, [0, 0] in the middle. Needs no display. 96 pixels a unit make 540 × 960; a wide window shows up
// to 7.5 units.
Bitmap Photo(float pixelsPerUnit = 96, float width = 5.625f);
// Fits the game into a window so many times as high as wide, above the strip, and gives the height of the whole in units.
float Fit(float ratio);
Bitmap PhotoOfAll(float pixelsPerUnit, float ratio);  // of such a window, with the strip
// Pictures side by side, each with words below it.
Bitmap Sheet(const std::vector<std::pair<std::string, Bitmap>>& pictures, int columns);
}
