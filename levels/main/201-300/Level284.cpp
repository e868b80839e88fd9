// A climbing race against somebody who is faster, unless his rope is greasy.
#include "game/play/Level.h"

// Runs a race up two ropes that the rival wins unless butter gets onto his. Smear can be reached
// by the rope's trigger, by a drop near the rival and by wiping across in OnFrame; it shows
// _ropeSouce, and that visibility is what the rope's OnStay handler looks at to make him slip.
// Butter on the other rope starts Lick instead, and Race waits until that is over. Both climbs
// then run side by side, and whichever ends first without being stopped decides the level.
class Level284 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(KessaAnimController*, _kessaAnimController);
    FIELD(CharacterAnimController*, _rivalAnimator);
    FIELD(SceneObject*, _rival, _ropeSouce, prize, wrongSmear);
    FIELD(Dragger*, butter);
    FIELD(TriggerEmitter*, _rope);
    FIELD(Toucher*, _button);
    FIELD(SoundGroup, _smearSFX, _airSFX, _slideSFX, lickSFX);

    void OnStart() override {
        _turvoAnimController->PlayStandardAnim("level202_tarvo_eating");
        _kessaAnimController->PlayAnim("level190_kessa_idle");
        _rivalAnimator->PlayAnim("level202_rival_idle");
        _rope->OnEnter("Object", [this](Collider& butter) {
            butter.Get<Dragger>()->CancelDrag();
            butter.Get<Dragger>()->ResetPosition();
            Smear();
        });
        // Asked again for as long as he touches the rope, so butter that comes late still works.
        // The exchange stands last in the condition: _hasSlipped must not be set while the rope is
        // still clean, or he could never slip.
        _rope->OnStay("Player", [this] {         // smeared before the race, or right under his hands
            if (IsOver || !_ropeSouce->IsShown() || std::exchange(_hasSlipped, true)) return;
            // Ends the climb, which would otherwise pull him up against the slide and could still
            // reach its Fail.
            Tweens::Kill(_rival);
            _rivalAnimator->PlayAnim("level202_rival_falls");
            _slideSFX.Play();
            MoveBy(_rival, {-0.05f, -1.5f}, 3).SetEase(Ease::Linear);
        });
        butter->onDragEnded += [this] {
            Vec2 at = butter->object->WorldAt();     // below the free rope, where he stands or has just begun to climb
            if (!IsOver && !_ropeSouce->IsShown() && std::abs(at.x - _rival->WorldAt().x) < 0.8f && at.y < -1.2f) {
                Smear();
                return Say(_rival, "Yuck! I'll wipe my hands on the rope.");
            }
            // The smear marks the spot on her rope even while it is hidden. An inactive button
            // means that the race has been called, and from then on her rope takes no butter.
            Vec2 way = butter->object->WorldAt() - wrongSmear->WorldAt();
            if (_button->isActive && !wrongSmear->IsShown() && std::abs(way.x) < 0.55f && std::abs(way.y) < 1.6f) Lick();
        };
        _button->onPress += [this] { Race(); };
    }

    bool _hasSlipped = false;

    // Wiped across the rope and taken along again, it has left something, too.
    void OnFrame() override {
        Vec2 at = butter->object->WorldAt();
        if (butter->IsDragging && std::abs(at.x - _rope->object->WorldAt().x) < 0.2f && at.y > -1) Smear();
    }

    void Smear() {
        // OnFrame calls this in each frame of a wipe; without this line the sound would start anew
        // every time.
        if (_ropeSouce->IsShown()) return;
        Show(_ropeSouce);
        _smearSFX.Play();
    }

    // Butter on Kessa's own rope. Nothing greasy is safe from Tarvo.
    Task<> Lick() {
        Show(wrongSmear);
        _smearSFX.Play();
        Say(_kessaAnimController, "Not on MINE! Tarvo!");
        co_await Seconds(0.9f);
        Vec2 home = _turvoAnimController->object->WorldAt();
        co_await JumpTo(_turvoAnimController, wrongSmear->WorldAt() - Vec2{0.35f, 1.3f}, 0.4f, 1, 0.5f);
        Say(_turvoAnimController, "Slurp. Clean!");
        lickSFX.Play();
        co_await ScaleTo(wrongSmear, 0, 0.9f);
        co_await JumpTo(_turvoAnimController, home, 0.2f, 1, 0.5f);
        // Comes after the jump home because Race waits for it: hidden any earlier, the race would
        // start with Tarvo still at the rope. The scale is put back afterwards, as it was shrunk
        // to 0 and the next smear would be invisible.
        Hide(wrongSmear);
        wrongSmear->scale = {1, 1};
    }

    Task<> Race() {
        _button->isActive = false;
        co_await Until([this] { return !wrongSmear->IsShown(); });  // ready, steady, and clean
        WaitAndDo(0.4f, [this] { Hide(_button); });  // somebody may land there
        _kessaAnimController->PlayAnim("level202_kessa_climbing");
        _rivalAnimator->PlayAnim("level202_rival_climbing");
        _airSFX.Play();
        // He needs 3 seconds for the 2.5 that take her 5, so on a clean rope he is up 2 seconds
        // before her.
        MoveBy(_rival, {0.1f, 2.5f}, 3).SetEase(Ease::Linear).OnComplete([this] {
            _rivalAnimator->PlayAnim("cheering");
            JumpTo(prize, _rival->WorldAt() + Vec2{-0.4f, 0}, 0.3f, 1, 0.4f);
            Say(_rival, "Mine!");
            Fail(0.8f);
        });
        co_await MoveBy(_kessaAnimController, {0.1f, 2.5f}, 5).SetEase(Ease::Linear);
        // He was up first, and the level is already lost.
        if (IsOver) co_return;
        _kessaAnimController->PlayAnim("level202_kessa_happy");
        JumpTo(prize, _kessaAnimController->object->WorldAt() + Vec2{0.5f, 0.6f}, 0.3f, 1, 0.4f);
        Say(_kessaAnimController, "Mine! … All right, half for you.");
        Win(3.2f);
        co_await Seconds(1.4f);                  // butter on her fingers
        TurnBy(prize, -200, 0.7f);
        co_await MoveTo(prize, _turvoAnimController->object->WorldAt() + Vec2{0, 1}, 0.7f).SetEase(Ease::InQuad);
        Hide(prize);
        lickSFX.Play();
        Say(_turvoAnimController, "Mmh! What have I won?");
    }
};
