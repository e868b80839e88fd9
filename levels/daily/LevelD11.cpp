// A cat looks for two mice everywhere but on Granny's feet.
#include "game/play/Level.h"

class LevelD11 : public MainLevelBase {
    FIELD(Toucher*, miceToucher, knitting);
    FIELD(TriggerEmitter*, slippers);
    FIELD(SceneObject*, cat, catFur, granny, oldWaiting, oldRiding);
    FIELD(SoundGroup, _meowSFX, _mouseSFX);

    void OnCreate() override {
        _meowSFX.Play();
        miceToucher->onRelease += [this] { RunAway(); };     // tapped, or pulled towards the cat
        knitting->onClick += [this] {                        // a look below it
            if (!miceToucher->isActive || knitting->object->at.y > 0.2f) return;
            MoveBy(knitting, {0, 0.35f}, 0.5f).SetLoops(2, Loop::Yoyo);
            _mouseSFX.Play();
            Answer(knitting, "poke");
        };
        for (const char* lure : {"CustomTag1", "CustomTag2"}) slippers->OnEnter(lure, [this] { RunAway(); });  // the cat, or cheese
    }

    // The mice run, with Granny on their backs and the cat behind.
    Task<> RunAway() {
        if (!std::exchange(miceToucher->isActive, false)) co_return;
        _mouseSFX.Play();
        auto* paws = cat->Get<Dragger>();
        paws->CancelDrag();
        paws->isActive = false;
        catFur->Get<TweenAnimation>()->Kill();
        Say(miceToucher, "Squeak!");
        co_await Seconds(0.5f);
        Win(1.6f);
        _meowSFX.Play();
        ReplaceWith(oldWaiting, oldRiding);
        JumpBy(granny, {0.75f, 0}, 0.15f, 4, 1.4f);
        JumpBy(miceToucher, {0.75f, 0}, 0.15f, 4, 1.4f);
        TurnTo(cat, -16, 0.2f);                      // head first
        co_await JumpTo(cat, {0.35f, -2.2f}, 0.8f, 1, 0.7f);
        JumpBy(cat, {0.35f, 0}, 0.3f, 2, 0.7f);
    }
};
