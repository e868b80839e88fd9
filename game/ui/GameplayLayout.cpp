#include "game/ui/GameplayLayout.h"
