// A vacuum cleaner that comes for crumbs, and takes along what lies beside them.
#include "game/play/Level.h"

class Level371 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(Toucher*, _turvoT, _bowl);
    FIELD(SceneObject*, rider, _turvoCrumbles, _carpetCrumbles, _robot, _robotPos1, _robotCatFood);
    FIELD(Dragger*, _carpet);
    FIELD(TriggerEmitter*, _catFood);
    FIELD(std::vector<SceneObject*>, _cats);
    FIELD(SoundGroup, _catEatingSFX, _sandSFX, _boostSFX, _plopSFX, _eatSFX);

    Vec2 _robotSp;
    bool _isCrumbling = false, _isAtFood = false, _isNearlyRight = false;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level270_mirsa_idle");
        _turvo->PlayStandardAnim("level270_tarvo_idle");
        _robotSp = _robot->WorldAt();
        Munch();
        _catFood->OnEnter("Object", [this] {
            ReplaceWith(_catFood, _robotCatFood);
            _plopSFX.Play();
        });
        _catFood->OnEnter("Object2", [this] { PullRug(); });
        _carpet->onDragEnded += [this] {
            _isNearlyRight = true;
            if (_carpet->isActive && Distance(_carpet->object->WorldAt(), _catFood->object->WorldAt()) < 1.35f) PullRug();  // nearly there
            Vec2 at = _carpet->object->WorldAt();
            if (!_carpet->isActive || at.y < -2.7f || (at.y < -2.45f && at.x > -0.5f)) return;
            MoveTo(_carpet, {std::max(at.x, 0.3f), -2.5f}, 0.4f);  // a flying carpet it isn't
            if (at.x < -0.5f) Answer(_cats[0], "poke");
        };
        _bowl->onRelease += [this] { Refuse(Input::At()); };
        auto crumble = [this] { if (!std::exchange(_isCrumbling, true)) Clean(); };
        _turvoT->onPress += crumble;
        GetOrAdd<ShakeDetector>()->onShake += crumble;
        _turvoT->onRelease += [this] {           // his crumbs are wanted over there
            if (_carpet->isActive && Input::IsAt(_catFood, 0.8f)) PullRug();
        };
    }

    void PullRug() {
        if (std::exchange(_isAtFood, true)) return;
        _carpet->CancelDrag(false);
        _carpet->isActive = false;
        AnswerLater(_carpet);
        MoveTo(_carpet, _catFood->object->WorldAt() - Vec2{0.1f, 0}, 0.3f);  // right under the tin
    }

    // The tin doesn't move. Where was it to go?
    void Refuse(Vec2 to) {
        if (IsOver || Distance(to, _catFood->object->WorldAt()) < 0.6f) return;
        if (!_carpet->isActive && !_isAtFood)    // too late, the crumbs are gone
            return Say(_catFood, "Only something with a motor gets that off the floor.");
        _isNearlyRight = true;
        float toRobot = Distance(to, _robot->WorldAt());
        if (Distance(to, _carpet->object->WorldAt()) < 1 || (_isCrumbling && toRobot < 1.5f)) {  // it may be on its way
            Say(_catFood, "I'm stuck. But the carpet isn't!");
            if (_carpet->isActive) PullRug();
        } else if (toRobot < 0.8f) {
            Say(_robot, "Beep. The tin is stuck. And I only drive for crumbs.");
        } else {
            Say(_cats[0], "Prrr. We only eat what comes on wheels.");
        }
    }

    Task<> Munch() {
        for (float pause = 2; !IsOver; pause *= 2) {     // she gives up hope, and we keep our nerves
            co_await Seconds(pause);
            if (_cats[0]->IsShown()) _catEatingSFX.Play();
        }
    }

    // It goes after the crumbs, also when they are pulled away under its nose, and as far as the tin when they lie there.
    bool Chase() {
        Vec2 way = _carpetCrumbles->WorldAt() - _robot->WorldAt();
        float part = std::min(1.5f * Time::delta / std::max(Length(way), 0.01f), 1.0f);
        _robot->SetWorldAt(_robot->WorldAt() + way * part);
        return part == 1 && !_carpet->IsDragging && (!_isAtFood || _robotCatFood->IsShown());
    }

    Task<> Clean() {
        _sandSFX.Play();
        Say(_turvo, "Oops!");
        AnswerLater(_robot);
        for (SceneObject* crumb : _turvoCrumbles->Parts()) {
            MoveTo(crumb, _carpetCrumbles->WorldAt() + Vec2{Random::Range(-0.2f, 0.5f), Random::Range(-0.2f, 0.2f)}, 1);
            co_await Seconds(0.03);
        }
        co_await Seconds(1);
        ReplaceWith(_turvoCrumbles, _carpetCrumbles);
        _carpet->isActive = !_isAtFood;
        co_await Seconds(2);

        Sound engine = _boostSFX.Start();
        co_await MoveTo(_robot, _robotPos1->WorldAt(), 0.7f);
        co_await Until([this] { return !_carpet->IsDragging; });  // it sees that the crumbs are still on their way
        co_await Seconds(0.4);
        co_await Until([this] { return Chase(); });
        _carpet->isActive = false;
        _carpet->CancelDrag(false);
        engine.SetVolume(0);
        Hide(_carpetCrumbles);
        co_await Seconds(0.5);
        engine.SetVolume(1);
        _robot->tilt = {0, 180};
        co_await MoveTo(_robot, _robotPos1->WorldAt(), 1.5f);
        co_await MoveTo(_robot, _robotSp, 0.7f);
        engine.Stop();

        if (!_robotCatFood->IsShown()) {
            if (_isNearlyRight) Say(_catFood, "I'm stuck. But the carpet isn't!");  // tin or carpet went to the wrong place
            else Say(_cats[0], "Only crumbs? MEOW!");
            Fail(0);
            co_return;
        }
        Hide(_robotCatFood);
        ReplaceWith(_cats[0], _cats[1]);
        JumpTo(_mirsa, {-2.05f, -2.35f}, 0.4f, 1, 0.4f);
        _mirsa->PlayStandardAnim("level270_mirsa_happy");
        Say(_mirsa, "I can feel my legs again!");
        _eatSFX.Play();
        Win(3.6f);
        co_await Seconds(1.3f);
        co_await JumpTo(rider, _robot->WorldAt() + Vec2{0, 0.6f}, 0.5f, 1, 0.4f);
        rider->SetParent(_robot);
        _boostSFX.Play();
        Say(rider, "To the fridge!");
        MoveToX(_robot, 4, 1.8f).SetEase(Ease::InQuad);
    }
};
