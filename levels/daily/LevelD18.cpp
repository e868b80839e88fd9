// A helicopter that is too loud, and a shark that is crazy about tomatoes.
#include "game/play/Level.h"

class LevelD18 : public MainLevelBase {
    FIELD(TriggerEmitter*, backFan, topFan);
    FIELD(SceneObject*, blood, copterLeg, copter, shark, pelvaAngry, pelvaHappy);
    FIELD(SoundGroup, _helicopterLoopSFX, _knobSFX, _smearSFX, _jumpSFX, _bigBite);

    Sound helicopterLoopResult;

    void OnStart() override {
        helicopterLoopResult = _helicopterLoopSFX.Start();
        for (TriggerEmitter* fan : {backFan, topFan})
            fan->OnEnter("CustomTag2", [this](Collider& tomato) {
                _knobSFX.Play();
                Hide(tomato.object);
                Show(blood);
                Say(blood, "Splat! Who wipes me off?");
                ScaleTo(blood, 1.5f, 0.75f).From().SetEase(Ease::OutBack);
            });
        copterLeg->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this] { Jump(); });
    }

    Task<> Jump() {
        Hide(blood);
        Show(copterLeg->Part(0));
        _smearSFX.Play();
        shark->Get<TweenAnimation>()->Kill();
        shark->tilt = {0, 180};
        shark->turn = -40;
        _jumpSFX.Play();
        // The leg swings about, so he aims anew in every frame.
        for (float left = 0.5f; left > 0; left -= Time::delta) {
            shark->SetWorldAt(shark->WorldAt() + (copterLeg->WorldAt() - shark->WorldAt()) * std::min(Time::delta / left, 1.0f));
            co_await NextFrame();
        }
        shark->SetParent(copterLeg);
        copter->Get<TweenAnimation>()->Kill();
        _bigBite.Play();
        helicopterLoopResult.FadeOut(1);
        ReplaceWith(pelvaAngry, pelvaHappy);
        co_await Sequence().Append(TurnTo(copter, -10, 0.75f)).Join(MoveTo(copter, {1, 1}, 0.75f));
        Answer(shark, "copter");
        Win(1.6f);
    }
};
