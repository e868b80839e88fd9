// Everybody's feet hurt, but the headache has the little man on the road sign.
#include "game/play/Level.h"

// A rock on a road sign has to come off, and dragging, swiping, shaking, wiping and tilting all
// end in Relieve. Its IsOver check lets just the first of them through, which matters because
// OnFrame can call it on many frames running. GiveToGoat calls Win before its first wait, so the
// check holds at once.
class Level521 : public MainLevelBase {
    FIELD(TriggerEmitter*, signPiece);
    FIELD(Swiper*, walker);                      // on the sign
    FIELD(SceneObject*, happyFace, painFace, painLines);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(Dragger*, piece);
    FIELD(SceneObject*, goat);
    FIELD(SoundGroup, reliefSFX, bonkSFX);

    void OnCreate() override {
        signPiece->OnExit("CustomTag1", [this] { Relieve(); });
        walker->onSwiped += [this] { Relieve(); };   // pulled out from under it
        GetOrAdd<ShakeDetector>()->onShake += [this] { Relieve(); };
    }

    void OnFrame() override {
        for (const Touch& touch : Input::Touches()) {  // wiped off, from beside it
            Vec2 rock = signPiece->object->WorldAt();
            // A finger that starts 0.8 away and is now within 0.35 wipes the rock off. One that
            // starts 0.2 away is on the rock already, and one from 2 away is just passing.
            if (Distance(touch.at, rock) < 0.35f && Distance(touch.startedAt, rock) > 0.4f && Distance(touch.startedAt, rock) < 1.3f) Relieve();
        }
        if (Input::IsTilted(0.6f)) Relieve();  // it falls off
    }

    void Relieve() {
        if (IsOver) return;
        ReplaceWith(painFace, happyFace);
        Hide(painLines);
        reliefSFX.Play();
        tarvo->PlayAnim("happy");
        Say(tarvo, "So it was HIM!");
        GiveToGoat();
    }

    Task<> GiveToGoat() {
        Win(3);
        co_await Seconds(0.6f);
        // A finger may still hold the rock, and would pull against the jump.
        piece->CancelDrag(false);
        piece->isActive = false;
        co_await JumpTo(piece, goat->WorldAt() + Vec2{-0.95f, 0}, 0.8f, 1, 0.6f);
        Say(goat, "Baa! A rock! For ME?");
        for (int i = 0; i < 3; ++i) {
            co_await MoveBy(goat, {-0.2f, 0}, 0.15f);
            bonkSFX.Play();
            co_await MoveBy(goat, {0.2f, 0}, 0.2f);
        }
    }
};
