// Betty sits among crocodiles. The umbrella opens when it is picked up a second time, and then it flies.
#include "game/play/Level.h"

class LevelD24 : public MainLevelBase {
    FIELD(Dragger*, umbrellaClosedDragger, umbrellaOpenedDragger);
    FIELD(TriggerEmitter*, bettyHandTE);
    FIELD(Dragger*, bone, ring);
    FIELD(SceneObject*, bettySitting, bettyFlying, croc1, croc2, hanger, boat, noLog);
    FIELD(SoundGroup, _crunchSFX, _evilSFX, _umbrellaSFX, _scaredSFX, splashSFX);

    bool _closedUmbrellaDragged = false;

    void OnCreate() override {
        _evilSFX.Play();
        umbrellaClosedDragger->onDragStarted += [this] { PickUp(); };
        umbrellaClosedDragger->onDragEnded += [this] {   // held over her head, too
            if (bettyHandTE->Get<Collider>()->Contains(umbrellaClosedDragger->object->WorldAt())) Answer(bettySitting, "umbrellaClosedDragger");
            else if (umbrellaClosedDragger->object->WorldAt().y > -0.3f) Answer(umbrellaClosedDragger, "poke");  // pulled up to open it
        };
        bettyHandTE->OnEnter("CustomTag1", [this] { FlyAway(); });
        for (Dragger* snack : {bone, ring})
            snack->onDragEnded += [this, snack] {
                for (SceneObject* croc : {croc1, croc2})
                    if (snack->object->IsShown() && Distance(snack->object->WorldAt(), croc->WorldAt()) < 0.9f) {
                        Hide(snack);
                        _crunchSFX.Play();
                        Answer(croc, snack->object->name);
                    }
            };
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
        Answer(umbrellaOpenedDragger, "poke");
    }

    void FlyAway() {
        bettyHandTE->isActive = umbrellaOpenedDragger->isActive = false;
        Hide(umbrellaOpenedDragger);
        ReplaceWith(bettySitting, bettyFlying);
        _scaredSFX.Play();
        MoveBy(bettyFlying, {0.9f, 0.85f}, 3);
        Win(5.5f);
        AskHerName();
    }

    // Who holds on with his teeth had better not ask anything.
    Task<> AskHerName() {
        co_await Seconds(0.7f);
        ReplaceWith(croc2, hanger);
        _crunchSFX.Play();
        co_await Seconds(1.6f);
        Answer(hanger, "bettyFlying");
        co_await Seconds(0.5f);
        TurnBy(hanger, 360, 0.8f);
        co_await JumpTo(hanger, croc2->WorldAt(), 0.5f, 1, 0.8f);
        splashSFX.Play();
        ReplaceWith(hanger, croc2);
        co_await Seconds(0.6f);
        ReplaceWith(boat, noLog);                // it did say so
        Answer(noLog, "bettyFlying");
    }
};
