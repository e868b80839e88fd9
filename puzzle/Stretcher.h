// Pictures that the finger makes longer or shorter by their drawn size; their ends keep their form.
#pragma once
#include "puzzle/ToolBase.h"

ENUM(ScaleType, Horizontal, Vertical)
ENUM(StretchType, Both, Horizontal, Vertical)

class Scaler : public PointerTool {
public:
    FIELD(ScaleType, type) = ScaleType::Horizontal;
    FIELD(Vec2, maxSize, minSize);           // of the drawn size, on the axis that changes
    FIELD(SceneObject*, attachedTransform) = nullptr;  // moves along with the size

protected:
    void Pressed(const Touch& touch) override { _lastPointer = touch.at; }
    void Held(const Touch& touch) override;

private:
    Vec2 _lastPointer;
};

class Stretcher : public PointerTool {
public:
    FIELD(StretchType, type) = StretchType::Both;
    FIELD(Vec2, maxSize, minSize);           // of the drawn size, on the axes that change
    FIELD(bool, reverseDirection) = false;   // grows to the left or downwards
    FIELD(std::vector<SceneObject*>, positionDependents);  // move by what it grows
    FIELD(std::vector<Picture*>, sizeDependents);  // grow by as much

    Event<> onPressed, onReleased;           // told even when it is off
    Event<Vec2> onStretch;                   // with the new size
    Vec2 Size;

    void OnCreate() override;
    void OnPress(const Touch& touch) override;
    void OnHold(const Touch& touch) override;

protected:
    void Pressed(const Touch& touch) override;
    void Held(const Touch& touch) override;
    void Released(const Touch&, bool) override { onReleased(); }

private:
    void Grow(Vec2 growth);
    void SetSize(Vec2 newSize);
    void GrowDependents(Vec2 growth);
    Picture* _picture = nullptr;
    Collider* _area = nullptr;
    Vec2 _areaShift;                         // from the picture's middle, as a share of its size
    Vec2 _lastPointer;
    float _apart = 0;                        // two fingers
};
