// Brings what other threads have to tell to the main thread, in the next frame and in order.
#pragma once
#include "engine/Engine.h"

namespace ThreadDispatcher {
inline void AddAction(std::function<void()> action) { Engine::Post(std::move(action)); }
}
