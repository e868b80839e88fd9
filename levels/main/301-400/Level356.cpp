// Four flies that go wherever the finger goes, and a professor who wouldn't hurt one of them.
#include "game/play/Level.h"

class Level356 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(Toucher*, _door);
    FIELD(SceneObject*, _doorOpen, _lookingIn, _fifth);
    FIELD(std::vector<SceneObject*>, _flys);
    FIELD(TriggerEmitter*, _outside);
    FIELD(Dragger*, cake);
    FIELD(SoundGroup, _fliesSFX, _dolapSFX, _closeSFX);

    std::vector<Vec2> _flySps;               // where they were at the start, and return to
    std::optional<Vec2> _target;             // where the finger calls them
    int _cnt = 0;
    bool _wasOpen = false, _wereAllOut = false;  // when the door was pressed
    double _pressedAt = 0;

    void OnStart() override {
        _dr->PlayStandardAnim("level256_drzanth_idle");
        for (SceneObject* fly : _flys) _flySps.push_back(fly->WorldAt());
        _fliesSFX.Play();
        _outside->OnEnter("Object", [this](Collider& fly) {
            Hide(fly.object);
            if (++_cnt < 4) return;
            AnswerLater(_dr);
            Say(_dr, "And now shut the door, quick!");
        });
        cake->onDragEnded += [this] {
            bool isAtDoor = IsAtDoor(cake->object->WorldAt());
            if (!isAtDoor && cake->WayFromHome() > 0.3f) Answer(_dr, "cake");
            if (!_doorOpen->IsShown() || !isAtDoor) return;
            cake->isActive = false;                  // it stays outside, and they go where it is
            cake->Get<Collider>()->SetEnabled(false);  // a finger there means the door
            cake->object->SetParent(_doorOpen);
            MoveTo(cake, _outside->object->WorldAt() + Vec2{0, -0.9f}, 0.2f);
        };
        _door->onPress += [this] {
            _pressedAt = Time::now;
            _wasOpen = _doorOpen->IsShown();
            _wereAllOut = _cnt == 4;
            if (!_wasOpen) Open();
        };
        _door->onRelease += [this] { if (_wasOpen && !IsCalledOut()) Shut(); };
    }

    void Open() {
        _dolapSFX.Play();
        Show(_doorOpen);
        WaitAndDo(3, [this] { if (_doorOpen->IsShown() && _cnt == 0 && cake->isActive && !Input::IsDown()) Say(_dr, "Go? They? As long as there's CAKE?"); });
    }

    void Shut() {
        _closeSFX.Play();
        Hide(_doorOpen);
        if (IsOver) return;
        if (_cnt < 4) return Say(_dr, _cnt ? "Not all of them are out!" : "They're all still in here!");
        Show(_lookingIn);
        _dr->PlayStandardAnim("level256_drzanth_happy");
        Win(3.2f);
        WaitAndDo(1.3f, [this] {                 // there is always one more
            Show(_fifth);
            _fliesSFX.Play();
            JumpTo(_fifth, _dr->object->WorldAt() + Vec2{0, 2.5f}, 0.5f, 2, 0.7f);
            Say(_fifth, "At last! Peace and quiet!");
        });
    }

    // A finger that stays in the doorway doesn't want to shut it, while there is somebody to call.
    bool IsCalledOut() const { return _wasOpen && !_wereAllOut && Time::now > _pressedAt + 0.7; }

    bool IsAtDoor(Vec2 place) const {            // the threshold, too
        Vec2 way = place - _outside->object->WorldAt();
        return std::abs(way.x) < 1.6f && std::abs(way.y) < 2.5f;
    }

    void OnFrame() override {
        if (IsOver || Time::delta == 0) return;    // fingers on a popup call nobody
        bool isCalled = Input::IsDown() && !Input::IsOverInterface() && !_door->IsPressing;
        if (_doorOpen->IsShown() && (!cake->isActive || (_door->IsPressing && IsCalledOut()))) {
            _target = _outside->object->WorldAt();
        } else if (!isCalled && !(_target && _doorOpen->IsShown() && IsAtDoor(*_target))) {  // who was shown out flies on
            bool areAtShutDoor = _target && !_wasOpen && !_doorOpen->IsShown() && IsAtDoor(Input::At());
            if (areAtShutDoor) WaitAndDo(0.1f, [this] { Answer(_door, "cake"); });
            if (_target) for (size_t i = 0; i < _flys.size(); ++i) MoveTo(_flys[i], _flySps[i], 1);
            _target.reset();
            return;
        }
        // A finger on the door means the door; who is on the way there flies on.
        Collider* under = isCalled ? Collider::At(Input::At()) : nullptr;
        if (under && cake->isActive && under->object != _door->object && under->object != _doorOpen) _target = Input::At();
        if (!_target) return;
        for (size_t i = 0; i < _flys.size(); ++i) {
            Tweens::Kill(_flys[i]);
            Vec2 way = *_target - _flys[i]->WorldAt();
            float step = 3 * Time::delta;
            _flys[i]->SetWorldAt(Length(way) <= step ? *_target : _flys[i]->WorldAt() + way * (step / Length(way)));
        }
    }
};
