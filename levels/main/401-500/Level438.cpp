// A seesaw that wants fifteen, and a fifty with a loose zero.
#include "game/play/Level.h"

class Level438 : public MainLevelBase {
    FIELD(Dragger*, zero);
    FIELD(TriggerEmitter*, cube10, cube50);
    FIELD(SceneObject*, stick);
    FIELD(Text*, pos1Text, pos2Text);
    FIELD(SoundGroup, _popSFX, _seesawSFX);

    bool done5 = false;

    void OnStart() override {
        zero->onDragEnded += [this] {
            // Who only touched it hasn't pulled it off.
            if (Distance(zero->object->WorldAt(), cube50->object->WorldAt()) < 0.6f) {
                MoveLocalTo(zero, {0.17f, 0}, 0.2f);
                return;
            }
            done5 = true;
            Hide(zero);
        };
        cube10->OnEnter("CustomTag1", [this] { Put(cube10, "10"); });
        cube50->OnEnter("CustomTag1", [this] { Put(cube50, done5 ? "5" : "50"); });
    }

    void Put(TriggerEmitter* cube, const char* load) {
        if (!cube->Get<Dragger>()->IsDragging) return;
        Hide(cube);
        Text* slot = pos1Text->object->Parent()->IsShown() ? pos2Text : pos1Text;
        slot->Set(load);
        Show(slot->object->Parent());
        Check();
    }

    void Check() {
        int load = 0;
        for (Text* slot : {pos1Text, pos2Text})
            if (slot->object->Parent()->IsShown()) load += std::atoi(slot->text.c_str());
        bool isFull = pos2Text->object->Parent()->IsShown();
        _popSFX.Play();
        if (load == 10) TurnTo(stick, -7, 0.3f);
        else if (load > 15) {
            TurnTo(stick, 20, 0.3f);
            if (!isFull) return;
            Say(stick, "Sixty? Ouch!");
            Fail(0);
        } else if (load == 15) {
            _seesawSFX.Play();
            TurnTo(stick, 0, 0.3f);
            if (isFull) Win(0);
        }
    }
};
