// Soup can be warmed without a stove, if somebody believes in a torch.
#include "game/play/Level.h"

class Level57 : public MainLevelBase {
    FIELD(Toucher*, _flashlightButton);
    FIELD(TriggerEmitter*, _soup);
    FIELD(SceneObject*, _light, _ice, _heat, _boyHungry, _boyHappy);
    FIELD(SoundGroup, clickSFX, cookingSFX);

    Sound _cooking;

    void OnCreate() override {
        auto* timer = _soup->GetOrAdd<TimerBehaviour>();
        _flashlightButton->onPress += [this] {
            clickSFX.Play();
            Show(_light);
            Say(_light, "Careful, it gets hot!");
        };
        _flashlightButton->onRelease += [this] { Hide(_flashlightButton); };  // till then it may pull the torch along
        _soup->OnEnter("CustomTag1", [this, timer] {
            _cooking = cookingSFX.Start();
            timer->StartTimer(3, [this] { Warm(); }, false, [this](float left) {
                _ice->scale = Vec2{1, 1} * std::min(_ice->scale.x, left / 3);
            });
        });
        _soup->OnExit("CustomTag1", [this, timer] {
            timer->StopTimer();
            _cooking.Stop();
        });
    }

    void Warm() {
        _soup->isActive = false;
        Hide(_ice);
        Show(_heat);
        ReplaceWith(_boyHungry, _boyHappy);
        Win(0.5f);
    }
};
