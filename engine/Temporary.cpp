// Stands in for parts of the engine that are still on their way; each definition gives way to the real one.
#include "engine/Engine.h"
#define SOON __attribute__((weak))
namespace Contacts { SOON void Step() {} SOON void Forget(const Component&) {} SOON void Unload(const Scene&) {} SOON void Swept(SceneObject&, Vec2) {} }
SOON void Physics::Step() {}
SOON void Physics::Unload(const Scene&) {}
namespace Input {
SOON Orientation orientation = Orientation::Upright; SOON Event<> onBack;
SOON void Deliver() {} SOON void Forget(const Component&) {} SOON void Unload(const Scene&) {}
}
