// Fingers and what else a phone feels. The window, the desktop's stand-ins and the played steps all come in here.
#pragma once
#include "engine/Event.h"
#include "engine/Object.h"

ENUM(TouchPhase, Began, Moved, Resting, Ended)
ENUM(Orientation, Upright = 1, UpsideDown = 2, Left = 3, Right = 4)  // how the phone is held; the picture stays upright

struct Touch {
    int id = 0;
    Vec2 at;                                 // world units, [0, 0] in the middle of the screen
    Vec2 startedAt;
    TouchPhase phase = TouchPhase::Began;
    bool isOverInterface = false;            // a button or panel lies there, over what it holds
};

namespace Input {
// What is there now.
const std::vector<Touch>& Touches();         // in the order in which they came
bool IsDown();                               // any finger
Vec2 At();                                   // the first finger, or the mouse; the last place when there is none
bool IsAt(Thing what, float reach);          // that place is so near its middle: who can't be moved was pulled there
bool IsOverInterface();                      // of the first finger or the mouse
Vec3 Acceleration();                         // in g; (0, -1, 0) lying still upright
bool IsTilted(float steep = 0.4f);           // the phone is turned, or leans to a side by so many g
extern Orientation orientation;
extern Event<> onBack;                       // the back key, unless a sheet lies over the game
extern bool isLocked;                        // presses are swallowed while it is true

// What comes in. Places are world units.
void Press(int id, Vec2 at);
void Move(int id, Vec2 at);
void Release(int id);
void Hover(Vec2 at);                         // a mouse without a pressed button
void Back();
void Accelerate(Vec3 g);
// Turned by the quarter, and tilted by degrees to its right side and away from the player.
void HoldPhone(Orientation how, float right = 0, float away = 0);
void Shake(float seconds = 0.5f);            // swings the acceleration strongly for a while

// A thing that has just taken the place of the one that was pressed gets the same press, so that one drag is enough. False: no finger is free.
bool HandOver(SceneObject& to);

// The finger lets go of what it holds, and presses this instead.
void SlideTo(SceneObject& to, const Touch& touch);

// Brings the touches to the objects under them; called once per frame.
void Deliver();
void Forget(Component& component);           // hidden or removed while held: lets go
void Unload(const Scene& scene);
void Reset();                                // no fingers, and the phone held upright
// The object whose pointer tools get a press here, or null.
SceneObject* TopmostAt(Vec2 at);
SceneObject* PressedAt(Vec2 at);             // the same, or what the finger only just misses
// Whom `find` finds there, or else a bit beside: fingers are thick. Buttons have room of their own around them.
SceneObject* Near(Vec2 at, const std::function<SceneObject*(Vec2)>& find, float reach = 0.2f);
}
