// A man who dreams of a polar bear, for his blanket lies on the floor.
#include "game/play/Level.h"

class Level271 : public MainLevelBase {
    FIELD(TriggerEmitter*, man);
    FIELD(SceneObject*, sleepFace, happyFace, dozer, dream, goodDream, _tucked);
    FIELD(SoundGroup, _scaredSFX, _swishSFX);

    void OnCreate() override {
        _scaredSFX.Play();
        man->OnEnter("CustomTag1", [this](Collider& blanket) {
            ReplaceWith(blanket.object, _tucked);
            ReplaceWith(sleepFace, happyFace);
            ReplaceWith(dream, goodDream);
            _swishSFX.Play();
            Win(0);
        });
        man->Get<ShakeDetector>()->onShake += [this] {
            man->Get<ShakeDetector>()->isActive = false;
            if (!IsOver) Say(dozer, "Zzz … now the ice is cracking … zzz");
        };
    }
};
