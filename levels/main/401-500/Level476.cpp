// A robot without an arm, and no glue. But there is chewing gum, and somebody with a big mouth.
#include "game/play/Level.h"

// Pieces that reach _turvoTE are counted by Chew. At two it starts TakeTheRest, whose jumps end at
// the same trigger and so call Chew again; at five the gum comes out and can be dragged. Glue
// takes it at either arm end or from a drop near the robot, and HighFive wins the level and plays
// the ending.
class Level476 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(TriggerEmitter*, _turvoTE, _robotArm2, looseArm);
    FIELD(Dragger*, _gum);
    FIELD(std::vector<Dragger*>, pieces);
    FIELD(SceneObject*, _gumJumpPos, _robotArm1, _robotArmFull, robot, shadow, drShadow);
    FIELD(SoundGroup, _eatSFX, _gaggedSFX, _spitSFX, _smearSFX);

    int _cnt = 0;

    void OnStart() override {
        _dr->PlayAnim("level247_drzanth_idle");
        _turvo->PlayStandardAnim("level247_tarvo_idle");
        _turvoTE->OnEnter("Object", [this](Collider& piece) { Chew(piece.object); });
        looseArm->Get<Dragger>()->onDragEnded += [this] {
            if (Distance(looseArm->object->WorldAt(), _robotArm2->object->WorldAt()) < 1) Answer(looseArm, "pieces");
        };
        for (TriggerEmitter* end : {_robotArm2, looseArm}) end->OnEnter("Object2", [this] { Glue(); });  // from either side
        _gum->onDragEnded += [this] {                // anywhere on him will do
            if (Distance(_gum->object->WorldAt(), robot->WorldAt()) < 1.5f) Glue();
        };
    }

    void Glue() {
        // One gum can touch both ends and be dropped near the robot, so this may be called again.
        // HighFive calls Win first thing, and later calls stop here.
        if (IsOver) return;
        Hide(_gum);
        ReplaceWith(_robotArm1, _robotArmFull);
        Hide(_robotArm2);
        _dr->PlayAnim("level247_drzanth_happy");
        _turvo->PlayStandardAnim("level247_tarvo_happy");
        _smearSFX.Play();
        HighFive();
    }

    // The glue is good.
    Task<> HighFive() {
        Win(5);
        Say(robot, "BEEP. HIGH FIVE!");
        co_await Seconds(0.8f);
        Hide(shadow);
        co_await JumpTo(_turvo, robot->WorldAt() + Vec2{-1.55f, -0.6f}, 0.5f, 1, 0.4f);
        _smearSFX.Play();
        _turvo->PlayAnim("terrified");
        Say(_turvo, "Let go! LET GO!");
        // Not awaited, as it has no end. It starts after the jump, or both would move him at once.
        MoveBy(_turvo, {0.1f, 0.35f}, 0.25f).SetLoops(FOREVER, Loop::Yoyo);
        co_await Seconds(1.1f);
        Hide(drShadow);
        co_await JumpTo(_dr, robot->WorldAt() + Vec2{-2.6f, -1.2f}, 1.2f, 1, 0.6f);
        _smearSFX.Play();
        _dr->PlayAnim("terrified");
        Say(_dr, "I'll pull you … oh.");
        MoveBy(_dr, {0.1f, 0.35f}, 0.25f).SetLoops(FOREVER, Loop::Yoyo);
    }

    // Twice is enough; then he can't stop any more.
    Task<> TakeTheRest() {
        Say(_turvo, "Nom nom. MORE! All of it!");
        for (Dragger* piece : pieces) {
            if (!piece->object->IsShown()) continue;
            piece->CancelDrag(false);
            piece->isActive = false;
            // One at a time, so that Chew counts them one after another.
            co_await JumpTo(piece, _turvoTE->object->WorldAt(), 0.8f, 1, 0.3f);
        }
    }

    Task<> Chew(SceneObject* piece) {
        ++_cnt;
        _eatSFX.Play();
        // Before TakeTheRest looks, or the piece just eaten would jump again.
        Hide(piece);
        if (_cnt == 1) {
            _turvo->PlayStandardAnim("level247_tarvo_chewing");
            Say(_turvo, "Mmh! Strawberry!");
            AnswerLater(_turvo);
        }
        if (_cnt == 2) TakeTheRest();
        if (_cnt == 4) {
            _turvo->PlayStandardAnim("level247_tarvo_chewing_2");
            _gaggedSFX.Play();
            Say(_turvo, "MMPFFF!");
        }
        // Only the fifth piece gets past this, so the gum comes out once.
        if (_cnt != 5) co_return;
        co_await Seconds(0.4f);
        // 1250 milliseconds give 1 second, so the gum comes 250 before the end, and after the 0.2
        // seconds below the idle starts 50 before it.
        co_await Seconds(float(_turvo->PlayAnimAndGetLength("level247_tarvo_spitting") - 250) / 1000);
        _spitSFX.Play();
        Show(_gum);
        _gum->object->isPassing = true;
        JumpTo(_gum, _gumJumpPos->WorldAt(), 1, 1, 0.6f).OnComplete([this] {
            _gum->object->isPassing = false;
            _gum->isActive = true;
            // Where it has landed is now its place to return to.
            _gum->UpdateAutoResetPosition();
        });
        co_await Seconds(0.2f);
        _turvo->PlayStandardAnim("level247_tarvo_idle");
    }
};
