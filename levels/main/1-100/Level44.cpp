// There is no unicorn, but a horse and an ice-cream cone make one.
#include "game/play/Level.h"

class Level44 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, touchers);
    FIELD(TriggerEmitter*, triggerEmitter);
    FIELD(SceneObject*, result);
    FIELD(SoundGroup, popSFX);

    void OnCreate() override {
        for (Toucher* wrong : touchers) wrong->onClick += [this] { Fail(0); };
        triggerEmitter->onTriggerEnter2D += [this](Collider& other) {
            if (!other.HasTag("CustomTag1")) return;
            result->SetWorldAt((triggerEmitter->object->WorldAt() + other.object->WorldAt()) * 0.5f);
            Hide(triggerEmitter);
            Hide(other.object);
            Show(result);
            ScaleTo(result, result->scale + Vec2{0.1f, 0.1f}, 0.2f).SetLoops(2, Loop::Yoyo).SetEase(Ease::InOutSine);
            popSFX.Play();
            Win(0.5f);
        };
    }
};
