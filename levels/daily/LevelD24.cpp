// Betty sits among crocodiles. The umbrella opens when it is picked up a second time, and then it flies.
#include "game/play/Level.h"

class LevelD24 : public MainLevelBase {
    FIELD(Dragger*, umbrellaClosedDragger, umbrellaOpenedDragger);
    FIELD(TriggerEmitter*, bettyHandTE);
    FIELD(SceneObject*, bettySitting, bettyFlying, croc1);
    FIELD(SoundGroup, _evilSFX, _umbrellaSFX, _scaredSFX);

    bool _closedUmbrellaDragged = false;

    void OnCreate() override {
        _evilSFX.Play();
        umbrellaClosedDragger->onDragStarted += [this] { PickUp(); };
        bettyHandTE->OnEnter("CustomTag1", [this] { FlyAway(); });
    }

    void PickUp() {
        if (!std::exchange(_closedUmbrellaDragged, true)) {
            umbrellaClosedDragger->Get<Picture>()->order += 10;
            return;
        }
        umbrellaClosedDragger->isActive = false;
        umbrellaOpenedDragger->object->SetWorldAt(umbrellaClosedDragger->object->WorldAt());
        ReplaceWith(umbrellaClosedDragger, umbrellaOpenedDragger);
        Input::HandOver(*umbrellaOpenedDragger->object);
        _umbrellaSFX.Play();
    }

    void FlyAway() {
        bettyHandTE->isActive = umbrellaOpenedDragger->isActive = false;
        Hide(umbrellaOpenedDragger);
        ReplaceWith(bettySitting, bettyFlying);
        _scaredSFX.Play();
        MoveBy(bettyFlying, {0, 10}, 0.4f).SetSpeedBased();
        Win(2);
        WaitAndDo(1.2f, [this] { Say(croc1, "Wait! What's your name?"); });
    }
};
