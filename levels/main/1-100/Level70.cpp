// A llama that drinks white paint spits when it is tapped. Whoever stands in the way turns white.
#include "game/play/Level.h"

class Level70 : public MainLevelBase {
    FIELD(Toucher*, _lama);
    FIELD(TriggerEmitter*, _spit);
    FIELD(SceneObject*, _spitTarget, _whiteSheep);
    FIELD(SoundGroup, spitSFX, sheepSFX);

    Tween _spitTween;

    void OnCreate() override {
        Vec2 start = _spit->object->WorldAt();
        Hide(_spit);
        _lama->onClick += [this, start] {
            _spitTween.Complete();
            Show(_spit);
            spitSFX.Play();
            _spitTween = MoveTo(_spit, _spitTarget->WorldAt(), 0.5f).SetEase(Ease::Linear).OnComplete([this, start] {
                Hide(_spit);
                _spit->object->SetWorldAt(start);
            });
        };
        _spit->OnEnter("CustomTag1", [this](Collider& sheep) {
            _spit->isActive = false;
            Hide(_spit);
            ReplaceWith(sheep.object, _whiteSheep, true);
            sheepSFX.Play();
            Win(0.5f);
        });
    }
};
