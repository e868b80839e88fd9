// A bathing lake without water. Felling the tree doesn't help; the water is in the hill.
#include "game/play/Level.h"

// Floods the lake after four knocks on the hill, then sends the guard into the water, where the
// ring has to save him. Check counts the knocks and, from the fourth on, runs the whole rest of
// the story as one long task. The other handlers steer it through flags: Help and Rescue set
// _isHurried or _isThrown, and the waiting loop in Check picks them up. If nobody helps, Check
// throws the ring itself, so the level ends well either way.
class Level458 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TriggerEmitter*, _tree);
    FIELD(Dragger*, _axe, ring, log);
    FIELD(Toucher*, _hillWithCrack);
    FIELD(SceneObject*, _treeCut, _crack, _crackWater, _waterGround, _crackFull, _waterSwimmingLayer, _mirsaWater);
    FIELD(SceneObject*, _pos1, _pos2, _pos3, frog, _mirsaHeld, guardHeld, pond);
    FIELD(Picture*, _waterFilling);
    FIELD(TarvoAnimController*, guard);
    FIELD(SoundGroup, _crackSFX, _waterGushSFX, _waterDiveSFX, _waterEmergeSFX, _chopSFX);

    // Knocks on the hill. It stops at 4, because the hill is switched off then, so 4 also means
    // that the water has come.
    int _cnt = 0;
    Vec2 _guardHome;
    // Set in turn: the guard is in the water, the ring is on its way, and somebody helped before
    // he had even jumped.
    bool _isInDanger = false, _isThrown = false, _isHurried = false;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level101_mirsa_thinking");
        _tree->OnEnter("Object", [this] { CutTree(); });
        _hillWithCrack->onPress += [this] { Check(); };
        for (Dragger* tool : {_axe, ring, log}) tool->onDragEnded += [this, tool] {  // whatever hits the hill
            if (_hillWithCrack->Get<Collider>()->Contains(tool->object->WorldAt())) Check();
        };
        // She is sent in herself, or he is pulled out.
        for (Toucher* swimmer : {_mirsa->GetOrAdd<Toucher>(), guard->GetOrAdd<Toucher>()}) swimmer->onPress += [this] { Help(); };
        // The ring has a second handler above, for the hill; both run on each release.
        ring->onDragEnded += [this] {
            if (_isInDanger) return Rescue();    // then a tap will do, or a bad throw
            if (!IsInWater(ring)) return;
            Float(ring, {0.7f, -1.9f});
            Help();
        };
        log->onDragEnded += [this] {             // wood floats as well
            if (!IsInWater(log)) return;
            Float(log, {0.4f, -2.8f});
            Help();
        };
    }

    bool IsInWater(Dragger* thing) { return _cnt >= 4 && pond->Get<Collider>()->Contains(thing->object->WorldAt()); }

    // Thrown in as soon as the water comes, it waits for him there.
    void Float(Dragger* thing, Vec2 place) {
        thing->isActive = false;
        MoveTo(thing, place, 0.4f).SetEase(Ease::OutBack);
        _waterEmergeSFX.Play();
    }

    // Before the fourth knock there is nobody to help and nothing happens. Between the knock and
    // the jump the help is remembered, and after that it throws the ring.
    void Help() {
        if (_isInDanger) Rescue();
        else if (_cnt >= 4) _isHurried = true;
    }

    Task<> CutTree() {
        _tree->isActive = false;
        _axe->isActive = false;
        TurnBy(_axe, -60, 0.5f).SetLoops(2, Loop::Yoyo);
        _chopSFX.Play();
        _chopSFX.Play(0.5f);
        co_await Seconds(1);
        ReplaceWith(_tree, _treeCut);
        Say(_mirsa, "Far too short for a bridge!");
        co_await Seconds(0.5f);
        Hide(_axe);
    }

    Task<> Check() {
        if (!_hillWithCrack->isActive) co_return;
        ++_cnt;
        // Grows by 0.2 with each knock, from 0.5 at the first to 1.1 at the fourth. The minus
        // keeps the picture mirrored.
        _crack->scale = {-0.3f - 0.2f * float(_cnt), 0.3f + 0.2f * float(_cnt)};
        _crackSFX.Play();
        ShakePlace(_hillWithCrack, 0.3f, {0.05f, 0.05f});
        if (_cnt == 1) Say(frog, "Glug? Did you hear that?");
        if (_cnt == 2) Say(frog, "My feet are getting wet!");
        if (_cnt == 3) Say(frog, "Ribbit! It's coming!");
        if (_cnt != 4) co_return;

        // Comes before the first wait, so that a fifth knock can't start a second flood.
        _hillWithCrack->isActive = _axe->isActive = false;
        Show(_crackWater);
        _waterGushSFX.Play();
        Say(guard, "Water? WATER!");
        AnswerLater(_mirsa);
        guard->PlayAnim("excited");
        co_await Seconds(0.5f);
        Show(_waterGround);
        co_await Seconds(0.5f);
        Show(_waterFilling);
        co_await Animate(_waterFilling, 0.68f, 2.36f, 1.8f, [this](float height) { _waterFilling->SetSize({2.325f, height}); });
        ReplaceWith(_crackWater, _crackFull);

        // Taken before he jumps, since he and the ring are brought back here later.
        _guardHome = guard->object->WorldAt();
        // Eleven years a lifeguard, and he has never been in the water.
        Vec2 deep{0, -2.95f};
        co_await JumpTo(guard, deep, 0.8f, 1, 0.6f);
        _waterDiveSFX.Play();
        Show(_waterSwimmingLayer);
        guard->PlayAnim("drowning");
        Say(guard, "Help! I can't SWIM!");
        // Not set until he has landed: Rescue aims at where he is at that moment, and a ring
        // thrown earlier would miss him.
        _isInDanger = true;
        // Waits in steps of 0.1 seconds, at most 7 seconds, or 1.2 if help came early, and stops
        // soon after the ring is thrown. His second cry comes after about 3.6 seconds, so a
        // hurried rescue never gets to it.
        for (int i = 0; i < (_isHurried ? 12 : 70) && !_isThrown; ++i) {
            co_await Seconds(0.1f);
            if (i == 35 && !_isThrown) Say(guard, "Glug! Is there a LIFEGUARD here?");
        }
        Rescue();
        co_await Seconds(0.5f);

        _mirsa->PlayStandardAnim("level226_mirsa_jump");
        co_await MoveTo(_mirsa, _pos1->WorldAt(), 0.6f).SetEase(Ease::Linear);
        _waterDiveSFX.Play();
        _mirsa->PlayStandardAnim("level226_mirsa_swimming");
        // These two aren't awaited, so guard and ring travel during her swim, which takes the same
        // 1.2 seconds.
        MoveTo(guard, _guardHome, 1.2f);
        MoveTo(ring, _guardHome + Vec2{0, 0.6f}, 1.2f);
        co_await MoveTo(_mirsa, _pos2->WorldAt(), 1.2f).SetEase(Ease::Linear);
        Hide(_waterSwimmingLayer);
        _mirsa->PlayStandardAnim("level226_mirsa_wet");
        _waterEmergeSFX.Play();
        _mirsa->object->SetWorldAt(_pos3->WorldAt());
        Show(_mirsaWater);
        guard->PlayAnim("relieved");
        ReplaceWith(guardHeld, _mirsaHeld);
        Say(guard, "My first rescue! … Well. Yours.");
        Win(1.8f);
    }

    // Whoever doesn't throw the ring sees it fly by itself.
    void Rescue() {
        // Called by the player's handlers and by Check when the wait is over; the first call
        // throws, and the others do nothing.
        if (std::exchange(_isThrown, true)) return;
        // The ring may still be in a hand or drifting to its place in the water. Both have to end,
        // or they would pull against the jump.
        ring->CancelDrag(false);
        ring->isActive = false;
        Tweens::Kill(ring);
        JumpTo(ring, guard->object->WorldAt() + Vec2{0, 1.15f}, 0.6f, 1, 0.4f);
        _waterEmergeSFX.Play(0.4f);
        guard->PlayAnim("relieved");
    }
};
