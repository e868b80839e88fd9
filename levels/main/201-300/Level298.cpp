// A man who can't get into a car through its door. The boot lid is faster.
#include "game/play/Level.h"

// Turns the boot lid into a catapult. The flags isLidOpen and isJoeOnLid decide: he has to be on
// the lid at the moment MoveLid opens it, and only then does Throw run and win. Dropping him on
// _trunkBtn, or touching the button, lidTop or boot, leads to MoveLid. Dropping him at the driver
// or the door leads to SlideOff, which sets him back on the road for another try. After the win
// FollowJoe repeats the trick with _wolf.
class Level298 : public MainLevelBase {
    FIELD(SceneObject*, _wolf, _lid, _woman, _carOpen, _joeSad, _joeHappy, car);
    FIELD(TriggerEmitter*, joe);
    FIELD(Dragger*, _joeDragger);
    FIELD(std::vector<SceneObject*>, joeTargetPos);
    FIELD(Toucher*, _carClosedDoor, _trunkBtn, lidTop, boot);
    FIELD(SoundGroup, _womanSFX, _boingSFX, _carSFX);

    // Her place before the bounce starts. Throw may kill the bounce anywhere up to 0.2 above it
    // and then puts her back here.
    Vec2 womanPos;
    bool isLidOpen = false, isJoeOnLid = false;
    Tween _bounce;
    Sound womanLoopResult;

    void OnStart() override {
        womanLoopResult = _womanSFX.Start();
        womanPos = _woman->WorldAt();
        ScaleTo(_wolf, 0.265f, 1).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        _bounce = MoveBy(_woman, {0, 0.2f}, 0.5f).SetLoops(FOREVER, Loop::Yoyo);
        joe->OnEnter("CustomTag1", [this] {
            isJoeOnLid = true;
            if (!_joeDragger->isActive) return;  // he only flies past
            // Shuts the lid without MoveLid, so flag and angle have to be set here just as they
            // are there. A lid that is shut already isn't turned again.
            if (std::exchange(isLidOpen, false)) TurnTo(_lid, 10, 0.25f);  // under his weight
            if (!IsOver) Say(joe, "On the boot? It wobbles!");
        });
        joe->OnExit("CustomTag1", [this] { isJoeOnLid = false; });
        _joeDragger->onDragEnded += [this] {
            Vec2 place = joe->object->WorldAt();
            if (IsOver) return;                  // from any height: who holds him by the head aims with the head
            if (IsJoeOnButton()) return MoveLid();
            bool isBehindDriver = place.x > -0.25f && place.x < 0.3f;
            // Covers x from -0.25 to 1.25. A low drop such as (1, -2.5) counts only as long as the
            // closed door is shown.
            bool isAtDoor = std::abs(place.x - 0.5f) < 0.75f && (place.y > -2.2f || _carClosedDoor->object->IsShown());
            if (isBehindDriver || isAtDoor) return void(SlideOff());
            bool isAtEdge = place.x < -1.4f;         // where he would slip off
            // Helps a near miss: x from -1.6 to -0.1, and either low or close to the edge. (-1,
            // -2.5) is lifted onto the boot, (-1, -1) is left alone.
            if (std::abs(place.x + 0.85f) < 0.75f && (place.y < -1.9f || isAtEdge)) JumpTo(joe, {-0.85f, -1.8f}, 0.4f, 1, 0.3f);  // he knows what is meant
        };
        _carClosedDoor->onPress += [this] {
            ReplaceWith(_carClosedDoor, _carOpen);
            _carSFX.Play();
        };
        for (Toucher* opener : {_trunkBtn, lidTop, boot}) opener->onClick += [this] { if (!IsOver) MoveLid(); };
        // A press comes before the click, so with him on top the lid opens at the first touch.
        for (Toucher* held : {lidTop, boot})     // lifted by hand, past him who sits on it
            held->onPress += [this] { if (isJoeOnLid && !IsOver) MoveLid(); };
    }

    void MoveLid() {
        isLidOpen = !isLidOpen;
        TurnTo(_lid, isLidOpen ? -40 : 10, 0.25f);
        _carSFX.Play();
        // Closing throws nobody, so only an opening lid goes on from here.
        if (!isLidOpen || IsOver) return;
        if (isJoeOnLid) Throw();
        else if (Distance(joe->object->WorldAt(), _lid->WorldAt()) < 1.6f || IsJoeOnButton()) Say(joe, "Nearly! It threw the air, not me!");
    }

    bool IsJoeOnButton() const {
        Vec2 way = joe->object->WorldAt() - _trunkBtn->object->WorldAt();
        // There is no lower limit for y: with his head on the button, his own position may lie far
        // below it.
        return std::abs(way.x) < 0.5f && way.y < 0.5f;
    }

    // He sits, she steps on it, and he sits on the road.
    Task<> SlideOff() {
        // He can't be picked up again until the scene has run its course; the last line gives him
        // back.
        _joeDragger->CancelDrag();
        _joeDragger->isActive = false;
        Say(_woman, "He's in! Off we go!");
        co_await MoveTo(joe, {0.05f, -1.7f}, 0.15f);
        _carSFX.Play();
        MoveBy(car, {1.3f, 0}, 0.3f);
        co_await Seconds(0.1f);
        co_await JumpTo(joe, {-1.85f, -2.7f}, 0.5f, 1, 0.4f);
        Say(joe, "Not again!");
        // Takes back the 1.3 from above. That drive lasted 0.3 seconds and 0.5 have passed since,
        // so the car ends exactly where it began.
        co_await MoveBy(car, {-1.3f, 0}, 0.4f);
        _joeDragger->isActive = true;
    }

    Task<> Throw() {
        _boingSFX.Play();
        _joeDragger->isActive = false;
        MoveAlong(joe, {joeTargetPos[0]->WorldAt(), joeTargetPos[1]->WorldAt()}, 1);
        ScaleTo(joe, joeTargetPos[1]->scale, 1);
        Win(4.4f);
        // Flight, scaling and turn each take 1 second, so waiting for the turn waits for all
        // three.
        co_await TurnBy(joe, -360, 1);
        _bounce.Kill();
        _woman->SetWorldAt(womanPos);
        ReplaceWith(_joeSad, _joeHappy);
        womanLoopResult.Stop();
        Say(joe, "I'm in! Quick, the wolf!");
        co_await Seconds(0.9f);
        FollowJoe();
    }

    // He has been watching how it's done.
    Task<> FollowJoe() {
        Tweens::Kill(_wolf);
        // Adding the same number to each part keeps their order among themselves.
        for (auto* part : _wolf->GetInParts<Drawable>()) part->order += 8;
        // The lid has stood open since the throw. It shuts in 0.25 seconds, well before the wolf
        // lands after 0.6.
        TurnTo(_lid, 10, 0.25f);
        co_await JumpTo(_wolf, {-0.9f, -1.2f}, 0.8f, 1, 0.6f);
        _boingSFX.Play();
        TurnTo(_lid, -40, 0.25f);
        TurnBy(_wolf, -360, 0.8f);
        co_await JumpTo(_wolf, {1.95f, -1.4f}, 2.4f, 1, 0.8f);
        Say(_wolf, "And where are we going?");
    }
};
