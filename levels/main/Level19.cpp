// One word of the sentence can be pushed away, and something lies below.
#include "game/Level.h"

class Level19 : public MainLevelBase {
    std::vector<TriggerEmitter*> triggerEmitters;
    std::vector<Toucher*> touchers;
    Dragger* wordDragger;
    SoundGroup slideSFX;
    LEVEL(Level19, triggerEmitters, touchers, wordDragger, slideSFX)

    void OnCreate() override {
        for (size_t i = 0; i < triggerEmitters.size(); ++i) {
            triggerEmitters[i]->onTriggerEnter2D += [this, i](Collider& other) {
                if (!other.HasTag("CustomTag1")) return;
                ReplaceWith(triggerEmitters[i], touchers[i]);
                slideSFX.Play();
            };
            touchers[i]->onClick += [this] { Win(0); };
        }
    }
};
