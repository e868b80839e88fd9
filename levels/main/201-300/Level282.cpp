// The life of an oak in six pictures that have got mixed up, and a squirrel that can't leave the first one alone.
#include "levels/SwapPlaces.h"

// Lets the player swap six pictures until each slot holds the one ORDER names, and judges the row
// in Look. SwapPlaces keeps track of which picture belongs to which slot, while the squirrel moves
// the acorn picture on the screen only, so Look checks both the order and where the acorn really
// lies. A first slot that is right brings on Steal once, a complete row with a distant acorn
// brings on GiveBack, and both being right ends in LiveThrough.
class Level282 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);
    FIELD(SceneObject*, squirrel, sprout);
    FIELD(std::vector<Picture*>, arrows);
    FIELD(SoundGroup, hotSFX);

    static constexpr std::array<size_t, 6> ORDER = {3, 2, 5, 4, 0, 1};
    static constexpr size_t ACORN = 3;
    SwapPlaces _pictures;
    Vec2 _firstPlace;
    bool _wasStolen = false, _isStealing = false;
    std::array<bool, 6> _isTold{};               // what is wrong with each picture

    void OnStart() override {
        _firstPlace = items[0]->at;
        _pictures.Start(items, [this] { Look(); });
        for (SceneObject* picture : items) picture->Get<Dragger>()->onDragEnded += [this, picture] {
            if (Distance(picture->WorldAt(), squirrel->WorldAt()) < 0.9f) Answer(squirrel, picture->name);
        };
        items[ACORN]->Get<Dragger>()->onDragEnded += [this] {
            WaitAndDo(0.6f, [this] {             // it may have been given back
                if (_pictures.SlotOf(ACORN) == 0) Look();
            });
        };
    }

    void Look() {
        if (IsOver) return;
        for (size_t i = 0; i < arrows.size(); ++i) {
            // Arrows 0 and 1 stand for the slot pairs 0-1 and 1-2, arrows 2 and 3 for 3-4 and 4-5.
            // A fifth arrow would read ORDER[6], past the end.
            size_t left = i < 2 ? i : i + 1;     // the third picture's arrow would lead round the corner
            bool isRight = _pictures.ThingAt(left) == ORDER[left] && _pictures.ThingAt(left + 1) == ORDER[left + 1];
            arrows[i]->color = Color::Hex(isRight ? 0x3ECF8E : 0xD9B98A);
        }
        // Stops at the first wrong slot, or at 6 when all are right. With 3, 2, 4, 5, 0, 1 it
        // stops at slot 2, where picture 4 lies, and the remark is the one about planks.
        size_t slot = 0;
        while (slot < ORDER.size() && _pictures.ThingAt(slot) == ORDER[slot]) ++slot;
        if (slot == ORDER.size()) {
            if (Distance(items[ACORN]->at, _firstPlace) > 1) return GiveBack();
            if (Distance(items[ACORN]->at, _firstPlace) > 0.1f) return;  // on its way
            Win(5);
            LiveThrough();
        } else if (slot > 0 && !std::exchange(_wasStolen, true)) {
            Steal();
        } else if (!_isStealing) {
            // Indexed by picture, not by slot. The acorn's entry is never picked: if slot 0 is
            // wrong something else lies there, and if it is right the acorn isn't in a later one.
            static const char* const WRONG[] = {
                "A chair? Who planted that?", "Fire already? Then the story is over!", "A sprout? From what?", "", "Planks don't grow on … oh.",
                "So big? I was away for ONE winter!"};
            size_t thing = _pictures.ThingAt(slot);
            if (!std::exchange(_isTold[thing], true)) Say(squirrel, WRONG[thing]);
        }
    }

    void GiveBack() {
        Answer(squirrel, "items4");
        WaitAndDo(1.8f, [this] {
            auto* acorn = items[ACORN]->Get<Dragger>();
            // Much can happen in 1.8 seconds: the acorn may be in the player's hand or swapped
            // into another slot.
            if (IsOver || acorn->IsDragging || _pictures.SlotOf(ACORN) != 0) return;
            MoveTo(acorn, _firstPlace, 0.6f);
            WaitAndDo(0.7f, [this] { Look(); });
        });
    }

    // The same story, told by somebody who lived in it.
    Task<> LiveThrough() {
        _pictures.Stop();
        Vec2 home = squirrel->WorldAt();
        squirrel->Get<Picture>()->order = 7;
        static const std::pair<const char*, float> PAGES[] = {{"My house!", 0.9f}, {"Who sawed my house?!", 1.1f}, {"", 0.4f}, {"HOT! HOT! HOT!", 0.1f}};
        for (size_t i = 0; i < std::size(PAGES); ++i) {
            // Pages 0 to 3 land on slots 2 to 5, so a fifth page would run past the end of ORDER.
            co_await JumpTo(squirrel, items[ORDER[i + 2]]->WorldAt() + Vec2{0, 0.35f}, 0.4f, 1, 0.3f);
            if (*PAGES[i].first) Say(squirrel, PAGES[i].first);
            co_await Seconds(PAGES[i].second);
        }
        hotSFX.Play();
        co_await JumpTo(squirrel, home, 1.2f, 1, 0.6f);
        Show(sprout);                            // and so it goes on
        ScaleTo(sprout, 0, 0.5f).From().SetEase(Ease::OutBack);
    }

    Task<> Steal() {
        _isStealing = true;
        Vec2 home = squirrel->WorldAt();
        co_await JumpTo(squirrel, _firstPlace + Vec2{0, -0.3f}, 0.5f, 2, 0.6f);
        auto* acorn = items[ACORN]->Get<Dragger>();
        // Asked only after the jump, because the player may have taken or swapped the acorn
        // meanwhile. The theft leaves its slot at 0.
        if (!acorn->IsDragging && !IsOver && _pictures.SlotOf(ACORN) == 0) {
            Tweens::Kill(acorn);
            MoveTo(acorn, home + Vec2{0.8f, -0.1f}, 0.7f);
            Say(squirrel, "Mine!");
        }
        co_await JumpTo(squirrel, home, 0.5f, 2, 0.7f);
        _isStealing = false;
    }
};
