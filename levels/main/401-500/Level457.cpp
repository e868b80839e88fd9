// 15 cookies for two who want 20 together. The plate where their rows cross counts for both.
#include "game/play/Level.h"

// Lets five plates be laid on a cross of five places, by dragging or by tapping plate and place,
// and celebrates when row and column both add up. Both ways end in PutDown, which snaps the plate
// to a place or sends it home and keeps positions up to date. Count, Sum and Won read nothing but
// positions, so it has to change before they are called. A full but wrong table makes the guests
// grumble, and the plates stay movable.
class Level457 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, numbers);
    FIELD(std::vector<SceneObject*>, places);    // the middle, left, above, right, below
    FIELD(MirsaAnimController*, mirsa);
    FIELD(TarvoAnimController*, tarvo);
    FIELD(std::vector<SceneObject*>, _heaps, _crumbs);
    FIELD(SceneObject*, mouse, window);
    FIELD(Text*, _rowText, _columnText);
    FIELD(SoundGroup, _popSFX, _yaySFX, _munchSFX);

    // In the order of numbers, 15 in all. Row and column together are 15 plus the middle, so 8 +
    // 12 = 20 forces the 5 into the middle. The row then needs 3 more, which is 2 + 1, and the
    // column 7, which is 4 + 3. Swapping the ends of either line gives the four orders below, so
    // new amounts need a new CORRECT.
    static constexpr std::array<int, 5> COOKIES{5, 2, 4, 1, 3};
    // The place of each plate, in the four orders that please both.
    static constexpr std::array<std::array<size_t, 5>, 4> CORRECT{{{0, 1, 2, 3, 4}, {0, 3, 4, 1, 2}, {0, 3, 2, 1, 4}, {0, 1, 4, 3, 2}}};
    std::vector<SceneObject*> positions;         // where each plate lies, or null
    std::optional<size_t> _chosen;               // the plate that was touched last

    void OnStart() override {
        positions.resize(numbers.size());
        for (size_t i = 0; i < numbers.size(); ++i) {
            auto* dragger = numbers[i]->Get<Dragger>();
            dragger->onDragStarted += [this, i] {
                // A lifted plate stops counting at once, and the totals are redone if it lay on a
                // place.
                if (std::exchange(positions[i], nullptr)) Count();
            };
            dragger->onDragEnded += [this, i] { PutDown(i); };
        }
        for (SceneObject* place : places) place->Get<Toucher>()->onClick += [this, place] {  // tapped one after the other
            if (Won()) return;
            if (!_chosen) return Answer(place, "poke");
            numbers[*_chosen]->object->SetWorldAt(place->WorldAt());
            PutDown(*_chosen);
        };
    }

    void PutDown(size_t number) {
        SceneObject* plate = numbers[number]->object;
        _chosen = number;
        // Its local position is measured from its spot in the kitchen, so near zero it hasn't
        // left. The tap has still chosen it for the next place touched.
        if (Length(plate->at) < 0.1f) return;    // only tapped
        SceneObject* place = *std::ranges::min_element(places, {}, [&](SceneObject* at) { return Distance(at->WorldAt(), plate->WorldAt()); });
        if (Distance(place->WorldAt(), plate->WorldAt()) > 1.1f) {
            MoveLocalTo(plate, {}, 0.3f);
            for (SceneObject* guest : {mouse, mirsa->object, tarvo->object, window}) {
                Vec2 shared = DrawnInWorld(*guest).Common(DrawnInWorld(*plate)).Size();
                // The plate has to overlap a guest by 0.2 both ways, so brushing an edge doesn't
                // count. The first match in the list answers, and the way home has barely begun,
                // so it's the spot of the drop that is measured.
                if (std::min(shared.x, shared.y) >= 0.2f) return Answer(guest, plate->name);
            }
            if (plate->at.y > 0.7f) Answer(place, "poke");   // not just put back
            return;
        }
        // If nobody lies there, find gives the end, and other equals positions.size().
        auto other = size_t(std::ranges::find(positions, place) - positions.begin());
        if (other < positions.size()) {          // who lay there goes back to the kitchen
            positions[other] = nullptr;
            MoveLocalTo(numbers[other], {}, 0.3f);
        }
        // A plate tapped from one place to another had no drag to clear its entry. Writing over it
        // is what frees the old place.
        positions[number] = place;
        plate->SetWorldAt(place->WorldAt());
        _popSFX.Play();
        Count();
        if (Won()) {
            for (TriggerEmitter* each : numbers) each->Get<Dragger>()->isActive = false;
            Celebrate();
        } else if (std::ranges::count(positions, nullptr) == 0) {
            // Won has failed with all five laid, so at least one sum is off. Both may look sad,
            // but one speaks, Mirsa first. With 4 in the middle, 2 and 1 beside it, the row is 7
            // and the column 4 + 5 + 3 = 12: she complains, he doesn't.
            int row = Sum({0, 1, 3}), column = Sum({0, 2, 4});
            if (row != 8) mirsa->ShowMood("sad", 2);
            if (column != 12) tarvo->ShowMood("sad", 2);
            if (row != 8) Say(mirsa, row > 8 ? "Too many! I'll get a tummy ache." : "That's not eight! I'm still growing!");
            else if (column != 12) Say(tarvo, column > 12 ? "Too many? There's no such thing. Oh, well." : "Not twelve! I'll starve!");
        }
    }

    int Sum(std::initializer_list<size_t> of) const {
        int sum = 0;
        for (size_t place : of)
            for (size_t i = 0; i < numbers.size(); ++i)
                if (positions[i] == places[place]) sum += COOKIES[i];
        return sum;
    }

    void Count() {
        _rowText->SetVariable("count", std::to_string(Sum({0, 1, 3})));
        _rowText->Set("{count} of 8");
        _columnText->SetVariable("count", std::to_string(Sum({0, 2, 4})));
        _columnText->Set("{count} of 12");
    }

    bool Won() const {
        return std::ranges::any_of(CORRECT, [this](auto& order) {
            // A plate that isn't laid is null here and matches no place, so an unfinished table
            // can't win.
            for (size_t i = 0; i < order.size(); ++i)
                if (positions[i] != places[order[i]]) return false;
            return true;
        });
    }

    Task<> Celebrate() {
        _yaySFX.Play();
        mirsa->PlayAnim("cheering");
        tarvo->PlayAnim("cheering");
        co_await Seconds(0.6f);
        mirsa->PlayAnim("eating");
        tarvo->PlayAnim("eating");
        // From 1 on, because heap 0 is left for the quarrel. _crumbs needs an entry for each heap.
        for (size_t i = 1; i < _heaps.size(); ++i) {
            _munchSFX.Play();
            ReplaceWith(_heaps[i], _crumbs[i]);
            co_await Seconds(0.25f);
        }
        Win(4.6f);
        // The plate in the middle counted for both. Now it counts for a third.
        SceneObject* shared = numbers[0]->object;
        Say(mirsa, "MINE!");
        mirsa->PlayAnim("annoyed");
        tarvo->PlayAnim("annoyed");
        co_await Seconds(0.8f);
        Say(tarvo, "No, MINE!");
        ShakePlace(shared, 0.9f, {0.12f, 0.03f});
        Tweens::Kill(mouse);
        co_await MoveTo(mouse, shared->WorldAt() + Vec2{0, -0.35f}, 0.9f);
        // Not before the mouse has arrived; from now on the plate goes wherever the mouse jumps.
        shared->SetParent(mouse);
        Say(mouse, "Squeak! Thanks for counting!");
        mirsa->PlayAnim("surprised");
        tarvo->PlayAnim("surprised");
        co_await Seconds(0.7f);
        JumpTo(mouse, {-1.2f, -1.95f}, 0.15f, 5, 1.3f);
    }
};
