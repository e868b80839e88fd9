// A groom who only wakes for a ring, and not for one that makes a noise. It lies behind the alarm clock. A balloon that meets
// the diamond does it, too.
#include "game/play/Level.h"

class Level408 : public MainLevelBase {
    FIELD(SceneObject*, _heart, _sleepingBoy, _awakeBoy, _boom, balloon, sleeper);
    FIELD(CharacterAnimController*, bride);
    FIELD(TriggerEmitter*, _ring);
    FIELD(Dragger*, alarm);
    FIELD(SoundGroup, _baloonSFX, _snooringSFX, _ouchSFX, _yaySFX);

    bool isAwake = false, _isFound = false;      // he; the ring

    void OnCreate() override {
        _snooringSFX.Play();
        alarm->onDragStarted += [this] { _isFound = true; };
        _ring->OnStay("CustomTag1", [this] {     // also one that hung there already
            if (balloon->IsShown() && !isAwake && _isFound) Burst();
        });
        auto* ring = _ring->Get<Dragger>();
        ring->onDragEnded += [this] {            // not on the way to the bride
            if (!isAwake && sleeper->Get<Collider>()->Overlaps(*_ring->Get<Collider>())) Wake("It fits! … I do!");
        };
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
        ScaleTo(_ring, 0.7f, 0.2f);              // on her finger
        Show(_heart);
        bride->PlayAnim("cheering");
        Say(bride, "At last!");
        Win(0.8f);
    }
};
