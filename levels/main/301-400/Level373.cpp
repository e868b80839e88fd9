// A tornado. The warehouse on the hill looks tiny, but only because it is far away.
#include "game/play/Level.h"

class Level373 : public MainLevelBase {
    FIELD(TriggerEmitter*, _house, _blueHouse, _wareHouse);
    FIELD(SceneObject*, _houseBigWarehouse, _tornado, bather, reader);
    FIELD(std::vector<SceneObject*>, _tornadoWoods);
    FIELD(SoundGroup, _coldLoopSFX, _plopSFX, _explosionSFX);

    Dragger* _bigWareHouseDragger = nullptr;
    float _scale = 1, _y = 0;
    Sound _wind;

    void OnStart() override {
        _bigWareHouseDragger = _wareHouse->Get<Dragger>();
        _wind = _coldLoopSFX.Start();
        MoveBy(_tornado, {-7.5f, 0}, 7).SetEase(Ease::Linear).SetDelay(3);  // the question wants to be read
        _bigWareHouseDragger->onDragEnded += [this] {
            Vec2 above = _wareHouse->object->WorldAt() - _house->object->WorldAt();
            if (_bigWareHouseDragger->WayFromHome() > 0.2f && std::abs(above.x) < 1.2f && above.y > 1)
                MoveToY(_wareHouse, -1.6f, 0.3f);  // it comes down on it
            else WaitAndDo(0.05f, [this] {           // only tapped, or put beside it
                if (_wareHouse->object->IsShown() && _house->object->IsShown()) Say(_house, "Hide me under something big!");
            });
        };
        _house->OnEnter("Object", [this] {
            ReplaceWith(_wareHouse, _houseBigWarehouse);
            _plopSFX.Play();
        });
        _house->OnEnter("Object2", [this] { MeetHouse(); });
        _blueHouse->Get<Dragger>()->onDragStarted += [this] { Say(reader, "The DOOR! Shut the DOOR!"); };
        _blueHouse->OnEnter("Object2", [this] { Take(_blueHouse, 3, 0.2f); });
        _wareHouse->OnEnter("Object2", [this] { Take(_wareHouse, _tornadoWoods.size(), 0.1f); });
    }

    void OnFrame() override {
        if (!_bigWareHouseDragger->IsDragging) return;
        _y = _wareHouse->object->WorldAt().y;
        _scale = 0.76f - 0.16f * _y;
        _wareHouse->object->scale = {_scale, _scale};
    }

    Task<> MeetHouse() {
        if (!_houseBigWarehouse->IsShown()) co_await TearAt(3, 0.2f);
        if (!_houseBigWarehouse->IsShown()) {    // until the house flies, it can still be covered
            BlowAway(_house);
            Say(bather, "Next time, put something BIGGER over me!");
            Fail(0.5f);
            co_return;
        }
        co_await Take(_houseBigWarehouse, _tornadoWoods.size(), 0.1f);
        Say(_house, "Is it over? I'm still in the bath!");
        Win(3.2f);
        SceneObject* cow = _tornadoWoods[3];
        co_await Seconds(1.2f);
        Tweens::Kill(cow);
        cow->SetParent(nullptr);
        co_await JumpTo(cow, _house->object->WorldAt() + Vec2{0, 1.15f}, 0.9f, 1, 0.8f);
        Say(cow, "Moo! Again!");
    }

    Task<> Take(Thing building, size_t woods, float pause) {
        co_await TearAt(woods, pause);
        BlowAway(building);
    }

    // What it tears off flies round in it.
    Task<> TearAt(size_t woods, float pause) {
        for (size_t i = 0; i < woods; ++i) {
            Show(_tornadoWoods[i]);
            co_await Seconds(pause);
        }
    }

    void BlowAway(Thing building) {
        Hide(building);
        _explosionSFX.Play();
    }
};
