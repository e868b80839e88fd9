// Five eggs, one of them raw. Whoever drops them finds out.
#include "game/play/Level.h"

class Level151 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, cookedEggs);
    FIELD(TriggerEmitter*, rawEgg);
    FIELD(std::vector<SceneObject*>, rawEggImages);
    FIELD(SceneObject*, hen, chef, fresh, onHat);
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
                float y = egg->object->WorldAt().y;
                isFalling[egg] = y > 0;
                if (Distance(egg->object->WorldAt(), hen->WorldAt()) < 1.1f) Answer(hen, "eggs");
                else if (y > 0) return;
                else if (y > -1.4f) Say(egg->object, "Higher! I'm a tough egg.");
                else if (egg != rawEgg) Answer(egg->object, "poke");  // its knock would be all that is heard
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
            AnswerLater(egg->object);
            _crackSFX.Play();
            return;
        }
        ReplaceWith(rawEggImages[0], rawEggImages[1]);
        _rawEggSFX.Play();
        Replace();
    }

    // The hen has seen it all, and helps.
    Task<> Replace() {
        Win(3);
        Say(chef, "My omelette!");
        co_await Seconds(1);
        Show(fresh);
        Say(hen, "Take a fresh one!");
        co_await JumpTo(fresh, onHat->WorldAt(), 0.5f, 1, 0.7f);
        ReplaceWith(fresh, onHat);
        _rawEggSFX.Play();
    }
};
