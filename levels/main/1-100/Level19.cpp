// The word SUN can be dragged off its sign. It melts the ice, and there is a glass of water.
#include "game/play/Level.h"

class Level19 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, triggerEmitters);
    FIELD(std::vector<Toucher*>, touchers);
    FIELD(SceneObject*, thirsty, drinking);
    FIELD(SoundGroup, slideSFX, drinkSFX);

    void OnCreate() override {
        for (size_t i = 0; i < triggerEmitters.size(); ++i) {
            triggerEmitters[i]->OnEnter("CustomTag1", [this, i] {
                ReplaceWith(triggerEmitters[i], touchers[i]);
                slideSFX.Play();
            });
            touchers[i]->onClick += [this, i] {
                Hide(touchers[i]);
                ReplaceWith(thirsty, drinking);
                drinkSFX.Play();
                Win(0);
            };
        }
    }
};
