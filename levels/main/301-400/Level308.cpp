// A dog who barks at a steak, not at the girl who carries it. A steak on a stick flies far, and somebody else gets it.
#include "game/play/Level.h"

// Gets a girl past a dog by having the steak thrown away first. Many gestures lead to Throw, which
// hides steak and stick, lets the cat have the meat and swaps the first dog for the second. Meet
// is the encounter with the dog and decides the level: it loses while _mirsaSteak is shown and
// wins once it is gone. So no flag is needed for the throw; what is visible is the state, and the
// handlers look at it before they act.
class Level308 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Dragger*, _stickDragger);
    FIELD(TriggerEmitter*, _mirsa);
    FIELD(SceneObject*, _mirsaSteak, _flyAway, cat, catSteak, fetched, granny);
    FIELD(std::vector<SceneObject*>, _dogBark, _dogMouthPiece, _dogs);
    FIELD(SoundGroup, _panicSFX, _barkSFX, _woodSFX, _smearSFX, _eatSFX);

    double _takenAt = 0;                         // the stick

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level112_mirsa_scared");
        _barkSFX.Play();
        _stickDragger->onDragStarted += [this] {
            _takenAt = Time::now;
            _woodSFX.Play();
        };
        _stickDragger->onDragEnded += [this] {
            SceneObject* stick = _stickDragger->object;
            // If the stick touched her on the way, the trigger has thrown and hidden it already,
            // and letting go must not throw it again.
            if (!stick->IsShown()) return;
            Vec2 at = stick->WorldAt();
            bool isNearDog = Distance(at, _dogs[0]->WorldAt()) < 1;
            bool isHeldOut = Distance(at, _mirsa->object->WorldAt()) < 1.5f;
            float way = Distance(at, _stickDragger->InitialPosition);
            // A quick flick counts even if it is short: 0.7 within 0.3 seconds throws, but the
            // same way in a full second doesn't by itself.
            bool isFlicked = way > 0.6f && Time::now < _takenAt + 0.4;
            if (at.x > 1.8f || at.y > 0 || isHeldOut || isFlicked) Throw(stick);  // over him and away: that's a throw, too
            else if (way < 0.2f) Answer(stick, "poke");
            else if (!isNearDog && way > 0.4f) Say(_mirsa, "Let ME throw it!");
        };
        _mirsaSteak->Get<Dragger>()->onDragEnded += [this] {
            // Throw hides the steak, perhaps while it is being held; then there is nothing left to
            // judge.
            if (!_mirsaSteak->IsShown()) return;
            SceneObject* stick = _stickDragger->object;
            Vec2 at = _mirsaSteak->WorldAt();
            // To Granny's, or to the cat? That's as the stick flies.
            if (Distance(at, stick->WorldAt()) < 0.8f || Distance(at, cat->WorldAt()) < 0.6f || at.x > 1.8f) Throw(stick);
            else if (_mirsaSteak->Get<Dragger>()->WayFromHome() < 0.2f) Answer(_mirsaSteak, "poke");  // what it lacks
            else Say(_mirsa, "Not like this! Granny is waiting for it.");
        };
        _mirsa->Get<Dragger>()->onDragEnded += [this] {  // she may come for the stick herself
            SceneObject* stick = _stickDragger->object;
            // This shortcut is only for the way without the steak. As long as she carries it,
            // dropping her here doesn't call Meet; the trigger does.
            if (_mirsa->isActive && !_mirsaSteak->IsShown() && _mirsa->object->WorldAt().x > -1.25f) Meet();  // at his nose
            if (!IsOver && stick->IsShown() && std::abs(_mirsa->object->WorldAt().x - stick->WorldAt().x) < 0.5f) Throw(stick);
        };
        cat->Get<Dragger>()->onDragEnded += [this] {
            float moved = cat->Get<Dragger>()->WayFromHome();
            // Bringing the cat to the girl or the dog is a sensible idea, so it earns no
            // complaint.
            bool isBrought = Distance(cat->WorldAt(), _mirsa->object->WorldAt()) < 1.3f || Distance(cat->WorldAt(), _dogs[0]->WorldAt()) < 1.3f;
            if (moved > 0.6f && !isBrought) Say(cat, "Hey! That was the best seat.");
        };
        _mirsa->OnEnter("Object", [this](Collider& stick) { Throw(stick.object); });
        _mirsa->OnEnter("Object2", [this] { Meet(); });
    }

    void Throw(SceneObject* stick) {
        Hide(_mirsaSteak);
        Hide(stick);
        Show(_flyAway);
        // Height 3.6, one arc, one second, and the two full turns below take just as long. The
        // cat's steak and the dog's stick appear only on landing.
        JumpTo(_flyAway, cat->WorldAt(), 3.6f, 1, 1).OnComplete([this] {
            ReplaceWith(_flyAway, catSteak);
            Show(fetched);                       // and he the stick
            AnswerLater(cat);
            Say(cat, "Mine! Finders, eaters.");
        });
        TurnBy(_flyAway, -720, 1);
        AnswerLater(_mirsa);
        Say(_mirsa, "Fetch!");
        _mirsaAnimController->PlayStandardAnim("level112_mirsa_happy");
        JumpBy(_mirsaAnimController, {}, 0.35f, 1, 0.5f);
        ReplaceWith(_dogs[0], _dogs[1]);
        _smearSFX.Play();
    }

    void Meet() {
        auto* dragger = _mirsa->Get<Dragger>();
        // Switched off first, because the drag handler reads isActive and must not start a second
        // Meet when the finger lets go.
        _mirsa->isActive = dragger->isActive = false;
        dragger->CancelDrag();
        // Index 0 is the dog before the throw, index 1 the one that Throw has put in his place.
        if (_mirsaSteak->IsShown()) {
            ReplaceWith(_dogBark[0], _dogMouthPiece[0]);
            Hide(_mirsaSteak);
            _mirsaAnimController->PlayStandardAnim("level112_mirsa_arm_caught");
            _panicSFX.Play();
            Say(_mirsa, "My steak! He never even looked at me.");
            Fail(0.8f);
            return;
        }
        ReplaceWith(_dogBark[1], _dogMouthPiece[1]);
        _mirsaAnimController->PlayStandardAnim("level112_mirsa_laughing");
        _eatSFX.Play();
        Win(3.8f);
        // The ending fits into the 3.8 seconds of Win: she hops past until 1.3, the cat is gone at
        // 1.4, the dog runs from 0.7 to 2.0, and then Granny appears and speaks.
        JumpTo(_mirsa, {2.1f, -1.75f}, 0.25f, 5, 1.3f);  // past him, at last
        MoveBy(cat, {-5, 0}, 1.4f).SetEase(Ease::Linear);
        WaitAndDo(0.7f, [this] {                 // now he sees who has got it
            Say(_dogs[1], "WOOF! MEAT!");
            MoveBy(_dogs[1], {-6, -0.6f}, 1.3f).SetEase(Ease::InQuad);
        });
        WaitAndDo(2, [this] {
            Show(granny);
            JumpBy(granny, {}, 0.2f, 1, 0.3f);
            Say(granny, "And where's the steak?");
        });
    }
};
