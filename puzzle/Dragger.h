// Things that the finger moves, and what goes along with them.
#pragma once
#include "puzzle/ToolBase.h"

ENUM(DragType, Horizontal, Vertical, Both)
ENUM(Space, World, Local)
ENUM(WhenLetGo, Home, Fall, Stay)                // slides back to where it was taken from, falls to the ground, or hangs there

class Dragger : public PointerTool {
public:
    FIELD(DragType, dragType) = DragType::Both;
    FIELD(bool, isBoundDrag) = true;         // its middle stays inside …
    FIELD(Collider*, dragBoundsCollider) = nullptr;  // … this area, or the scene's PageDragBounds, or the free play area
    // What becomes of it when a finger lets go, unless the level takes it. Not said: it goes home; what moves one way only, or
    // as a solid body, stays. On its way it passes everything, and meets what lies where it ends.
    FIELD(std::optional<WhenLetGo>, letGo);
    FIELD(bool, autoResetPositionOnRelease) = false;  // always slides to InitialPosition when released
    FIELD(Space, autoResetSpace) = Space::World;  // Local: home moves with the parent
    FIELD(float, autoResetDuration) = 0.5f;
    FIELD(bool, moveFrontOnDrag) = false;
    FIELD(float, moveFrontZ) = -9;
    FIELD(bool, useFingerOffset) = false;    // held above the finger, so that it can be seen
    FIELD(bool, comes) = true;               // to somebody who can't be moved and is pulled to it
    FIELD(bool, playPickUpSound) = true;
    FIELD(bool, playResetSlideSound) = true;
    FIELD(bool, useRigidbody2D) = false;     // pushes and is stopped, as a solid body

    Event<> onDragStarted, onDrag, onDragEnded, onPositionReset;
    Event<> onLetGo;                         // hidden or removed in the middle of a drag, for what goes along with it

    bool IsDragging = false;
    Vec2 InitialPosition;                    // its home
    float WayFromHome() const { return Distance(Here(), InitialPosition); }  // next to nothing after a mere tap

    void UpdateAutoResetPosition();          // home is where it is now
    void UpdateAutoResetPosition(Vec2 home);
    // Bounds are measured once; measures them again, or takes others. An area that is used as bounds does nothing else.
    void UpdateDragBounds(Collider* newDragBoundsCollider = nullptr);
    void ResetPosition();                    // slides home
    void CancelDrag(bool canResetPosition = false);  // only while it is active: switch it off afterwards

    void OnCreate() override;

protected:
    void Pressed(const Touch& touch) override;
    void Held(const Touch& touch) override;
    void Released(const Touch& touch, bool isOverSameObject) override;
    void LetGo() override;

private:
    friend class Snapper;
    void EndDrag(bool canResetPosition);
    Task<> Settle(Vec2 droppedAt, SceneObject* parent);
    void GoBack();
    void Fall(const Rect& from);
    void Travel(Tween way);
    void MoveTo(Vec2 target);
    Vec2 Reduced(Vec2 pointer) const;
    Vec2 Here() const { return autoResetSpace == Space::Local ? object->at : object->WorldAt(); }  // as its home is told
    float Depth() const { return autoResetSpace == Space::Local ? object->z : object->WorldZ(); }

    Rect _bounds;
    Vec2 _offset;                            // from the finger to the object
    float _initialDepth = 0;
    Tween _return;
    struct Rest { SceneObject* parent; Vec2 at; float z, foot; } _rest{};  // where it lay when it was taken
    double _takenAt = 0;
    bool _isTaken = false;                       // by whom it was nearly brought to
    bool _isWanted = false;                      // by a finger that came before it could be dragged
    Task<> _settling;
    Body* _body = nullptr;
};

// Can also be dragged by the things that lie on it and belong to it, such as a list by its buttons.
class DraggerMultiDrag : public Dragger {
public:
    bool IsReallyDragging = false;           // the finger has moved, so this is no tap

    void OnHold(const Touch& touch) override;
    void OnFrame() override;
    void OnHidden() override { LetGo(); }

protected:
    void Released(const Touch& touch, bool isOverSameObject) override;
    void LetGo() override;

private:
    bool _isHeldByPart = false;
};

// What goes along with the dragger of its object, and brings one.
class DraggerCompanion : public ToolBase {
public:
    void OnAdded() override { _dragger = GetOrAdd<Dragger>(); }

protected:
    Dragger* _dragger = nullptr;
};

// Brings a dragged thing and its parts to the front until it is let go, or back home.
class ChangeOrderInLayerWhenDragging : public DraggerCompanion {
public:
    FIELD(int, draggingSortingOrder) = 50;
    FIELD(Layer, draggingSortingLayer) = Layer::Default;

    void OnStart() override;
    void OnDestroy() override;

private:
    struct Element { Layer* layer; int* order; Layer defaultLayer; int defaultOrder; };
    std::vector<Element> _elements;
    Event<>::Id _started, _ended, _letGo;
    Event<>* _end = nullptr;
};

struct ShowHideEntry {
    FIELD(SceneObject*, obj) = nullptr;
    FIELD(bool, hideOnDragStarted) = true;
    FIELD(bool, showOnPositionReset) = true;
    FIELD(bool, showOnDragEnded) = false;
};

class ShowHideWhenDragging : public DraggerCompanion {
public:
    FIELD(std::vector<ShowHideEntry>, showHideEntries);

    void OnStart() override;

private:
    std::vector<bool> _wasShown;             // before the drag
};

class RotateWhenDragging : public DraggerCompanion {
public:
    FIELD(float, targetRotation) = 0;
    FIELD(float, rotateSpeed) = 180;         // degrees a second, or seconds
    FIELD(bool, isSpeedBased) = true;
    FIELD(Ease, rotateEase) = Ease::InOutSine;

    void OnStart() override;

private:
    void TurnTowards(float degrees);
    Tween _tween;
};
