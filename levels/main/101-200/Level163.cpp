// A pumpkin gets a face and a light, and frightens the guests: somebody has carved its mouth upside down.
#include "game/play/Level.h"

// Takes the pumpkin through three steps: Carve gives it a face, Light puts the flame in and brings
// on the guests, Smile turns the mouth and wins. The turning may come early, once the face is
// shown: TurnRound then just turns the mouths and sets _isTurned, which Light looks at after its
// waits. When the fright is over _isGrumpy is set instead, and a press, an upside-down device or a
// long wait calls Smile directly.
class Level163 : public MainLevelBase {
    FIELD(TriggerEmitter*, _pumpkin);
    FIELD(Dragger*, _sword, _candle, guest);
    FIELD(std::vector<SceneObject*>, _pumpkinFaces, _kids, _kidPositions, _manFaces, _mouths, lost, found);
    FIELD(SoundGroup, _swordSFX, _fireSFX, _runSFX, _scaredSFX, _turnSFX);

    bool _isGrumpy = false;
    bool _isTurned = false;                      // by who sees it before they do

    void OnStart() override {
        _pumpkin->OnEnter("CustomTag1", [this] { Carve(); });
        _sword->onDrag += [this] {               // a slash right through it
            if (Distance(_sword->object->WorldAt(), _pumpkin->object->WorldAt()) > 0.5f) return;
            _sword->CancelDrag();
            Carve();
        };
        _pumpkin->OnEnter("CustomTag2", [this] {
            if (!_pumpkinFaces[0]->IsShown()) Answer(_pumpkin, "_candle");
            else if (_candle->isActive) Light();
        });
        auto* touched = _pumpkin->GetOrAdd<Toucher>();
        touched->onPress += [this] { if (_isGrumpy) Smile(); };
        touched->onRelease += [this] {           // a tap or a swipe; further away it is pulled to the candle
            if (Input::IsAt(_pumpkin, 1.1f)) TurnRound();
        };
    }

    void OnFrame() override {
        // This is true frame after frame while the device is upside down; the two flags in
        // TurnRound make the later calls do nothing.
        if (Input::orientation == Orientation::UpsideDown) TurnRound();
    }

    // Nobody who turns it has to do so twice.
    void TurnRound() {
        // In the second condition the exchange comes last, so a turn before the face is carved
        // isn't used up.
        if (_isGrumpy) Smile();
        else if (_pumpkinFaces[0]->IsShown() && !std::exchange(_isTurned, true)) TurnMouths();
    }

    Task<> Carve() {
        _pumpkin->isActive = _sword->isActive = false;
        _swordSFX.Play();
        DoHit(_sword, 0.5f);
        co_await Seconds(0.5f);
        Show(_pumpkinFaces[0]);
        Hide(_sword);
        AnswerLater(_pumpkin);
        _pumpkin->isActive = true;
    }

    Task<> Light() {
        guest->CancelDrag(true);
        _candle->isActive = guest->isActive = false;
        _candle->Get<Collider>()->SetEnabled(false);     // a quick finger finds the pumpkin behind it
        _fireSFX.Play();
        co_await Seconds(0.3f);
        Hide(_mouths[0]);
        Show(_pumpkinFaces[1]);
        _candle->ResetPosition();
        co_await Seconds(0.4f);
        _candle->Get<Collider>()->SetEnabled(true);
        // The flag is read 0.7, 1.5 and 2.8 seconds after the start. co_return ends Light there,
        // so _isGrumpy stays false and the long wait at the end can't call Smile a second time.
        if (_isTurned) co_return co_await Smile();
        for (SceneObject* kid : _kids) MoveBy(kid, {0.9f, 0}, 0.7f);
        co_await Seconds(0.8f);
        if (_isTurned) co_return co_await Smile();
        _scaredSFX.Play();
        Say(lost[1], "Help! It's angry!");
        for (SceneObject* kid : _kids) JumpBy(kid, {-0.9f, 0}, 0.3f, 2, 0.6f);
        co_await Seconds(1.3f);
        if (_isTurned) co_return co_await Smile();
        _isGrumpy = true;
        Answer(_pumpkin, "mouth");
        co_await Seconds(14);                     // then it helps itself
        if (_isGrumpy) Smile();
    }

    void TurnMouths() {
        _turnSFX.Play();
        for (SceneObject* mouth : _mouths) TurnTo(mouth, 0, 0.4f).SetEase(Ease::OutBack);
    }

    Task<> Smile() {
        // Cleared before the first wait, so that another press or the 14 seconds in Light can't
        // start this again.
        _isGrumpy = false;
        if (!std::exchange(_isTurned, true)) TurnMouths();
        co_await Seconds(0.7f);
        // Fixed places instead of steps, because Light may have left the guests at their start or
        // 0.9 further on.
        for (size_t kid = 0; kid < _kids.size(); ++kid) MoveTo(_kids[kid], _kidPositions[kid]->WorldAt(), 1);
        ReplaceWith(_manFaces[0], _manFaces[1]);
        for (size_t kid = 0; kid < lost.size(); ++kid) ReplaceWith(lost[kid], found[kid]);
        // What follows takes 1.1 + 1.2 + 0.5 + 1.6 = 4.4 seconds, the number given to Win; change
        // them together.
        Win(4.4f);
        co_await Seconds(1.1f);
        Say(_manFaces[1], "Come in! There's pumpkin soup!");
        co_await Seconds(1.2f);
        Say(_pumpkin, "Soup?!");
        co_await Seconds(0.5f);
        _runSFX.Play();
        JumpBy(_pumpkin, {-5, 0}, 0.6f, 5, 1.6f);
    }
};
