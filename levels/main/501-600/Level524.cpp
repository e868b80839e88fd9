// Four fires against the cold. The fourth is a dragon who has caught one himself.
#include "game/play/Level.h"

class Level524 : public MainLevelBase {
    FIELD(Dragger*, torch);
    FIELD(TriggerEmitter*, fireTrigger);
    FIELD(std::vector<Dragger*>, fuel);
    FIELD(SceneObject*, marsh, toasting, torchPiece, dragon, redNose, scarf, smoke, singed);
    FIELD(CharacterAnimController*, joe);
    FIELD(SoundGroup, igniteSFX, roarSFX, sneezeSFX);

    void OnCreate() override {
        torch->onDragStarted += [this] { Hide(torchPiece); };
        torch->onDragEnded += [this] {           // a bit away from his nose or on his belly, too; the finger counts as well
            if (Distance(torch->object->WorldAt(), Nose()) < 1.2f || Input::IsAt(dragon, 0.75f)) Light(dragon);
            for (Dragger* beside : fuel) if (Input::IsAt(beside, 0.6f)) Light(beside->object);
        };
        torch->onPositionReset += [this] { Show(torchPiece); };
        fireTrigger->OnEnter("CustomTag1", [this](Collider& thing) { Light(thing.object); });
        for (Dragger* carried : fuel) carried->onDragEnded += [this, carried] { PassOn(carried->object); };
    }

    Vec2 Nose() const { return dragon->WorldAt() + Vec2{-1, 0.4f}; }
    static bool Burns(SceneObject* thing) { return thing->Part(0)->IsShown(); }

    // What burns lights what it is brought to, and what is brought to it.
    void PassOn(SceneObject* carried) {
        Vec2 nose = Nose(), flame = nose - Vec2{0.75f, 0};
        bool isAtDragon = std::min(Distance(carried->WorldAt(), Burns(dragon) ? flame : nose), Distance(Input::At(), nose)) < 0.9f;
        if (isAtDragon && !Burns(dragon) && !Burns(carried)) return Answer(dragon, "poke");
        for (SceneObject* other : {fuel[0]->object, fuel[1]->object, fuel[2]->object, dragon}) {
            bool isThere = other->Get<Collider>()->Contains(Input::At()) || (other == dragon && isAtDragon);
            if (Burns(other) == Burns(carried) || !isThere) continue;
            Light(Burns(other) ? carried : other);
            return carried->Get<Dragger>()->ResetPosition();
        }
    }

    void Light(SceneObject* thing) {
        if (Burns(thing)) return;
        thing->Part(0)->Show();
        igniteSFX.Play();
        AnswerLater(thing);
        if (thing == dragon) {
            Hide(redNose);
            Hide(scarf);
            roarSFX.Play();
        }
        if (++_fires == 4) {
            joe->PlayAnim("relieved");
            torch->CancelDrag(false);
            torch->ResetPosition();
            JumpTo(marsh, toasting->WorldAt(), 0.8f, 1, 0.5f);
            Sneeze();
        } else if (_fires == 3 && !redNose->IsShown()) {
            Say(joe, "Better! One more!");
        } else if (_fires == 3) {
            Say(joe, "Three! But where's the f-f-fourth?");
        }
    }

    // His fire is back. His cold isn't quite gone.
    Task<> Sneeze() {
        Win(3.8f);
        co_await Seconds(1.6f);
        sneezeSFX.Play();
        Say(dragon, "ATISHOO! … Oh. Sorry.");
        Show(smoke);
        co_await Seconds(0.5f);
        ReplaceWith(joe, singed);
        Hide(smoke);
    }

    int _fires = 0;
};
