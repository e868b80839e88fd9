// The word SUN can be dragged off its sign. It melts the ice, and there is a glass of water.
#include "game/Level.h"

class Level19 : public MainLevelBase {
    std::vector<TriggerEmitter*> triggerEmitters;
    std::vector<Toucher*> touchers;
    Dragger* wordDragger;
    SceneObject *thirsty, *drinking;
    SoundGroup slideSFX, drinkSFX;
    LEVEL(Level19, triggerEmitters, touchers, wordDragger, thirsty, drinking, slideSFX, drinkSFX)

    void OnCreate() override {
        for (size_t i = 0; i < triggerEmitters.size(); ++i) {
            triggerEmitters[i]->onTriggerEnter2D += [this, i](Collider& other) {
                if (!other.HasTag("CustomTag1")) return;
                ReplaceWith(triggerEmitters[i], touchers[i]);
                slideSFX.Play();
            };
            touchers[i]->onClick += [this, i] {
                Hide(touchers[i]);
                ReplaceWith(thirsty, drinking);
                drinkSFX.Play();
                Win(0);
            };
        }
    }
};
