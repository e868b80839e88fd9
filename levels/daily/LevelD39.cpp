// Two colleagues who are too close. Their desks can be moved.
#include "game/play/Level.h"

class LevelD39 : public MainLevelBase {
    FIELD(Dragger*, leftDeskDragger, rightDeskDragger);
    FIELD(TriggerEmitter*, leftDeskTargetTriggerEmitter, rightDeskTargetTriggerEmitter);
    FIELD(SceneObject*, leftManSpeech, rightManSpeech, leftCross, leftCalm, rightCross, rightCalm, planes);
    FIELD(TweenAnimation*, leftManSpeechBaloon, rightManSpeechBaloon);
    FIELD(SoundGroup, grumbleSFX, slideSFX, sighSFX);

    bool leftManDone = false, rightManDone = false;

    void OnStart() override {
        grumbleSFX.Play();
        leftDeskTargetTriggerEmitter->OnEnter("CustomTag1", [this] {
            Settle(leftDeskDragger, leftManSpeech, leftManSpeechBaloon, leftManDone);
            ReplaceWith(leftCross, leftCalm);
        });
        rightDeskTargetTriggerEmitter->OnEnter("CustomTag1", [this] {
            Settle(rightDeskDragger, rightManSpeech, rightManSpeechBaloon, rightManDone);
            ReplaceWith(rightCross, rightCalm);
        });
    }

    void Settle(Dragger* desk, SceneObject* speech, TweenAnimation* balloon, bool& isDone) {
        desk->CancelDrag();
        desk->isActive = false;
        Hide(speech);
        isDone = true;
        balloon->Kill();
        slideSFX.Play();
        if (!leftManDone || !rightManDone) return;
        sighSFX.Play();
        Show(planes);
        Win(0.5f);
    }
};
