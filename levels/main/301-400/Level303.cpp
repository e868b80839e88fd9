// A mouse runs wherever the gates let it. Cats and a trap wait beside the way to the cheese, unless that is brought home.
#include "game/play/Level.h"

// Sends _mouse along numbered points and lets the open gates choose the way. Turn flips an entry
// of blockOpen, Go starts Run once, and Run asks After on each arrival, so a gate turned in the
// middle of a stretch still counts at the next fork. Touches decide the outcome: the trigger
// handler ignores open gates, calls Grow for CustomTag1 and fails on the rest.
class Level303 : public MainLevelBase {
    FIELD(float, speed) = 2;
    FIELD(Toucher*, _goBtn);
    FIELD(TriggerEmitter*, _mouse);
    FIELD(std::vector<SceneObject*>, points, cats, hideouts);
    FIELD(SceneObject*, cutlery, trap);
    FIELD(Dragger*, cheese);
    FIELD(std::vector<Toucher*>, blocks);
    FIELD(SoundGroup, _eatSFX, _happySFX, _popSFX);

    std::vector<bool> blockOpen;
    Task<> _run;

    void OnStart() override {
        // Sized by points and not by blocks, as After reads fixed numbers up to 8. Slots in blocks
        // may be empty; they keep the numbering intact, and their entries stay false, which means
        // shut.
        blockOpen.assign(points.size(), false);
        for (size_t i = 0; i < blocks.size(); ++i)
            if (blocks[i]) blocks[i]->onPress += [this, i] { Turn(i); };
        cheese->onDragEnded += [this] {
            // Near these places the drop needs no remark from the mouse; anywhere else, 0.9 or
            // more from all four, it complains.
            const std::array answered{cheese->InitialPosition, _mouse->object->WorldAt(), cats[0]->WorldAt(), cats[1]->WorldAt()};
            bool isAnswered = std::ranges::any_of(answered, [this](Vec2 place) { return Distance(cheese->object->WorldAt(), place) < 0.9f; });
            if (!IsOver && !isAnswered) Say(_mouse, "Closer! I'm in bed already.");
        };
        _goBtn->onClick += [this] { Go(); };
        _mouse->Get<Swiper>()->onSwiped += [this] {  // off with you, once something is open
            if (std::ranges::find(blockOpen, true) != blockOpen.end()) Go();
            else Answer(_mouse, "poke");
        };
        _mouse->onTriggerEnter2D += [this](Collider& what) {
            if (IsOver || IsOpenGate(what.object)) return;
            // Cancelling keeps Run from choosing another point, and the kill ends the move under
            // way. Grow moves the mouse itself and needs both.
            _run.Cancel();
            Tweens::Kill(_mouse);                // not a step further
            if (!what.HasTag("CustomTag1")) {
                what.Get<Toucher>() ? Say(_mouse, "Ouch! Who shut that?") : Answer(what.object, "_mouse");
                // A Toucher marks a shut gate. Whatever else was hit gives its own answer, and
                // gets the cutlery beside it unless it is tagged Object2.
                if (!what.HasTag("Object2") && !what.Get<Toucher>()) {
                    cutlery->SetWorldAt(what.object->WorldAt() + Vec2{0.6f, 0.1f});
                    Show(cutlery);
                }
                return Fail(0);
            }
            _eatSFX.Play();
            Hide(what.object);
            Grow();
        };
    }

    void Go() {
        // The button's isActive doubles as the mark that the run hasn't started. Grow reads it
        // later to tell whether the cheese came to the mouse or the mouse to the cheese.
        if (IsOver || !std::exchange(_goBtn->isActive, false)) return;
        _happySFX.Play();
        _run = Run();
    }

    // It was a lot of cheese.
    Task<> Grow() {
        Win(3.6f);
        for (Toucher* gate : blocks)
            if (gate) Hide(gate);
        Hide(trap);
        MoveTo(_mouse, {0.9f, -1.3f}, 0.8f);
        co_await ScaleTo(_mouse, 4, 0.8f).SetEase(Ease::OutBack);
        Say(_mouse, _goBtn->isActive ? "Home delivery! Hello, little cats!" : "Hello, little cats!");
        co_await Seconds(0.8f);
        Say(cats[1], "S… squeak?");
        co_await Seconds(0.9f);
        _happySFX.Play();
        for (size_t i = 0; i < cats.size(); ++i) {   // they hide, but want to see it
            cats[i]->Get<Picture>()->order = -4;
            JumpTo(cats[i], hideouts[i]->WorldAt() + Vec2{0, 0.25f}, 0.4f, 3, 0.8f);
        }
    }

    void Turn(size_t i) {
        _popSFX.Play();
        bool isOpen = blockOpen[i] = !blockOpen[i];
        bool isUpright = blocks[i]->object->tag == "Object";
        FadeTreeTo(blocks[i], isOpen ? 0.35f : 1, 0.3f);
        // Either kind turns by 90 degrees: upright ones from 0 to 90 when opened, the others from
        // -90 to 0.
        TurnTo(blocks[i], isUpright ? (isOpen ? 90 : 0) : (isOpen ? 0 : -90), 0.5f);
    }

    bool IsOpenGate(SceneObject* what) const {
        for (size_t i = 0; i < blocks.size(); ++i)
            if (blocks[i] && blocks[i]->object == what) return blockOpen[i];
        // Whatever isn't a gate counts as not open, so the trigger handler goes on to treat it as
        // a hit.
        return false;
    }

    // The forks are 1, 5 and 10. With all gates shut the way is 1, 8, 5, 9, 10, 11, 12, 13, 14, 7;
    // with 0, 1 and 3 open it is 1, 2, 3, 4, 5, 6, 7. Each way ends at 7, where Run stops, and a
    // new case has to keep it so.
    size_t After(size_t point) const {
        switch (point) {
            case 1: return blockOpen[0] && blockOpen[1] ? 2 : 8;
            case 5: return blockOpen[3] ? 6 : 9;
            case 8: return 5;
            case 10: return blockOpen[8] ? 14 : 11;
            case 2: case 3: case 4: case 6: case 9: case 11: case 12: case 13: return point + 1;
            default: return 7;
        }
    }

    Task<> Run() {
        for (size_t point = 1;; point = After(point)) {
            // Speed based, so long and short stretches are run at the same pace. points needs at
            // least 15 entries, since After can return 14.
            co_await MoveTo(_mouse, points[point]->WorldAt(), speed).SetSpeedBased().SetEase(Ease::Linear);
            if (point == 7) co_return;
        }
    }
};
