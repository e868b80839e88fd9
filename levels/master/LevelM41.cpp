// A man carries a stone head through a museum. It belongs on three pedestals, one after the other, and number one hides under
// a cloth.
#include "levels/master/WalkingMan.h"

// Lets a man bring a bust to pedestals in a given order, through rooms that slide as he walks; the
// third right one opens the elevator and wins. Drags and taps on a pedestal share the same steps:
// PickUp takes the bust off its holder, Take gives it to him, and Place makes a pedestal its new
// home. carryingBust says that it is his, bustDraggingOn that it is under way by hand, and both
// must be set before a drag is cancelled. GoTo changes the room and keeps the arrows off
// meanwhile.
class LevelM41 : public WalkingMan {
    using Things = std::vector<SceneObject*>;
    using BustIndexes = std::map<std::string, Drawable*>;
    FIELD(SceneObject*, map, bustCarrying, pedestalWithCloth, cloth, clothRef, bustParticleContainer, particleTargetContainer, elevator1, elevator2);
    FIELD(std::vector<SceneObject*>, pedestals);
    FIELD(std::vector<Toucher*>, mapButtons);
    FIELD(std::vector<float>, mapRoomXcoordinates);
    FIELD(Things, humanMovePosTransforms);
    FIELD(TriggerEmitter*, bustTE);
    FIELD(Dragger*, bustDragger);
    FIELD(Swiper*, clothSwiper);
    FIELD(Color, elevatorGreen);
    FIELD(BustIndexes, circleIndexes);
    FIELD(std::vector<std::string>, bustOrderToPlace);
    FIELD(CharacterAnimController*, carrier);
    FIELD(SoundGroup, takeSFX, placeSFX, lightSFX, breakSFX, clothSFX, doorSFX);

    int currentRoomIndex = 0, previousRoomIndex = 0;
    // Index of the pedestal whose turn it is in bustOrderToPlace. It rises only when a right
    // placing is finished.
    size_t taskCounter = 0;
    bool carryingBust = false, bustDraggingOn = false, gameFinished = false, _hasCaught = false;
    struct { SceneObject* parent; Vec2 at; } _home{};  // where the bust stands, in its parent: rooms slide

    void OnCreate() override {
        // Indexed by button: 0 leads to room 1, 1 and 2 lead from there to rooms 0 and 2, and 3
        // leads back to room 1. It has to agree with roomsButtons in RefreshButtons.
        static const int leadsTo[] = {1, 0, 2, 1};
        for (size_t i = 0; i < mapButtons.size(); ++i) mapButtons[i]->onClick += [this, i] { GoTo(leadsTo[i]); };
        bustTE->onTriggerEnter2D += [this](Collider& other) {
            // He takes it only if it isn't his yet; otherwise it would jump back as soon as a
            // finger pulled it away from him.
            if (other.HasTag("CustomTag1") && !carryingBust && bustDraggingOn) Take();
            else if (other.HasTag("CustomTag2") && bustDraggingOn) PlaceOrCatch(other);
        };
        bustDragger->onDrag += [this] { PickUp(); };
        bustDragger->onDragEnded += [this] { LetGo(); };
        for (SceneObject* pedestal : pedestals)
            pedestal->Get<Toucher>()->onClick += [this, pedestal] { PutOn(pedestal); };
        clothSwiper->swipeOptions[0].onSwiped += [this] {
            clothSwiper->isActive = false;
            Hide(clothSwiper);
            pedestalWithCloth->Get<Collider>()->SetEnabled(true);
            ReplaceWith(cloth->Part(0), cloth->Part(1));
            MoveTo(cloth, clothRef->WorldAt(), 0.3f);
            clothSFX.Play();
        };
    }

    void OnStart() override {
        _home = {bustDragger->object->Parent(), bustDragger->object->at};
        // PutOn and LetGo both ask whether the collider is on, so a covered pedestal takes nothing
        // until the cloth is swiped off.
        pedestalWithCloth->Get<Collider>()->SetEnabled(false);
        RefreshButtons(true);
    }

    // The rooms.

    void RefreshButtons(bool isOn) {
        static const std::vector<size_t> roomsButtons[] = {{0}, {1, 2}, {3}};
        for (Toucher* button : mapButtons) {
            Hide(button);
            button->isActive = isOn && !gameFinished;
        }
        for (size_t button : roomsButtons[currentRoomIndex]) Show(mapButtons[button]);
    }

    Task<> GoTo(int room) {
        if (bustDraggingOn) bustDragger->CancelDrag();  // another finger can't carry it past him
        previousRoomIndex = std::exchange(currentRoomIndex, room);
        // Off until the map has arrived, so that a second tap can't start another slide over this
        // one.
        RefreshButtons(false);
        // Not awaited: he walks while the map slides, and the arrows come back after the slide
        // even if he is still walking.
        WalkTo(room);
        co_await MoveLocalToX(map, mapRoomXcoordinates[size_t(room)], 0.3f);
        RefreshButtons(true);
    }

    Task<> WalkTo(int room) {
        carrier->PlayAnim(carryingBust ? "carrying" : "idle");
        auto walk = Walk(humanMovePosTransforms[size_t(room)]);
        co_await walk;
    }

    // The bust.

    void PickUp() {
        // Away from him, the bust must have moved by 0.05 from its home before it counts as picked
        // up. When he carries it, the first drag is enough.
        bool isOnlyTouched = !carryingBust && Distance(bustDragger->object->WorldAt(), _home.parent->ToWorld(_home.at)) < 0.05f;
        if (bustDraggingOn || isOnlyTouched) return;
        bustDraggingOn = true;
        bustTE->isActive = true;
        // No longer on the man, so his steps don't move it under the finger.
        Hang(bustDragger, _home.parent);
        Hide(bustCarrying);
        bustDragger->Get<Drawable>()->color.a = 1;
        takeSFX.Play();
    }

    void LetGo() {
        if (!bustDraggingOn) {                   // only touched
            if (!carryingBust && bustDragger->isActive) Take();
            return;
        }
        for (SceneObject* pedestal : pedestals) {    // who takes it while he walks past is there already
            auto* area = pedestal->Get<Collider>();
            // Place clears carryingBust, and it is read again in each round, so no second pedestal
            // can take the bust.
            bool isNext = carryingBust && pedestal->name == bustOrderToPlace[taskCounter];
            if (isNext && area->IsOn() && area->Contains(bustDragger->object->WorldAt())) Place(*area);
        }
        bustDraggingOn = false;
        for (Toucher* arrow : mapButtons)            // shown where to carry it
            if (arrow->isActive && arrow->object->IsShown() && Distance(bustDragger->object->WorldAt(), arrow->object->WorldAt()) < 0.8f) {
                // Before the click, because WalkTo chooses his pose by carryingBust.
                Take();
                return arrow->onClick();
            }
        if (carryingBust) {
            if (clothSwiper->isActive && Distance(bustDragger->object->WorldAt(), clothSwiper->object->WorldAt()) < 1) Answer(clothSwiper, "bust");
            if (Distance(bustDragger->object->WorldAt(), elevator1->WorldAt()) < 1.3f) Say(elevator1->Part(0), "Three lamps must be green.");
            Take();
            return;
        }
        // Also the way onto a pedestal: Place has made it the home by then, and the bust slides
        // there.
        MoveLocalTo(bustDragger, _home.at, 0.4f).OnComplete([this] { bustDragger->isActive = true; });
    }

    void Take() {
        // Both flags are set before the drag is cancelled. Should that end in LetGo, it finds
        // nothing left to do.
        carryingBust = true;
        bustDraggingOn = false;
        bustDragger->CancelDrag();
        // Off during the slide, so that no finger catches it halfway. The dragger comes back on
        // arrival, the trigger only with the next PickUp.
        bustDragger->isActive = bustTE->isActive = false;
        carrier->PlayAnim("carrying");
        Hang(bustDragger, bustCarrying->Parent());
        MoveLocalTo(bustDragger, bustCarrying->at, 0.2f).OnComplete([this] {
            bustDragger->Get<Drawable>()->color.a = 0.01f;   // unseen, but a finger still takes it
            Show(bustCarrying);
            bustDragger->isActive = true;
        });
    }

    // A tap on a pedestal does it, too, but breaks nothing.
    void PutOn(SceneObject* pedestal) {
        auto* area = pedestal->Get<Collider>();
        if (!carryingBust || bustDraggingOn || !area->IsOn()) return;
        if (pedestal->name != bustOrderToPlace[taskCounter]) {
            Say(carrier, pedestal->name == "PedestalBroken" ? "That one is cracked!" : "It isn't its turn!");
            return;
        }
        // The same steps as in a drag. Place has to come before LetGo, which could otherwise still
        // find the bust his and hand it back to him.
        PickUp();
        Place(*area);
        LetGo();
    }

    // The first time that it goes wrong, he is there.
    void PlaceOrCatch(Collider& pedestal) {
        const std::string& name = pedestal.object->name;
        // The right pedestal is asked first, so it doesn't use up the catch. The first wrong one
        // finds _hasCaught false and he saves the bust; the second finds it true, and the bust
        // breaks.
        if (name == bustOrderToPlace[taskCounter] || std::exchange(_hasCaught, true)) {
            Place(pedestal);
            return;
        }
        Take();
        Say(carrier, name == "PedestalBroken" ? "Phew, caught it! That one is cracked." : "It isn't its turn!");
    }

    Task<> Place(Collider& pedestal) {
        SceneObject* place = pedestal.object;
        auto* area = bustDragger->Get<Collider>();
        // Cleared, and the new home set, before the drag is cancelled, so that LetGo slides the
        // bust onto the pedestal and not back to him.
        carryingBust = false;
        _home = {place, place->Part(0)->at};
        Hang(bustDragger, place);
        bustDragger->CancelDrag();               // slides onto it
        area->SetEnabled(false);
        // The bust's own collider comes on again after a right placing. The pedestal's stays off,
        // so a used one can't take it twice.
        pedestal.SetEnabled(false);
        bustTE->isActive = bustDragger->isActive = false;
        carrier->PlayAnim("idle");
        placeSFX.Play();
        // Compared before the wait, while taskCounter still stands at this turn.
        bool isRight = place->name == bustOrderToPlace[taskCounter];
        co_await Seconds(isRight ? 0.3f : 1);    // who knows the way needn't wait
        if (!isRight) {
            carrier->PlayAnim("shocked");
            bustDragger->Get<Drawable>()->SetEnabled(false);
            bustParticleContainer->SetWorldAt(bustDragger->object->WorldAt());
            for (size_t i = 0; i < bustParticleContainer->Parts().size(); ++i) {
                Show(bustParticleContainer->Part(int(i)));
                // Piece i flies to target i, so the target container needs at least as many parts,
                // in the same order.
                MoveLocalTo(bustParticleContainer->Part(int(i)), particleTargetContainer->Part(int(i))->at, 0.3f);
            }
            breakSFX.Play();
            Say(carrier, place->name == "PedestalBroken" ? "Crack! Not on that one!" : "Crack! It wasn't its turn!");
            Fail(1);
            co_return;
        }
        area->SetEnabled(true);
        // Each pedestal in the order needs its entry here, since operator[] of a std::map adds a
        // null one for an unknown name.
        ColorTo(circleIndexes[place->name], elevatorGreen, 0.3f);
        lightSFX.Play();
        bustDragger->isActive = bustTE->isActive = true;
        if (++taskCounter == 3) Leave();
    }

    Task<> Leave() {
        // Set first, because RefreshButtons reads it: the GoTo below ends with
        // RefreshButtons(true) and would bring the arrows back to life.
        gameFinished = true;
        RefreshButtons(false);
        bustDragger->isActive = false;
        // The slide to room 0 takes 0.3 seconds and is over within the 0.8 that follow.
        if (currentRoomIndex != 0) GoTo(0);
        co_await Seconds(0.8f);
        SceneObject* passenger = elevator2->Part(1);
        // Hidden before the elevator is shown. Its place is the goal of the jump, and it takes
        // over from the bust on landing.
        Hide(passenger);
        ReplaceWith(elevator1, elevator2);
        doorSFX.Play();
        carrier->PlayAnim("cheering");
        Win(3.5f);
        co_await JumpTo(bustDragger, passenger->WorldAt(), 0.4f, 4, 1);   // it never needed anybody to carry it
        ReplaceWith(bustDragger, passenger, false);
        Say(passenger, "Second floor, please.");
        co_await Seconds(1.5f);
        ReplaceWith(elevator2, elevator1);       // without him
        doorSFX.Play();
        carrier->PlayAnim("surprised");
        Say(carrier, "Hey! And me?");
    }
};
