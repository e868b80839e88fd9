// A man with a fish, a cat without one, and a boring programme on television.
#include "game/play/Level.h"

class Level250 : public MainLevelBase {
    FIELD(SceneObject*, _manEating, _manAngry, _manShocked, _tomHappy, _channel1, _channel2, bones);
    FIELD(TriggerEmitter*, _tomSad);
    FIELD(Toucher*, _tv);
    FIELD(Dragger*, _fish);
    FIELD(SoundGroup, _boringTVSFX, _cheerTVSFX, _catPurrSFX, _heySFX);

    bool canSteal = false;
    Sound _cheerTVLoopResult, _boringTVLoopResult;

    void OnCreate() override {
        _boringTVLoopResult = _boringTVSFX.Start();
        _tv->onClick += [this] { ShowGoal(); };
        for (SceneObject* tapped : {_tomSad->object, _fish->object}) tapped->Get<Toucher>()->onClick += [this, tapped] {
            // She is sent to fetch it herself, or it is let go on the way to her.
            Vec2 plate = _fish->InitialPosition, home = _tomSad->Get<Dragger>()->InitialPosition;
            if (!canSteal || IsOver || Distance(tapped->WorldAt(), home) > Distance(plate, home) + 0.6f) return;
            MoveTo(_tomSad, plate + Vec2{0.4f, -0.4f}, 0.4f);
        };
        _tomSad->onTriggerEnter2D += [this](Collider& fish) {
            if (fish.object != _fish->object || IsOver) return;
            if (!canSteal) {
                NoticeThief();
                return;
            }
            ReplaceWith(_tomSad, _tomHappy);
            Hide(fish.object);
            _catPurrSFX.Play();
            GiveBackBones();
        };
    }

    Task<> GiveBackBones() {
        Win(2);
        co_await Seconds(0.7f);
        co_await JumpTo(bones, _fish->InitialPosition, 1, 1, 0.6f);
        Say(_manShocked, "Mmh! A bit bony today.");
    }

    void Look(SceneObject* mood) {
        for (SceneObject* other : {_manEating, _manAngry, _manShocked})
            if (other != mood) Hide(other);
        Show(mood);
    }

    Task<> ShowGoal() {
        _tv->isActive = false;
        _boringTVLoopResult.Stop();
        _cheerTVLoopResult = _cheerTVSFX.Start();
        ReplaceWith(_channel1, _channel2);
        Look(_manShocked);
        canSteal = true;
        co_await Seconds(5);
        while (_fish->IsDragging || _tomSad->Get<Dragger>()->IsDragging) co_await Seconds(0.1f);  // extra time
        if (IsOver) co_return;
        _tv->isActive = true;
        _cheerTVLoopResult.Stop();
        _boringTVLoopResult = _boringTVSFX.Start();
        ReplaceWith(_channel2, _channel1);
        Look(_manEating);
        canSteal = false;
    }

    Task<> NoticeThief() {
        Look(_manAngry);
        _fish->CancelDrag(true);
        _heySFX.Play();
        Say(_manAngry, "My fish!");
        co_await Seconds(1);
        if (!canSteal) Look(_manEating);
    }
};
