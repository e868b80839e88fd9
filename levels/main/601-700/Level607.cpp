// A fan without its propeller, and a man who has looked everywhere. He's wearing it, and it takes off with him.
#include "game/play/Level.h"

// The first touch of the blades doesn't give them up: TakeOff cancels the drag, lifts man and
// blades together and then hands the dragger back. Pulling them off in the air makes Drop bring
// him down, and snapping them into place wins. _flight links the drag handlers with both
// coroutines, going from Standing through TakingOff and Flying to Landed, and the waiting loop in
// TakeOff ends once it is no longer Flying.
class Level607 : public MainLevelBase {
    FIELD(SceneObject*, fanPropellerTurning, manSweatyFace, manRelaxedFace, blades, ribbons, man, cap, bowl, hub);
    FIELD(Snapper*, propellerSnapper);
    FIELD(SceneObject*, copter);
    FIELD(SoundGroup, fanSFX, whirrSFX, thudSFX);

    static constexpr float HEIGHT = 1.9f;
    enum { Standing, TakingOff, Flying, Landed } _flight = Standing;
    Vec2 _floor;
    Tween _spin, _swing;

    void OnStart() override {
        // Read before TakeOff starts the spin, which keeps changing this scale; onPositionReset
        // needs the resting value.
        Vec2 fromTheSide = blades->scale;            // as it lies on his cap
        auto* dragger = propellerSnapper->Get<Dragger>();
        dragger->onDragStarted += [this] {
            if (_flight == Standing) {
                TakeOff();
                return;
            }
            // The spin loops forever and would go on fighting the ScaleTo below.
            _spin.Kill();
            ScaleTo(blades, 1, 0.2f);
            if (_flight == Flying) Drop();
        };
        dragger->onPositionReset += [this, fromTheSide] { ScaleTo(blades, fromTheSide, 0.2f); };
        dragger->onDragEnded += [this] { if (_flight == Landed && manSweatyFace->IsShown()) Say(man, "Hey! My cap needs that!"); };
        propellerSnapper->onSnapped += [this](TriggerEmitter*) {
            Hide(propellerSnapper);
            Show(fanPropellerTurning);
            Show(ribbons);
            ReplaceWith(manSweatyFace, manRelaxedFace);
            fanSFX.Start();
            Say(man, "Aaah! Where was it?");
            Win(3);
            BlowAway();
        };
    }

    // Whoever touches it gives it a turn.
    Task<> TakeOff() {
        _flight = TakingOff;
        auto* dragger = propellerSnapper->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        // Taken before the lift, since Drop brings him back to exactly this place.
        _floor = man->WorldAt();
        AnswerLater(man);
        whirrSFX.Play();
        _spin = ScaleToX(blades, 0.2f, 0.07f).SetLoops(FOREVER, Loop::Yoyo);
        Say(man, "Whoa! Who's lifting me?");
        // Same distance, time and ease as the man's own move, so the blades stay with him and
        // awaiting one of the two is enough.
        MoveBy(propellerSnapper, {0, HEIGHT}, 1).SetEase(Ease::InOutSine);
        co_await MoveBy(man, {0, HEIGHT}, 1).SetEase(Ease::InOutSine);
        _flight = Flying;
        // The yoyo runs between its start and 5, so beginning at -5 makes him swing evenly to both
        // sides.
        man->turn = -5;
        _swing = TurnTo(man, 5, 0.7f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        while (Input::IsDown()) co_await NextFrame();  // a slow finger is still on its way
        dragger->isActive = true;
        Vec2 off = Input::At() - hub->WorldAt();
        // A finger let go 1 beside and 1.5 below the hub counts, one 1.3 beside it doesn't.
        if (_flight == Flying && std::abs(off.x) < 1.2f && std::abs(off.y) < 2)  // that's where it was wanted
            co_return co_await DragByItself(propellerSnapper->object->WorldAt(), hub->WorldAt());
        co_await Seconds(1);
        if (_flight == Flying) Answer(copter, "man");
        while (_flight == Flying) {              // it sits loosely now
            co_await Seconds(2.5f);
            if (_flight == Flying) PunchScale(propellerSnapper, {0.3f, 0.3f}, 0.5f);
        }
    }

    Task<> Drop() {
        _flight = Landed;
        propellerSnapper->Get<Dragger>()->autoResetPositionOnRelease = true;  // to his cap, not up into the air
        _swing.Kill();
        TurnTo(man, 0, 0.2f);
        co_await MoveTo(man, _floor, 0.35f).SetEase(Ease::InQuad);
        thudSFX.Play();
        PunchScale(man, {0.15f, -0.2f}, 0.4f);
    }

    Task<> BlowAway() {
        Show(cap);
        co_await Seconds(1);
        co_await JumpTo(cap, bowl->WorldAt(), 0.8f, 1, 0.8f);
        Say(bowl, "Blub! Good night!");
    }
};
