// Two men with a bat frighten a third one. All they want is their ball.
#include "game/play/Level.h"

class Level23 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, gangsterArmPivot, gangster1AngryFace, gangster1HappyFace, gangster2AngryFace, gangster2HappyFace);
    FIELD(SceneObject*, manScared, manHappy);
    FIELD(SoundGroup, ahaSFX, ihihiSFX);

    void OnCreate() override {
        ahaSFX.Play();
        Tween arm = TurnTo(gangsterArmPivot, 45, 1).SetEase(Ease::OutSine).SetLoops(FOREVER, Loop::Yoyo);
        snapper->onSnapped += [this, arm](TriggerEmitter*) mutable {
            arm.Kill();
            TurnTo(gangsterArmPivot, 60, 0.5f);
            ReplaceWith(gangster1AngryFace, gangster1HappyFace);
            ReplaceWith(gangster2AngryFace, gangster2HappyFace);
            ReplaceWith(manScared, manHappy);
            ihihiSFX.Play();
            Win(1);
        };
    }
};
