// Stands in for parts of the engine that are still on their way; each definition gives way to the real one.
#include "engine/Engine.h"
#define SOON __attribute__((weak))
namespace Contacts { SOON void Step() {} SOON void Forget(const Component&) {} SOON void Unload(const Scene&) {} SOON void Swept(SceneObject&, Vec2) {} }
SOON void Physics::Step() {}
SOON void Physics::Unload(const Scene&) {}
namespace Input {
SOON Orientation orientation = Orientation::Upright; SOON Event<> onBack; SOON bool isLocked = false;
SOON void Deliver() {} SOON void Forget(const Component&) {} SOON void Unload(const Scene&) {}
SOON const std::vector<Touch>& Touches() { static const std::vector<Touch> none; return none; }
SOON bool IsDown() { return false; }
SOON Vec2 At() { return {}; }
SOON Vec3 Acceleration() { return {0, -1, 0}; }
SOON SceneObject* TopmostAt(Vec2) { return nullptr; }
}
// What the program asks of the class Body when it starts.
SOON const char* s_bodyType[3] asm("_ZTI4Body") = {nullptr, "4Body"};
SOON const char* s_bodyTable[40] asm("_ZTV4Body") = {};
