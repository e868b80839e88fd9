// A wolf runs for the nearest sheep. One of them wags its tail.
#include "levels/main/1-100/WolfChase.h"

class Level85 : public WolfChase {
    FIELD(SoundGroup, wolfSFX, dogSFX);

    void OnCreate() override {
        _wolfTriggerEmitter->OnEnter("CustomTag1", [this] {
            Stop();
            wolfSFX.Play();
            Say(_wolfFollower, "Caught you! Now you run after me!");
            Fail(0);
        });
        _wolfTriggerEmitter->OnEnter("CustomTag2", [this] {
            Stop();
            TurnOver();
            dogSFX.Play();
            Win(0);
        });
    }
};
