// Tarvo is about to drink what washes plates. He sniffs at it first, and then it is a matter of seconds.
#include "game/play/Level.h"

// A race between two outcomes: Drink runs on a timer from the start and ends in a failure, unless
// the tape reaches Tarvo first and wins. Both sides check IsOver before they act, and both drop
// whichever glass holds the juice at that moment. Taking the first glass away only brings out a
// spare.
class Level321 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(SceneObject*, _juicePiece, _tapedMouth, spare, duck, foam);
    FIELD(Dragger*, _glass, tape);
    FIELD(TriggerEmitter*, _turvo);
    FIELD(SoundGroup, _scaredSFX, _disgustedSFX, _drinkSFX, _slideSFX, _ductSFX);

    void OnStart() override {
        // Inside this handler tape is the collider that came in, not the dragger field of the same
        // name.
        _turvo->OnEnter("Object", [this](Collider& tape) {
            if (IsOver) return;
            Hide(tape.object);
            Show(_tapedMouth);
            _turvoAnimController->PlayStandardAnim("level124_tarvo_taped");
            _mirsaAnimController->PlayStandardAnim("level124_mirsa_happy");
            DropGlass();
            _ductSFX.Play();
            Win(5);
            Bathe();
        });
        _glass->onDragStarted += [this] {        // he came prepared
            if (spare->IsShown() || IsOver) return;
            Show(spare);
            // The juice moves to the spare, so DropGlass and the drinking now go by that one and
            // not by the glass just taken.
            _juicePiece->SetParent(spare, false);
            Say(_turvo, "Take it! I've got another one.");
        };
        _glass->onDragEnded += [this] {
            _glass->object->SetParent(nullptr);
            MoveToY(_glass, -2.9f, 0.4f).SetEase(Ease::InQuad);
        };
        _mirsaAnimController->PlayStandardAnim("level124_mirsa_worried");
        _turvoAnimController->PlayStandardAnim("level124_tarvo_idle");
        _scaredSFX.Play();
        Drink();
    }

    // It's good for something.
    Task<> Bathe() {
        co_await Seconds(0.9f);
        Show(foam);
        ScaleTo(foam, 0.2f, 0.7f).From().SetEase(Ease::OutBack);
        ScaleTo(duck, 2, 0.7f);
        co_await JumpTo(duck, foam->WorldAt() + Vec2{0, 0.75f}, 0.8f, 1, 0.7f);
        Say(duck, "Quack! A foam bath!");
        co_await Seconds(1.3f);
        Hide(_tapedMouth);
        _ductSFX.Play();
        _turvoAnimController->PlayAnim("cheering");
        Say(_turvo, "Move over, duck!");
    }

    Task<> Drink() {
        co_await Seconds(6.5f);
        if (IsOver) co_return;
        Show(_juicePiece);
        _turvoAnimController->PlayStandardAnim("level124_tarvo_drinking");
        _drinkSFX.Play();
        co_await Seconds(2);                     // a sip isn't a glass: there's still time
        // No failure while the tape is held. The 0.1 s after it is let go leaves time for the
        // trigger to win, which the next check respects.
        co_await Until([this] { return !tape->IsDragging; });  // and the tape is on its way
        co_await Seconds(0.1f);
        if (IsOver) co_return;
        Fail(2.5f);
        _disgustedSFX.Play();
        int milliseconds = _turvoAnimController->PlayAndGetLength("level124_tarvo_poisoned");
        _slideSFX.Play(1);
        DropGlass();
        // Stops 20 ms short of the clip's end: one of 1500 ms is waited for 1.48 s. The animator
        // is then switched off while the last pose is still showing.
        co_await Seconds(float(milliseconds - 20) / 1000);
        Say(_mirsaAnimController, "Somebody should have closed his mouth!");
        _turvoAnimController->DisableAnimator();  // he stays as he is
    }

    void DropGlass() {
        // The juice's parent tells which glass is in use, the first or the spare, so neither
        // caller has to know.
        SceneObject* glass = _juicePiece->Parent();
        glass->SetParent(nullptr);
        MoveToY(glass, -2.9f, 1).SetEase(Ease::InSine);
    }
};
