#include "puzzle/ToolBase.h"

// The box of an object's own pictures and texts, or, when it has none, of its parts'. Fingers are thick: what they
// should hit is never small.
class OwnArea : public Collider {
    static constexpr float SMALLEST = 0.8f;

    void OnCreate() override {
        if (box != Vec2{}) return;           // sized by code before it was first shown
        Rect seen = Seen();
        at = seen.Center();
        box = seen.Size();
        for (auto& component : object->Components())
            if (component->TakesPointer()) box = NotTooSmall(box);
    }

    Vec2 NotTooSmall(Vec2 size) const {
        Vec2 scale = object->WorldScale();
        return {std::max(size.x, scale.x > 0 ? SMALLEST / scale.x : SMALLEST),
                std::max(size.y, scale.y > 0 ? SMALLEST / scale.y : SMALLEST)};
    }

    Rect Seen() const {
        if (auto* own = object->Get<Drawable>()) return own->SeenBounds();
        std::vector<Vec2> corners;
        Affine toLocal = object->World().Inverse();
        for (auto* drawable : object->GetInParts<Drawable>()) {
            if (!drawable->object->IsShown()) continue;
            Rect bounds = drawable->SeenBounds();
            Affine here = toLocal * drawable->object->World();
            for (Vec2 corner : {bounds.min, bounds.max, Vec2{bounds.min.x, bounds.max.y}, Vec2{bounds.max.x, bounds.min.y}})
                corners.push_back(here * corner);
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
