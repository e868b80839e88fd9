// The lamp is too bright, the dark is too dark. A star is just right.
#include "game/play/Level.h"

// The room flips between light and dark until the star snaps into place, which puts the child to
// sleep and wins. Light switches all the pairs at once, and the onSnapped handler calls it a last
// time before it shows the sleeping scene and lets the moon in.
class Level111 : public MainLevelBase {
    FIELD(Toggler*, toggle);
    FIELD(std::vector<SceneObject*>, onOff, bulbsOn, catEyes, catFaces, childFaces, childMoods);
    FIELD(Snapper*, star);
    FIELD(Dragger*, nightLight);
    FIELD(SceneObject*, child, asleep, hug, moon);
    FIELD(SoundGroup, catSFX, switchSFX, popSFX);

    int _counter = 0;

    void OnCreate() override {
        toggle->onValueChanged += [this](bool isOn) {
            Light(isOn);
            switchSFX.Play();
            // Six is even, so the switch gives up in the state in which it started.
            if (++_counter != 6) return;
            toggle->isActive = false;
            ReplaceWith(catFaces[0], catFaces[1]);
            Say(catFaces[1], "Make up your mind!");
            catSFX.Play();
        };
        for (Dragger* light : {star->Get<Dragger>(), nightLight})
            light->onDragEnded += [this, light] {              // held over him it is meant for him, too
                Vec2 at = light->object->WorldAt();
                // Over him means x below 0.1 and y between -0.55 and 0.25. The object's name is
                // the key of the answer, so renaming a light changes what is looked up.
                if (!asleep->IsShown() && at.x < 0.1f && at.y < 0.25f && at.y > -0.55f) Answer(child, light->object->name);
            };
        star->onSnapped += [this](TriggerEmitter*) {
            toggle->isActive = false;
            star->object->SetParent(nightLight->object);  // which may have been carried up to it
            nightLight->CancelDrag();
            nightLight->isActive = false;
            MoveTo(nightLight, nightLight->InitialPosition, 0.4f);
            // This has to come before the next lines: Light(false) shows childFaces[0] and
            // catEyes[0], which are then hidden and replaced by the hug.
            Light(false);
            HideAll(childFaces);
            ReplaceWith(child, asleep);
            ReplaceWith(catEyes[0], hug);
            popSFX.Play();
            Win(3.6f);
            MoveIn();
        };
    }

    // Without a star it is dark up there.
    Task<> MoveIn() {
        moon->Get<Dragger>()->CancelDrag();
        moon->Get<Dragger>()->isActive = false;
        co_await Seconds(0.8f);
        moon->Get<Picture>()->order = 6;
        ScaleTo(moon, 1.8f, 0.9f);
        co_await JumpTo(moon, {-0.3f, -0.95f}, 0.8f, 1, 0.9f);
        Say(moon, "I'm afraid of the dark, too!");
    }

    void Light(bool isOn) {
        // In each pair, index 0 belongs to the dark and 1 to the light: Light(true) replaces [0]
        // with [1].
        for (auto* pair : {&onOff, &bulbsOn, &catEyes, &childFaces, &childMoods})
            ReplaceWith((*pair)[isOn ? 0 : 1], (*pair)[isOn ? 1 : 0]);
    }
};
