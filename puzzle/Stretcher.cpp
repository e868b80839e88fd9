/*
 * Changes the drawn size of pictures by finger. Scaler does it along one axis, in world units, and
 * carries one attached object along. Stretcher takes a pull by one finger or a spread by two; both
 * end in Grow, which clamps the size and passes it to SetSize, and that updates the touch area and
 * the dependents before it stores Size.
 */
#include "puzzle/Stretcher.h"

COMPONENT(Scaler)
COMPONENT(Stretcher)

void Scaler::Held(const Touch& touch) {
    auto* picture = Get<Picture>();
    if (!isActive || touch.isOverInterface || !picture) return;
    Vec2 way = touch.at - _lastPointer, size = picture->Size(), newSize = size;
    _lastPointer = touch.at;
    if (type == ScaleType::Horizontal) newSize.x = std::clamp(size.x + way.x, minSize.x, maxSize.x);
    else newSize.y = std::clamp(size.y + way.y, minSize.y, maxSize.y);
    picture->SetSize(newSize);
    // Uses the growth left after clamping: at size 3.8 with a limit of 4, a pull of 0.5 moves the
    // attached object by 0.2.
    if (attachedTransform) attachedTransform->SetWorldAt(attachedTransform->WorldAt() + newSize - size);
}

void Stretcher::OnCreate() {
    _picture = Get<Picture>();
    if (!_picture) {
        Log::Error(object->name, ": a Stretcher needs a picture");
        return;
    }
    Size = _picture->Size();
    if (_picture->mode == DrawMode::Simple) _picture->mode = DrawMode::Sliced;
    if (auto* area = Get<Collider>(); area && area->box != Vec2{}) {
        _area = area;
        _areaShift = area->at - _picture->Bounds().Center();
        // Kept as a share so that the area moves in proportion: 1 off the middle of a picture 4
        // wide is 0.25, which gives 1.5 at a width of 6. A size of zero gives no shift instead of
        // a division by zero.
        _areaShift = {Size.x != 0 ? _areaShift.x / Size.x : 0, Size.y != 0 ? _areaShift.y / Size.y : 0};
    }
}

void Stretcher::OnPress(const Touch& touch) {
    // Zero means not measured yet, so the first spread of a new press only records the distance
    // and the picture doesn't jump.
    _apart = 0;
    PointerTool::OnPress(touch);
}

void Stretcher::OnHold(const Touch& touch) {
    PointerTool::OnHold(touch);
    auto& touches = Input::Touches();
    // The finger that pulls is left to Held; the spread is measured only on the call for another
    // touch, with exactly two on the screen.
    if (touch.id == _finger || _finger == NO_FINGER || touches.size() != 2 || !isActive || !_picture) return;
    float apart = Distance(touches[0].at, touches[1].at), before = std::exchange(_apart, apart);
    if (before > 0) Grow(Vec2{1, 1} * (apart - before) / object->WorldScale());  // spread by two, it gets longer, too
}

void Stretcher::Pressed(const Touch& touch) {
    _lastPointer = touch.at;
    onPressed();
}

void Stretcher::Held(const Touch& touch) {
    if (!isActive || touch.isOverInterface || !_picture) return;
    // In the object's own axes and units, so that it follows the finger whichever way it is turned and scaled.
    Vec2 way = object->World().Inverse().Direction(touch.at - _lastPointer);
    _lastPointer = touch.at;
    Grow(reverseDirection ? -way : way);
}

void Stretcher::Grow(Vec2 growth) {
    Vec2 newSize = _picture->Size();
    if (type != StretchType::Vertical) newSize.x = std::clamp(newSize.x + growth.x, minSize.x, maxSize.x);
    if (type != StretchType::Horizontal) newSize.y = std::clamp(newSize.y + growth.y, minSize.y, maxSize.y);
    SetSize(newSize);
    onStretch(newSize);
}

void Stretcher::SetSize(Vec2 newSize) {
    _picture->SetSize(newSize);
    if (_area) {
        if (type != StretchType::Vertical) _area->box.x = newSize.x;
        if (type != StretchType::Horizontal) _area->box.y = newSize.y;
        _area->at = _picture->Bounds().Center() + _areaShift * newSize;
    }
    // Must come before Size is overwritten, since the difference between the two is what the
    // dependents grow by.
    GrowDependents(newSize - Size);
    Size = newSize;
}

void Stretcher::GrowDependents(Vec2 growth) {
    Vec2 way = object->World().Direction(reverseDirection ? -growth : growth);  // of the edge that the finger pulls
    for (auto* dependent : positionDependents) dependent->SetWorldAt(dependent->WorldAt() + way);
    // Sizes are in each picture's own units: a growth of 2 at world scale 0.5 is 1 in the world,
    // and adds 4 to a dependent whose world scale is 0.25.
    Vec2 inWorld = growth * object->WorldScale();
    for (auto* dependent : sizeDependents) {
        Vec2 scale = dependent->object->WorldScale();
        if (scale.x > 0 && scale.y > 0) dependent->SetSize(dependent->Size() + Vec2{inWorld.x / scale.x, inWorld.y / scale.y});
    }
}
