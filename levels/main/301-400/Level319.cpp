// Three party horns, rolled up. The one that looks smallest is the longest, and takes two breaths.
#include "game/play/Level.h"

// Wants the longest horn chosen, and the yellow one shows its length only after two breaths, from
// rolled to half to open. A horn is blown when something tagged CustomTag1 enters it or when a
// hand is released at the puffer; a swipe pulls it out for a moment. Choosing the open yellow
// horn, by click, cake or swipe, leads to Celebrate, which wins. A choice made too early is kept
// in _isChosen until Burst proves it.
class Level319 : public MainLevelBase {
    FIELD(TriggerEmitter*, _pink, _yellow, _yellowHalf, _purple);
    FIELD(SceneObject*, _pinkOpen, _yellowOpen, _purpleOpen);
    FIELD(Toucher*, _longestHorn);
    FIELD(std::vector<Toucher*>, _shortHorns);
    FIELD(SceneObject*, smoke, ball, bang);
    FIELD(std::vector<Swiper*>, hands);          // on the three rows
    FIELD(Dragger*, puffer, cake);
    FIELD(SoundGroup, _sBlowSFX, _mBlowSFX, _lBlowSFX, _rollSFX, _bangSFX);

    // _isPulling holds from a pull to the next press on a hand, so the click at its end doesn't
    // choose; _hasPulled stays.
    bool _isPulling = false, _hasPulled = false, _isChosen = false;

    void OnCreate() override {
        Blows(_pink, _pinkOpen, _sBlowSFX);
        Blows(_yellow, _yellowHalf->object, _mBlowSFX);
        Blows(_yellowHalf, _yellowOpen, _lBlowSFX);
        _yellow->OnEnter("CustomTag1", [this] {
            Say(puffer, "Phew! There's more in it.");
            WaitAndDo(1, [this] { TakeBreath(); });  // for who never lets go of the cloud
        });
        puffer->onDragStarted += [this] { TakeBreath(); };
        Blows(_purple, _purpleOpen, _mBlowSFX);
        _yellowHalf->OnEnter("CustomTag1", [this] { Burst(); });
        _longestHorn->onClick += [this] { Choose(true); };
        for (Toucher* horn : _shortHorns) horn->onClick += [this] { Choose(false); };
        cake->onDragEnded += [this] {            // the candles may come to the horn
            float above = cake->object->WorldAt().y - _yellowOpen->WorldAt().y;
            // Within 0.9 of the horn's height the cake chooses it; 1.5 below is too short, and 2.5
            // below says nothing.
            if (std::abs(above) < 0.9f) Choose(true);
            else if (above > -2) Say(cake, "Too short! The candles are still burning.");
        };
        std::pair<SceneObject*, SceneObject*> rows[] = {{_pink->object, _pinkOpen}, {_yellow->object, _yellowHalf->object}, {_purple->object, _purpleOpen}};
        for (size_t row = 0; row < 3; ++row) {
            // The pair is copied because rows ends with OnCreate.
            hands[row]->onSwiped += [this, row, horn = rows[row]] {
                if (row == 1 && _yellowOpen->IsShown()) Celebrate();  // pulled out of its row, it's chosen as well
                else PullOut(horn.first, horn.second);
            };
            hands[row]->Get<Toucher>()->onPress += [this] { _isPulling = false; };
            hands[row]->Get<Toucher>()->onRelease += [this, row] {
                if (Input::IsAt(puffer, 1)) BlowFromThere(row);
            };
        }
    }

    // Called while the half horn isn't out, it leaves that trigger off; Choose reads IsOn in the
    // same sense.
    void TakeBreath() { _yellowHalf->isActive = _yellowHalf->IsOn(); }

    // Paper remembers how it was rolled.
    Task<> PullOut(SceneObject* rolled, SceneObject* open) {
        if (IsOver || !rolled->IsShown()) co_return;
        _isPulling = _hasPulled = true;
        ReplaceWith(rolled, open);
        _rollSFX.Play();
        co_await Seconds(0.8f);
        // Blown further in the meantime, it must not be rolled up again.
        if (!open->IsShown()) co_return;
        ReplaceWith(open, rolled);
        Say(puffer, "Frrrt! It needs air. I've got some!");
    }

    // A horn may come to the cloud as well.
    Task<> BlowFromThere(size_t row) {
        // PullOut takes 0.8 seconds, and Blow refuses a horn that isn't shown.
        co_await Seconds(0.9f);                  // until it has rolled itself up again
        if (IsOver) co_return;
        PunchScale(puffer, {0.4f, 0.4f}, 0.4f);
        // The yellow row tries the rolled horn first and the half one if that is gone, so a visit
        // gives one breath.
        if (row == 0) Blow(_pink, _pinkOpen, _sBlowSFX);
        else if (row == 2) Blow(_purple, _purpleOpen, _mBlowSFX);
        else if (Blow(_yellow, _yellowHalf->object, _mBlowSFX)) Say(puffer, "Phew! There's more in it.");
        else if (Blow(_yellowHalf, _yellowOpen, _lBlowSFX)) Burst();
    }

    // Now everybody knows how long it is.
    void Burst() {
        if (!ball->IsShown()) return;
        ReplaceWith(ball, bang);
        _bangSFX.Play();
        WaitAndDo(0.5f, [this] { Hide(bang); });
        if (_isChosen) Celebrate();
    }

    void Choose(bool isLongest) {
        if (IsOver || _isPulling) return;
        // Nothing has been seen unrolled yet, so even a wrong choice gets a hint instead of a
        // fail.
        if (!_hasPulled && !_pinkOpen->IsShown() && !_yellowHalf->IsOn() && !_yellowOpen->IsShown() && !_purpleOpen->IsShown())
            return Say(puffer, "Curled up you can't tell. Somebody ought to blow …");
        if (!isLongest) {
            Say(cake, "Too short! The candles are still burning.");
            return Fail(0);
        }
        if (_yellowOpen->IsShown()) return Celebrate();
        Say(cake, _yellowHalf->IsOn() ? "Nearly! One more breath!" : "That little one? Blow, and show me!");
        // The exchange lets the first choice alone start the 14 seconds; if the ball is still
        // there, Burst then finds _isChosen set and goes on to Celebrate.
        if (!std::exchange(_isChosen, true)) WaitAndDo(14, [this] {  // the cloud can't bear it any longer
            if (IsOver) return;
            Hide(_yellow);
            ReplaceWith(_yellowHalf, _yellowOpen);
            Burst();
        });
    }

    void Celebrate() {
        if (IsOver) return;
        Win(3.2f);
        puffer->ResetPosition();
        Say(cake, "PUFF! All the candles at once!");
        _lBlowSFX.Play();
        Show(smoke);
        WaitAndDo(1.1f, [this] { Say(puffer, "Hey! Blowing is MY job!"); });
        // The cake is gone after 2 + 0.9 = 2.9 seconds, just before the 3.2 given to Win.
        WaitAndDo(2, [this] {                    // and he does it well
            PunchScale(puffer, {0.4f, 0.4f}, 0.4f);
            _sBlowSFX.Play();
            Hide(smoke);
            TurnBy(cake, 300, 0.9f);
            JumpBy(cake, {-3, 0.5f}, 1, 1, 0.9f);
        });
    }

    static void Blows(TriggerEmitter* horn, SceneObject* open, SoundGroup& sound) {
        // The sound is held by reference, so it has to outlive the handler, as the fields passed
        // by OnCreate do.
        horn->OnEnter("CustomTag1", [horn, open, &sound] { Blow(horn, open, sound); });
    }

    static bool Blow(TriggerEmitter* horn, SceneObject* open, SoundGroup& sound) {
        // Hidden means not at this stage, and false sends BlowFromThere on to the next one.
        if (!horn->object->IsShown()) return false;
        Hide(horn);
        Show(open);
        sound.Play();
        return true;
    }
};
