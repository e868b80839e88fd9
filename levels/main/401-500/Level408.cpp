// A groom who only wakes for a ring. The one with the diamond, and a balloon.
#include "game/play/Level.h"

class Level408 : public MainLevelBase {
    FIELD(SceneObject*, _heart, _sleepingBoy, _awakeBoy, _boom, balloon);
    FIELD(CharacterAnimController*, bride);
    FIELD(TriggerEmitter*, _ring);
    FIELD(SoundGroup, _baloonSFX, _snooringSFX);

    void OnCreate() override {
        _snooringSFX.Play();
        _ring->OnEnter("CustomTag1", [this] {
            if (balloon->IsShown()) Burst();
        });
    }

    Task<> Burst() {
        _baloonSFX.Play();
        _boom->SetWorldAt(balloon->WorldAt());
        ReplaceWith(balloon, _boom, false);
        ReplaceWith(_sleepingBoy, _awakeBoy, false);
        Show(_heart);
        bride->PlayAnim("cheering");
        Say(_awakeBoy, "I do!");
        co_await Seconds(0.6f);
        Hide(_boom);
        co_await Seconds(0.4f);
        Win(0);
    }
};
