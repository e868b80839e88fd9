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
                Win(2.6f);
                WaitAndDo(0.7f, [this, i] { Flee(triggerEmitters[1 - i], i == 0 ? 4 : -4); });
            };
        }
    }

    // Who knows how thirsty he still is?
    void Flee(TriggerEmitter* cousin, float way) {
        if (!cousin->object->IsShown()) return;
        Say(cousin, "He drank my cousin!");
        JumpBy(cousin, {way, 0}, 0.5f, 5, 2).SetDelay(0.6f);
    }
};
