// A car behind a slow bus. It needs a slower driver and a flat tyre, and the sharpest thing around stands in the question.
#include "game/play/Level.h"

// Two things are needed before the car gets through: another driver snapped in and a flat tyre, in
// either order. The wheel triggers, the road trigger and the end of the drag all lead to Prick;
// the snapper sets the other flag. Both paths call LetPush, which turns the car into a second
// button. Drive reads the two flags and plays the win or one of three crashes.
class LevelM43 : public MainLevelBase {
    FIELD(Toucher*, button);
    FIELD(std::vector<TriggerEmitter*>, wheel);
    FIELD(TriggerEmitter*, roadAhead);
    FIELD(SceneObject*, car, overtaker, flatWheel, exclamationOnWheel, smoke, carPivot, busPivot, hitPoint1, hitPoint2, hitPoint3, racerDriving, racerBehind, grannyDriving);
    FIELD(Dragger*, exclamationDragger);
    FIELD(Snapper*, snapper);
    FIELD(SoundGroup, swapSFX, hitSFX, flatSFX, engineSFX, crashSFX, hornSFX);

    bool _isDriverChanged = false, _isWheelFlat = false;

    void OnStart() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            _isDriverChanged = true;
            ReplaceWith(snapper, grannyDriving);
            ReplaceWith(racerDriving, racerBehind);
            swapSFX.Play();
            LetPush();
        };
        for (auto* tyre : wheel)
            tyre->OnEnter("CustomTag1", [this, tyre] {
                if (exclamationDragger->IsDragging) Prick(tyre->object);
            });
        roadAhead->OnEnter("CustomTag1", [this] { Prick(wheel[1]->object); });
        exclamationDragger->onDragEnded += [this] {   // the car's door will do, but not its driver; a quick finger is there before it
            for (auto* tyre : wheel)
                if (Input::IsAt(tyre, 1)) return Prick(tyre->object);
        };
        button->onPress += [this] { Drive(); };
    }

    // Slow enough: a push is as good as the button.
    void LetPush() {
        // Called after each flag is set, so whichever comes second passes the test; the first call
        // finds a flag missing and adds no handler.
        if (_isDriverChanged && _isWheelFlat) car->GetOrAdd<Toucher>()->onPress += [this] { Drive(); };
    }

    void Prick(SceneObject* tyre) {
        // Several triggers may report the same sting. The flag is set before anything else, so a
        // second call ends here.
        if (std::exchange(_isWheelFlat, true)) return;
        LetPush();
        exclamationDragger->CancelDrag();
        ReplaceWith(exclamationDragger, exclamationOnWheel);
        hitSFX.Play();
        exclamationOnWheel->SetWorldAt(tyre->WorldAt() + Vec2{-0.3f, 0.9f});
        // Two loops of 0.5 s, down to the tyre and back. The tyre goes flat at the turning point,
        // and the test for a shown tyre keeps a later loop call from swapping it again.
        MoveTo(exclamationOnWheel, tyre->WorldAt() + Vec2{0, 0.1f}, 0.5f)
            .SetLoops(2, Loop::Yoyo)
            .OnLoop([this, tyre] {
                if (!tyre->IsShownItself()) return;
                flatWheel->at.x = tyre->at.x;
                ReplaceWith(tyre, flatWheel, false);
                flatSFX.Play();
            })
            .OnComplete([this] { Hide(exclamationOnWheel); });
    }

    Task<> Drive() {
        co_await Until([this] { return !exclamationOnWheel->IsShown(); });   // the nail comes out first
        // Several presses can be waiting above at the same time, so the level may be over by now.
        if (IsOver) co_return;
        engineSFX.Play();
        if (_isDriverChanged && _isWheelFlat) {
            Win(2);
            hornSFX.Play();
            for (auto* one : {carPivot, busPivot}) MoveBy(one, {1.5f, 0}, 4).SetEase(Ease::InQuad);
            Show(overtaker);
            MoveToX(overtaker, 2.2f, 3).SetEase(Ease::Linear);
            co_return;
        }
        Fail(2.2f);
        // Both flags together have returned above, so a flat wheel here means the racer still
        // drives. Flat gives hitPoint2, a new driver alone hitPoint3, neither hitPoint1.
        float hit = (_isWheelFlat ? hitPoint2 : _isDriverChanged ? hitPoint3 : hitPoint1)->WorldAt().x;
        MoveToX(carPivot, hit, 1).SetEase(Ease::InQuad);
        MoveToX(busPivot, hit, 1).SetEase(Ease::Linear).OnComplete([this, hit] {
            SetX(smoke, hit);
            Show(smoke);
            crashSFX.Play();
            Say(carPivot, _isWheelFlat         ? "Even on a flat tyre I'm too fast!"
                          : _isDriverChanged ? "Oh dear! It rolls too well."
                                             : "Brakes? What brakes?");
        });
    }
};
