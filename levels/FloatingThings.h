// Things that float about until a finger holds them. Their swing lies in a part, so that home stays where it is.
#pragma once
#include "game/play/Level.h"

inline void FloatUntilHeld(Dragger* thing) {
    for (auto* swing : thing->object->GetInParts<TweenAnimation>()) {
        thing->onDragStarted += [swing] { swing->Pause(); };
        thing->onPositionReset += [swing] { swing->Play(); };
    }
}
