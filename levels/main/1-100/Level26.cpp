// Four cats to tap: one is easy to see, one sits in the box, and two live in somebody's hair.
#include "game/play/Level.h"

class Level26 : public MainLevelBase {
    FIELD(Toucher*, box);
    FIELD(std::vector<Toucher*>, catTouchers);
    FIELD(std::vector<TriggerEmitter*>, hairCats);
    FIELD(SoundGroup, jumpSFX, slideSFX);

    int _counter = 0;

    void OnCreate() override {
        box->onClick += [this] {
            box->isActive = false;
            SceneObject* cat = box->object->Part(0);
            Show(cat);
            JumpLocalTo(cat, {1, 2.5f}, 1, 1, 0.8f);
            jumpSFX.Play();
        };
        for (TriggerEmitter* cat : hairCats)
            cat->onTriggerExit2D += [this, cat](Collider& other) {
                if (!other.HasTag("CustomTag1")) return;
                cat->isActive = false;
                cat->Get<Toucher>()->isActive = true;
                slideSFX.Play();
            };
        for (Toucher* cat : catTouchers)
            cat->onClick += [this, cat] {
                cat->isActive = false;
                Show(cat->object->Part(0));
                if (++_counter == int(catTouchers.size())) Win(0);
            };
    }
};
