// A sum that lacks its brackets. The mouths of two smileys are just as round.
#include "game/play/Level.h"

// Fills the two gaps of a sum with a pair of draggable brackets. Triggers at the gaps keep a flag
// for each bracket, and one handler, shared by both, runs at each drop. It answers a wrong place,
// parts brackets that lie too close, snaps what is placed and then tests for the win. The flags
// follow the triggers, but only a drop can win.
class LevelM20 : public MainLevelBase {
    FIELD(TriggerEmitter*, openParanthesisPlaceTE, closeParanthesisPlaceTE);
    FIELD(Dragger*, closeParanthesisDragger, openParanthesisDragger);
    FIELD(CharacterAnimController*, pupil);
    FIELD(SceneObject*, monday, friday, sadGrip, gladGrip);
    FIELD(SoundGroup, placeSFX, bellSFX);

    bool closeParanthesisPlaced = false, openParanthesisPlaced = false;

    void OnStart() override {
        Watch(openParanthesisPlaceTE, "CustomTag1", openParanthesisPlaced);
        Watch(closeParanthesisPlaceTE, "CustomTag2", closeParanthesisPlaced);
        for (Dragger* bracket : {openParanthesisDragger, closeParanthesisDragger})
            bracket->onDragEnded += [this, bracket] {
                if (bracket->WayFromHome() > 0.5f) Hide(bracket == openParanthesisDragger ? sadGrip : gladGrip);  // off the numbers
                Vec2 left = openParanthesisPlaceTE->object->WorldAt(), right = closeParanthesisPlaceTE->object->WorldAt();
                // Both brackets are measured, whichever was dropped. With the opening one 0.3 from
                // the right-hand place, 0.3 < 0.4 gives this answer.
                if (Distance(openParanthesisDragger->object->WorldAt(), right) < 0.4f || Distance(closeParanthesisDragger->object->WorldAt(), left) < 0.4f)
                    Answer(pupil, "opening");
                else if (bracket->object->WorldAt().y > 0.3f && !(bracket == openParanthesisDragger ? openParanthesisPlaced : closeParanthesisPlaced))
                    Answer(pupil, "poke");       // on the board, but the sum is no better
                Dragger* other = bracket == openParanthesisDragger ? closeParanthesisDragger : openParanthesisDragger;
                // A bracket in its own place stays and its partner goes home, even if the partner
                // was just dropped. With neither placed, the dropped one stays.
                if (Distance(bracket->object->WorldAt(), other->object->WorldAt()) < 0.4f)      // no room for both
                    (openParanthesisPlaced ? closeParanthesisDragger : closeParanthesisPlaced ? openParanthesisDragger : other)->ResetPosition();
                if (openParanthesisPlaced) MoveTo(openParanthesisDragger, left, 0.15f);
                if (closeParanthesisPlaced) MoveTo(closeParanthesisDragger, right, 0.15f);
                // Once the level is over, a drop still snaps the brackets but can't win again.
                if (!openParanthesisPlaced || !closeParanthesisPlaced || IsOver) return;
                pupil->PlayAnim("cheering");
                bellSFX.Play();
                Win(3);                          // and who asked those two?
                WaitAndDo(0.5f, [this] {
                    for (SceneObject* face : {monday, friday}) ShakeTurn(face, 2, 12);
                    Say(monday, "Mmmph! MMMPH!");
                });
            };
    }

    // The callbacks keep a reference to isPlaced, so it must be a member that outlives them, not a
    // local.
    void Watch(TriggerEmitter* place, const char* tag, bool& isPlaced) {
        place->OnEnter(tag, [this, &isPlaced] {
            isPlaced = true;
            placeSFX.Play();
        });
        place->OnExit(tag, [&isPlaced] { isPlaced = false; });
    }
};
