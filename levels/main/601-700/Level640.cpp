// A room without an exit. Windows on a screen are left by their X, and the question has one.
#include "game/play/Level.h"

class Level640 : public MainLevelBase {
    FIELD(TriggerEmitter*, circleTE);
    FIELD(Toucher*, closeButtonToucher, joe, letterX);
    FIELD(SceneObject*, xSignOnCircle, sceneObjects, outside, freeJoe);
    FIELD(SoundGroup, clickSFX, closeSFX);

    void OnStart() override {
        closeButtonToucher->isActive = false;
        circleTE->OnEnter("CustomTag1", [this] { Label(); });
        letterX->Get<Dragger>()->onDragEnded += [this] {  // the top right of the whole screen
            Vec2 at = letterX->object->WorldAt();
            if (at.x > 1.3f && at.y > 2.5f && letterX->Get<Dragger>()->WayFromHome() > 0.8f) Label();
        };
        closeButtonToucher->onRelease += [this] { Press(); };
        letterX->onClick += [this] {             // found, but who needs it?
            if (letterX->Get<Dragger>()->WayFromHome() < 0.2f) Answer(closeButtonToucher, "poke");
        };
        joe->onRelease += [this] {               // pulled to the exit
            if (Input::IsAt(circleTE, 0.7f)) Press();
        };
    }

    void Label() {
        if (!std::exchange(circleTE->isActive, false)) return;
        Hide(letterX);
        Show(xSignOnCircle);
        clickSFX.Play();
        AnswerLater(joe);
        closeButtonToucher->isActive = true;
        WaitAndDo(14, [this] { Press(); });      // who waits for something to happen
    }

    void Press() {
        if (std::exchange(closeButtonToucher->isActive, false)) Close();
    }

    // As windows do it on a screen.
    Task<> Close() {
        closeSFX.Play();
        Show(outside);
        Win(2.4f);
        MoveTo(sceneObjects, circleTE->object->WorldAt(), 0.6f).SetEase(Ease::InQuad);
        co_await ScaleTo(sceneObjects, 0.02f, 0.6f).SetEase(Ease::InQuad);
        Hide(sceneObjects);
        Say(freeJoe, "Fresh air! Who knew that rooms can be closed?");
    }
};
