// Two men with a bat frighten a third one. All they want is their ball.
#include "game/Level.h"

// The arm swings from the start, and a single event ends the level: the snap stops it, swaps the
// angry and scared faces for happy ones and wins.
class Level23 : public MainLevelBase {
    Snapper* snapper;
    SceneObject *gangsterArmPivot, *gangster1AngryFace, *gangster1HappyFace, *gangster2AngryFace, *gangster2HappyFace;
    SceneObject *manScared, *manHappy;
    SoundGroup ahaSFX, ihihiSFX;
    LEVEL(Level23, snapper, gangsterArmPivot, gangster1AngryFace, gangster1HappyFace, gangster2AngryFace, gangster2HappyFace, manScared,
          manHappy, ahaSFX, ihihiSFX)

    void OnCreate() override {
        ahaSFX.Play();
        Tween arm = TurnTo(gangsterArmPivot, 45, 1).SetEase(Ease::OutSine).SetLoops(FOREVER, Loop::Yoyo);
        // The lambda keeps its own copy of the tween and is mutable so that it can call Kill on
        // it. The endless swing must stop before the turn to 60, or both would pull at the same
        // pivot.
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
