// A man who doesn't get up as long as everything is within reach.
#include "game/play/Level.h"

// Makes the man's hands slippery, then gets the glass away from him. The shared state is
// glassDragger->isActive: Sweat sets it when the fan is off or gone or the parasol is moved, Cool
// and Slip clear it. While it is set, a pull, a shake or a tilt makes Slip throw the glass down.
// The win begins when something tagged CustomTag2 leaves manTE, which runs TakeHisPlace.
class Level262 : public MainLevelBase {
    FIELD(TriggerEmitter*, manTE);
    FIELD(Dragger*, glassDragger, parasol);
    FIELD(SceneObject*, _lazy, _up, sweat, crab, shades);
    FIELD(Toucher*, fan, chair, sunbather);
    FIELD(TweenAnimation*, blades);
    FIELD(SoundGroup, _fanSFX, _clickSFX);

    Sound fanLoopResult;
    bool _isOff = false, _isTilted = false;
    Vec2 _fanAt;                                 // where it stood when the finger came

    void OnCreate() override {
        fanLoopResult = _fanSFX.Start();
        for (Toucher* seat : {chair, sunbather}) seat->onRelease += [this, seat] { Rock(seat); };
        manTE->OnExit("CustomTag1", [this] { Sweat(); });
        manTE->OnEnter("CustomTag1", [this] {
            if (!_isOff) Cool();
        });
        fan->onPress += [this] { _fanAt = fan->object->WorldAt(); };
        fan->Get<Dragger>()->onDragEnded += [this] {
            bool wasNear = std::abs(_fanAt.x - manTE->object->WorldAt().x) < 1.7f;
            if (wasNear && !glassDragger->isActive && Distance(fan->object->WorldAt(), _fanAt) > 0.2f) Say(_lazy, "Ha! I can still reach it!");
        };
        fan->onClick += [this] {
            // A push may end in a click as well, so more than 0.1 of way since the press leaves
            // the switch alone.
            if (Distance(fan->object->WorldAt(), _fanAt) > 0.1f) return;     // only pushed
            _isOff = !_isOff;
            _clickSFX.Play();
            _isOff ? blades->tween.Pause() : blades->tween.Play();
            // The loop is muted and not stopped, so it can be heard again when the fan is switched
            // back on.
            fanLoopResult.SetVolume(_isOff ? 0 : 1);
            if (_isOff) AnswerLater(fan);
            // Switching moves nothing in or out of manTE, so distance decides here: switched on
            // 1.0 beside him the fan cools, at 2.0 he goes on sweating.
            if (_isOff) Sweat();
            else if (std::abs(fan->object->WorldAt().x - manTE->object->WorldAt().x) < 1.7f) Cool();
        };
        parasol->onDragEnded += [this] {         // the sun makes him sweat as well
            if (!IsOver && parasol->WayFromHome() > 0.8f) Sweat();
        };
        glassDragger->onDragEnded += [this] {
            bool isMoved = glassDragger->WayFromHome() > 0.3f;
            if (!isMoved) Say(glassDragger, "His fingers are getting slippery.");
            else if (manTE->Get<Collider>()->Overlaps(*glassDragger->Get<Collider>())) Say(_lazy, "Ha! I can still reach it!");
        };
        manTE->Get<ShakeDetector>()->onShake += [this] { Slip(); };
        manTE->OnExit("CustomTag2", [this] {
            Hide(sweat);
            ReplaceWith(_lazy, _up);
            // The drag ends first, or the finger and the fall would both move the glass.
            glassDragger->CancelDrag(false);
            MoveTo(glassDragger, {2.1f, -2.5f}, 0.5f).SetEase(Ease::InQuad);
            MoveBy(sunbather, {1.5f, -0.8f}, 1.2f).SetEase(Ease::OutSine);
            TakeHisPlace();
        });
    }

    void OnFrame() override {
        bool isTilted = Input::IsTilted();
        // True just in the frame where a tilt begins, so a phone held at a slant doesn't call Slip
        // again and again.
        if (isTilted != std::exchange(_isTilted, isTilted) && isTilted) Slip();
    }

    // He answers a mere tap himself.
    void Rock(Toucher* seat) {
        const auto& fingers = Input::Touches();
        // Without a touch in the list a release counts as a tap, which rocks the chair but is
        // ignored on the sunbather.
        bool isPulled = !fingers.empty() && Distance(fingers[0].at, fingers[0].startedAt) > 0.4f;
        if (IsOver || (seat == sunbather && !isPulled)) return;
        for (Toucher* part : {chair, sunbather}) ShakeTurn(part, 0.9f, 12);
        if (isPulled && glassDragger->isActive) Slip();
        else Say(_lazy, "Ooh! It's a rocking chair, too!");
    }

    // Wet hands can't hold it when he is pulled, or the phone is shaken or tilted.
    void Slip() {
        // Does nothing unless the hands are wet. It doesn't call Win: that is left to the
        // CustomTag2 exit, which sends the glass to the same spot.
        if (!IsOver && std::exchange(glassDragger->isActive, false)) MoveTo(glassDragger, {2.1f, -2.5f}, 0.5f);
    }

    void Sweat() {
        if (!glassDragger->isActive) Say(_lazy, "Phew! Now my hands are getting slippery!");
        Show(sweat);
        glassDragger->isActive = true;
    }

    void Cool() {
        if (std::exchange(glassDragger->isActive, false)) Say(_lazy, "Ahh! There it is again.");
        Hide(sweat);
    }

    Task<> TakeHisPlace() {
        Win(3);
        // The crab lands after 0.9 + 0.8 = 1.7 s, when the sunbather's slide of 1.2 s is over.
        co_await Seconds(0.9f);
        crab->Get<Dragger>()->isActive = false;
        co_await JumpTo(crab, {-0.95f, -1.95f}, 1.2f, 1, 0.8f);
        Show(shades);
        Say(crab, "At last!");
    }
};
