// Five animals, and only one of them has booked a flight. The suitcase knows which.
#include "game/play/Level.h"

// Sends a hidden passenger off by plane. Taps, drops and shakes end in one of three methods:
// ComeOut brings him out from behind the bush, Ask has a wrong animal reply, and TakeOff wins. The
// flags _hasRustled, _isOpen and _isFound keep what has been discovered so far, while _asked
// counts the questions that lead to a loss. Each of the three methods returns at once when IsOver
// is set, because one drop can set off several handlers.
class Level305 : public MainLevelBase {
    FIELD(Toucher*, _correctAnimal);
    FIELD(std::vector<Toucher*>, _wrongAnimal);
    FIELD(SceneObject*, plane, ticket, rump);
    FIELD(Toucher*, luggage, bush);
    FIELD(SoundGroup, _takeOffSFX, _openSFX);

    int _asked = 0;
    bool _isOpen = false, _isFound = false, _hasRustled = false;

    void OnCreate() override {
        _correctAnimal->onClick += [this] { TakeOff(); };
        _correctAnimal->Get<Dragger>()->onDragEnded += [this] { TakeOff(); };  // wherever he is taken, he is the one
        for (SceneObject* thing : {plane, ticket, luggage->object})
            thing->Get<Dragger>()->onDragEnded += [this, thing] { if (Meet(thing, _correctAnimal)) TakeOff(); };
        bush->onClick += [this] {
            if (!IsTapped(bush) || _isFound) return;
            // The exchange stands on the left so that the tap is remembered either way. With the
            // suitcase shut, the first tap gets a rustle and the second brings him out; with it
            // open, the first is enough.
            if (std::exchange(_hasRustled, true) || _isOpen) ComeOut();  // whoever has read the ticket knows who that is
            else Say(bush, "Oink! Er … rustle.");
        };
        for (Thing thing : std::initializer_list<Thing>{bush, plane, ticket, luggage})  // moved, or brought what is his
            thing->Get<Dragger>()->onDragEnded += [this, thing] {
                if (thing == bush->object) {
                    // Measured before ComeOut, which cancels the drag and moves the bush from
                    // where it was dropped.
                    bool isBoarding = Meet(bush, plane);
                    if (!IsTapped(bush)) ComeOut();
                    if (isBoarding) TakeOff();
                } else if (Meet(thing, bush) || Distance(thing->WorldAt(), rump->WorldAt()) < 0.8f) {
                    ComeOut();
                    WaitAndDo(1, [this] { TakeOff(); });  // who brings it to the bush has seen him
                }
            };
        GetOrAdd<ShakeDetector>()->onShake += [this] { ComeOut(); };
        luggage->onClick += [this] {
            // The distance is tested first, so a suitcase dropped 1.3 or more from its place
            // doesn't use up the one opening.
            if (!IsTapped(luggage, 1.3f) || std::exchange(_isOpen, true)) return;  // a pull opens it, too
            _openSFX.Play();
            Show(ticket);
            JumpBy(ticket, {1.6f, -0.1f}, 0.5f, 1, 0.4f);
        };
        for (Toucher* animal : _wrongAnimal) {
            animal->onClick += [this, animal] { if (IsTapped(animal)) Ask(animal); };
            plane->Get<Dragger>()->onDragEnded += [this, animal] { if (Meet(plane, animal)) Ask(animal); };
            animal->Get<Dragger>()->onDragEnded += [this, animal] {
                if (Meet(animal, plane)) return Ask(animal);
                for (SceneObject* thing : {ticket, luggage->object})
                    if (Meet(animal, thing)) return Answer(animal, thing->name);
            };
        }
    }

    static bool IsTapped(Toucher* what, float slip = 0.2f) { return Distance(what->object->WorldAt(), what->Get<Dragger>()->InitialPosition) < slip; }
    // Only the second thing has to be visible: nothing can meet an animal who is still hidden.
    static bool Meet(Thing one, Thing other) { return other->IsShown() && Distance(one->WorldAt(), other->WorldAt()) < 1; }

    void ComeOut() {
        if (IsOver || std::exchange(_isFound, true)) return;
        Hide(rump);
        // A shake can call this while a finger holds the bush, so the drag ends before MoveTo
        // takes over.
        bush->Get<Dragger>()->CancelDrag();
        bush->Get<Dragger>()->isActive = false;
        bush->isActive = false;
        MoveTo(bush, {0.1f, -1.35f}, 0.3f);
        Show(_correctAnimal);
        JumpBy(_correctAnimal, {}, 0.3f, 1, 0.3f);
        Say(_correctAnimal, "Psst! It's my first time.");
    }

    // Everybody may be asked once. Then the plane won't wait any longer.
    void Ask(Toucher* animal) {
        if (IsOver) return;
        // Questions are counted, whoever is asked. With four wrong animals the fourth still gets
        // an answer, and the fifth question loses.
        if (++_asked <= int(_wrongAnimal.size())) return Answer(animal, "poke");
        ComeOut();
        Say(_correctAnimal, "Wait! I've got a ticket!");
        plane->Get<Dragger>()->isActive = false;
        MoveBy(plane, {4, 2}, 1.5f);
        _takeOffSFX.Play();
        Fail(1.2f);
    }

    Task<> TakeOff() {
        if (IsOver) co_return;
        Win(1.3f);
        Hide(ticket);
        Hide(luggage);
        _takeOffSFX.Play();
        _correctAnimal->Get<Dragger>()->isActive = plane->Get<Dragger>()->isActive = false;
        MoveTo(plane, {-1.2f, 0.6f}, 0.4f);
        ScaleTo(plane, 2.2f, 0.4f);
        ScaleTo(_correctAnimal, Vec2{-0.6f, 0.6f}, 0.5f);  // looking ahead
        // The plane needs 0.4 seconds to arrive and grow, the jump 0.5. He becomes its child only
        // after that, so he doesn't grow with it, but the last MoveBy carries him along.
        co_await JumpTo(_correctAnimal, {-1.25f, 1.05f}, 0.8f, 1, 0.5f);
        _correctAnimal->object->SetParent(plane);
        Say(_wrongAnimal[2], "Well, I never! Pigs CAN fly!");
        MoveBy(plane, {0.8f, 0.8f}, 1.6f);
    }
};
