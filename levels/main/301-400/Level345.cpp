// A traffic light without a green lamp. Yellow is there, and a child has a blue ball.
#include "game/play/Level.h"

class Level345 : public MainLevelBase {
    FIELD(Snapper*, blueSnapper, yellowSnapper);
    FIELD(SceneObject*, greenBall, greenPlace, redLamp, waitingCars);
    FIELD(SoundGroup, goSFX);

    void OnCreate() override {
        Hide(greenBall);
        for (Snapper* ball : {blueSnapper, yellowSnapper}) ball->onSnapped += [this](TriggerEmitter*) { Mix(); };
    }

    void Mix() {
        for (Snapper* ball : {blueSnapper, yellowSnapper}) {
            ball->isActive = false;
            Hide(ball);
        }
        greenBall->SetWorldAt(blueSnapper->object->WorldAt());
        Show(greenBall);
        Hide(redLamp);
        MoveTo(greenBall, greenPlace->WorldAt(), 0.4f);
        goSFX.Play();
        MoveLocalBy(waitingCars, {-0.45f, 2.5f}, 3);
        ScaleTo(waitingCars, 0.15f, 3);
        Win(0.5f);
    }
};
