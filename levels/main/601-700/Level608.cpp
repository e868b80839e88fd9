// Tarvo wants his money back, and a man sleeps on it. Noise doesn't wake him, water does.
#include "game/play/Level.h"

// The sleeper can be made to roll over by pouring water on him or by tickling him twice, and both
// ways end in TurnOver, which uncovers the money and wins. sleepingManTE->isActive is the gate
// they share: Pour and TurnOver close it, while Tickle and the release handler look at it before
// they act.
class Level608 : public MainLevelBase {
    FIELD(TriggerEmitter*, sleepingManTE);
    FIELD(Toucher*, sleeper);                    // the same
    FIELD(SceneObject*, pouringBottle, sleepingFace, awakeFace, leftSideMan, rightSideMan, moneyAnimation);
    FIELD(SceneObject*, notesInBed, turvoSadFace, TurvoHappyFace, TurvoHappyArm, TurvoSadArm);
    FIELD(std::vector<Dragger*>, draggers);
    FIELD(SoundGroup, pourSFX, gaspSFX, turnSFX, moneySFX);

    Vec2 _pressedAt;
    bool _isTickled = false;                     // once is half a turn

    void OnStart() override {
        for (Dragger* item : draggers) item->onDragStarted += [item] { item->UpdateAutoResetPosition(); };
        sleepingManTE->OnEnter("CustomTag1", [this](Collider& bottle) { Pour(bottle.object); });
        sleepingManTE->OnEnter("CustomTag2", [this] { Tickle(); });
        sleeper->onPress += [this] { _pressedAt = Input::At(); };
        sleeper->onRelease += [this] {           // a hand that strokes him or rolls him over tickles, too
            // The water has to be the last entry of draggers, and the list must not be empty.
            SceneObject* water = draggers.back()->object;
            if (sleepingManTE->isActive && Input::IsAt(water, 0.6f)) Pour(water);
            else if (Distance(Input::At(), _pressedAt) > 0.3f) Tickle();
        };
    }

    void Tickle() {
        if (!sleepingManTE->isActive) return;
        // exchange hands back the old value: the first tickle reads false and goes on to the half
        // turn, the second reads true and rolls him over.
        if (std::exchange(_isTickled, true)) {
            Say(sleepingFace, "Zzz … HEE HEE! … not that side … zzz");
            TurnOver();
            return;
        }
        Say(sleepingFace, "Zzz … hee hee … stop it … zzz");
        TurnBy(rightSideMan, -70, 0.7f).SetLoops(2, Loop::Yoyo);  // half way round, and back
    }

    Task<> Pour(SceneObject* bottle) {
        // Closed before the first wait, so that a tickle during the 1.2 seconds of pouring can't
        // start a second TurnOver.
        sleepingManTE->isActive = false;
        Show(pouringBottle);
        Hide(bottle);
        pourSFX.Play();
        co_await Seconds(1.2f);
        Hide(pouringBottle);
        ReplaceWith(sleepingFace, awakeFace);
        gaspSFX.Play();
        Say(awakeFace, "Is it raining? I'd better turn over.");
        TurnOver();
    }

    Task<> TurnOver() {
        // Pour has closed this already, but a second tickle comes here with it still open.
        sleepingManTE->isActive = false;
        co_await Seconds(1);
        ReplaceWith(rightSideMan, leftSideMan);
        turnSFX.Play();
        co_await Seconds(1);
        Hide(notesInBed);
        Show(moneyAnimation);
        ReplaceWith(turvoSadFace, TurvoHappyFace);
        ReplaceWith(TurvoSadArm, TurvoHappyArm);
        moneySFX.Play();
        Win(3.4f);
        co_await Seconds(1.4f);
        MoveBy(leftSideMan, {0, -0.15f}, 0.3f);
        Say(leftSideMan, "Zzz … my pillow has got so thin … zzz");
    }
};
