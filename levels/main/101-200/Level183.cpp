// A queue of cars longer than the screen, and at its head somebody asleep.
#include "game/play/Level.h"

class Level183 : public MainLevelBase {
    FIELD(Dragger*, _bg);
    FIELD(Toucher*, _sleepingMan, vehicle3);
    FIELD(std::vector<SceneObject*>, _men1, _men2);
    FIELD(SceneObject*, _cars, asleep, awake, zz);
    FIELD(TriggerEmitter*, _sleepingManIndicator);
    FIELD(SoundGroup, _carHornSFX, _snoringSFX, _carsSFX);

    Sound snooringLoop;

    void OnStart() override {
        _carHornSFX.Play();
        _sleepingManIndicator->OnEnter("CustomTag1", [this] {
            _sleepingManIndicator->isActive = false;
            snooringLoop = _snoringSFX.Start();
        });
        for (Toucher* place : {_sleepingMan, vehicle3}) place->onClick += [this] { Wake(); };
        _bg->GetOrAdd<ShakeDetector>()->onShake += [this] {
            if (_sleepingMan->object->WorldAt().x < 2.8f) Wake();  // the whole street wakes nobody who isn't in it
        };
    }

    void Wake() {
        if (IsOver) return;
        _bg->isActive = _sleepingMan->isActive = false;
        ReplaceWith(asleep, awake);
        Hide(zz);
        Say(_sleepingMan, "Hm? Green already?");
        ReplaceWith(_men1[0], _men1[1]);
        ReplaceWith(_men2[0], _men2[1]);
        MoveBy(_cars, {5, 0}, 5).SetEase(Ease::Linear);
        snooringLoop.Stop();
        _carsSFX.Play();
        Win(1.5f);
    }
};
