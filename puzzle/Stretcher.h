// Pictures that the finger makes longer or shorter by their drawn size; their ends keep their form.
#pragma once
#include "puzzle/ToolBase.h"

ENUM(ScaleType, Horizontal, Vertical)
ENUM(StretchType, Both, Horizontal, Vertical)

class Scaler : public PointerTool {
public:
    ScaleType type = ScaleType::Horizontal;
    Vec2 maxSize, minSize;                     // of the drawn size, on the axis that changes
    SceneObject* attachedTransform = nullptr;  // moves along with the size
    MORE_FIELDS(ToolBase, type, maxSize, minSize, attachedTransform)

protected:
    void Pressed(const Touch& touch) override { _lastPointer = touch.at; }
    void Held(const Touch& touch) override;

private:
    Vec2 _lastPointer;
};

class Stretcher : public PointerTool {
public:
    StretchType type = StretchType::Both;
    Vec2 maxSize, minSize;                           // of the drawn size, on the axes that change
    bool reverseDirection = false;                   // grows to the left or downwards
    std::vector<SceneObject*> positionDependents;    // move by what it grows
    std::vector<Picture*> sizeDependents;            // grow by as much
    MORE_FIELDS(ToolBase, type, maxSize, minSize, reverseDirection, positionDependents, sizeDependents)

    Event<> onPressed, onReleased;           // told even when it is off
    Event<Vec2> onStretch;                   // with the new size
    Vec2 Size;

    void OnCreate() override;

protected:
    void Pressed(const Touch& touch) override;
    void Held(const Touch& touch) override;
    void Released(const Touch&, bool) override { onReleased(); }

private:
    void SetSize(Vec2 newSize);
    void GrowDependents(Vec2 growth);
    Picture* _picture = nullptr;
    Collider* _area = nullptr;
    Vec2 _areaShift;                         // from the picture's middle, as a share of its size
    Vec2 _lastPointer;
};
