#include "puzzle/TriggerEmitter.h"

COMPONENT(TriggerEmitter)
