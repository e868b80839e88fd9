// A groom who only wakes for a ring, and not for one that makes a noise. A balloon that meets the diamond does it, too.
#include "game/play/Level.h"

class Level408 : public MainLevelBase {
    FIELD(SceneObject*, _heart, _sleepingBoy, _awakeBoy, _boom, balloon);
    FIELD(CharacterAnimController*, bride);
    FIELD(TriggerEmitter*, _ring);
    FIELD(SoundGroup, _baloonSFX, _snooringSFX, _ouchSFX, _yaySFX);

    bool isAwake = false;

    void OnCreate() override {
        _snooringSFX.Play();
        _ring->OnEnter("CustomTag1", [this] {
            if (balloon->IsShown() && !isAwake) Burst();
        });
        _ring->OnEnter("CustomTag2", [this] {
            if (!isAwake) Wake("OUCH! … I do!");
        });
    }

    Task<> Burst() {
        _baloonSFX.Play();
        _boom->SetWorldAt(balloon->WorldAt());
        ReplaceWith(balloon, _boom, false);
        Wake("I do! I DO!");
        co_await Seconds(0.6f);
        Hide(_boom);
    }

    Task<> Wake(std::string words) {
        isAwake = true;
        Dragger* ring = _ring->Get<Dragger>();
        ring->isActive = false;
        ring->CancelDrag(false);
        ReplaceWith(_sleepingBoy, _awakeBoy, false);
        Say(_awakeBoy, words);
        _ouchSFX.Play();
        co_await Seconds(0.9f);
        _yaySFX.Play();
        co_await JumpTo(_ring, bride->object->WorldAt() + Vec2{-0.5f, 1.1f}, 0.7f, 1, 0.6f);
        Hide(_ring);                             // it sits on her finger
        Show(_heart);
        bride->PlayAnim("cheering");
        Say(bride, "At last!");
        Win(0.8f);
    }
};
