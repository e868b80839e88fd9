// Mum sleeps at last. A drummer and a baby are about to end that.
#include "game/play/Level.h"

class Level140 : public MainLevelBase {
    FIELD(TriggerEmitter*, headPhone);
    FIELD(SceneObject*, headOnMom, baby, babyTarget, dadNormal, dadHolding, drummer);
    FIELD(SoundGroup, babySFX, popSFX);

    Tween _babyTween;
    int _counter = 0;

    void OnCreate() override {
        _babyTween = MoveTo(baby, babyTarget->WorldAt(), 0.2f).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this] {
            Say(baby, "MAMAAA!");
            Fail(0);
        });
        baby->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this] {
            _babyTween.Kill();
            Hide(baby);
            ReplaceWith(dadNormal, dadHolding);
            Done();
        });
        headPhone->OnEnter("CustomTag2", [this] {
            ReplaceWith(headPhone, headOnMom);
            Done();
        });
        babySFX.Play();
    }

    void Done() {
        popSFX.Play();
        if (++_counter == 2) {
            Win(1);
            return;
        }
        if (headOnMom->IsShown()) Say(baby, "Mamaaa!");  // what is still left
        else Say(drummer, "BOOM! BOOM!");
    }
};
