// Five eggs, one of them raw. Whoever drops them finds out.
#include "game/play/Level.h"

class Level151 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, cookedEggs);
    FIELD(TriggerEmitter*, rawEgg);
    FIELD(std::vector<SceneObject*>, rawEggImages);
    FIELD(SoundGroup, _tapSFX, _crackSFX, _rawEggSFX);

    std::map<TriggerEmitter*, bool> isFalling;   // let go high enough

    void OnStart() override {
        std::vector<TriggerEmitter*> all = cookedEggs;
        all.push_back(rawEgg);
        for (TriggerEmitter* egg : all) {
            isFalling[egg] = false;
            egg->Get<Dragger>()->onDragStarted += [this, egg] {
                isFalling[egg] = false;
                if (egg != rawEgg) _tapSFX.Play();
            };
            egg->Get<Dragger>()->onDragEnded += [this, egg] {
                if (egg->object->WorldAt().y > 0) isFalling[egg] = true;
            };
            egg->onCollisionEnter2D += [this, egg](const Collision& with) {
                if (with.other.HasTag("CustomTag1") && isFalling[egg]) Land(egg);
            };
        }
    }

    void Land(TriggerEmitter* egg) {
        egg->SetEnabled(false);
        if (egg != rawEgg) {
            Show(egg->object->Part(0));
            _crackSFX.Play();
            return;
        }
        ReplaceWith(rawEggImages[0], rawEggImages[1]);
        _rawEggSFX.Play();
        Win(0);
    }
};
