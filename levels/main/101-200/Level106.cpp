// A slot machine that never pays. But cherries can be had elsewhere, and one that the machine shows itself counts, too.
#include "game/play/Level.h"

// The level is won as soon as _shown holds cherries for all three reels, whether put there by hand
// or by a spin. Dropped cherries go through Fill and pulls through Spin; both write _shown and
// then call Check. A hidden window marks a reel filled by hand, which later pulls and drops pass
// over. Since a pull never draws three cherries, at least one has to come from outside.
class Level106 : public MainLevelBase {
    FIELD(std::vector<Snapper*>, snappers);
    FIELD(std::vector<TriggerEmitter*>, windows);
    FIELD(Toucher*, slotArm);
    FIELD(SceneObject*, armPivot, prize, drink);
    FIELD(std::vector<SceneObject*>, owners);    // of the cherries that can be taken
    FIELD(CharacterAnimController*, tarvo);
    // Both run parallel to windows: items1[i] is the picture in view in reel i, items2[i] the one
    // that waits above it.
    FIELD(std::vector<Picture*>, items1, items2);
    FIELD(std::vector<PictureName>, sprites);
    FIELD(SoundGroup, jackpotSFX, plopSFX);

    // The first three are indexes into sprites, whose order has to match. TURNING equals none of
    // them, so a moving reel can't count as cherries.
    static constexpr int LEMON = 0, BELL = 1, CHERRIES = 2, TURNING = -1;
    std::array<int, 3> _shown = {LEMON, BELL, LEMON};
    int _pulls = 0;

    void OnCreate() override {
        for (TriggerEmitter* window : windows) window->waitsForDrop = true;  // not the first that it passes
        for (size_t who = 0; who < snappers.size(); ++who) {
            snappers[who]->onSnapped += [this, who](TriggerEmitter* reel) { Fill(reel, who); };
            snappers[who]->Get<Dragger>()->onDragEnded += [this, who] { TakeNextWindow(who); };
            snappers[who]->GetOrAdd<Toucher>()->onClick += [this, who] { Answer(owners[who], "poke"); };
        }
        slotArm->onPress += [this] { Pull(); };
    }

    void Fill(TriggerEmitter* reel, size_t who) {
        Hide(reel);
        AnswerLater(owners[who]);
        // The reel has to be one of windows, or i would point past the end of the lists.
        size_t i = size_t(std::find(windows.begin(), windows.end(), reel) - windows.begin());
        Hide(items1[i]);
        Hide(items2[i]);
        plopSFX.Play();
        _shown[i] = CHERRIES;
        Check();
    }

    // Dropped anywhere on the machine, also on a full window, it goes to the nearest free one.
    void TakeNextWindow(size_t who) {
        SceneObject* cherry = snappers[who]->object;
        // A full window counts as 100 away, so when all are full even the nearest fails the 3.2
        // limit below and the cherry stays where it is.
        auto distance = [&](TriggerEmitter* window) { return window->object->IsShown() ? Distance(window->object->WorldAt(), cherry->WorldAt()) : 100; };
        TriggerEmitter* next = *std::ranges::min_element(windows, {}, distance);
        if (distance(next) > 3.2f || std::abs(next->object->WorldAt().y - cherry->WorldAt().y) > 1.7f) return;
        cherry->Get<Dragger>()->isActive = false;
        MoveTo(cherry, next->object->WorldAt(), 0.15f);
        Fill(next, who);
    }

    void Check() {
        if (_shown != std::array{CHERRIES, CHERRIES, CHERRIES}) return;
        tarvo->PlayAnim("cheering");
        PayOut();
    }

    Task<> PayOut() {
        Win(5.8f);
        co_await Seconds(0.4f);
        jackpotSFX.Play();
        Show(prize);
        co_await JumpTo(prize, tarvo->object->WorldAt() + Vec2{0.75f, 0.3f}, 0.8f, 2, 0.9f);
        tarvo->PlayAnim("disappointed");
        Say(tarvo, "A lemon?!");
        co_await Seconds(1.1f);
        co_await JumpTo(prize, drink->WorldAt() + Vec2{0, 0.5f}, 1, 1, 0.7f);  // there is room where the cherry was
        plopSFX.Play();
        Juice::Bounce(drink);
        Say(drink, "Now I'm lemonade!");
        co_await Seconds(0.9f);
        prize->SetParent(drink);
        co_await JumpTo(drink, {tarvo->object->WorldAt().x + 1.05f, drink->WorldAt().y}, 0.4f, 1, 0.4f);
        tarvo->PlayAnim("disgusted");            // sour! And then …
        co_await Seconds(0.7f);
        tarvo->PlayAnim("cheering");
    }

    Task<> Pull() {
        slotArm->isActive = false;
        jackpotSFX.Play();
        std::vector<int> left = {0, 1, 2};
        auto draw = [&] { return left[size_t(Random::Range(0, int(left.size())))]; };
        std::array<int, 3> drawn{draw(), draw(), 0};
        // draw sees the shortened list: after 2 and 2 it holds 0 and 1, so the third is a lemon or
        // a bell.
        if (drawn[0] == drawn[1]) std::erase(left, drawn[0]);  // never three of a kind
        drawn[2] = draw();
        for (size_t i = 0; i < 3; ++i) Spin(i, drawn[i]);
        co_await TurnTo(armPivot, -45, 0.3f).SetLoops(2, Loop::Yoyo);
        // The arm takes 2 × 0.3 + 0.15 = 0.75 seconds, the slowest reel 0.2 + 0.5 = 0.7, so the
        // next pull finds no reel still turning.
        co_await Seconds(0.15f);                 // until all reels stand still
        slotArm->isActive = true;
        if (++_pulls % 3 == 0 && !IsOver) Say(tarvo, "So close!");
    }

    Task<> Spin(size_t reel, int drawn) {
        if (!windows[reel]->object->IsShown()) co_return;      // there are cherries in it, for good
        Picture *seen = items1[reel], *coming = items2[reel];
        PictureName symbol = sprites[size_t(drawn)];
        _shown[reel] = TURNING;
        coming->Become(symbol);
        co_await Seconds(Random::Range(0.0f, 0.2f));
        co_await Together(MoveLocalToY(coming, 0, 0.5f).SetEase(Ease::OutBack), MoveLocalToY(seen, -1.7f, 0.5f).SetEase(Ease::OutBack));
        seen->Become(symbol);
        // The pair returns to its starting places with the new symbol in view, so the next spin
        // can use the same roles.
        seen->object->at.y = 0;
        coming->object->at = {seen->object->at.x, 1.7f};
        // A cherry may have been dropped in while the reel turned; writing drawn now would erase
        // it from _shown.
        if (!windows[reel]->object->IsShown()) co_return;
        _shown[reel] = drawn;
        Check();
    }
};
