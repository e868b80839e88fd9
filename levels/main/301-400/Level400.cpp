// There is no black sheep. But there is a word for it.
#include "game/play/Level.h"

class Level400 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, sheepTriggerEmitters);
    FIELD(std::vector<SceneObject*>, darkSheepObjects);
    FIELD(SceneObject*, celebration);
    FIELD(Dragger*, blackWord);
    FIELD(SoundGroup, _sheepSFX);

    bool _isCalled = false;                      // the word, and it said yes

    void OnCreate() override {
        HideAll(darkSheepObjects);
        blackWord->onDragEnded += [this] { _isCalled = true; };
        for (size_t i = 0; i < sheepTriggerEmitters.size(); ++i) {
            sheepTriggerEmitters[i]->OnEnter("CustomTag1", [this, i] { Dye(i); });
            sheepTriggerEmitters[i]->Get<Toucher>()->onRelease += [this, i] {
                if (_isCalled) Dye(i);
            };
        }
    }

    void Dye(size_t i) {
        if (IsOver) return;
        Show(darkSheepObjects[i]);
        Hide(blackWord);
        _sheepSFX.Play();
        Show(celebration);
        for (auto* one : sheepTriggerEmitters) JumpBy(one, {}, one == sheepTriggerEmitters[i] ? 0.45f : 0.2f, 3, 1.2f);
        Say(sheepTriggerEmitters[i], "Black suits me!");
        Win(1);
    }
};
