// A lock with four pins. They stay up in the order of the rainbow.
#include "game/play/Level.h"

class Level228 : public MainLevelBase {
    FIELD(TriggerEmitter*, _chiselTrig);
    FIELD(Dragger*, _chisel, mat);
    FIELD(SceneObject*, _pop, _andy, _andyTarget, _face1, _face2, _door1, _door2, lock, dog);
    FIELD(CharacterAnimController*, locked1);
    FIELD(std::vector<Dragger*>, _pins);
    FIELD(std::vector<SceneObject*>, _yays);
    FIELD(SoundGroup, _dolapSFX, _screwSFX, _uhSFX, _stringSFX);

    static constexpr std::array<size_t, 4> ORDER = {1, 3, 2, 0};
    std::vector<bool> _snaps;

    void OnStart() override {
        _snaps.assign(_pins.size(), false);
        _chiselTrig->OnEnter("CustomTag1", [this] {
            ReplaceWith(_chisel, _pop);
            _screwSFX.Play();
        });
        mat->onDragEnded += [this] {             // where everybody looks first
            if (mat->WayFromHome() > 0.2f) Answer(locked1, "mat");
            else Answer(mat, "poke");
        };
        for (size_t i = 0; i < _pins.size(); ++i) _pins[i]->onDragEnded += [this, i] { Judge(i); };
    }

    void OnAfterFrame() override {
        for (size_t i = 0; i < _yays.size(); ++i) _yays[i]->scale.y = (_yays[i]->at.y - _pins[i]->object->at.y - 0.5f) / 3.6f;
    }

    void Put(size_t pin, bool isUp) {
        _snaps[pin] = isUp;
        _pins[pin]->object->at.y = isUp ? 0.12f : -0.6f;
    }

    void Judge(size_t pin) {
        _stringSFX.Play();
        if (_pins[pin]->object->at.y < -0.3f) {      // half way will do
            Put(pin, false);
            PunchPlace(_pins[pin], {0, 0.2f}, 0.3f);  // it wants to go up
            Say(_pins[pin], "Push me up!");
            return;
        }
        if (_snaps[pin]) return Put(pin, true);      // only touched again
        // It stays when exactly those before it are up.
        size_t rank = size_t(std::ranges::find(ORDER, pin) - ORDER.begin());
        bool isNext = true;
        for (size_t i = 0; i < ORDER.size(); ++i)
            if (i != rank && _snaps[ORDER[i]] != (i < rank)) isNext = false;
        if (!isNext) {
            for (size_t i = 0; i < _pins.size(); ++i) Put(i, false);
            return Say(_pins[pin], "Not my turn yet!");
        }
        Put(pin, true);
        if (rank == 3) Open();
    }

    Task<> Open() {
        for (Dragger* pin : _pins) pin->isActive = false;
        co_await Seconds(0.75f);
        Hide(_pop);
        Hide(lock);
        co_await MoveTo(_andy, _andyTarget->WorldAt(), 1).SetEase(Ease::InOutSine);
        co_await Seconds(0.75f);
        ReplaceWith(_face1, _face2);
        ReplaceWith(_door1, _door2);
        _dolapSFX.Play();
        _uhSFX.Play();
        Win(3.8f);
        co_await Seconds(0.5f);
        Say(dog, "Woof! Is this yours?");
        co_await Seconds(1.3f);
        JumpBy(dog, {-5, -0.5f}, 0.3f, 5, 1.6f);  // key and all
        locked1->PlayAnim("shocked");
        Say(locked1, "Hey! The key!");
    }
};
