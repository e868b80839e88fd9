// A straw has one hole, not two.
#include "game/play/Level.h"

// Takes a number and answers with a little show: 1 wins and lets the beetle eat the doughnut, 2
// loses but first sends the beetle through the straw, and other numbers lose with words alone. The
// same crawl starts when something tagged CustomTag1 enters one of the ends. The isActive flag of
// the beetle is the lock between these shows.
class Level41 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(Dragger*, straw, beetle);
    FIELD(std::vector<TriggerEmitter*>, ends);
    FIELD(SceneObject*, doughnut);
    FIELD(SoundGroup, crawlSFX, popSFX, eatSFX);

    void OnCreate() override {
        numberSelector->onSubmit += [this](int number) {
            if (number == 1) {
                Show(doughnut);
                popSFX.Play();
                Say(doughnut, "Just like me!");
                Win(3.6f);
                Nibble();
            } else {
                Say(straw, number == 0 ? "Then how would you drink?" : number == 2 ? "Where does one end and the other begin?" : "I'm a straw, not a flute!");
                if (number == 2) CrawlThrough(ends[0], ends[1], "Same hole!");  // the proof
                // The crawl takes 0.2 + 1.2 + 0.3 = 1.7 s before the beetle speaks, so 2.2 leaves
                // half a second for its words.
                Fail(number == 2 ? 2.2f : 0);
            }
        };
        straw->onDragEnded += [this] {
            if (straw->isActive && straw->WayFromHome() > 0.1f) Say(straw, "Slurp! Did you count while I was moving?");
        };
        for (TriggerEmitter* end : ends)
            end->OnEnter("CustomTag1", [this, end] { CrawlThrough(end, ends[end == ends[0] ? 1 : 0]); });
    }

    // Another tunnel, and a better one.
    Task<> Nibble() {
        co_await Seconds(1.2f);
        beetle->CancelDrag();
        beetle->isActive = false;
        beetle->Get<Picture>()->order = 5;
        co_await MoveTo(beetle, doughnut->WorldAt(), 0.5f);
        Say(beetle, "A tasty tunnel!");
        // Sizes to reach, not amounts to take off: three quarters, half, nothing.
        for (float left : {0.75f, 0.5f, 0.0f}) {
            co_await Seconds(0.3f);
            eatSFX.Play();
            ScaleTo(doughnut, left, 0.15f);
            ScaleBy(beetle, {0.25f, 0.25f}, 0.15f);
        }
    }

    Task<> CrawlThrough(TriggerEmitter* in, TriggerEmitter* out, const char* words = "Nice tunnel!") {
        // On its way the beetle reaches the trigger of the far end, which calls this again for the
        // way back. The flag, cleared before the first wait, turns that call away.
        if (!beetle->isActive) co_return;
        for (Dragger* one : {beetle, straw}) {
            one->CancelDrag();
            one->isActive = false;
        }
        auto* drawing = beetle->Get<Picture>();
        Vec2 way = out->object->WorldAt() - in->object->WorldAt();
        beetle->object->turn = AngleOf(way) - 90;
        co_await MoveTo(beetle, in->object->WorldAt(), 0.2f);
        int order = std::exchange(drawing->order, -1);
        crawlSFX.Play();
        co_await MoveTo(beetle, out->object->WorldAt(), 1.2f);
        drawing->order = order;
        co_await MoveBy(beetle, way * 0.12f, 0.3f);
        Say(beetle, words);
        beetle->isActive = straw->isActive = true;
    }
};
