// A spider that no swatter impresses. The lid of a pan full of popcorn does.
#include "game/play/Level.h"

// Breaks a racket on the spider, takes corn into a pan and shoots the pan's lid at her once the
// stove is on. Corn in the pan unlocks both the stove button and the lid's snapper, and the button
// starts Cook. Cook waits for _isPanClosed, which the snapper's callback sets, and then wins with
// the lid or fails without it.
class LevelM4 : public MainLevelBase {
    FIELD(TriggerEmitter*, spider, pan, potful);
    FIELD(SceneObject*, pilot, brokenFlyRacket, corn, popcornPivot, panLidTargetTransform, deadSpider);
    FIELD(Snapper*, panLidSnapper);
    FIELD(Toucher*, stoveButton);
    FIELD(Picture*, fire);
    FIELD(CharacterAnimController*, pelva);
    FIELD(SoundGroup, breakSFX, cornSFX, lidSFX, fireSFX, rattleSFX, popSFX, flySFX);

    Vec2 _racketHome;
    bool _isPanClosed = false;

    void OnStart() override {
        _racketHome = brokenFlyRacket->WorldAt();
        stoveButton->isActive = false;
        panLidSnapper->isActive = false;
        spider->OnEnter("CustomTag1", [this](Collider& swatter) {
            brokenFlyRacket->SetWorldAt(swatter.object->WorldAt());
            ReplaceWith(&swatter, brokenFlyRacket);
            MoveTo(brokenFlyRacket, _racketHome, 0.5f);
            breakSFX.Play();
            Answer(spider, "swatter");
        });
        // The parameter hides the field of the same name: in here corn is the collider that came
        // in.
        potful->OnEnter("CustomTag2", [this](Collider& corn) {
            corn.Get<Dragger>()->CancelDrag();
            corn.Get<Dragger>()->isActive = false;
            corn.SetEnabled(false);
            corn.Get<Picture>()->order = 3;          // it is seen through the glass
            MoveTo(&corn, pan->object->WorldAt(), 0.5f);
            ScaleTo(&corn, 0.7f, 0.5f);
            cornSFX.Play();
            stoveButton->isActive = panLidSnapper->isActive = true;
        });
        pan->Get<Toucher>()->onClick += [this] {     // who pulls it to her, full, hears what she thinks of it
            // The corn's dragger goes off when it lands in the pan, so an active one means that
            // the pan is still empty.
            if (corn->Get<Dragger>()->isActive) Answer(pan, "poke");
            else Answer(spider, "poke");
        };
        panLidSnapper->onSnapped += [this](TriggerEmitter*) {
            _isPanClosed = true;
            lidSFX.Play();
            // Cook switches the button off, so it is only punched when the lid goes on before the
            // stove is lit.
            if (stoveButton->isActive) PunchScale(stoveButton, {0.3f, 0.3f}, 0.6f);  // now turn it, or turn it again
        };
        stoveButton->onPress += [this] { Cook(); };
    }

    Task<> Cook() {
        if (IsOver) co_return;
        stoveButton->isActive = false;
        FadeTo(fire, 1, 0.2f);
        fireSFX.Play();
        if (!_isPanClosed) rattleSFX.Play();
        // Looks every tenth of a second, for about 2 seconds, or longer while the lid is in the
        // hand: picked up at 1.9 and snapped at 5, it still counts. With the lid already on, there
        // is no wait at all.
        for (float hot = 0; !_isPanClosed && (hot < 2 || panLidSnapper->Get<Dragger>()->IsDragging); hot += 0.1f) co_await Seconds(0.1f);  // quick, the lid!
        if (!_isPanClosed) {
            Pop(0.3f);
            pelva->PlayAnim("laughing");
            Answer(spider, "popped");
            Fail(1.8f);
            co_return;
        }
        Win(3.4f);
        rattleSFX.Play();
        co_await ShakePlace(panLidSnapper, 1, {0.15f, 0.15f}, 10, 45, false);
        Pop(0);
        TurnTo(panLidSnapper, panLidTargetTransform->WorldTurn(), 0.3f).SetEase(Ease::Linear);
        // Turn and move both take 0.3 seconds, so waiting for the move alone is enough before the
        // lid is hidden.
        co_await MoveTo(panLidSnapper, panLidTargetTransform->WorldAt(), 0.3f).SetEase(Ease::Linear);
        Hide(panLidSnapper);                     // it flies on below the spider
        ReplaceWith(spider, deadSpider);
        flySFX.Play();
        pelva->PlayAnim("cheering");
        Answer(pilot, "lid");
        MoveAlong(deadSpider, {{0.4f, 1.3f}, {-0.8f, 0.4f}, {-1.9f, 0.3f}, {-4.2f, 0.8f}}, 3.2f).SetEase(Ease::InOutSine);
    }

    void Pop(float delay) {
        // Shrunk before it is shown, or it would be seen at full size during the delay.
        popcornPivot->scale = {};
        Hide(corn);
        Show(popcornPivot);
        popSFX.Play();
        ScaleTo(popcornPivot, 1.1f, 0.2f).SetEase(Ease::OutBack).SetDelay(delay);
    }
};
