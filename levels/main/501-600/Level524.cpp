// Four fires against the cold. The fourth is a dragon who has caught one himself.
#include "game/play/Level.h"

class Level524 : public MainLevelBase {
    FIELD(Dragger*, torch);
    FIELD(TriggerEmitter*, fireTrigger);
    FIELD(SceneObject*, marsh, toasting, torchPiece, dragon, redNose, scarf, smoke, singed);
    FIELD(CharacterAnimController*, joe);
    FIELD(SoundGroup, igniteSFX, roarSFX, sneezeSFX);

    void OnCreate() override {
        torch->onDragStarted += [this] { Hide(torchPiece); };
        torch->onPositionReset += [this] { Show(torchPiece); };
        fireTrigger->OnEnter("CustomTag1", [this, counter = 0](Collider& thing) mutable {
            thing.SetEnabled(false);
            thing.object->Part(0)->Show();
            igniteSFX.Play();
            AnswerLater(thing.object);
            if (thing.object == dragon) {
                Hide(redNose);
                Hide(scarf);
                roarSFX.Play();
            }
            if (++counter == 4) {
                joe->PlayAnim("relieved");
                torch->CancelDrag(false);
                torch->ResetPosition();
                JumpTo(marsh, toasting->WorldAt(), 0.8f, 1, 0.5f);
                Sneeze();
            } else if (counter == 3 && !redNose->IsShown()) {
                Say(joe, "Better! One more!");
            } else if (counter == 3) {
                Say(joe, "Three! But where's the f-f-fourth?");
            }
        });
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
};
