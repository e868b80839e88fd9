// A plant is thirsty, and the water runs right above it, in a pipe. The tap comes off, and the wrench does more than it should.
#include "game/play/Level.h"

class Level92 : public MainLevelBase {
    FIELD(Toucher*, _cupboard, handle);
    FIELD(TriggerEmitter*, _pipe);
    FIELD(SceneObject*, _crack, _openCupboard, _wrench);
    FIELD(SceneObject*, limpPlant, freshPlant, flood, can, duck);
    FIELD(SoundGroup, cupboardSFX, pipeSFX, clankSFX);

    void OnCreate() override {
        _cupboard->onClick += [this] {
            _cupboard->isActive = false;
            Show(_openCupboard);
            cupboardSFX.Play();
        };
        handle->onPress += [this] { ComeOff(); };
        _pipe->onTriggerEnter2D += [this](Collider& other) {
            if (other.object != _wrench) return;
            Hide(_wrench);
            Show(_crack);
            ReplaceWith(limpPlant, freshPlant);
            pipeSFX.Play();
            Win(3.4f);
            Flood();
        };
    }

    void ComeOff() {
        handle->isActive = false;
        TurnBy(handle, 220, 0.7f);
        MoveToY(handle, -2.95f, 0.7f).SetEase(Ease::OutBounce);
        clankSFX.Play();
        Say(limpPlant, "Oh, great.");
    }

    Task<> Flood() {
        Say(freshPlant, "Aaah!");
        Show(flood);
        MoveBy(flood, {0, 2.1f}, 3);
        duck->SetParent(nullptr);
        Show(duck);
        MoveToX(duck, -2.1f, 3);
        for (SceneObject* swimmer : {can, duck}) {
            MoveToY(swimmer, -1.75f, 2.8f);
            TurnTo(swimmer, 12, 0.6f).SetLoops(FOREVER, Loop::Yoyo);
        }
        co_await Seconds(1.5f);
        Say(freshPlant, "That's enough! ENOUGH!");
    }
};
