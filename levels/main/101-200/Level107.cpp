// A ship in the dark. The moon would help, if it could be seen.
#include "game/play/Level.h"

class Level107 : public MainLevelBase {
    FIELD(TriggerEmitter*, moon);
    FIELD(SceneObject*, darkness1, darkness2);
    FIELD(TriggerEmitter*, iceberg);
    FIELD(SceneObject*, ship);
    FIELD(SoundGroup, shipSFX, brightSFX);

    int _counter = 0;
    Tween _shipTween;

    void OnCreate() override {
        _shipTween = MoveToX(ship, iceberg->object->WorldAt().x, 20).SetEase(Ease::Linear);
        shipSFX.Play();
        moon->OnEnter("CustomTag1", [this] { ++_counter; });
        moon->OnExit("CustomTag1", [this] {
            if (--_counter != 0) return;
            moon->isActive = false;
            ReplaceWith(darkness1, darkness2);
            _shipTween.Kill();
            brightSFX.Play();
            Say(ship, "Iceberg! Full stop!");
            Win(0);
        });
        iceberg->OnEnter("CustomTag2", [this] {
            _shipTween.Kill();
            Say(ship, "Who hid the moon?");
            Fail(0);
        });
    }
};
