// Scary things stand around Andy. With a red nose on his face he dances, and they run.
#include "game/play/Level.h"

class Level46 : public MainLevelBase {
    struct ScaryObject {
        FIELD(SceneObject*, transform);
        FIELD(float, finalX);
        FIELD(Vec2, finalScale);
        FIELD(bool, changePosition, changeScale);

        void Scared() {
            if (changePosition) {
                transform->scale.x = -transform->scale.x;
                MoveToX(transform, finalX, 1).SetSpeedBased().SetEase(Ease::Linear);
                MoveToY(transform, transform->WorldAt().y + 0.1f, 0.2f).SetLoops(FOREVER, Loop::Yoyo);
            }
            if (changeScale) ScaleTo(transform, finalScale, 1.5f);
        }
    };
    FIELD(SceneObject*, boyIdle, boyDancing);
    FIELD(TriggerEmitter*, boyNose);
    FIELD(std::vector<ScaryObject>, scaryObjects);
    FIELD(SoundGroup, plopSFX);

    void OnCreate() override {
        boyNose->OnEnter("CustomTag1", [this](Collider& ball) {
            boyNose->isActive = false;
            Hide(&ball);
            plopSFX.Play();
            for (ScaryObject& scary : scaryObjects) scary.Scared();
            ReplaceWith(boyIdle, boyDancing);
            MoveBy(boyDancing, {0, 0.1f}, 0.3f).SetLoops(FOREVER, Loop::Yoyo);
            Win(2);
        });
    }
};
