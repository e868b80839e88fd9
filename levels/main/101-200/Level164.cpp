// Flying with an umbrella. Three seconds at once are too much, eight in all are enough. Or somebody carries her who can fly.
#include "game/play/Level.h"

// Counts the time she spends above the ground and decides in OnFrame how the flight ends. One
// clock keeps its sum between flights, fills the bar and leads to Lend; the other measures a
// single hold, starts again when she is let go or lands, and leads to Drop. Carry ends the
// dragging and lifts her, so the hold clock stays at zero while the sum runs on for as long as she
// hangs above _maxY.
class Level164 : public MainLevelBase {
    FIELD(SceneObject*, face1, face2, girl2, pipe, andy, andyShadow, pigeon);
    FIELD(Dragger*, girl1);
    FIELD(Shape*, bar);
    FIELD(SoundGroup, swishSFX);

    static constexpr float GOAL = 8, WIDTH = 4;
    float _totalTimer = 0, _timer = 0, _maxY = 0;
    bool girlIsGround = true, _hasPassenger = false, _isCarried = false, _isBirdHeld = false;
    int _flights = 0;

    void OnCreate() override {
        _maxY = girl1->object->WorldAt().y + 0.1f;
        girl1->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this] { Carry(); });
        girl1->onDragStarted += [this] { _isBirdHeld = Input::IsAt(pigeon, 0.7f); };   // on her umbrella
        girl1->onDragEnded += [this] {
            constexpr const char* SIGHTS[] = {"I saw our house!", "I saw Granny! In the bath!", "Granny saw me, too!"};
            if (_isBirdHeld || Input::IsAt(pigeon, 1.4f)) Carry();    // she to him is as good
            else if (!IsOver && !girlIsGround) Say(girl1, SIGHTS[_flights++ % 3]);
            else if (!IsOver && std::abs(Input::At().x) > 0.8f) Answer(girl1, "tilt");     // sideways is no flight
        };
    }

    Task<> Carry() {
        // Touching him, a drag that began on him and a release beside him can all lead here; the
        // first call goes on and the others return.
        if (IsOver || std::exchange(_isCarried, true)) co_return;
        _hasPassenger = true;                    // perhaps he sits there already
        girl1->CancelDrag();
        girl1->isActive = false;
        Say(pigeon, "Hold on tight!");
        co_await Perch();
        co_await MoveToY(girl1, -1.55f, 1.2f).SetEase(Ease::InOutSine);
        MoveBy(girl1, {0, 0.3f}, 0.5f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        co_await Seconds(1.5f);
        Say(girl1, "I can see Granny! In the bath!");
    }

    Tween Perch() {
        pigeon->Get<Dragger>()->CancelDrag();
        pigeon->Get<Collider>()->SetEnabled(false);
        pigeon->SetParent(pipe);
        // The tween is handed back so that both callers can wait until he sits. As a child of the
        // pipe he goes where it goes, later to andy as well.
        return MoveLocalTo(pigeon, {0.05f, 0.9f}, 0.5f);
    }

    // Halfway he is too lazy to fly himself.
    Task<> TakePassenger() {
        co_await Perch();
        if (!IsOver) Say(pigeon, "Am I too heavy?");
    }

    void OnFrame() override {
        if (IsOver) return;
        if (girl1->object->WorldAt().y <= _maxY) {
            if (face2->IsShown()) ReplaceWith(face2, face1);
            if (!std::exchange(girlIsGround, true)) swishSFX.Play();
            _timer = 0;
            return;
        }
        _timer = girl1->IsDragging ? _timer + Time::delta : 0;  // on the way down her arms rest
        _totalTimer += Time::delta;
        // The exchange is reached after four seconds and not before, so the flag isn't spent
        // early. Carry sets it too, and then he isn't fetched twice.
        if (_totalTimer > GOAL / 2 && !std::exchange(_hasPassenger, true)) TakePassenger();
        float width = WIDTH * std::min(_totalTimer / GOAL, 1.0f);
        bar->shape.x = width;
        // Keeps the left end in its place while the bar grows: at two seconds the width is 1 and
        // the middle -1.5, at eight they are 4 and 0, and the left end is at -2 both times.
        bar->object->at.x = (width - WIDTH) / 2;
        // Asked before the three seconds, so a hold that reaches both limits in one frame is won.
        if (_totalTimer >= GOAL) {
            // Taken off her first, so that it doesn't go with girl1 when girl2 replaces her; Lend
            // still needs it.
            pipe->SetParent(object);
            ReplaceWith(girl1, girl2, true);
            Lend();
        } else if (_timer >= 3) {
            Drop();
        } else if (_timer < 2 && face2->IsShown()) {
            ReplaceWith(face2, face1);
        } else if (_timer >= 2 && face1->IsShown()) {
            ReplaceWith(face1, face2);
            Say(face2, "My arms!");
        }
        if (std::exchange(girlIsGround, false)) swishSFX.Play();
    }

    // Somebody has been waiting for it all the time.
    Task<> Lend() {
        Win(4);
        MoveToY(girl2, _maxY, 0.6f).SetEase(Ease::OutBounce);
        co_await Seconds(0.4f);
        co_await MoveTo(pipe, andy->WorldAt() + Vec2{0.1f, 1.85f}, 0.6f);
        Say(andy, "My turn!");
        co_await Seconds(0.6f);
        pipe->SetParent(andy);
        Hide(andyShadow);
        swishSFX.Play();
        MoveBy(andy, {0.5f, 8}, 2.4f).SetEase(Ease::InSine);
    }

    void Drop() {
        girl1->isActive = false;
        girl1->CancelDrag();
        pipe->SetParent(object);
        TurnTo(girl1, -45, 1);
        MoveBy(girl1, {0, -2}, 1);
        Fail(1.5f);
    }
};
