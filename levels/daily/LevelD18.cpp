// A helicopter that is too loud, and a shark that is crazy about tomatoes.
#include "game/play/Level.h"

// Waits for a tomato to burst on the helicopter, then for a touch on the leg or a wipe by hand,
// and lets the shark bite. The visible stain is the state between Splash and Jump: Splash does
// nothing while it shows, Jump nothing while it doesn't, so a tomato has to come first. The two
// flags gather what happened during a single drag.
class LevelD18 : public MainLevelBase {
    FIELD(TriggerEmitter*, backFan, topFan);
    FIELD(SceneObject*, blood, copterLeg, copter, shark, pelvaAngry, pelvaHappy, crab);
    FIELD(SoundGroup, _helicopterLoopSFX, _knobSFX, _smearSFX, _jumpSFX, _bigBite, _hornSFX);

    Sound helicopterLoopResult;
    bool _isRubbed = false, _isWiped = false;

    void OnStart() override {
        helicopterLoopResult = _helicopterLoopSFX.Start();
        for (TriggerEmitter* fan : {backFan, topFan})
            fan->OnEnter("CustomTag2", [this](Collider& tomato) { Splash(tomato.object); });
        copterLeg->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this] { Jump(); });
        copterLeg->Get<TriggerEmitter>()->OnEnter("CustomTag2", [this](Collider& tomato) { Splash(tomato.object); });
        auto* wiped = blood->Get<Dragger>();
        wiped->onDrag += [this, wiped] {         // to and fro, perhaps
            // Within a drag the flags can only turn true, so a stroke that passes 1.0 from the
            // helicopter and ends 2.5 away still counts as wiped.
            _isRubbed |= wiped->WayFromHome() > 0.4f;
            _isWiped |= Distance(blood->WorldAt(), copter->WorldAt()) < 1.2f;
        };
        wiped->onDragEnded += [this, wiped] {    // anywhere on the helicopter
            // Read and cleared at once, so that the next drag starts afresh.
            bool isMoved = std::exchange(_isRubbed, false), isWiped = std::exchange(_isWiped, false);
            bool isOnTail = Distance(blood->WorldAt(), backFan->object->WorldAt()) < 0.8f;
            if (isMoved && (isWiped || isOnTail || Distance(blood->WorldAt(), copter->WorldAt()) < 1.7f)) Jump();
            else if (isMoved && Distance(blood->WorldAt(), wiped->InitialPosition) < 1.2f) Answer(shark, "backFan");  // only rubbed
        };
    }

    Task<> Splash(SceneObject* tomato) {
        if (blood->IsShown()) co_return;
        _knobSFX.Play();
        Hide(tomato);
        Show(blood);
        AnswerLater(shark);
        Say(blood, "Splat! Who wipes me off?");
        ScaleTo(blood, 1.5f, 0.75f).From().SetEase(Ease::OutBack);
        co_await Seconds(2.2f);
        if (blood->IsShown() && !blood->Get<Dragger>()->IsDragging) Answer(shark, "backFan");
    }

    Task<> Jump() {
        if (!blood->IsShown()) co_return;
        Hide(blood);
        Show(copterLeg->Part(0));
        _smearSFX.Play();
        // His own animation would pull against the leap.
        shark->Get<TweenAnimation>()->Kill();
        shark->tilt = {0, 180};
        shark->turn = -40;
        _jumpSFX.Play();
        // The leg swings about, so he aims anew in every frame.
        for (float left = 0.5f; left > 0; left -= Time::delta) {
            // At 0.1 seconds a frame he covers a fifth, a quarter, a third, a half and then all of
            // the way still left, so he arrives on time wherever the leg has gone. The cap of 1
            // keeps a long frame from overshooting.
            shark->SetWorldAt(shark->WorldAt() + (copterLeg->WorldAt() - shark->WorldAt()) * std::min(Time::delta / left, 1.0f));
            co_await NextFrame();
        }
        // Only now that he has arrived; from here on the leg carries him along.
        shark->SetParent(copterLeg);
        copter->Get<TweenAnimation>()->Kill();
        _bigBite.Play();
        helicopterLoopResult.FadeOut(1);
        ReplaceWith(pelvaAngry, pelvaHappy);
        co_await Sequence().Append(TurnTo(copter, -10, 0.75f)).Join(MoveTo(copter, {1, 1}, 0.75f));
        Answer(shark, "copter");
        Win(3.6f);
        co_await Seconds(1.4f);
        Show(crab);                              // he has been waiting for some peace, too
        _hornSFX.Play();
        ReplaceWith(pelvaHappy, pelvaAngry);
        Say(crab, "Quiet at last! Now I can practise!");
    }
};
