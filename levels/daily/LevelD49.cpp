// Pelva has to cry for the film, and then the director wants a cut. Both can be done with an onion.
#include "game/play/Level.h"

class LevelD49 : public MainLevelBase {
    FIELD(SceneObject*, knifeStartRef, knifeHitRef1, knifeHitRef2, knifeAnchor, tearContainer);
    FIELD(SceneObject*, pelva, director, filmer, pelva1, pelva2, human1_1, human1_2, human2_1, human2_2, onion1, onion2, prize);
    FIELD(Dragger*, knifeDragger, onionDragger);
    FIELD(TriggerEmitter*, onionTriggerEmitter, pelvaTriggerEmitter);
    FIELD(Toucher*, rainPainted);
    FIELD(SoundGroup, sobSFX, chopSFX, clapSFX, booSFX);

    bool isCrying = false, knifeIsDragging = false;
    Tween pelvaCrySequence;

    void OnCreate() override {
        knifeDragger->onDrag += [this] {
            Hold(true);
            if (isCrying && Distance(knifeAnchor->WorldAt(), onionDragger->object->WorldAt()) < 0.4f) Cut();  // right through it
        };
        knifeDragger->onDragEnded += [this] {
            knifeIsDragging = false;             // it slides home by itself
            if (isCrying && Distance(knifeAnchor->WorldAt(), onionDragger->object->WorldAt()) < 1) Cut();   // a tap will do
        };
        onionDragger->onDragEnded += [this] {
            if (!isCrying && Distance(knifeAnchor->WorldAt(), onionDragger->object->WorldAt()) < 0.6f) Answer(director, "knifeAnchor");
        };
        knifeDragger->onPositionReset += [this] { Hold(false); };
        onionTriggerEmitter->OnEnter("CustomTag1", [this] {
            bool isBeside = Distance(knifeAnchor->WorldAt(), onionDragger->object->WorldAt()) > 0.7f;  // on the camera
            if (isCrying ? knifeIsDragging || onionDragger->IsDragging : knifeIsDragging && !isBeside) Cut();
        });
        pelvaTriggerEmitter->OnEnter("CustomTag2", [this] { Cry(); });
        onionDragger->onDrag += [this] {         // a whiff in passing is enough
            if (!isCrying && Distance(onionDragger->object->WorldAt(), pelvaTriggerEmitter->object->WorldAt()) < 0.7f) Cry();
        };
        rainPainted->onRelease += [this] { Answer(director, "poke"); };  // a sad cloud, and nobody cries
    }

    void Hold(bool isHeld) {
        knifeIsDragging = isHeld;
        SceneObject *resting = knifeAnchor->Part(0), *held = knifeAnchor->Part(1);
        if ((isHeld ? resting : held)->IsShown()) ReplaceWith(isHeld ? resting : held, isHeld ? held : resting);
    }

    Task<> PutKnifeBack() {
        knifeIsDragging = false;
        co_await MoveTo(knifeAnchor, knifeStartRef->WorldAt(), 0.2f);
        Hold(false);
    }

    Task<> Cut() {
        if (!knifeDragger->isActive) co_return;
        onionDragger->isActive = knifeDragger->isActive = false;
        onionDragger->CancelDrag();
        knifeDragger->CancelDrag();
        SceneObject* blade = knifeAnchor->Part(1);
        co_await MoveTo(knifeAnchor, knifeHitRef1->WorldAt(), 0.2f);
        co_await TurnTo(blade, knifeHitRef1->turn, 0.2f);
        co_await Seconds(0.3f);
        co_await TurnTo(blade, knifeHitRef2->turn, 0.2f);
        chopSFX.Play();
        ReplaceWith(onion1, onion2);
        Judge();
        co_await Seconds(0.15f);
        co_await TurnTo(blade, knifeHitRef1->turn, 0.2f);
        co_await Seconds(0.35f);
        PutKnifeBack();
    }

    Task<> Judge() {
        co_await Seconds(1);
        (isCrying ? clapSFX : booSFX).Play();
        Answer(director, isCrying ? "onion2" : "onion1");
        isCrying ? Win(4.6f) : Fail(1.8f);
        if (!isCrying) co_return;
        pelva2->Get<CharacterAnimController>()->PlayAnim("cheering");
        co_await Seconds(1.9f);
        Show(prize);                             // for her? No.
        co_await JumpTo(prize, onion2->WorldAt() + Vec2{0, 0.5f}, 1, 1, 1);
        clapSFX.Play();
        pelva2->Get<CharacterAnimController>()->PlayAnim("shocked");
        Answer(pelva, "prize");
    }

    void Cry() {
        pelvaTriggerEmitter->isActive = false;
        isCrying = true;
        sobSFX.Play();
        ReplaceWith(pelva1, pelva2);
        ReplaceWith(human1_1, human1_2);
        ReplaceWith(human2_1, human2_2);
        for (SceneObject* one : {pelva, director, filmer}) AnswerLater(one);
        Sequence tears;
        for (bool isShown : {true, false})
            for (SceneObject* tear : tearContainer->Parts()) tears.Call([tear, isShown] { tear->SetShown(isShown); }).Wait(0.05f);
        pelvaCrySequence = tears.SetLoops(FOREVER);
    }
};
