// Says what touches its area: other areas that enter, stay and leave, and solid bodies that bump into it.
#pragma once
#include "puzzle/ToolBase.h"

class TriggerEmitter : public ToolBase {
public:
    // What a finger only carries past doesn't count: it must be let go here, rest here for a moment or turn round, as one dips a brush.
    FIELD(bool, waitsForDrop) = true;

    Event<Collider&> onTriggerEnter2D, onTriggerStay2D, onTriggerExit2D;
    Event<const Collision&> onCollisionEnter2D, onCollisionStay2D, onCollisionExit2D;

    // Only what has this tag. The action takes the area that came, or nothing:
    //
    //     plate->OnEnter("CustomTag1", [this] { Win(0); });
    //     plate->OnEnter("CustomTag2", [this](Collider& fork) { Hide(&fork); });
    template <class Action> auto OnEnter(std::string tag, Action action) { return onTriggerEnter2D += With(std::move(tag), std::move(action)); }
    template <class Action> auto OnStay(std::string tag, Action action) { return onTriggerStay2D += With(std::move(tag), std::move(action)); }
    template <class Action> auto OnExit(std::string tag, Action action) { return onTriggerExit2D += With(std::move(tag), std::move(action)); }

    // The finger lets go of a thing: who waits for it hears of it now, while it is still where it was brought. Fingers are
    // thick: where nobody waits, what lies a bit beside counts as well. True: something came of that.
    static bool Dropped(const SceneObject& thing);

    void OnTriggerEnter2D(Collider& other) override;
    void OnTriggerStay2D(Collider& other) override;
    void OnTriggerExit2D(Collider& other) override;
    void OnCollisionEnter2D(const Collision& collision) override { if (isActive) onCollisionEnter2D(collision); }
    void OnCollisionStay2D(const Collision& collision) override { if (isActive) onCollisionStay2D(collision); }
    void OnCollisionExit2D(const Collision& collision) override { if (isActive) onCollisionExit2D(collision); }

protected:
    bool NeedsArea() const override { return true; }

private:
    struct Passing {
        Collider* area;
        Vec2 cameAt, at = cameAt, restsAt = cameAt;
        float way = 0, rested = 0;
        bool HasTurned() const { return way > 0.4f + 1.6f * Distance(cameAt, at); }
    };
    std::vector<Passing> _passing;               // carried here, and not told yet
    bool IsKind() const { return waitsForDrop && onTriggerStay2D.IsEmpty() && onTriggerExit2D.IsEmpty() && IsOn() && isActive; }
    void Tell(Event<Collider&>& event, Collider& other) {
        if (!isActive) return;
        Telling telling(object, &other);
        event(other);
    }
    template <class Action> static auto With(std::string tag, Action action) {
        return [tag = std::move(tag), action = std::move(action)](Collider& other) mutable {
            if (!other.HasTag(tag)) return;
            if constexpr (std::is_invocable_v<Action&, Collider&>) action(other);
            else action();
        };
    }
};
