// Two bulbs for a dark room. One falls on a pillow, one waits in a cabinet, and both fly home through the vents.
#include "levels/master/Vents.h"

// Follows two bulbs to the man's lamp and counts them in placedLampAmount. The hanging bulb has to
// be dropped by DropBulb, and only LayPillow makes that fall harmless; the other becomes movable
// when the key opens the cabinet. Both end in Screw, which brightens the room at the first bulb
// and wins at the second. TryPotato is a detour that changes nothing in that count.
class LevelM29 : public Vents {
    FIELD(TriggerEmitter*, pillowPlaceTE, cabinetTE, page1LampTE);
    FIELD(Toucher*, page2LampToucher);
    FIELD(Dragger*, pillow, page2bulbDragger, page3BulbDragger, page3PotatoDragger);
    FIELD(SceneObject*, placedPillowView, page2AnimatingBulb, page2BrokenBulbView, cabinetOpened, page1PlacedLamp1, page1PlacedLamp2,
          firstPageDarknessEffect, firstPageSemiDarknessEffect, secondPageDarknessEffect, manAngryFace, manHappyFace, glimmer,
          eyesInTheDark, burglar, novel2);
    FIELD(SoundGroup, pillowSFX, breakSFX, openSFX, lightSFX);

    bool pillowPlaced = false;
    bool _isWarned = false;
    int placedLampAmount = 0;

    void OnStart() override {
        OpenVents();
        // None of these can be dragged until its hiding place is open or the fall is over.
        page2bulbDragger->isActive = page3BulbDragger->isActive = page3PotatoDragger->isActive = false;
        pillowPlaceTE->OnEnter("CustomTag1", [this] { LayPillow(); });
        pillow->onDragEnded += [this] {          // held under the lamp, it falls to the right place
            // Only the sideways distance matters, so the pillow may be let go at any height above
            // the place.
            if (std::abs(pillow->object->WorldAt().x - pillowPlaceTE->object->WorldAt().x) < 0.7f) LayPillow();
        };
        page2LampToucher->onRelease += [this] {      // tapped, or pulled
            if (!page2LampToucher->isActive) return;
            // Comes before the test below, so that a release over the pillow already counts as a
            // soft fall.
            if (Input::IsAt(pillow, 0.9f)) LayPillow();  // pulled to where it is soft
            if (pillowPlaced || _isWarned) DropBulb();
            else Warn();
        };
        page2LampToucher->Get<ShakeDetector>()->onShake += [this] {
            if (!page2LampToucher->isActive || std::abs(page2LampToucher->object->WorldAt().x) > 1) return;
            // Without the pillow, shaking just warns, however often. But it sets _isWarned, so the
            // next tap drops the bulb.
            if (pillowPlaced) DropBulb();
            else Warn();
        };
        cabinetTE->OnEnter("CustomTag2", [this](Collider& key) {
            Hide(&key);
            Show(cabinetOpened);
            page3BulbDragger->isActive = page3PotatoDragger->isActive = true;
            cabinetTE->Get<Collider>()->SetEnabled(false);
            openSFX.Play();
        });
        page1LampTE->OnEnter("CustomTag3", [this](Collider& bulb) { Screw(bulb); });
        for (Dragger* bulb : {page2bulbDragger, page3BulbDragger})
            bulb->onDragEnded += [this, bulb] {  // handed to him
                // The bulb's target lies 0.9 above his face, and within 1.2 of it is near enough.
                if (Distance(bulb->object->WorldAt(), manAngryFace->WorldAt() + Vec2{0, 0.9f}) < 1.2f) Screw(*bulb->Get<Collider>());
            };
        page1LampTE->OnEnter("CustomTag4", [this] { TryPotato(); });
    }

    void LayPillow() {
        // A broken bulb ends the test before pillowPlaced is touched. Otherwise the exchange lets
        // the first call through and turns away later ones, since several handlers may call this
        // for one drag.
        if (page2BrokenBulbView->IsShown() || std::exchange(pillowPlaced, true)) return;
        // Read before SetWorldAt overwrites it. It is a local position, so the short slide ends
        // correctly even on a moving page.
        Vec2 place = placedPillowView->at;     // the page may be turned meanwhile
        placedPillowView->SetWorldAt(pillow->object->WorldAt());
        ReplaceWith(pillow, placedPillowView);
        pillowSFX.Play();
        AnswerLater(pillowPlaceTE);
        MoveLocalTo(placedPillowView, place, 0.2f);
    }

    // The first tap only loosens it, so that nobody breaks it by mere curiosity.
    void Warn() {
        _isWarned = true;
        DoHit(page2AnimatingBulb, 0.6f);
        Answer(page2LampToucher, "poke");
    }

    Task<> DropBulb() {
        // Off before the fall begins, so that neither a tap nor a shake drops the bulb twice.
        page2LampToucher->isActive = false;
        AnswerLater(page2LampToucher);
        Show(secondPageDarknessEffect);
        co_await MoveLocalTo(page2AnimatingBulb, pillowPlaceTE->object->at, 0.6f).SetEase(pillowPlaced ? Ease::OutQuad : Ease::Linear);
        // Read afresh after 0.6 s: a pillow laid during the fall still saves the bulb, though the
        // easing was chosen at the start.
        if (pillowPlaced) {                      // perhaps only just in time
            ReplaceWith(page2AnimatingBulb, page2bulbDragger);
            page2bulbDragger->object->SetWorldAt(page2AnimatingBulb->WorldAt());
            page2bulbDragger->UpdateAutoResetPosition();
            page2bulbDragger->isActive = true;
            pillowSFX.Play();
        } else {
            ReplaceWith(page2AnimatingBulb, page2BrokenBulbView);
            breakSFX.Play();
            Say(page2LampToucher, "I told you, the floor is hard!");
            Fail(1.8f);
        }
    }

    // It does its best.
    Task<> TryPotato() {
        Dragger* potato = page3PotatoDragger;
        // Contact without a drag, for instance while the potato glides back, is ignored.
        if (!potato->IsDragging) co_return;
        potato->CancelDrag();
        potato->isActive = false;
        // It goes to the socket that the next bulb would take: the first at a count of 0,
        // otherwise the second.
        co_await MoveTo(potato, (placedLampAmount == 0 ? page1PlacedLamp1 : page1PlacedLamp2)->WorldAt(), 0.2f);
        Show(glimmer);
        lightSFX.Play();
        Answer(page1LampTE, "potato");
        co_await Seconds(2);
        Hide(glimmer);
        potato->isActive = true;
        potato->ResetPosition();
    }

    void Screw(Collider& bulb) {
        // Reached through the lamp's trigger and through the drag's end; a bulb that is already
        // inactive, or a third one, is turned away.
        if (placedLampAmount >= 2 || !bulb.Get<Dragger>()->isActive) return;
        // The old count picks the socket and the new one is tested below: the first bulb sees 0
        // here and 1 there.
        SceneObject* place = placedLampAmount++ == 0 ? page1PlacedLamp1 : page1PlacedLamp2;
        bulb.Get<Dragger>()->CancelDrag();
        bulb.Get<Dragger>()->isActive = false;
        // The callback runs after this method has returned, so it keeps its own pointer to the
        // bulb's object.
        MoveTo(&bulb, place->WorldAt(), 0.3f).OnComplete([bulb = bulb.object, place] { ReplaceWith(bulb, place); });
        lightSFX.Play();
        if (placedLampAmount == 1) {
            ReplaceWith(firstPageDarknessEffect, firstPageSemiDarknessEffect);
            AnswerLater(page1LampTE);
            return;
        }
        Hide(firstPageSemiDarknessEffect);
        ReplaceWith(manAngryFace, manHappyFace);
        ReplaceWith(eyesInTheDark, burglar);
        Say(burglar, "Er … wrong house.");
        Win(4.2f);
        StayAndRead();
    }

    Task<> StayAndRead() {
        co_await Seconds(1.5f);
        co_await JumpTo(burglar, {1.1f, -2.8f}, 0.3f, 1, 0.5f);
        Show(novel2);
        Say(burglar, "Page 312? I love page 312!");
    }
};
