// Says what touches its area: other areas that enter, stay and leave, and solid bodies that bump into it.
#pragma once
#include "puzzle/ToolBase.h"

class TriggerEmitter : public ToolBase {
public:
    Event<Collider&> onTriggerEnter2D, onTriggerStay2D, onTriggerExit2D;
    Event<const Collision&> onCollisionEnter2D, onCollisionStay2D, onCollisionExit2D;

    void OnTriggerEnter2D(Collider& other) override { if (isActive) onTriggerEnter2D(other); }
    void OnTriggerStay2D(Collider& other) override { if (isActive) onTriggerStay2D(other); }
    void OnTriggerExit2D(Collider& other) override { if (isActive) onTriggerExit2D(other); }
    void OnCollisionEnter2D(const Collision& collision) override { if (isActive) onCollisionEnter2D(collision); }
    void OnCollisionStay2D(const Collision& collision) override { if (isActive) onCollisionStay2D(collision); }
    void OnCollisionExit2D(const Collision& collision) override { if (isActive) onCollisionExit2D(collision); }

protected:
    bool NeedsArea() const override { return true; }
};
