// A diamond under a rock. A man carries the tools from room to room, digs, and blows the rock away from a safe place.
#include "levels/master/WalkingMan.h"

// Three strands meet here: the desert is dragged and CheckRoom picks the nearest room and sends
// the man there, tools pass from the ground to his hands and to their places of work, and Fire
// ends the level by where DropBomb left the bomb. currentRoom ties them together, since it decides
// where he walks, which places he can use and whether a tool may fly home. OnStart has to run
// before any tool is touched, because it fills in the draggers and home parents that Hold, LetGo
// and PutDown rely on.
class LevelM11 : public WalkingMan {
    struct Hand {
        SceneObject* object;
        std::vector<SceneObject*> holds;         // for the hammer, and for everything else
        // Goes together with an item's lastPinnedHand: whoever sets or clears one has to do the
        // same with the other, or a hand stays blocked or takes two things.
        bool isBusy = false;
    };
    struct CarryItem {
        FIELD(SceneObject*, itemTransform, targetPosition) = nullptr;
        FIELD(bool, triggerableItem, activateAnotherItem) = false;
        FIELD(std::string, triggerTag);
        FIELD(std::vector<SceneObject*>, activateItems);
        Dragger* itemDragger = nullptr;
        SceneObject* parentAtStart = nullptr;
        // Names the hand that the item belongs to, even while a finger is pulling it out. pinned
        // is cleared by the first onDrag, so a set hand without pinned means that the item is on
        // its way out of that hand.
        Hand* lastPinnedHand = nullptr;
        // targetProcessOn marks an item that has reached its place of work and no longer goes
        // home. secondTaskON opens the next step: the hammer's second blow, or the lever on the
        // detonator.
        bool pinned = false, targetProcessOn = false, secondTaskON = false;
    };
    using CarryItems = std::map<std::string, CarryItem>;
    using Places = std::map<std::string, SceneObject*>;

    FIELD(CarryItems, carryItems);
    FIELD(Places, roomPivots, movePositions);    // the second by the room that he leaves followed by the one that he enters
    FIELD(std::string, currentRoom, previousRoom);
    std::string _pulledFrom;                     // the room in which the desert was taken
    FIELD(float, mapChangeTolerance) = 0;
    FIELD(TriggerEmitter*, rightHandTE, leftHandTE, digTrigger, shovelSecondStepTrigger, digTriggerConcrete, detonatorTrigger);
    FIELD(SceneObject*, soilHole, bride, concreteHole, successCable, rightHand, leftHand, bomb, bombGetBackPos, bombBelowPos, explosionCloud, bigDiamond,
          bigDiamondWinPos, smallDiamondsContainer, smallDiamondsFailContainer, rock);
    FIELD(Dragger*, mapDragger, bombDragger);
    FIELD(Toucher*, detonatorToucher);
    FIELD(Dragger*, safety);
    FIELD(CharacterAnimController*, miner);
    FIELD(SoundGroup, takeSFX, digSFX, hammerSFX, readySFX, fallSFX, blastSFX, diamondSFX);

    Hand _right, _left;
    Tween _wind;
    Vec2 _pulledAt;                              // where the man was taken, or the desert
    bool humanMoving = false, bombPlacedRightPlace = false;
    Vec2 mapStartPos;

    void OnCreate() override {
        _right = {rightHand, rightHand->Parts()};
        _left = {leftHand, leftHand->Parts()};
        rightHandTE->onTriggerEnter2D += [this](Collider& thing) { Offer(_right, thing); };
        leftHandTE->onTriggerEnter2D += [this](Collider& thing) { Offer(_left, thing); };
        digTrigger->OnEnter("CustomTag1", [this](Collider& tool) {
            if (Is(tool, "Shovel")) Dig(carryItems["Shovel"]);
        });
        shovelSecondStepTrigger->onTriggerEnter2D += [this](Collider& tool) {
            if (Is(tool, "Hammer")) HitAgain();
        };
        digTriggerConcrete->OnEnter("CustomTag1", [this](Collider& tool) {
            if (!Is(tool, "Hammer")) return;
            digTriggerConcrete->isActive = false;
            HitConcrete(carryItems["Hammer"]);
        });
        // The box must be loose: while he still holds it, merely carrying it past the place
        // doesn't put it down.
        detonatorTrigger->onTriggerEnter2D += [this](Collider& thing) {
            auto& detonator = carryItems["Detonator"];
            if (Is(thing, "Detonator") && !detonator.pinned && !detonator.targetProcessOn) PutInPlace(detonator);
        };
        UseOnTap(digTrigger, "Shovel", [this](CarryItem& shovel) { Dig(shovel); });
        UseOnTap(detonatorTrigger, "Detonator", [this](CarryItem& detonator) { PutInPlace(detonator); });
        UseOnTap(digTriggerConcrete, "Hammer", [this](CarryItem& hammer) {
            digTriggerConcrete->isActive = false;
            HitConcrete(hammer);
        });
        // The same tap may start the first job through UseOnTap. HitAgain does nothing then, as
        // secondTaskON is set only at the end of HitConcrete.
        digTriggerConcrete->Get<Toucher>()->onClick += [this] { HitAgain(); };
        bombDragger->onDragEnded += [this] { DropBomb(); };
        detonatorToucher->onRelease += [this] {  // a tap, or its lever pushed down. Who pulls sideways wants the desert
            if (std::abs(Input::At().x - detonatorToucher->object->WorldAt().x) < 0.9f) Fire();
        };
        safety->onDragEnded += [this] { PutOn(); };
        miner->Get<Toucher>()->onPress += [this] { _pulledAt = Input::At(); };
        miner->Get<Toucher>()->onRelease += [this] { Send(Input::At()); };
    }

    void OnStart() override {
        mapStartPos = mapDragger->object->WorldAt();
        // The wind shows that there's more to see.
        _wind = Sequence().Wait(1.2f).Append(MoveToX(mapDragger, mapStartPos.x + 0.9f, 0.6f)).Append(MoveToX(mapDragger, mapStartPos.x, 0.6f));
        mapDragger->onDragStarted += [this] {
            _wind.Kill();
            _pulledFrom = currentRoom;
            _pulledAt = Input::At();
        };
        mapDragger->onDrag += [this] { CheckRoom(); };
        mapDragger->onDragEnded += [this] { Settle(); };
        // The hands' colliders are on only while something is being dragged, so he doesn't grab
        // things just by walking past them.
        OpenHands(false);
        // The handlers keep references into the map. That holds because a std::map doesn't move
        // its entries when others are added.
        for (auto& [name, item] : carryItems) {
            // This may be null for an item that can't be dragged, which is why the loops over all
            // items test it first.
            item.itemDragger = item.itemTransform->Get<Dragger>();
            item.parentAtStart = item.itemTransform->Parent();
            if (item.itemDragger) {
                item.itemDragger->onDrag += [this, &item] {
                    item.pinned = false;
                    OpenHands(true);
                };
                item.itemDragger->onDragEnded += [this, &item] { LetGo(item); };
            }
            if (item.triggerableItem)
                item.itemTransform->Get<TriggerEmitter>()->OnEnter(item.triggerTag, [this, &item](Collider& thing) { Join(item, thing); });
        }
    }

    static bool Is(const Collider& thing, const char* name) { return thing.object->name == name; }

    // The room.

    void CheckRoom(float swing = 0) {
        std::string nearest;
        float best = 5555;
        for (auto& [name, pivot] : roomPivots) {
            // The lowest score wins, and every room but the current one pays mapChangeTolerance,
            // so he doesn't run to and fro at the border. With a tolerance of 0.5, a current room
            // 3 away beats a neighbour 2.6 away, which scores 3.1.
            float score = Distance(pivot->WorldAt(), object->WorldAt() - Vec2{swing, 0}) + (name == currentRoom ? 0 : mapChangeTolerance);
            if (score < best) best = score, nearest = name;
        }
        if (nearest == currentRoom) return;
        for (auto& [name, item] : carryItems)    // another finger can't carry anything past him
            if (item.itemDragger && item.itemDragger->IsDragging) item.itemDragger->CancelDrag();
        previousRoom = std::exchange(currentRoom, nearest);
        WalkBetween(previousRoom, currentRoom);
    }

    // No room is left half in the picture: a pull of a quarter is enough for the next one.
    void Settle() {
        // Fire switches the dragger off and moves the desert itself, and a late release must not
        // pull it elsewhere.
        if (!mapDragger->isActive) return;
        Vec2 way = Input::At() - _pulledAt;
        bool isLifted = way.y > 0.5f && way.y > std::abs(way.x);  // the diamond doesn't come out like that
        if (isLifted && Distance(_pulledAt, rock->WorldAt()) < 1.7f) Answer(_pulledAt.y > -0.5f ? bigDiamond : rock, "poke");
        SceneObject* armed = detonatorToucher->object;
        Vec2 beside = Input::At() - armed->WorldAt();
        // The desert has to move against the room's own offset: a room at x = 6 is in the middle
        // when the desert stands at -6.
        float x = -roomPivots[currentRoom]->at.x;
        bool isPulled = std::abs(mapDragger->object->at.x - x) > 0.5f;
        if (armed->IsShown() && !isPulled && std::abs(beside.x) < 0.8f && std::abs(beside.y) < 1.2f) return void(Fire());  // a hair beside its handle
        // The pull is exaggerated, but only if the drag itself hasn't changed the room yet. With
        // rooms 8 apart and this one pulled to -2, swing is -3 and distances are measured from 3
        // (if the level's object is at 0): this room is 5 away, its right neighbour at 6 only 3,
        // which wins with a tolerance below 2.
        if (currentRoom == _pulledFrom) CheckRoom(1.5f * roomPivots[currentRoom]->WorldAt().x);
        x = -roomPivots[currentRoom]->at.x;
        if (mapDragger->object->at.x != x) MoveToX(mapDragger, x, 0.25f);  // a mere tap belongs to who is poked
    }

    // The names are copied because the walk goes on after the caller has returned, and currentRoom
    // and previousRoom may change meanwhile.
    Task<> WalkBetween(std::string from, std::string to) {
        humanMoving = true;
        // The two names are simply joined, as in "MidRoomRightRoom". Each pair of rooms that he
        // can walk between needs its entry, since operator[] would add an empty one.
        auto walk = Walk(movePositions[from + to]);
        co_await walk;
        if (!_walk.IsActive()) humanMoving = false;  // else he has turned round meanwhile
    }

    // He is pulled to a tool, to the place where he should use what he holds, or just along with the desert.
    void Send(Vec2 to) {
        float pull = to.x - _pulledAt.x;
        // Less than 0.7 counts as a tap on him and not as a pull, and while he walks he takes no
        // new orders.
        if (humanMoving || Distance(to, _pulledAt) < 0.7f) return;
        // The first match decides: a loose tool near the finger, then a place of work, and only
        // then the desert.
        for (auto& [name, item] : carryItems)
            if (item.itemDragger && !item.lastPinnedHand && Distance(item.itemTransform->WorldAt(), to) < 0.7f) return LetGo(item);
        // Calling onClick runs the same handlers as a tap, so the checks in UseThere apply here
        // too.
        for (TriggerEmitter* place : {digTrigger, digTriggerConcrete, detonatorTrigger})
            if (place->object->IsShown() && Distance(place->object->WorldAt(), to) < 0.7f) return place->Get<Toucher>()->onClick();
        // Only the sign and size of pull matter from here on. In LeftRoom a pull of 2 becomes -3,
        // and the two edge rules below come last because they overrule this.
        if (currentRoom == "LeftRoom" && pull > 0) pull = -3;  // there's no more desert on that side
        if (currentRoom == "RightRoom" && pull < 0) pull = 3;
        if (to.x < -2.1f) pull = 3;              // to the left edge, or to the sign on the right: there he wants to go
        if (to.x > 1.9f && to.y > -1) pull = -3;
        PullDesert(pull);
    }

    Task<> PullDesert(float way) {
        _wind.Kill();
        // Settle compares this with currentRoom, so it has to be set just as it is when a finger
        // takes the desert.
        _pulledFrom = currentRoom;
        co_await MoveToX(mapDragger, mapDragger->object->WorldAt().x + way, 0.15f);
        Settle();
    }

    // What he holds.

    void OpenHands(bool isOpen) {
        // Opening leaves out a busy hand, closing takes both.
        for (Hand* hand : {&_right, &_left})
            if (!isOpen || !hand->isBusy) hand->object->Get<Collider>()->SetEnabled(isOpen);
    }

    void Offer(Hand& hand, Collider& thing) {
        auto found = carryItems.find(thing.object->name);
        // Looked up with find, because operator[] would add an empty item for whatever else
        // touches the hand.
        if (!thing.HasTag("CustomTag1") || found == carryItems.end() || hand.isBusy) return;
        auto& item = found->second;
        if (!item.itemDragger->IsDragging || item.lastPinnedHand) return;  // he doesn't take again what is taken from him
        Hold(item, hand);
        takeSFX.Play();
    }

    void Hold(CarryItem& item, Hand& hand) {
        item.pinned = true;
        // The old hand is freed before the new one is marked. When LetGo gives an item back to the
        // same hand, the other order would leave that hand free although it is full.
        if (Hand* before = std::exchange(item.lastPinnedHand, nullptr)) before->isBusy = false;
        item.itemDragger->CancelDrag();
        // No finger can take the item during the 0.2 seconds in which it slides into the hand. The
        // end of the move switches the dragger on again.
        item.itemDragger->isActive = false;
        hand.isBusy = true;
        item.lastPinnedHand = &hand;
        // Each hand needs at least two parts for this: the first carries the hammer, the second
        // everything else.
        Hang(item.itemTransform, hand.holds[item.itemTransform->name == "Hammer" ? 0 : 1]);
        MoveLocalTo(item.itemTransform, {}, 0.2f).OnComplete([&item] { item.itemDragger->isActive = true; });
    }

    static bool IsNear(const CarryItem& item, const SceneObject* place) { return Distance(item.itemTransform->WorldAt(), place->WorldAt()) < 1; }

    // The cases are tried in order: lever to detonator, second blow, tap to take, mere touch or
    // item at work, back to the hand, and last the flight home. Each early return keeps the item
    // from flying home.
    void LetGo(CarryItem& item) {
        bool isStill = !Input::Touches().empty() && Distance(Input::At(), Input::Touches()[0].startedAt) < 0.65f;  // while the desert still moves
        // A loose item counts as tapped if the finger hardly moved or the item is still within
        // 0.65 of its home, which is the zero point of its parent.
        bool isTapped = !item.lastPinnedHand && !item.pinned && !item.targetProcessOn && (isStill || Distance(item.itemTransform->at, {}) < 0.65f);  // fingers slip
        bool isLever = &item == &carryItems["lever"];
        bool isBesideHim = Distance(item.itemTransform->WorldAt(), human->ToWorld({0, 0.8f})) < 1;
        auto& box = carryItems["Detonator"];
        bool isForBox = isTapped || IsNear(item, box.itemTransform) || (box.pinned && isBesideHim);
        if (isLever && isForBox && (box.pinned || box.secondTaskON)) {
            // Join refuses a box that is pinned or has no secondTaskON. The click comes first
            // because UseThere and PutInPlace change both.
            if (box.pinned) detonatorTrigger->Get<Toucher>()->onClick();  // he puts the box down for it
            return Join(box, *item.itemTransform->Get<Collider>());
        }
        if (&item == &carryItems["Hammer"] && IsNear(item, shovelSecondStepTrigger->object)) HitAgain();
        // The right hand is tried first. The lever is left out, so it never ends up in a hand this
        // way.
        if (Hand* free = !_right.isBusy ? &_right : !_left.isBusy ? &_left : nullptr; isTapped && free && !isLever) {
            Hold(item, *free);                   // a tap is enough: he takes it himself
            takeSFX.Play();
            OpenHands(false);
            return;
        }
        // The hand is given up for now, and each branch below that keeps the item has to take it
        // back.
        Hand* hand = std::exchange(item.lastPinnedHand, nullptr);
        if (hand) hand->isBusy = false;
        OpenHands(false);
        // If pinned is still set, no onDrag has come since Hold, so the item was touched but not
        // pulled. An item at work stays where it is.
        if (item.pinned || item.targetProcessOn) {
            if (item.pinned && hand) item.lastPinnedHand = hand, hand->isBusy = true;  // only touched
            return;
        }
        bool isItsRoom = item.parentAtStart->IsInside(roomPivots[currentRoom]);
        // A tool from LeftRoom that is let go in MidRoom returns to the hand. Let go in LeftRoom,
        // away from him, it flies home.
        if (hand && (!isItsRoom || isBesideHim)) {
            if (!isBesideHim) Refuse(item.itemTransform);
            Hold(item, *hand);                   // nothing flies back to a place that can't be seen
            return;
        }
        if ((isBesideHim || isTapped) && !isLever && _right.isBusy && _left.isBusy) Say(miner, "My hands are full.");
        else if (isBesideHim || isTapped) Answer(item.itemTransform, "poke");  // the lever stays here
        else if (isLever && !box.targetProcessOn) Answer(detonatorTrigger, "lever");
        else if (&item == &box) Answer(item.itemTransform, "drop");
        Hang(item.itemTransform, item.parentAtStart);
        MoveLocalTo(item.itemTransform, {}, 0.5f);
    }

    void Refuse(SceneObject* tool) {
        for (SceneObject* place : {digTriggerConcrete->object, rock})
            if (place->IsShown() && Distance(place->WorldAt(), tool->WorldAt()) < 1) return Answer(place, tool->name);
        Say(miner, "Not there? I'll carry it on.");
    }

    // What he holds is used on a place that is tapped.
    void UseOnTap(TriggerEmitter* place, const char* name, std::function<void(CarryItem&)> use) {
        place->Get<Toucher>()->onClick += [this, place, &tool = carryItems[name], use] { UseThere(place->object, tool, use); };
    }

    // tool is a reference to a lasting map entry, but use is copied, since the wait below can
    // outlive the handler that passed it.
    Task<> UseThere(SceneObject* place, CarryItem& tool, std::function<void(CarryItem&)> use) {
        while (humanMoving) co_await Seconds(0.1f);  // he's still on his way
        // Asked only after the wait, because he may have lost the tool or changed rooms on the
        // way.
        bool isHeld = tool.pinned && tool.lastPinnedHand;
        if (!isHeld && !tool.targetProcessOn) Answer(place, "poke");
        if (!isHeld || !place->IsInside(roomPivots[currentRoom])) co_return;
        // Hand, pinned and lastPinnedHand are all cleared before use runs. Otherwise the hand
        // would stay busy with a tool that now stands at its place, and Join would refuse the box
        // as still held.
        std::exchange(tool.lastPinnedHand, nullptr)->isBusy = tool.pinned = false;
        use(tool);
    }

    // It works now, and doesn't go home any more.
    void PutToWork(CarryItem& item) {
        item.targetProcessOn = true;
        PutDown(item);
        if (item.activateAnotherItem) ShowAll(item.activateItems);
    }

    void PutDown(CarryItem& item) {
        item.itemDragger->CancelDrag();
        item.itemDragger->isActive = false;
        Hang(item.itemTransform, item.targetPosition);
        MoveLocalTo(item.itemTransform, {}, 0.1f);
    }

    Task<> Dig(CarryItem& shovel) {
        PutToWork(shovel);
        SceneObject* blade = shovel.itemTransform;
        // The blade moves about inside the trigger while it digs, and must not set it off again.
        blade->Get<Collider>()->SetEnabled(false);
        // A little longer than the 0.1 seconds that PutDown needs, so the strokes start from the
        // right place.
        co_await Seconds(0.21f);
        // Each round takes 0.2 + 0.1 + 0.2 + 0.1 + 0.2 = 0.8 seconds, so the hole appears about
        // 2.6 seconds after the start.
        for (int i = 0; i < 3; ++i) {
            digSFX.Play();
            co_await MoveLocalTo(blade, {0.2f, -0.4f}, 0.2f);
            co_await Seconds(0.1f);
            co_await Together(MoveLocalTo(blade, {-0.2f, 0.4f}, 0.2f), TurnTo(blade, 15, 0.2f));
            co_await Seconds(0.1f);
            co_await TurnTo(blade, -15, 0.2f);
        }
        ShowAll(shovel.activateItems);
        Hide(blade);
    }

    Task<> HitConcrete(CarryItem& hammer) {
        PutToWork(hammer);
        SceneObject* tool = hammer.itemTransform;
        co_await Seconds(0.1f);
        for (int i = 0; i < 3; ++i) {
            co_await TurnTo(tool, -50, 0.2f);
            hammerSFX.Play();
            co_await Seconds(0.15f);
            co_await TurnTo(tool, 0, 0.2f);
            co_await Seconds(0.15f);
        }
        ShowAll(hammer.activateItems);
        // PutDown had locked it. He gets the hammer back for the second blow, and as
        // targetProcessOn stays set, LetGo doesn't send it home.
        hammer.itemDragger->isActive = true;
        hammer.secondTaskON = true;
        Answer(carryItems["ShovelSecondStep"].itemTransform, "poke");
    }

    void HitAgain() {
        auto &hammer = carryItems["Hammer"], &crack = carryItems["ShovelSecondStep"];
        // The trigger, a click and LetGo can all report the same blow. The crack is hidden by the
        // first one, so the others stop here.
        if (!hammer.secondTaskON || !crack.itemTransform->IsShown()) return;
        hammerSFX.Play();
        ShowAll(crack.activateItems);
        Hide(crack.itemTransform);
        PutDown(hammer);
    }

    void PutInPlace(CarryItem& detonator) {
        detonator.targetProcessOn = detonator.secondTaskON = true;
        auto& lever = carryItems["lever"];
        // Measured before PutDown, which hangs the box elsewhere and moves it away from the lever.
        bool isBrought = IsNear(detonator, lever.itemTransform);  // to the lever
        PutDown(detonator);
        readySFX.Play();
        if (isBrought) Join(detonator, *lever.itemTransform->Get<Collider>());
    }

    // The lever on the detonator.
    void Join(CarryItem& item, Collider& thing) {
        auto found = carryItems.find(thing.object->name);
        // Both must be out of his hands and the box in place. Since the box is hidden at the end,
        // a second call for the same pair does nothing.
        if (found == carryItems.end() || found->second.pinned || item.pinned || !item.secondTaskON || !item.itemTransform->IsShown()) return;
        ShowAll(item.activateItems);
        Hide(found->second.itemTransform);
        Hide(item.itemTransform);
        readySFX.Play();
    }

    // A helmet over a hat. Nobody has told him that it should be the other way round.
    Task<> PutOn() {
        safety->CancelDrag(false);
        safety->isActive = false;
        // As a child of human it walks along with him, and the target of the move is measured from
        // his feet of reference, not from the desert.
        safety->object->SetParent(human);
        co_await MoveLocalTo(safety, {0, 2.05f}, 0.4f);
        readySFX.Play();
        Answer(miner, "safety");
    }

    // The blast.

    void DropBomb() {
        bombDragger->isActive = false;
        // Both layers have to be open. A bomb at (0.9, -2.1) then counts, one at (0.9, -1.9) lies
        // too high.
        bool isInHole = bomb->at.x >= 0.8f && bomb->at.y < -1.95f && soilHole->IsShown() && concreteHole->IsShown();
        successCable->SetShown(isInHole);
        bombPlacedRightPlace = isInHole;
        if (isInHole) fallSFX.Play();
        else if (Distance(bomb->at, bombGetBackPos->at) < 0.2f) Answer(bomb, "poke");
        else if (Distance(bomb->WorldAt(), human->ToWorld({0, 0.8f})) < 1) Answer(miner, "bomb");
        else if (Distance(bomb->at, digTrigger->object->at) < 0.7f) Say(bomb, soilHole->IsShown() ? "Not deep enough yet!" : "First dig, then bang!");
        else if (Distance(bomb->WorldAt(), rock->WorldAt()) < 2) Answer(rock, "bomb");
        else if (IsNear(carryItems["Detonator"], bomb)) Say(bomb, "Only with a long cable!");
        // The dragger was locked at the top, so the bomb can't be caught in flight. It opens again
        // only if the bomb went back, and in the hole it stays put.
        MoveLocalTo(bomb, (isInHole ? bombBelowPos : bombGetBackPos)->at, 0.3f).OnComplete([this, isInHole] { bombDragger->isActive = !isInHole; });
    }

    Task<> Fire() {
        // Both are locked before the first wait, so a second tap can't set off another blast and
        // Settle leaves the desert alone.
        detonatorToucher->isActive = false;
        mapDragger->isActive = false;
        MoveTo(mapDragger, mapStartPos, 0.8f);
        // Not awaited: he runs for cover while the desert slides back, and the blast comes after
        // one second.
        WalkBetween("MidRoom", "RightRoom");
        co_await Seconds(1);
        // The result is settled by what DropBomb stored last, and the pictures below follow the
        // same flag.
        bombPlacedRightPlace ? Win(4.6f) : Fail(2.6f);
        Hide(bomb->Part(0));
        blastSFX.Play();
        co_await ScaleTo(explosionCloud, 1.3f, 0.25f);
        Hide(rock);
        if (bombPlacedRightPlace) {
            bigDiamond->SetWorldAt(bigDiamondWinPos->WorldAt());
            Show(bigDiamondWinPos);              // it glitters
            Hide(smallDiamondsContainer);
            diamondSFX.Play();
        } else {
            ReplaceWith(smallDiamondsContainer, smallDiamondsFailContainer);
            Hide(bigDiamond);
            Say(smallDiamondsFailContainer, "It must lie deeper.");
        }
        co_await Seconds(0.25f);
        ScaleTo(explosionCloud, 0, 0.25f);
        if (!bombPlacedRightPlace) co_return;
        // This walk is awaited, so he cheers only after it has ended. The failing branch has
        // already left.
        co_await WalkBetween("RightRoom", "MidRoom");
        miner->PlayAnim("cheering");
        Show(bride);
        Say(bride, "Haven't they got a smaller one?");
    }
};
