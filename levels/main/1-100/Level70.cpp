// A llama has drunk all the white paint, and spits when it is tapped. Whoever stands in the way turns white, and may go up to the clouds.
#include "game/play/Level.h"

class Level70 : public MainLevelBase {
    FIELD(Toucher*, _lama);
    FIELD(TriggerEmitter*, _spit);
    FIELD(SceneObject*, _spitTarget, _whiteSheep, smallCloud);
    FIELD(Dragger*, sheep);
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
        sheep->onDragEnded += [this] {
            if (!IsOver && sheep->object->WorldAt().y > 0) Say(smallCloud, "Too black! They'd take you for a thunderstorm.");
        };
        _spit->OnEnter("CustomTag1", [this](Collider& sheep) {
            _spit->isActive = false;
            Hide(_spit);
            ReplaceWith(sheep.object, _whiteSheep, true);
            sheepSFX.Play();
            Win(2.8f);
            FloatUp();
        });
    }

    Task<> FloatUp() {
        co_await Seconds(0.4f);
        co_await MoveTo(_whiteSheep, {0.35, 1.2}, 1.2f).SetEase(Ease::InOutSine);
        Say(smallCloud, "Are you new here?");
    }
};
