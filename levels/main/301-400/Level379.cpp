// Two ones are missing for 11. On the cake stand two things that look like ones.
#include "game/play/Level.h"

class Level379 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _ones);
    FIELD(CharacterAnimController*, teacher);
    FIELD(SoundGroup, snapSFX);

    int count = 0;

    void OnCreate() override {
        for (auto* slot : _ones) slot->OnEnter("CustomTag1", [this, slot](Collider& one) { Fill(slot, one.object); });
    }

    void Fill(TriggerEmitter* slot, SceneObject* one) {
        auto* dragger = one->Get<Dragger>();
        if (!dragger->isActive) return;
        dragger->CancelDrag(false);
        dragger->isActive = false;
        one->SetWorldAt(slot->object->WorldAt());
        slot->isActive = false;
        snapSFX.Play();
        if (++count < 2) return Say(teacher, "One? Nearly. One more!");
        teacher->PlayAnim("laughing");
        Say(teacher, "Eleven! Brilliant!");
        Win(0);
    }
};
