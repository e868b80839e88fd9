// What all puzzle tools share. A scene file adds one with a line: Dragger: {autoResetPositionOnRelease: yes}
#pragma once
#include "engine/Engine.h"

class ToolBase : public Component {
public:
    FIELD(bool, isActive) = true;            // off: hears nothing, though its area still takes presses

    // Brings along an area when the object has none: the box of what is seen of it.
    void OnAdded() override;

protected:
    virtual bool NeedsArea() const { return false; }
};

// Stands around an event that tells the level something, and remembers whether anything came of it that a player notices.
// Where nothing does, things answer by themselves; see Answers.h.
class Telling {
public:
    explicit Telling(const SceneObject* tool, const Collider* met = nullptr);  // met: what touched it; else a finger did
    ~Telling();
    Telling(const Telling&) = delete;
    static bool CameToSomething(const Scene& scene, double since);  // what a finger did
    static bool CameToSomething(const SceneObject& brought, double since);  // where it still lies

private:
    const SceneObject* _tool;
    const Collider* _met;
    long _before;
};

// A tool that a finger works on. It follows the finger that pressed it, and no other until that one is gone.
class PointerTool : public ToolBase {
public:
    // What this finger still does counts no more; the next press does.
    void WaitForNewPress() { _isWaiting = true; }

    // Whether one of them on this thing does something when it is pulled. What can only be tapped is tapped by a pull, too.
    static bool HearPulls(const SceneObject& thing);

    bool TakesPointer() const override { return true; }
    void OnPress(const Touch& touch) override;
    void OnHold(const Touch& touch) override;
    void OnRelease(const Touch& touch, bool isOverSameObject) override;
    void OnLetGo(const Touch& touch) override;

protected:
    static constexpr int NO_FINGER = -1;
    int _finger = NO_FINGER;
    bool _isWaiting = false;

    bool NeedsArea() const override { return true; }
    virtual bool HearsPulls() const { return true; }
    virtual void Pressed(const Touch&) {}
    virtual void Held(const Touch&) {}
    virtual void Released(const Touch&, bool /*isOverSameObject*/) {}
    virtual void LetGo() {}                  // hidden or removed while held: ends without a word
};
