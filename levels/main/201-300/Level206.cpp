// A present that ticks. Three seconds to get it into the safe.
#include "game/play/Level.h"

class Level206 : public MainLevelBase {
    FIELD(Toucher*, _safe, _package);
    FIELD(SceneObject*, _safeOpen, hollow, _bomb, _sooty, _boom, _smith, cuckoo);
    FIELD(std::vector<SceneObject*>, _smithFaces, smoke);
    FIELD(TriggerEmitter*, _safeInside);
    FIELD(SoundGroup, _dolapSFX, _explosionSFX, _beepSFX, _explosionLowSFX);

    static constexpr float SLIP = 0.65f;         // how far a hasty finger goes for a tap
    bool _isCarried = false, _bombInside = false, _done = false, _isCurious = false, _isLate = false;
    Vec2 _bombWas, _packageWas;

    void OnStart() override {
        _safe->onRelease += [this] {             // its open door is pushed, too, as far as one likes
            SceneObject* thing = _bomb->IsShown() ? _bomb : _package->object;
            bool isFetched = _safeOpen->IsShown() && !_bombInside && !IsPackageInside() && Input::IsAt(thing, 0.6f);
            if (!isFetched) return UseDoor();
            thing->SetWorldAt(_safeInside->object->WorldAt());
            thing == _bomb ? Answer(hollow, "_bomb") : PutAway();
        };
        auto* parcel = _package->Get<Dragger>();
        parcel->onDragStarted += [this] {
            _packageWas = _package->object->WorldAt();
            _isCarried = false;
        };
        parcel->onDrag += [this] { _isCarried |= Distance(_packageWas, _package->object->WorldAt()) > SLIP; };
        parcel->onDragEnded += [this] {          // put away unopened
            if (!IsMeantForSafe(_package->object)) {
                bool isAnswered = DrawnInWorld(*_smith).Contains(_package->object->WorldAt()) || Input::IsAt(_safe->object, 0.3f);
                if (_isCarried && !isAnswered) Answer(_smith, "_package");  // he wants it back
                return;
            }
            _package->object->SetWorldAt(_safeInside->object->WorldAt());
            PutAway();
        };
        _package->onClick += [this] {
            if (_isCarried) return;
            if (IsPackageInside()) return UseDoor();
            _bomb->SetWorldAt(_package->object->WorldAt());
            ReplaceWith(_package, _bomb);
            ReplaceWith(_smithFaces[0], _smithFaces[1]);
            _beepSFX.Play();
            Say(_smith, "Away with it! Somewhere safe!");
            GetOrAdd<TimerBehaviour>()->StartTimer(3, [this] { GoOff(); });
        };
        auto* bomb = _bomb->Get<Dragger>();
        bomb->onDragStarted += [this] { _bombWas = _bomb->WorldAt(); };
        bomb->onDragEnded += [this] {            // only tapped: at the safe that was meant for the door, else for the way in
            bool isTapped = Distance(_bombWas, _bomb->WorldAt()) < SLIP;
            if (_bombInside && isTapped) UseDoor();
            else if (IsMeantForSafe(_bomb) || (isTapped && _safeOpen->IsShown())) _bomb->SetWorldAt(_safeInside->object->WorldAt());
        };
        _safeInside->OnEnter("CustomTag1", [this] { _bombInside = true; });
        _safeInside->OnExit("CustomTag1", [this] { _bombInside = false; });
    }

    void PutAway() {
        Answer(hollow, "_package");
        Creep();
    }

    Task<> Creep() {                             // he can't leave it alone
        if (std::exchange(_isCurious, true)) co_return;
        co_await Seconds(3);
        if (IsOver || !IsPackageInside()) co_return;
        Say(_smith, "I only want to listen to it!");
        MoveBy(_smith, {0.6f, 0}, 2.5f);
    }

    // Its open door will do.
    bool IsMeantForSafe(SceneObject* thing) const {
        Vec2 off = thing->WorldAt() - _safeInside->object->WorldAt();
        return _safeOpen->IsShown() && off.x > -1 && off.x < 1.8f && std::abs(off.y) < 1.8f;
    }

    bool IsPackageInside() const {
        return _safeOpen->IsShown() && _package->object->IsShown() && Distance(_package->object->WorldAt(), _safeInside->object->WorldAt()) < 0.95f;
    }

    void UseDoor() {
        if (!_safeOpen->IsShown()) {
            Show(_safeOpen);
            _dolapSFX.Play();
            return;
        }
        bool isUnopened = IsPackageInside();
        Hide(_safeOpen);
        if (!_bombInside && !isUnopened) return;
        if (isUnopened) {
            Hide(_package);
            Say(_smith, "Hey! I never get anything!");
            GetOrAdd<TimerBehaviour>()->StartTimer(1.8f, [this] { GoOff(); });
        }
        Hide(_bomb);
        _safe->isActive = false;
        _done = true;
    }

    Task<> Strike() {                            // or was it?
        co_await Seconds(1.6f);
        for (SceneObject* puff : smoke) Hide(puff);
        Show(_safeOpen);
        Show(cuckoo);
        _dolapSFX.Play();
        JumpBy(cuckoo, {0, 0}, 0.4f, 2, 0.6f);
        Say(cuckoo, "Cuckoo!");
        ReplaceWith(_smithFaces[0], _sooty);
    }

    void GoOff() {
        if (_done) {
            ShakePlace(_safe, 0.5f);
            for (SceneObject* puff : smoke) Show(puff);
            ReplaceWith(_smithFaces[1], _smithFaces[0]);
            _explosionLowSFX.Play();
            Say(_smith, "So it wasn't a clock.");
            Win(3.8f);
            Strike();
            return;
        }
        if ((_bombInside || _safeOpen->IsShown()) && !std::exchange(_isLate, true)) {  // somebody is nearly there
            _safeOpen->IsShown() ? Answer(hollow, _bombInside ? "_bomb" : "poke") : Answer(_safe, "_bomb");
            return GetOrAdd<TimerBehaviour>()->StartTimer(_bombInside ? 2 : 3, [this] { GoOff(); });
        }
        _explosionSFX.Play();
        _boom->SetWorldAt(_bomb->WorldAt());
        Show(_boom);
        ReplaceWith(_smithFaces[1], _sooty);
        WaitAndDo(1, [this] {
            Hide(_bomb);
            Hide(_boom);
        });
        Fail(0);
    }
};
