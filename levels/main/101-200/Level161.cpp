// Three stages of a hen that change places until they stand in order.
#include "levels/TapPair.h"

class Level161 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, items, signs);
    FIELD(SceneObject*, dinosaur);
    FIELD(SoundGroup, swishSFX, crackSFX, roarSFX);

    std::map<SceneObject*, size_t> poses;        // which place each of them holds
    std::vector<Vec2> positions;
    Vec2 _takenAt;
    TapPair<SceneObject*> _taps;

    void OnStart() override {
        for (size_t i = 0; i < signs.size(); ++i) signs[i]->onDragEnded += [this, i] { Call(i); };
        for (Dragger* item : items) {
            poses[item->object] = positions.size();
            positions.push_back(item->object->WorldAt());
            item->onDragStarted += [this, item] {
                Tweens::Kill(item);              // perhaps still on its way
                _takenAt = item->object->WorldAt();
            };
            item->onDragEnded += [this, item] {
                Distance(item->object->WorldAt(), _takenAt) < 0.7f ? Tap(item->object) : Aim(item->object);
                Vec2 place = positions[poses[item->object]];
                if (Distance(item->object->WorldAt(), place) > 0.05f) MoveTo(item, place, 0.5f);
            };
        }
    }

    size_t PlaceAt(float x) const {
        auto farness = [x](Vec2 place) { return std::abs(place.x - x); };
        return size_t(std::ranges::min_element(positions, {}, farness) - positions.begin());
    }

    SceneObject* HolderOf(size_t place) const {
        return std::ranges::find(poses, place, [](const auto& held) { return held.second; })->first;
    }

    // Who drops it on a number, or in the sky above a place, means that place; between two others it comes before the farther one.
    void Aim(SceneObject* dropped) {
        constexpr float NEXT = 0.75f, LAST = 2.85f;
        float way = dropped->WorldAt().x - positions[poses[dropped]].x;
        int steps = std::abs(way) < NEXT ? 0 : std::abs(way) < LAST ? 1 : 2;
        int place = std::clamp(int(poses[dropped]) + (way > 0 ? steps : -steps), 0, 2);
        if (SceneObject* holder = HolderOf(size_t(place)); holder != dropped) Exchange(dropped, holder);
    }

    // Two that are tapped quickly, one after the other, change places as well.
    void Tap(SceneObject* item) {
        auto first = _taps.Tap(item);
        if (first && !IsOver) Exchange(item, *first);
    }

    // Who gets a number comes to its place.
    void Call(size_t number) {
        SceneObject* called = HolderOf(PlaceAt(signs[number]->object->WorldAt().x));
        SceneObject* holder = HolderOf(number);
        if (IsOver || called == holder) return;
        Exchange(called, holder);
        MoveTo(called, positions[number], 0.5f);
    }

    Task<> Exchange(SceneObject* dragged, SceneObject* other) {
        std::swap(poses[dragged], poses[other]);
        swishSFX.Play();
        co_await MoveTo(other, positions[poses[other]], 0.5f);
        CheckWin();
    }

    void CheckWin() {
        if (IsOver) return;
        if (IsOrder(1, 2, 0)) Hatch();
        else if (IsOrder(2, 0, 1)) Wonder();
        else if (IsOrder(2, 1, 0)) Say(items[1], "Egg first, right! But I was a chick, too.");
        else if (IsOrder(0, 2, 1)) Answer(items[0], "poke");
        else if (IsOrder(1, 0, 2)) Say(items[1], "Backwards! I was a chick, too.");
    }

    bool IsOrder(size_t chick, size_t hen, size_t egg) {
        return poses[items[0]->object] == chick && poses[items[1]->object] == hen && poses[items[2]->object] == egg;
    }

    // The hen thinks it over, and goes to the end by herself.
    Task<> Wonder() {
        Say(items[1], "Me first! But where did I come from?");
        co_await Seconds(2.5f);
        bool isHeld = std::ranges::any_of(items, [](Dragger* item) { return item->IsDragging; });
        if (isHeld || !IsOrder(2, 0, 1)) co_return;
        Say(items[1], "Oh.");
        for (size_t i = 0; i < 3; ++i) {
            size_t& pose = poses[items[i]->object];
            pose = (pose + 2) % 3;
            if (i == 1) JumpTo(items[i], positions[pose], 1.2f, 1, 0.8f);
            else MoveTo(items[i], positions[pose], 0.8f);
        }
        swishSFX.Play();
        co_await Seconds(0.8f);
        CheckWin();
    }

    // Somebody else was earlier.
    Task<> Hatch() {
        Win(3.2f);
        for (Dragger* item : items) {            // the order stays
            item->CancelDrag(false);
            item->isActive = false;
        }
        SceneObject* egg = items[2]->object;
        co_await Seconds(0.6f);
        crackSFX.Play();
        co_await ShakeTurn(egg, 0.8f, 25);
        dinosaur->SetWorldAt(egg->WorldAt() + Vec2{0, 0.35f});
        ReplaceWith(egg, dinosaur);
        ScaleTo(dinosaur, 0.2f, 0.4f).From().SetEase(Ease::OutBack);
        roarSFX.Play();
        Say(dinosaur, "ME first!");
        for (int i : {0, 1}) JumpBy(items[size_t(i)], {0, 0}, 0.6f, 1, 0.4f);
    }
};
