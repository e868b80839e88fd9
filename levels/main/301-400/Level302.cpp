// A family ready to leave. They have everything but their grandmother, who is still behind the little window.
#include "game/play/Level.h"

// Brings granny out of the house and into the car. Knocks and drags lead to Call, which fetches
// her out once, or to Board, which sends her to where the car stands; carTE notices the arrival
// and starts DriveOff. _isCalled keeps Call from running twice. _isExpected means that she boards
// by herself after coming out, instead of waiting for another gesture.
class Level302 : public MainLevelBase {
    FIELD(TriggerEmitter*, carTE);
    FIELD(std::vector<SceneObject*>, manfaces, womanfaces, cases);
    FIELD(SceneObject*, _aboard, granny, singing, doorway);
    FIELD(Toucher*, frontDoor, bathroom);
    FIELD(std::vector<Dragger*>, parents);
    FIELD(SoundGroup, _manSFX, _womanSFX, _carSFX, doorSFX);

    bool _isCalled = false, _isExpected = false;     // in the car, and at once

    void OnCreate() override {
        _carSFX.Play();
        for (Toucher* knock : {frontDoor, bathroom}) knock->onRelease += [this] {  // or pulled at
            // Let go at x = 0.5, the door was pulled towards the car, so she is to board as well.
            // Let go at x = -1, it was only a knock. Call follows either way and does nothing the
            // second time.
            if (Input::At().x > -0.3f) {
                _isExpected = true;
                if (granny->IsShown()) Board();
            }
            Call();
        };
        granny->Get<Dragger>()->onDragEnded += [this] { if (granny->WorldAt().x > -2.3f) Board(); };
        carTE->Get<Dragger>()->onDragEnded += [this] {
            float x = carTE->object->WorldAt().x;
            // The same place means two things: at x = 0.2 the car honks in vain before she is
            // called, and once she is out it fetches her.
            if (x < 0.4f && !_isCalled) Say(bathroom, "Who's honking? Please KNOCK!");
            else if (x > 1.6f && !IsOver) Say(carTE, "Something is missing.");
            else if (granny->IsShown()) Board();
        };
        for (Dragger* one : parents)                         // pulled out, and not only poked
            one->onDragEnded += [=, this] {
                if (one->WayFromHome() < 0.4f) return Answer(one, "poke");
                if (IsAtHouse()) {                           // to fetch her
                    _isExpected = true;
                    // Call would do nothing for someone already out, so from here on she is sent
                    // directly.
                    if (!granny->IsShown()) return void(Call());
                    Say(granny, "Yoo-hoo!");
                    return Board();
                }
                Say(one, one == parents[0] ? "Hey! And who drives?" : "But I'm here! Who ISN'T here?");
            };
        for (SceneObject* one : cases)                       // a ball knocks as well
            one->Get<Dragger>()->onDragEnded += [this] { if (IsAtHouse()) Call(); };
        carTE->OnEnter("CustomTag1", [this] { DriveOff(); });
    }

    // Asks where the finger is, not the thing it drags: (-1, 0) counts, (-1, -3) doesn't.
    static bool IsAtHouse() { return Input::At().x < -0.3f && Input::At().y > -2; }

    Task<> Call() {
        if (std::exchange(_isCalled, true)) co_return;
        Say(bathroom, "Occupied! … Coming!");
        co_await Seconds(1.1f);
        Hide(singing);
        doorSFX.Play();
        ReplaceWith(frontDoor, doorway);
        Show(granny);
        Say(granny, "Yoo-hoo!");
        if (Input::IsDown()) Input::HandOver(*granny);       // who still pulls at the door has her
        // Read only after she has come out, so a pull that follows the first knock within those
        // 1.1 seconds still counts.
        if (!_isExpected) co_return;
        co_await Seconds(0.6f);
        Board();
    }

    void Board() {                                   // she has seen the car
        // The car's place is read once, at the start of her walk. If the car is moved meanwhile,
        // the end of that drag calls Board again, unless it stands beyond 1.6. DriveOff clears
        // isActive, so nobody is sent after a leaving car.
        if (carTE->isActive) MoveTo(granny, carTE->object->WorldAt(), 1.2f);
    }

    Task<> DriveOff() {
        carTE->isActive = false;
        for (Dragger* one : parents) one->isActive = false;
        auto* dragger = carTE->Get<Dragger>();
        dragger->CancelDrag();                               // it may have come to the door for her
        dragger->isActive = false;
        ReplaceWith(granny, _aboard);
        ReplaceWith(manfaces[0], manfaces[1]);
        ReplaceWith(womanfaces[0], womanfaces[1]);
        _manSFX.Play();
        _womanSFX.Play();
        Win(4);
        // It may have been dragged anywhere, so it goes home first and the drive of 5 starts from
        // a known place.
        co_await MoveTo(carTE, dragger->InitialPosition, 0.4f);
        co_await Seconds(0.6f);
        _carSFX.Play();
        co_await MoveBy(carTE, {5, 0}, 1).SetEase(Ease::InQuad);
        Say(cases[0], "Hey! And us?");
        co_await Seconds(0.7f);
        // Each case needs 0.4 seconds more than the one before for the same way, 2.2, then 2.6, so
        // they string out behind the car.
        for (size_t i = 0; i < cases.size(); ++i) JumpBy(cases[i], {1.6f, 0}, 0.45f, 6, 2.2f + 0.4f * float(i));
    }
};
