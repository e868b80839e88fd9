// A house at night. Whoever sleeps wants it dark, whoever doesn't wants light.
#include "levels/main/1-100/Level62.h"
