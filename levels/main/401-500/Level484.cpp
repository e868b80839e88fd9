// A fright for whoever knocks. The mask belongs on the balloon, since everybody knows Mirsa's shoes. Behind the sofa they don't show.
#include "game/play/Level.h"

// Stages a knock at the door that has to be met with a fright. The handlers move mask and Mirsa
// through a few states, kept mostly in what is shown: _mask while nobody wears it, _mirsaTE while
// she stands in the room, _mirsaBehindSofa once she hides. MaskBalloon settles both at once. Open
// lets the visitor in and reads these states after his walk: a visible _mask fails, a masked
// balloon or a hidden Mirsa wins, and a masked Mirsa out in the room fails.
class Level484 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa, _mirsaBehindSofa);
    FIELD(TarvoAnimController*, _turvoBehindDoor, _turvo);
    FIELD(TriggerEmitter*, _balloon, _mirsaTE);
    FIELD(Dragger*, mask, mirsaDragger, _balloonMask);
    FIELD(SceneObject*, _mask, _doorOpen, _soundLines, _dreamBubble);
    FIELD(Toucher*, _door);
    FIELD(SoundGroup, _knockSFX, _swipeSFX, _doorOpenSFX, _scaredSFX);

    bool _isBalloonMasked = false, _isWarned = false;
    Task<> _knocking;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level264_mirsa_idle");
        _turvoBehindDoor->PlayStandardAnim("level264_tarvo_idle");
        _knocking = DoorKnock();
        _balloon->OnEnter("Object", [this] { MaskBalloon(); });
        _balloon->Get<Dragger>()->onDragEnded += [this] {  // she hands the mask on
            // With _mask hidden and _mirsaTE shown she is wearing it, so a balloon brought near
            // her face, 1.4 above her position, takes it over.
            if (!_mask->IsShown() && _mirsaTE->object->IsShown() && Distance(_balloon->object->WorldAt(), _mirsa->object->WorldAt() + Vec2{0, 1.4f}) < 1.4f) MaskBalloon();
            else if (!_isBalloonMasked && _balloon->object->WorldAt().x < 0.9f) Answer(_balloon, "poke");   // at the door, or before her face
        };
        _balloonMask->onDragEnded += [this] {    // it receives him
            if (_door->isActive && _balloonMask->object->WorldAt().x < -0.4f) Open();
        };
        _mirsaTE->OnEnter("Object", [this] {
            // A mask still in its place wasn't brought to her, so left of 1.6 the contact is taken
            // for brushing past and she doesn't put it on.
            if (mask->WayFromHome() < 0.1f && mirsaDragger->object->WorldAt().x < 1.6f) return;  // she only hides beside it
            Hide(_mask);
            _mirsa->PlayStandardAnim("level264_mirsa_mask");
        });
        mirsaDragger->onDragEnded += [this] {
            if (!_mirsaTE->object->IsShown()) return;
            // From left to right: below -2.1 is the curtain, then the door up to -1.2, and the
            // sofa from 0.7 on. A drop between them, say at 0, does nothing.
            float x = mirsaDragger->object->WorldAt().x;
            if (x < -2.1f) LeaveCurtain();
            else if (x < -1.2f) Answer(_mirsaTE, "poke");  // right at the door
            else if (x >= 0.7f) HideMirsa();
        };
        mask->onDragEnded += [this] {
            if (Distance(_mask->WorldAt(), _door->object->WorldAt()) < 0.8f) return Answer(_mask, "poke");
            if (!_mirsaBehindSofa->object->IsShown() || !_mask->IsShown()) return;
            if (Distance(_mask->WorldAt(), _mirsaBehindSofa->object->WorldAt() + Vec2{0, 1.3f}) > 0.9f) return;
            Hide(_mask);
            _mirsaBehindSofa->PlayStandardAnim("level264_mirsa_mask");
        };
        _door->onPress += [this] {
            bool isReady = !_mask->IsShown() || !_mirsaTE->object->IsShown();
            // The exchange stands first, so any press uses up the warning. With the mask unworn
            // and Mirsa still in the room, the first press only gets an answer and the second
            // opens.
            if (std::exchange(_isWarned, true) || isReady) Open();
            else Answer(_mirsaTE, "poke");       // nobody opens at the first curious touch
        };
    }

    void MaskBalloon() {
        ReplaceWith(_mask, _balloonMask);
        Hide(_balloon);
        ReplaceWith(_mirsaTE, _mirsaBehindSofa);
        _mirsaBehindSofa->PlayStandardAnim("level264_mirsa_idle");
        _isBalloonMasked = true;
        _swipeSFX.Play();
    }

    void HideMirsa() {
        ReplaceWith(_mirsaTE, _mirsaBehindSofa);
        _mirsaBehindSofa->PlayStandardAnim(_mask->IsShown() ? "level264_mirsa_idle" : "level264_mirsa_mask");
        _swipeSFX.Play();
    }

    // The first hiding place that everybody thinks of, and too thin. She knows a better one.
    Task<> LeaveCurtain() {
        mirsaDragger->isActive = false;
        co_await MoveTo(_mirsaTE, {0.9f, -2.7f}, 0.6f);
        // The balloon may have been masked during these 0.6 s, which has put her behind the sofa
        // already.
        if (!_mirsaTE->object->IsShown()) co_return;
        HideMirsa();
        Say(_mirsaBehindSofa, "The curtain doesn't hide my shoes!");
    }

    Task<> DoorKnock() {
        for (;;) {
            co_await Seconds(3);
            ShakePlace(_door, 0.5f, {0.03f, 0.03f});
            Show(_soundLines);
            _knockSFX.Play();
            co_await Seconds(0.5f);
            Hide(_soundLines);
        }
    }

    Task<> Open() {
        _door->isActive = false;
        _knocking.Cancel();
        // The knocking may have been cancelled in the half second between showing and hiding the
        // lines, so they are hidden here.
        Hide(_soundLines);
        Show(_doorOpen);
        ReplaceWith(_turvoBehindDoor, _turvo);
        _turvo->PlayStandardAnim("level264_tarvo_walking");
        _doorOpenSFX.Play();
        co_await MoveBy(_turvo, {0.8f, -1.3f}, 1).SetEase(Ease::Linear);
        while (mask->IsDragging) co_await NextFrame();  // just in time
        // The outcome is read only after this pause, so a mask put in place during his walk still
        // counts.
        co_await Seconds(0.1f);
        if (_mask->IsShown()) {
            _turvo->PlayStandardAnim("level264_tarvo_idle");
            Say(_turvo, "Hi! Nice balloon!");
            Fail(0);
        } else if (_isBalloonMasked || _mirsaBehindSofa->object->IsShown()) {
            // Without the masked balloon she is wearing the mask herself here, and her pose is
            // left as it is.
            if (_isBalloonMasked) _mirsaBehindSofa->PlayStandardAnim("level264_mirsa_evil_laugh");
            _turvo->PlayStandardAnim("level264_tarvo_scared");
            _scaredSFX.Play();
            // The farewell below takes 1.1 + 1.2 + 0.5 = 2.8 s, which fits into these 4.
            Win(4);
            co_await Seconds(1.1f);
            Say(_turvo, "S-sorry, Sir! Wrong door, Sir!");
            co_await Seconds(1.2f);
            co_await MoveBy(_turvo, {-0.8f, 1.3f}, 0.5f);
            Hide(_turvo);
            Hide(_doorOpen);
            _doorOpenSFX.Play();
            ShakePlace(_door, 0.4f, {0.04f, 0.02f});
        } else {
            _turvo->PlayStandardAnim("level264_tarvo_angry");
            Show(_dreamBubble);
            Say(_turvo, "Mirsa! I know those shoes!");
            Fail(1.5f);
        }
    }
};
