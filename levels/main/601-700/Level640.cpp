// A room without an exit. Windows on a screen are left by their X, and the question has one.
#include "game/play/Level.h"

class Level640 : public MainLevelBase {
    FIELD(TriggerEmitter*, circleTE);
    FIELD(Toucher*, closeButtonToucher);
    FIELD(SceneObject*, xSignOnCircle, sceneObjects, outside, freeJoe);
    FIELD(SoundGroup, clickSFX, closeSFX);

    void OnStart() override {
        closeButtonToucher->isActive = false;
        circleTE->OnEnter("CustomTag1", [this](Collider& x) {
            circleTE->isActive = false;
            Hide(x.object);
            Show(xSignOnCircle);
            clickSFX.Play();
            closeButtonToucher->isActive = true;
        });
        closeButtonToucher->onClick += [this] {
            closeSFX.Play();
            Hide(sceneObjects);
            Show(outside);
            Say(freeJoe, "Fresh air! Who knew that rooms can be closed?");
            Win(0);
        };
    }
};
