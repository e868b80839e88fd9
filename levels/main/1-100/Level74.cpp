// A snake frightens Mirsa. The leaking pipe on the wall has holes like a flute.
#include "game/play/Level.h"

class Level74 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController);
    FIELD(SnakeAnimController*, _snakeAnimController);
    FIELD(SceneObject*, _drop, _water);
    FIELD(TriggerEmitter*, _mirsa);
    FIELD(Dragger*, _pipe);
    FIELD(SceneObject*, _mirsaPipe, swimmingRing);
    FIELD(std::vector<SceneObject*>, jets);
    FIELD(SoundGroup, scaredSFX, waterSFX, clarinetSFX);

    void OnStart() override {
        scaredSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level50_mirsa_terrified");
        _snakeAnimController->PlayIdle();
        Sequence dripping;
        dripping.Append(ScaleTo(_drop, 1, 1).SetEase(Ease::Linear));
        dripping.Append(MoveToY(_drop, _water->WorldAt().y, 1).SetEase(Ease::InSine));
        dripping.SetLoops(FOREVER).OnLoop([this] { waterSFX.Play(); });
        _pipe->onDragStarted += [this, dripping]() mutable {
            dripping.Kill();
            Hide(_drop);
        };
        _pipe->onDragEnded += [this] {           // tapped, stroked along its holes, or held up for the snake to hear
            if (_pipe->object->WorldAt().y > 0.5f) TryOut();
        };
        _mirsa->OnEnter("Object", [this](Collider& pipe) { Play(pipe.object); });
    }

    // A tune on the wall is too short, but the snake listens. Somebody with hands should play it.
    Task<> TryOut() {
        clarinetSFX.Play();
        Answer(_snakeAnimController, "_pipe");
        _snakeAnimController->PlayDance();
        co_await Seconds(1.5f);
        if (!IsOver) _snakeAnimController->PlayIdle();
    }

    Task<> Play(SceneObject* pipe) {
        _mirsaAnimController->PlayStandardAnim("level50_mirsa_flute");
        ReplaceWith(pipe, _mirsaPipe);
        clarinetSFX.Play();
        Win(2.5f);
        for (SceneObject* jet : jets) {
            Show(jet);
            ScaleToY(jet, 0, 0.5f).From();
        }
        co_await Seconds(1);
        Show(swimmingRing);                      // who knows how high the water will get
        _snakeAnimController->PlayDance();
    }
};
