// Two or three rooms side by side, joined by vents: what is dragged into one comes out of its neighbour.
#pragma once
#include "game/play/Level.h"

struct VentCap {
    FIELD(TriggerEmitter*, ventTE) = nullptr;
    FIELD(SceneObject*, ventTransform) = nullptr;  // its mouth
    int things = 0;                          // that have come out of it
};

class Vents : public MainLevelBase {
protected:
    FIELD(VentCap, page1RightVent, page2LeftVent, page2RightVent, page3LeftVent);
    FIELD(SoundGroup, ventSFX);

    void OpenVents() {
        Link(page1RightVent, page2LeftVent, 1);
        Link(page2RightVent, page3LeftVent, 1);
        Link(page2LeftVent, page1RightVent, -1);
        Link(page3LeftVent, page2RightVent, -1);
    }

private:
    void Link(VentCap& from, VentCap& to, float direction) {
        if (!from.ventTE) return;            // a smaller house
        from.ventTE->onTriggerEnter2D += [this, &from, &to, direction](Collider& thing) {
            auto* dragger = thing.Get<Dragger>();
            if (dragger && dragger->IsDragging) Send(dragger, from.ventTransform, to, direction);
        };
    }

    Task<> Send(Dragger* thing, SceneObject* in, VentCap& out, float direction) {
        Vec2 scale = thing->object->scale;
        thing->CancelDrag();
        thing->isActive = false;
        ventSFX.Play();
        MoveTo(thing, in->WorldAt(), 0.3f);
        co_await ScaleTo(thing, 0, 0.3f);
        thing->object->SetWorldAt(out.ventTransform->WorldAt());
        // Away from the vent, or it would be drawn in again, and side by side; the page may be turned meanwhile.
        MoveLocalBy(thing, {direction * (0.8f + 0.5f * float(out.things++ % 3)), -0.85f}, 0.3f);
        co_await ScaleTo(thing, scale, 0.3f);
        thing->UpdateAutoResetPosition();
        thing->isActive = true;
    }
};
