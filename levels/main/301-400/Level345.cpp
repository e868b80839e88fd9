// A traffic light without a green lamp. Yellow is there, and a child has a blue ball.
#include "game/play/Level.h"

class Level345 : public MainLevelBase {
    FIELD(Snapper*, blueSnapper, yellowSnapper);
    FIELD(SceneObject*, greenBall, greenPlace, redLamp, waitingCars, boy, grownUp);
    FIELD(SoundGroup, goSFX);

    void OnCreate() override {
        Hide(greenBall);
        for (Snapper* ball : {blueSnapper, yellowSnapper}) {
            ball->onSnapped += [this](TriggerEmitter*) { Mix(); };
            auto* dragger = ball->Get<Dragger>();
            dragger->onDragEnded += [this, dragger] {  // in the empty lamp it waits for the other one
                bool isInLamp = Distance(dragger->object->WorldAt(), greenPlace->WorldAt()) < 0.6f;
                dragger->letGo = isInLamp ? WhenLetGo::Stay : WhenLetGo::Home;
            };
        }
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
        ReplaceWith(boy, grownUp);               // it has been red for so long
        Say(grownUp, "Green! And I've grown out of my shoes!");
        Win(2.5f);
    }
};
