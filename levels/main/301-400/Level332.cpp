// 8 + 1 = 1 laid out of matches. Two of them put it right, in three ways.
#include "game/play/Level.h"

class Level332 : public MainLevelBase {
    FIELD(TriggerEmitter*, triggerPlace1, triggerPlace2, triggerPlace3);
    FIELD(Dragger*, specialMatch1, specialMatch2);
    FIELD(std::vector<Dragger*>, matches);   // the others
    FIELD(SceneObject*, equals);
    FIELD(CharacterAnimController*, teacher, pupil);
    FIELD(SoundGroup, lightSFX);

    bool succeed = false;
    TriggerEmitter* snappingTransform = nullptr;

    void OnCreate() override {
        Watch(triggerPlace1, "CustomTag1");
        Watch(triggerPlace2, "CustomTag1");
        Watch(triggerPlace3, "CustomTag2");
        for (Dragger* match : matches) match->onDragEnded += [this, match] { Refuse(match); };
        for (Dragger* match : {specialMatch1, specialMatch2}) match->onDragEnded += [this, match] {
            if (!succeed) return Refuse(match);
            Hide(match);
            snappingTransform->Get<Picture>()->SetEnabled(true);
            lightSFX.Play();
            teacher->PlayAnim("surprised");
            pupil->PlayAnim("happy");
            Say(teacher, "Oh! That works, too!");
            Win(1);
        };
    }

    void Watch(TriggerEmitter* place, const char* tag) {
        place->Get<Picture>()->SetEnabled(false);
        place->OnEnter(tag, [this, place] {
            succeed = true;
            snappingTransform = place;
        });
        place->OnExit(tag, [this] { succeed = false; });
    }

    void Refuse(Dragger* match) {
        Vec2 at = match->object->WorldAt();
        if (IsOver || Length(at - match->InitialPosition) < 0.3f) return;
        bool makesUnequal = Length(at - equals->WorldAt()) < 0.35f;
        Say(teacher, makesUnequal ? "True! But that's cheating." : "Still wrong!");
    }
};
