// A mother who sleeps through everything but her baby.
#include "game/play/Level.h"

class Level165 : public MainLevelBase {
    FIELD(TriggerEmitter*, _baby);
    FIELD(Dragger*, _bear);
    FIELD(std::vector<SceneObject*>, _babyFaces, _momFaces);
    FIELD(CharacterAnimController*, happyBaby);
    FIELD(SoundGroup, _crySFX);

    bool _wasAway = false;

    void OnStart() override {
        auto* timer = object->GetOrAdd<TimerBehaviour>();
        _baby->OnExit("CustomTag1", [this, timer] {
            _wasAway = true;
            Say(_baby, "Bear? … Bear?!");
            happyBaby->PlayAnim("worried");
            timer->StartTimer(3, [this] {
                _bear->isActive = false;
                ReplaceWith(_babyFaces[0], _babyFaces[1]);
                ReplaceWith(_momFaces[0], _momFaces[1]);
                _crySFX.Play();
                Win(0.5f);
            });
        });
        _baby->OnEnter("CustomTag1", [this, timer] {
            happyBaby->PlayAnim("happy");
            if (std::exchange(_wasAway, false)) Answer(_baby, "_bear");
            timer->StopTimer();
        });
    }
};
