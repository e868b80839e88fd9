// A vampire who is afraid of the dark. The neighbour has a candle, but opens only to who knocks twice.
#include "game/play/Level.h"

class Level647 : public MainLevelBase {
    FIELD(Toucher*, windowToucher);
    FIELD(Dragger*, candleDragger);
    FIELD(TriggerEmitter*, doorTriggerEmitter, scaredMan);
    FIELD(SceneObject*, candle, candleTargetPos, darkDoor, lightDoor, windowOpened, candleHand, withoutCandleHand, normalMan, neighbour, cat, besideCat);
    FIELD(std::vector<SceneObject*>, exclamationList);
    FIELD(SoundGroup, knockSFX, openSFX, lightSFX, puffSFX);

    int windowHitCounter = 0;
    Tween exclamationSequence;

    void OnCreate() override {
        windowToucher->onClick += [this] { HitTheWindow(); };
        candleDragger->onDragStarted += [this] { ReplaceWith(candleHand, withoutCandleHand, false); };
        candleDragger->onDragEnded += [this] {
            ReplaceWith(withoutCandleHand, candleHand, false);
            if (doorTriggerEmitter->isActive && Distance(candle->WorldAt(), candleDragger->InitialPosition) < 0.2f) OfferCandle();  // only tapped
        };
        for (TriggerEmitter* taker : {doorTriggerEmitter, scaredMan}) taker->OnEnter("CustomTag1", [this] {  // he lights it himself, too
            if (doorTriggerEmitter->isActive) LightenTheDoor();
        });
    }

    void HitTheWindow() {
        knockSFX.Play();
        if (++windowHitCounter == 1) {
            Say(windowToucher, "Zzz … who knocks only ONCE?");
            ExlamationAnim();
        } else if (!exclamationSequence.IsActive()) WindowSecondHitProcess();
    }

    void ExlamationAnim() {
        Sequence steps;
        for (int step = 0; step < 9; ++step) {
            steps.Call([this, step] { ReplaceWith(exclamationList[size_t(step + 2) % 3], exclamationList[size_t(step) % 3], false); }).Wait(0.08f);
        }
        steps.Call([this] {
            for (SceneObject* frame : exclamationList) Hide(frame);
            if (windowHitCounter > 1) WindowSecondHitProcess();  // a quick knock-knock
        });
        exclamationSequence = steps;
    }

    void WindowSecondHitProcess() {
        windowToucher->Get<Collider>()->SetEnabled(false);
        Hide(windowToucher);
        openSFX.Play();
        Show(windowOpened);
        Show(candle);
        OfferCandle();
    }

    void OfferCandle() { Answer(neighbour, "poke"); }

    Task<> LightenTheDoor() {
        doorTriggerEmitter->isActive = false;
        candleDragger->CancelDrag(false);
        candleDragger->isActive = false;
        co_await MoveTo(candle, candleTargetPos->WorldAt(), 0.2f);
        ReplaceWith(darkDoor, lightDoor, false);
        ReplaceWith(scaredMan, normalMan, false);
        lightSFX.Play();
        Say(normalMan, "Ah. Nobody there but me.");
        Win(4.4f);
        co_await Seconds(1.1f);
        Say(cat, "Do you MIND? I'm asleep!");
        co_await Seconds(1.4f);
        co_await MoveTo(normalMan, {1.5f, -2.7f}, 0.4f);
        puffSFX.Play();                          // she has blown it out
        for (SceneObject* lit : {normalMan, candle}) Hide(lit);
        ReplaceWith(lightDoor, darkDoor);
        Show(besideCat);                         // what of him is pale can be seen in the dark, too
        MoveBy(besideCat, {-0.06, 0}, 0.6f).From();
        Say(besideCat, "Kitty? Are you s-s-still there?");
    }
};
