// A cat looks for two mice everywhere but on Granny's feet.
#include "game/play/Level.h"

class LevelD11 : public MainLevelBase {
    FIELD(Toucher*, miceToucher, knitting);
    FIELD(TriggerEmitter*, slippers);
    FIELD(SceneObject*, cat, catFur, granny, skirting, oldWaiting, oldRiding);
    FIELD(std::vector<SceneObject*>, slipper);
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

    // The mice run home, with Granny on their backs, and the cat jumps where they have just been.
    Task<> RunAway() {
        if (!std::exchange(miceToucher->isActive, false)) co_return;
        _mouseSFX.Play();
        auto* paws = cat->Get<Dragger>();
        paws->CancelDrag();
        paws->isActive = false;
        catFur->Get<TweenAnimation>()->Kill();
        Say(miceToucher, "Squeak!");
        co_await Seconds(0.5f);
        Win(5);
        _meowSFX.Play();
        ReplaceWith(oldWaiting, oldRiding);
        JumpTo(cat, {1.3f, -2.1f}, 1, 1, 0.7f);
        JumpBy(granny, {-1.75f, 0}, 0.15f, 6, 1.5f);
        co_await JumpBy(miceToucher, {-1.75f, 0}, 0.15f, 6, 1.5f);
        for (SceneObject* mouse : slipper) {
            _mouseSFX.Play();
            ScaleTo(mouse, 0.3f, 0.4f);
            co_await MoveTo(mouse, skirting->WorldAt(), 0.4f);
            Hide(mouse);
        }
        ReplaceWith(oldRiding, oldWaiting);
        co_await Seconds(0.3f);
        Say(skirting, "Nobody at home.");
    }
};
