// Gives memory back to the machine. Scenes free what they hold when they are unloaded, so this is all that is left to do.
#pragma once
#include <malloc.h>

namespace MemoryCleaner {
inline void CleanUp() { malloc_trim(0); }
}
