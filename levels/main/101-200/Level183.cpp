// A queue of cars longer than the screen, and at its head somebody asleep. The light is quick, he isn't.
#include "game/play/Level.h"

class Level183 : public MainLevelBase {
    FIELD(Dragger*, _bg);
    FIELD(Toucher*, _sleepingMan, vehicle3, zz, light);
    FIELD(std::vector<SceneObject*>, _men1, _men2);
    FIELD(SceneObject*, _cars, carOne, carTwo, carThree, asleep, awake, green, red);
    FIELD(TriggerEmitter*, _sleepingManIndicator);
    FIELD(SoundGroup, _carHornSFX, _snoringSFX, _carsSFX, clickSFX);

    Sound snooringLoop;
    bool _wasWoken = false, _isDozing = false;
    Vec2 _pressedAt;

    void OnStart() override {
        _carHornSFX.Play();
        _sleepingManIndicator->OnEnter("CustomTag1", [this] {
            _sleepingManIndicator->isActive = false;
            snooringLoop = _snoringSFX.Start();
        });
        for (Toucher* place : {_sleepingMan, vehicle3, zz}) {
            place->onClick += [this] { Wake(); };
            place->onRelease += [this] { Wake(); };  // pushed on, wherever the finger ends
        }
        auto* street = _bg->Get<Toucher>();
        street->onPress += [this] { _pressedAt = Input::At(); };
        street->onClick += [this] {              // a hoot from behind does it, too
            bool isHooting = std::min(Distance(_pressedAt, carOne->WorldAt()), Distance(_pressedAt, carTwo->WorldAt())) < 1.3f;
            if (!isHooting || Distance(Input::At(), _pressedAt) > 0.3f) return;
            _carHornSFX.Play();
            if (IsNear()) Wake();
            else Say(_men2[0], "He can't hear us down here!");
        };
        light->onClick += [this] {
            if (!_isDozing && green->IsShown()) return Say(light, "I've been green four times!");
            if (red->IsShown()) TurnGreen();
            else Say(light, "Now! Wake him!");
        };
        _bg->onDragEnded += [this] {             // whoever pushes the first car sees that there are more
            if (_wasWoken || _bg->object->WorldAt().x < -0.3f) return;
            Say(_men2[0], "Don't push US! Tell HIM, up there!");
            MoveToX(_bg, -0.8f, 0.5f);
        };
        _bg->GetOrAdd<ShakeDetector>()->onShake += [this] {
            if (IsNear()) Wake();                // the whole street wakes nobody who isn't in it
        };
    }

    bool IsNear() const { return _sleepingMan->object->WorldAt().x < 3.5f; }

    void Wake() {
        if (IsOver) return;
        if (!std::exchange(_wasWoken, true)) DozeOff();
        else if (_isDozing && green->IsShown()) Drive();
        else if (_isDozing) Say(_sleepingMan, "It's RED. Wake me when it's green.");
    }

    // The light has waited for him long enough, too.
    Task<> DozeOff() {
        _bg->CancelDrag(false);
        _bg->isActive = false;
        MoveToX(_bg, -5, 0.5f);
        snooringLoop.Stop();
        ReplaceWith(asleep, awake);
        Hide(zz);
        Say(_sleepingMan, "Hm? Green already?");
        co_await Seconds(1.3f);
        ReplaceWith(green, red);
        clickSFX.Play();
        co_await Seconds(0.5f);
        if (IsOver) co_return;
        Say(_sleepingMan, "No. Red. Good night.");
        co_await Seconds(0.9f);
        if (IsOver) co_return;
        ReplaceWith(awake, asleep);
        Show(zz);
        snooringLoop = _snoringSFX.Start();
        _isDozing = true;
        co_await Seconds(2.5f);
        TurnGreen();
    }

    void TurnGreen() {
        if (green->IsShown()) return;
        ReplaceWith(red, green);
        clickSFX.Play();
        PunchScale(light, {0.15f, 0.15f}, 0.4f);
        if (awake->IsShown()) return void(Drive());  // before he could doze off again
        WaitAndDo(14, [this] { Drive(); });       // they hoot until even he hears it
    }

    // He gets through. He alone.
    Task<> Drive() {
        if (IsOver) co_return;
        Win(4.5f);
        snooringLoop.Stop();
        ReplaceWith(asleep, awake);
        Hide(zz);
        Say(_sleepingMan, "Green! My favourite colour!");
        ReplaceWith(_men1[0], _men1[1]);
        ReplaceWith(_men2[0], _men2[1]);
        _carsSFX.Play();
        MoveBy(_cars, {3.2f, 0}, 2).SetEase(Ease::InOutSine);
        MoveBy(carThree, {3, 0}, 2).SetEase(Ease::InQuad);
        co_await Seconds(1.7f);
        ReplaceWith(green, red);
        clickSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(_men2[1], _men2[0]);
        _carHornSFX.Play();
        Say(_men2[0], "Red?! NOOO!");
    }
};
