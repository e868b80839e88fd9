// A girl who can't stop jumping, and a mattress that never jumps. It may be brought to her, or she to it.
#include "game/play/Level.h"

// Keeps _girl bouncing until she and _mattress meet, or until she lands on the floor. Each touch
// of _tramTE starts the next Jump, so the triggers drive the bounce and not a loop. LieDown is the
// winning end, reached from the trampoline, from _mattressTE or by dropping her near the mattress;
// _floorTE brings the losing one. While she is carried, _isCarried mutes the trampoline and the
// floor, and JumpAgain clears it once she is back.
class Level297 : public MainLevelBase {
    FIELD(TriggerEmitter*, _tramTE, _mattressTE, _floorTE);
    FIELD(Dragger*, _mattress, girlDragger);
    FIELD(SceneObject*, _girl, _girlShadow, snore, trampoline);
    FIELD(std::vector<SceneObject*>, _girlMouths, _girlFaces);
    FIELD(CharacterAnimController*, granny);
    FIELD(SoundGroup, _boingSFX, _plopSFX);

    Task<> _jump;
    bool _isCarried = false;
    Vec2 _takenFrom;                             // the girl

    void OnStart() override {
        _jump = Jump(1, 2, 2);
        _tramTE->OnEnter("Player", [this] {
            if (_isCarried) return;
            Vec2 way = _mattress->object->WorldAt() - _tramTE->object->WorldAt();
            if (std::abs(way.x) < 1.1f && way.y > -0.8f && way.y < 1) LieDown();  // it lies on the trampoline
            else _jump = Jump(2, 3, 1.5f);
        });
        _floorTE->OnEnter("Player", [this] {
            if (IsOver || _isCarried) return;
            _jump.Cancel();
            _mattress->SetEnabled(false);
            _girl->turn = 90;
            ReplaceWith(_girlFaces[0], _girlFaces[1]);
            Show(_girlShadow);
            Fail(0.5f);
        });
        _mattressTE->OnEnter("Player", [this] { LieDown(); });
        girlDragger->onDragStarted += [this] {
            _isCarried = true;
            _takenFrom = _girl->WorldAt();
            _jump.Cancel();
            Tweens::Kill(_girl);
        };
        girlDragger->onDragEnded += [this] {
            // She may be let go well above the mattress: 1 beside it and 3 over it still counts,
            // and there is no lower limit. The mattress's present place is passed on, so she lies
            // down where it is and not at the default spot on the trampoline.
            Vec2 bed = _mattress->object->WorldAt(), way = _girl->WorldAt() - bed;
            if (std::abs(way.x) < 1.3f && way.y < 3.5f) return void(LieDown(bed));
            // She goes back to jumping whatever she was dropped on; the tests below only choose
            // who answers.
            _jump = JumpAgain();
            bool isAtGranny = Distance(_girl->WorldAt(), granny->object->WorldAt()) < 1.6f;
            if (isAtGranny) Answer(granny, "_girl");
            else if (Distance(_girl->WorldAt(), _takenFrom) < 0.3f) Answer(_girl, "poke");
            else Answer(trampoline, "_girl");
        };
        _mattress->onDragEnded += [this] {       // over the trampoline, or in front of it: onto it
            Vec2 place = _mattress->object->WorldAt();
            // Only x is asked, from -1.3 to 1.7, so the height of the drop doesn't matter.
            if (!IsOver && std::abs(place.x - 0.2f) < 1.5f) MoveTo(_mattress, {0.2f, -1.65f}, 0.2f);
        };
    }

    Task<> LieDown(Vec2 bed = {0.2f, -1.55f}) {
        if (IsOver) co_return;
        Win(5);
        _jump.Cancel();
        _mattress->CancelDrag();
        _mattress->isActive = girlDragger->isActive = false;
        // The snap onto the trampoline may still be running and would pull against the move to
        // bed.
        Tweens::Kill(_mattress);
        _girl->turn = 90;
        ReplaceWith(_girlMouths[0], _girlMouths[1]);
        _plopSFX.Play();
        granny->PlayAnim("relieved");
        Say(granny, "Shh! At last.");
        MoveTo(_girl, bed + Vec2{0.9f, 0.6f}, 0.25f);  // wherever it caught her, both come down on the trampoline
        co_await MoveTo(_mattress, bed, 0.25f);
        for (Thing sleeper : {Thing(_girl), Thing(_mattress)}) MoveBy(sleeper, {0, 1.3f}, 0.6f).SetEase(Ease::OutQuad).SetLoops(FOREVER, Loop::Yoyo);
        _boingSFX.Play();
        Show(snore);
        // One bounce is 0.6 seconds up and 0.6 down, so after 1.2 they touch down again and the
        // sound fits.
        co_await Seconds(1.2f);
        _boingSFX.Play();
        Say(granny, "Even asleep!");
        co_await Seconds(1.1f);
        _boingSFX.Play();
        Hide(snore);
        for (Thing sleeper : {Thing(_girl), Thing(_mattress)}) {  // off to bed
            // The bounce repeats forever and has to go first, or it would work against the flight.
            Tweens::Kill(sleeper);
            MoveBy(sleeper, {-4, 7}, 1.1f).SetEase(Ease::OutQuad);
        }
        co_await Seconds(0.4f);
        Say(granny, "And now ME!");              // she has been waiting for her turn since six
        for (;;) {
            // Delay and turn take 0.8 seconds together, the jump 0.9, so she is upright again
            // before she lands and the next round starts clean.
            TurnBy(granny, 360, 0.6f).SetDelay(0.2f);
            co_await JumpTo(granny, {0.2f, -1.85f}, 1.9f, 1, 0.9f);
            _boingSFX.Play();
        }
    }

    Task<> JumpAgain() {
        co_await MoveTo(_girl, {0.2f, -0.5f}, 0.4f);
        // Cleared only at the end of the way back, so that brushing the floor or the trampoline in
        // between neither fails the level nor starts a second jump.
        _isCarried = false;
        co_await Jump(1, 2, 2);
    }

    Task<> Jump(float up, float down, float seconds) {
        _boingSFX.Play();
        float y = _girl->WorldAt().y;
        co_await MoveToY(_girl, y + up, 1).SetEase(Ease::OutCubic);
        // Aims below the start, so that she falls back into _tramTE. Jump(1, 2, 2) and Jump(2, 3,
        // 1.5) both head for 1.2 under it: 2 - 3 - 0.2 = -1.2.
        co_await MoveToY(_girl, y + up - down - 0.2f, seconds).SetEase(Ease::InCubic);
    }
};
