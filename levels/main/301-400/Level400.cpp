// There is no black sheep. But there is a word for it.
#include "game/play/Level.h"

class Level400 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, sheepTriggerEmitters);
    FIELD(std::vector<SceneObject*>, darkSheepObjects);
    FIELD(SceneObject*, celebration);
    FIELD(SoundGroup, _sheepSFX);

    void OnCreate() override {
        HideAll(darkSheepObjects);
        for (size_t i = 0; i < sheepTriggerEmitters.size(); ++i)
            sheepTriggerEmitters[i]->OnEnter("CustomTag1", [this, i](Collider& word) {
                if (IsOver) return;
                Show(darkSheepObjects[i]);
                Hide(word.object);
                _sheepSFX.Play();
                Show(celebration);
                for (auto* one : sheepTriggerEmitters) JumpBy(one, {}, one == sheepTriggerEmitters[i] ? 0.45f : 0.2f, 3, 1.2f);
                Say(sheepTriggerEmitters[i], "Black suits me!");
                Win(1);
            });
    }
};
