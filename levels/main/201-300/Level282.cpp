// The life of an oak in six pictures that have got mixed up, and a squirrel that can't leave the first one alone.
#include "levels/SwapPlaces.h"

class Level282 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);
    FIELD(SceneObject*, squirrel, acorn, sprout);

    static constexpr std::array<size_t, 6> ORDER = {3, 2, 5, 4, 0, 1};
    static constexpr size_t ACORN = 3;
    SwapPlaces _pictures;
    Vec2 _firstPlace;
    bool _wasStolen = false;

    void OnStart() override {
        _firstPlace = items[0]->at;
        _pictures.Start(items, [this] { Look(); });
        items[ACORN]->Get<Dragger>()->onDragEnded += [this] {
            WaitAndDo(0.6f, [this] { Look(); });  // it may have been given back
        };
    }

    void Look() {
        if (IsOver) return;
        size_t slot = 0;
        while (slot < ORDER.size() && _pictures.ThingAt(slot) == ORDER[slot]) ++slot;
        if (slot == ORDER.size()) {
            if (Distance(items[ACORN]->at, _firstPlace) > 0.1f) return;  // the squirrel has it
            Win(2.6f);
            Plant();
        } else if (slot > 0 && !std::exchange(_wasStolen, true)) {
            Steal();
        } else {
            static const char* const WRONG[] = {
                "A chair? Who planted that?", "Fire already? Then the story is over!", "A sprout? From what?", "", "Planks don't grow on … oh.",
                "So big? I was away for ONE winter!"};
            if (slot != ACORN || ORDER[slot] != ACORN) Say(squirrel, WRONG[_pictures.ThingAt(slot)]);
        }
    }

    Task<> Plant() {                             // and so it goes on
        acorn->SetWorldAt(items[5]->WorldAt());
        Show(acorn);
        co_await MoveTo(acorn, squirrel->WorldAt() + Vec2{0.9f, -0.35f}, 0.6f).SetEase(Ease::InQuad);
        Say(squirrel, "And there's my next one!");
        co_await Seconds(0.7f);
        Hide(acorn);
        Show(sprout);
        ScaleTo(sprout, 0, 0.5f).From().SetEase(Ease::OutBack);
    }

    Task<> Steal() {
        Vec2 home = squirrel->WorldAt();
        co_await JumpTo(squirrel, _firstPlace + Vec2{0, -0.3f}, 0.5f, 2, 0.6f);
        auto* acorn = items[ACORN]->Get<Dragger>();
        if (!acorn->IsDragging && !IsOver && _pictures.SlotOf(ACORN) == 0) {
            Tweens::Kill(acorn);
            MoveTo(acorn, home + Vec2{0.8f, -0.1f}, 0.7f);
            Say(squirrel, "Mine!");
        }
        JumpTo(squirrel, home, 0.5f, 2, 0.7f);
    }
};
