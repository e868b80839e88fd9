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
            AnswerLater(box);
            SceneObject* cat = box->object->Part(0);
            Show(cat);
            JumpLocalTo(cat, {1, 2.5f}, 1, 1, 0.8f).OnComplete([cat] { Say(cat, "Pet me!"); });
            jumpSFX.Play();
        };
        for (TriggerEmitter* cat : hairCats)
            cat->OnExit("CustomTag1", [this, cat](Collider& hair) {
                AnswerLater(hair.object->Parent());
                cat->isActive = false;
                cat->Get<Toucher>()->isActive = true;
                cat->Get<Picture>()->order = 11;     // and stays on top when the hair slides back
                slideSFX.Play();
                Say(cat, "Pet me, too!");
            });
        for (Toucher* cat : catTouchers)
            cat->onClick += [this, cat] {
                cat->isActive = false;
                Show(cat->object->Part(0));
                if (++_counter == int(catTouchers.size())) Win(0);
            };
    }
};
