// Hair that is too hot. With honey in a beret it comes off.
#include "game/play/Level.h"

// Brings honey, beret and head together in whichever order the player chooses. Either Dip turns
// the beret into the one with honey, or the honey touches the hair first and the plain beret
// follows; both ways end in PutOn. That hangs the hair on beretOnHead, and pulling this far enough
// from the head wins.
class LevelM32 : public MainLevelBase {
    FIELD(TriggerEmitter*, honeyTriggerEmitter);
    FIELD(Dragger*, beret, beretWithHoney, beretOnHead);
    FIELD(SceneObject*, eyes1, eyes2, eyes3, headArea, arm1, arm2, hair, breeze, shelfForHair, nest);
    FIELD(SoundGroup, honeySFX, hatSFX, ripSFX);

    // The first flag stays set once the honey has been at his head. The second belongs to a single
    // drag and is cleared when a beret is picked up.
    bool _isHairSticky = false, _isBeretStuck = false;

    void OnStart() override {
        honeyTriggerEmitter->OnEnter("CustomTag1", [this] {
            if (honeyTriggerEmitter->Get<Dragger>()->IsDragging || beret->IsDragging) Dip();
        });
        beretWithHoney->GetOrAdd<TriggerEmitter>()->OnEnter("CustomTag2", [this] {
            if (beretWithHoney->IsDragging) PutOn(beretWithHoney);
        });
        beretWithHoney->onDragStarted += [this] { _isBeretStuck = false; };
        // Remembers that the beret came near the head at some point, even if it is released
        // elsewhere.
        beretWithHoney->onDrag += [this] { _isBeretStuck |= Distance(beretWithHoney->object->WorldAt(), headArea->WorldAt()) < 0.7f; };
        beretWithHoney->onDragEnded += [this] {             // on and off again in one go
            // The trigger may have put it on already during this drag; then it is hidden and must
            // not go on twice.
            if (_isBeretStuck && beretWithHoney->object->IsShown()) PutOn(beretWithHoney);
        };
        honeyTriggerEmitter->Get<Dragger>()->onDragEnded += [this] {    // the honey may come first
            _isHairSticky |= IsAtHead(honeyTriggerEmitter->object);
        };
        beret->onDragStarted += [this] { _isBeretStuck = false; };
        beret->onDrag += [this] {
            if (Distance(beret->object->WorldAt(), honeyTriggerEmitter->object->WorldAt()) < 0.5f) {
                Dip();                           // and on to his head
                // The new beret is moved under the finger before it takes over the drag, so the
                // player can go on to the head without letting go.
                beretWithHoney->object->SetWorldAt(beret->object->WorldAt());
                Input::HandOver(*beretWithHoney->object);
                return;
            }
            _isBeretStuck |= IsAtHead(beret->object);
        };
        beret->onDragEnded += [this] {
            // The plain beret holds only if honey came to the head earlier and this drag has
            // passed there, too.
            if (!_isHairSticky || !_isBeretStuck) return;
            Hide(honeyTriggerEmitter);           // it's all in his hair
            PutOn(beret);
        };
        beretOnHead->onDragEnded += [this] {     // hardly pulled
            if (beretOnHead->isActive) Answer(beretOnHead, "poke");
        };
        beretOnHead->onDrag += [this] {
            if (Distance(beretOnHead->object->WorldAt(), headArea->WorldAt()) < 0.5f || IsOver) return;
            // Cleared before CancelDrag, so that an end of drag reported by it gets no answer from
            // the handler above.
            beretOnHead->isActive = false;
            beretOnHead->CancelDrag();
            ReplaceWith(eyes2, eyes3);
            MoveTo(beretOnHead, shelfForHair->WorldAt(), 0.5f).SetEase(Ease::InQuad);  // the hair hangs in it
            Show(breeze);
            ripSFX.Play();
            Win(3);
            WaitAndDo(1, [this] {                // so soft, and so warm
                Show(nest);
                Say(nest, "Peep! Ours!");
            });
        };
    }

    void Dip() {
        auto* honey = honeyTriggerEmitter->Get<Dragger>();
        beret->CancelDrag();
        // Either of the two may be the one in hand, so both drags are cancelled.
        honey->CancelDrag();
        honey->isActive = false;
        honey->Get<Collider>()->SetEnabled(false);          // the beret is free at once
        MoveTo(honey, beret->object->WorldAt(), 0.2f);
        ScaleTo(honey, 0, 0.2f);
        ReplaceWith(beret, beretWithHoney);
        honeySFX.Play();
    }

    // Wider than the 0.7 asked of the beret with honey.
    bool IsAtHead(SceneObject* thing) const { return Distance(thing->WorldAt(), headArea->WorldAt()) < 1.4f; }

    void PutOn(Dragger* hat) {
        ReplaceWith(hat, beretOnHead);
        ReplaceWith(eyes1, eyes2);
        TurnTo(arm1, 20, 0.1f);
        TurnTo(arm2, -70, 0.1f);
        // As a child of the beret the hair follows it to the shelf without a movement of its own.
        hair->SetParent(beretOnHead->object);
        hatSFX.Play();
    }
};
