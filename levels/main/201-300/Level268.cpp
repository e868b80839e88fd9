// A flooded laboratory, and a machine that makes small things big.
#include "game/play/Level.h"

// Sends whatever is brought to the machine down one of three paths. The sponge runs SoakUp, which
// drains the room and wins; the doctor runs Grow, which ends in Fail; the fish runs GrowFish and
// is handed back to the player. Each is a coroutine that changes pictures between waits, so the
// lengths of the waits and of the tweens belong together. The remaining handlers only give answers
// or keep a drag from disturbing them.
class Level268 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(SceneObject*, _drStanding, _drBig);
    FIELD(Toucher*, _closet);
    FIELD(TriggerEmitter*, _box);
    FIELD(Dragger*, sponge, mop);
    FIELD(SceneObject*, _closetOpen, _lightSmall, _spongeBox, _spongeBig, _spongeWater, _lightBig, _explosion, fishes, tank, doctor);
    FIELD(Picture*, _waterLayer);
    FIELD(SoundGroup, _dolapSFX, _laserSFX, _squirtSFX, _bubblesSFX);

    Sound bubbleLoopSoundResult;
    bool _isStretched = false;                   // the sponge

    void OnStart() override {
        bubbleLoopSoundResult = _bubblesSFX.Start();
        _closet->onPress += [this] {
            ReplaceWith(_closet, _closetOpen);
            _dolapSFX.Play();
        };
        sponge->onDragEnded += [this] {
            Vec2 at = sponge->object->WorldAt();
            // Within 1.6 of the machine the sponge is used. Elsewhere it complains, except within
            // 1 of the doctor, where this handler stays silent.
            if (Distance(at, _box->object->WorldAt()) < 1.6f) SoakUp(sponge->object);  // over the machine will do
            else if (Distance(at, doctor->WorldAt()) > 1) Say(sponge, "Slurp. Full! I'm too small.");  // it does its best
        };
        mop->onDragEnded += [this] {             // wherever it is tried
            // Once SoakUp has swapped _dr for the standing figure, the mop gets no more answers.
            if (_dr->object->IsShown() && mop->object->WorldAt().y < -1.2f && Distance(mop->object->WorldAt(), _box->object->WorldAt()) > 1) Answer(doctor, "mop");
        };
        sponge->Get<Pincher>()->onPinch += [this](float amount) {  // two fingers aren't enough for that
            // A pinch of 0.9 or less returns before the exchange, so _isStretched is spent only on
            // a real stretch.
            if (amount <= 0.9f || std::exchange(_isStretched, true)) return;
            sponge->CancelDrag();                // else it would speak, too, when it is let go
            Say(_box, "ENLARGE-O-MAT. Please insert something small.");
        };
        _box->OnEnter("Player", [this](Collider& doctor) { Grow(doctor.object); });
        doctor->Get<Dragger>()->onDragEnded += [this] {  // up to the surface
            Vec2 at = doctor->WorldAt();
            if (at.y > 0.3f && at.x > -0.8f) Say(doctor, "I can't swim! … Oh. I can.");
        };
        // A tween still running on the fish would pull against the finger.
        fishes->Get<Dragger>()->onDragStarted += [this] { Tweens::Kill(fishes); };
        _box->OnEnter("CustomTag1", [this] { GrowFish(); });
    }

    Task<> GrowFish() {                          // not for long: it's only a small machine
        auto* dragger = fishes->Get<Dragger>();
        dragger->CancelDrag(false);
        // The fish can't be taken while it is big; dragging comes back after 0.4 + 2 + 0.3 = 2.7
        // s, when its scale is 1 again.
        dragger->isActive = false;
        _laserSFX.Play();
        MoveTo(fishes, {0, -0.6f}, 0.4f);
        co_await ScaleTo(fishes, 9, 0.4f).SetEase(Ease::OutBack);
        Say(fishes, "Sorry! Is this your room?");
        co_await Seconds(2);
        co_await ScaleTo(fishes, 1, 0.3f);
        dragger->isActive = true;
    }

    Task<> SoakUp(SceneObject* sponge) {
        ReplaceWith(sponge, _spongeBox);
        Show(_lightSmall);
        _laserSFX.Play();
        co_await Seconds(1);
        Hide(_lightSmall);
        ReplaceWith(_spongeBox, _spongeBig);
        _squirtSFX.Play();
        // Sponge and water both take 2 s, and the waits of 0.8 and 1.2 s below add up to the same,
        // so the water is hidden just when it has sunk.
        ScaleTo(_spongeBig, 1, 2).SetEase(Ease::Linear);
        SizeTo(_waterLayer, {5.2f, 1.36f}, 2).SetEase(Ease::Linear);
        co_await Seconds(0.8f);
        ReplaceWith(_dr, _drStanding);
        co_await Seconds(1.2f);
        Show(_spongeWater);
        Hide(_waterLayer);
        ReplaceWith(fishes, tank, false);
        bubbleLoopSoundResult.Stop();
        Win(3.2f);
        co_await Seconds(0.6f);
        co_await JumpTo(_drStanding, {0, 0.1f}, 0.8f, 1, 0.7f);  // a giant sponge wants to be sat on
        _squirtSFX.Play();
        ScaleTo(_spongeBig, {1.15f, 0.6f}, 0.4f);
        MoveBy(_drStanding, {0, -0.75f}, 0.4f);
        // The layer was hidden at a height of 1.36 and grows from there to 2, as if pressed out of
        // the sponge.
        Show(_waterLayer);
        SizeTo(_waterLayer, {5.2f, 2}, 0.5f);
        Say(_drStanding, "Oops.");
    }

    Task<> Grow(SceneObject* doctor) {
        auto* dragger = doctor->Get<Dragger>();
        // The doctor is taken from the player first, or a finger could carry him off while the
        // light is on.
        dragger->isActive = false;
        dragger->CancelDrag();
        doctor->SetWorldAt(_box->object->WorldAt() + Vec2{0, 0.9f});
        Show(_lightBig);
        _laserSFX.Play();
        co_await Seconds(1);
        Hide(_lightBig);
        ReplaceWith(doctor, _drBig);
        Say(_drBig, "Who made the lab so small?");
        co_await Seconds(1.8f);
        Show(_explosion);
        co_await Seconds(0.5f);
        Hide(_drBig);
        // Reached 1 + 1.8 + 0.5 = 3.3 s after he entered, so his line and the explosion are seen
        // before the level is lost.
        Fail(0.5f);
    }
};
