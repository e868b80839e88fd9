// A girl who finds dirt on her face, but only in the mirror.
#include "game/play/Level.h"

class Level285 : public MainLevelBase {
    FIELD(TriggerEmitter*, tissue);
    FIELD(SceneObject*, dirtyFace, cleanFace, betty);
    FIELD(SoundGroup, _wipeSFX);

    void OnCreate() override {
        tissue->OnEnter("CustomTag1", [this] {
            if (!tissue->Get<Dragger>()->IsDragging) return;
            _wipeSFX.Play();
            tissue->isActive = false;
            ReplaceWith(dirtyFace, cleanFace);
            betty->Get<CharacterAnimController>()->PlayAnim("cheering");
            Win(1);
        });
    }
};
