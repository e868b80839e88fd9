// The baby cries while dad snores. His three Z's can be dragged to the baby.
#include "game/play/Level.h"

class Level39 : public MainLevelBase {
    FIELD(std::vector<Snapper*>, snappers);
    FIELD(SceneObject*, chairPivot, dadHeadPivot, babyCryingEyes, babySleepingEyes, babyCryingMouth, babySleepingMouth);
    FIELD(SceneObject*, dadNormalEyes, dadSleepingEyes, dadNormalMouth, dadSleepingMouth);
    FIELD(SoundGroup, snoringSFX, babyCrySFX, babySleepSFX);

    int _counter = 0;

    void OnCreate() override {
        snoringSFX.Play();
        babyCrySFX.Play();
        TurnTo(chairPivot, -5, 2).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        for (SceneObject* mouth : {babyCryingMouth, dadSleepingMouth})
            ScaleTo(mouth, 1.2f, 2).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        for (Snapper* thing : snappers)
            thing->onSnapped += [this](TriggerEmitter*) {
                if (++_counter == int(snappers.size())) ChangePlaces();
                else Say(babyCryingMouth, _counter == 1 ? "Waaa … hm?" : "Wa… yawn …");
            };
    }

    void ChangePlaces() {
        ReplaceWith(babyCryingEyes, babySleepingEyes);
        ReplaceWith(babyCryingMouth, babySleepingMouth);
        ReplaceWith(dadSleepingEyes, dadNormalEyes);
        ReplaceWith(dadSleepingMouth, dadNormalMouth);
        dadHeadPivot->turn = 0;
        snoringSFX.StopAll();
        babyCrySFX.StopAll();
        babySleepSFX.Play();
        Win(1);
    }
};
