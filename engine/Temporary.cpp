// Stands in for parts of the engine that are still on their way; each definition gives way to the real one.
#include "engine/Engine.h"
#define SOON __attribute__((weak))
SOON void Physics::Step() {}
SOON void Physics::Unload(const Scene&) {}
// What the program asks of the class Body when it starts.
SOON const char* s_bodyType[3] asm("_ZTI4Body") = {nullptr, "4Body"};
SOON const char* s_bodyTable[40] asm("_ZTV4Body") = {};
