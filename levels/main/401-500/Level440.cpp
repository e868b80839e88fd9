// A dog with a sledge under a cloud that is only a little too warm.
#include "game/play/Level.h"

class Level440 : public MainLevelBase {
    FIELD(TriggerEmitter*, _dog, _cloud);
    FIELD(Toucher*, _cloudSnow);
    FIELD(SceneObject*, _rain, _snow, _dog2);
    FIELD(SoundGroup, _rainSFX, _ghostSFX, _dogLoveSFX);

    Sound rainLoopResult;
    bool done = false;

    void OnStart() override {
        _cloud->Get<Toucher>()->onPress += [this] {
            if (_rain->IsShown()) return;
            rainLoopResult = _rainSFX.Start();
            Show(_rain);
        };
        _cloud->OnEnter("CustomTag2", [this] { Freeze(); });
        _cloudSnow->onPress += [this] { Show(_snow); };
        _dog->OnEnter("CustomTag1", [this](Collider& snow) {
            if (!std::exchange(done, true)) Rejoice(snow.object);
        });
    }

    void Freeze() {
        Vec2 home = _cloudSnow->object->WorldAt();
        ReplaceWith(_cloud, _cloudSnow);             // where the cold has caught it
        rainLoopResult.Stop();
        _ghostSFX.Play();
        Say(_cloudSnow, "Brrr! I feel flaky.");
        MoveTo(_cloudSnow, home, 0.9f);
    }

    Task<> Rejoice(SceneObject* snow) {
        snow->Get<TweenAnimation>()->Kill();
        co_await Seconds(1);
        Hide(snow);
        ReplaceWith(_dog, _dog2, false);
        _dogLoveSFX.Play();
        Win(1);
    }
};
