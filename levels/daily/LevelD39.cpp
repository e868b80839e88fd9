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
        leftManSpeech->SetParent(leftDeskDragger->object);
        rightManSpeech->SetParent(rightDeskDragger->object);
        for (TriggerEmitter* wall : {leftDeskTargetTriggerEmitter, rightDeskTargetTriggerEmitter})
            wall->OnEnter("CustomTag1", [this, wall](Collider& desk) { Arrive(wall, desk.object); });
        for (Dragger* desk : {leftDeskDragger, rightDeskDragger})
            desk->onDragEnded += [this, desk] {
                bool isDone = desk == leftDeskDragger ? leftManDone : rightManDone;
                if (!isDone) Answer(desk, std::abs(leftDeskDragger->object->at.x - rightDeskDragger->object->at.x) > 1.5f ? "clock" : "poke");
            };
    }

    // Each may have either wall, but not the same one.
    void Arrive(TriggerEmitter* wall, SceneObject* desk) {
        wall->isActive = false;
        if (desk == leftDeskDragger->object) {
            ReplaceWith(leftCross, leftCalm);
            Settle(leftDeskDragger, leftManSpeech, leftManSpeechBaloon, leftManDone);
        } else {
            ReplaceWith(rightCross, rightCalm);
            Settle(rightDeskDragger, rightManSpeech, rightManSpeechBaloon, rightManDone);
        }
    }

    void Settle(Dragger* desk, SceneObject* speech, TweenAnimation* balloon, bool& isDone) {
        isDone = true;
        desk->CancelDrag();
        desk->isActive = false;
        AnswerLater(desk);
        Hide(speech);
        balloon->Kill();
        slideSFX.Play();
        if (!leftManDone || !rightManDone) {
            Answer(desk == leftDeskDragger ? rightDeskDragger : leftDeskDragger, "window");
            return;
        }
        sighSFX.Play();
        Show(planes);
        Win(4.2f);
        ComeBack();
    }

    // So much peace is hard to bear.
    Task<> ComeBack() {
        co_await Seconds(1.7f);
        Hide(planes);
        slideSFX.Play();
        for (Dragger* desk : {leftDeskDragger, rightDeskDragger}) MoveToX(desk, desk->object->WorldAt().x < 0 ? -0.68f : 0.68f, 0.8f);
        co_await Seconds(0.9f);
        Say(leftDeskDragger, "I missed your humming.");
    }
};
