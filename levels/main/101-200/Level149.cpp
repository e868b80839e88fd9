// Ice cream as hard as stone. Two seconds in a fire make it soft.
#include "game/play/Level.h"

class Level149 : public MainLevelBase {
    FIELD(TriggerEmitter*, _icecream);
    FIELD(std::vector<SceneObject*>, _icecreamImages);
    FIELD(SceneObject*, aching, licks);
    FIELD(SoundGroup, _fireSFX);

    void OnStart() override {
        auto* timer = object->GetOrAdd<TimerBehaviour>();
        _icecream->OnEnter("CustomTag1", [this, timer] {
            Say(_icecream, "Mmmh, warm … drip …");
            timer->StartTimer(2, [this] {
                ReplaceWith(_icecreamImages[0], _icecreamImages[1]);
                ReplaceWith(aching, licks);
                _fireSFX.Play();
                Win(0);
            });
        });
        _icecream->OnExit("CustomTag1", [timer] { timer->StopTimer(); });
    }
};
