// A mummy has nothing to wear. The right cloth hangs on the wall, in rolls.
#include "game/play/Level.h"

// The level is won when the snapper finds its place, or when she is dragged over to it herself.
// Both ways end in Wrap, which starts the win and plays the closing scene, while GoShopping also
// answers for drops elsewhere.
class Level105 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, sadFace, happyFace, seat);
    FIELD(std::vector<SceneObject*>, clothes);
    FIELD(SoundGroup, popSFX, flushSFX);

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            Hide(snapper);
            Wrap();
        };
        snapper->Get<Dragger>()->onDragEnded += [this] {
            if (snapper->Get<Dragger>()->isActive) Say(sadFace, "Ooh, soft! For me?");
        };
        auto* walker = sadFace->Get<Dragger>();
        walker->onDragEnded += [this] { GoShopping(); };
        walker->onDrag += [this, walker] { if (IsAt(snapper)) walker->CancelDrag(); };  // she takes it in passing
    }

    bool IsAt(Thing thing) const { return Distance(sadFace->WorldAt(), thing->WorldAt()) < 1.6f; }

    // She may also fetch it herself.
    void GoShopping() {
        // Once the level is over, Wrap has already begun, and a late drop must not start it again.
        if (IsOver) return;
        if (IsAt(snapper)) {
            snapper->Get<Dragger>()->isActive = false;
            Hide(snapper);
            Wrap();
            return;
        }
        // The first cloth in list order within 1.6 is taken, not the nearest: of two at 1.5 and
        // 0.4, the one listed earlier answers.
        auto cloth = std::ranges::find_if(clothes, [this](SceneObject* one) { return IsAt(one); });
        Answer(sadFace, cloth == clothes.end() ? "poke" : (*cloth)->name);
    }

    Task<> Wrap() {
        // The steps up to the last line take 0.5 + 0.5 + 0.3 + 1.4 + 0.6 = 3.3 seconds, less than
        // the 5.2 given here.
        Win(5.2f);
        popSFX.Play();
        co_await TiltTo(sadFace, {0, 360}, 0.5f);
        ReplaceWith(sadFace, happyFace);
        co_await TiltTo(happyFace, {0, 360}, 0.5f);
        co_await Seconds(0.3f);
        flushSFX.Play();
        Say(happyFace, "Lovely! And now I have to go.");
        co_await Seconds(1.4f);
        co_await JumpTo(happyFace, seat->WorldAt() + Vec2{-0.35f, 0.15f}, 0.4f, 1, 0.6f);
        Say(happyFace, "No paper?! … Oh. I'm wearing it.");
    }
};
