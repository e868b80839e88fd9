#include "puzzle/ToolBase.h"

// The box of an object's own pictures and texts, or, when it has none, of its parts'. Fingers are thick: what they
// should hit is never small.
class OwnArea : public Collider {
    Vec2 _seen, _made;                       // the size of what is seen, and what became of it

    void OnCreate() override {
        if (box != Vec2{}) return;           // sized by code before it was first shown
        Rect seen = Seen();
        at = seen.Center();
        _seen = seen.Size();
        box = _made = BigEnough();
    }

    // The thing may have grown since, unless code has another size for its area.
    void OnFrame() override {
        if (box == _made) box = _made = BigEnough();
    }

    Vec2 BigEnough() const {
        constexpr float SMALLEST = 0.8f;
        Vec2 scale = object->WorldScale();
        if (!object->TakesPointer() || scale.x == 0 || scale.y == 0) return _seen;
        return {std::max(_seen.x, SMALLEST / scale.x), std::max(_seen.y, SMALLEST / scale.y)};
    }

    Rect Seen() const {
        if (auto* own = object->Get<Drawable>()) return own->SeenBounds();
        std::vector<Vec2> corners;
        for (auto* drawable : object->GetInParts<Drawable>()) {
            if (!drawable->object->IsShown()) continue;
            Affine inObject;
            for (auto* part = drawable->object; part != object; part = part->Parent()) inObject = part->Placement() * inObject;
            Rect bounds = drawable->SeenBounds();
            for (Vec2 corner : {bounds.min, bounds.max, Vec2{bounds.min.x, bounds.max.y}, Vec2{bounds.max.x, bounds.min.y}})
                corners.push_back(inObject * corner);
        }
        return corners.empty() ? Rect{} : Rect::Of(corners);
    }
};

void ToolBase::OnAdded() {
    if (NeedsArea() && !object->Get<Collider>()) object->Add<OwnArea>();
}

void PointerTool::OnPress(const Touch& touch) {
    if (_finger != NO_FINGER) return;
    _finger = touch.id;
    _isWaiting = false;
    Pressed(touch);
}

void PointerTool::OnHold(const Touch& touch) {
    if (touch.id == _finger && !_isWaiting) Held(touch);
}

void PointerTool::OnRelease(const Touch& touch, bool isOverSameObject) {
    if (touch.id != _finger) return;
    _finger = NO_FINGER;
    Released(touch, isOverSameObject);
}

void PointerTool::OnLetGo(const Touch& touch) {
    if (touch.id != _finger) return;
    _finger = NO_FINGER;
    LetGo();
}
