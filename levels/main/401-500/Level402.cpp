// A girl under a cloud of her own, and a thief who deserves it more.
#include "game/play/Level.h"

class Level402 : public MainLevelBase {
    FIELD(SceneObject*, robber, teddy, emily, _scaredGirl, _happyGirl, _thief, _electrocutedThief, brolly);
    FIELD(CharacterAnimController*, owner);
    FIELD(Dragger*, _cloud);
    FIELD(TriggerEmitter*, _cloud2);
    FIELD(SoundGroup, _screamSFX, _electricitySFX, _happySFX);

    static constexpr float waitTime = 0.25f;

    void OnCreate() override {
        _screamSFX.Play();
        _cloud->onDragEnded += [this] {
            if (_cloud->isActive && _cloud->WayFromHome() > 0.6f) Say(_cloud, "Nobody here. Who else deserves me?");
        };
        _cloud2->OnEnter("CustomTag1", [this] { Gather(); });
        robber->Get<Toucher>()->onRelease += [this] {          // he is pulled to it
            if (Input::At().x < -0.5f) Gather();
        };
        emily->Get<Toucher>()->onRelease += [this] {           // out from under it
            Vec2 to = Input::At();
            bool isAway = std::abs(to.x) < 0.7f && to.y > -2.5f;  // and not at what lies on the ground
            if (isAway && _cloud->isActive) Say(_cloud, "I go where the mood is bad.");
        };
    }

    void Gather() {
        if (!std::exchange(_cloud->isActive, false)) return;
        _cloud->CancelDrag(false);
        MoveTo(_cloud, robber->WorldAt() + Vec2{0, 2.75f}, 0.25f);
        ShowElectrocutedAnimation();
    }

    void Flash() {
        ReplaceWith(_thief, _electrocutedThief, false);
        _electricitySFX.Play();
    }

    Task<> ShowElectrocutedAnimation() {
        Show(brolly);                            // for a moment he feels safe
        Say(robber, "Ha! I've stolen an umbrella, too!");
        co_await Seconds(1.5f);
        brolly->Get<Picture>()->color = Color::Hex(0x2B2233);
        TurnBy(brolly, 500, 1);
        JumpBy(brolly, {0.9f, -2}, 1.2f, 1, 1);
        for (int i = 0; i < 2; ++i) {
            Flash();
            co_await Seconds(waitTime);
            ReplaceWith(_electrocutedThief, _thief, false);
            co_await Seconds(waitTime);
        }
        Flash();
        Say(robber, "Take it back! TAKE IT!");
        Show(teddy);
        TurnBy(teddy, 360, 0.8f);
        co_await JumpTo(teddy, emily->WorldAt() + Vec2{0, 2.4f}, 1.2f, 1, 0.8f);
        ReplaceWith(_scaredGirl, _happyGirl, false);
        Say(emily, "Teddy!");
        _happySFX.Play();
        Win(4.2f);
        co_await Seconds(0.5f);
        robber->scale.x = -1;                    // he runs, and it follows
        JumpBy(robber, {4, 0}, 0.25f, 6, 2.4f).SetEase(Ease::Linear);
        MoveBy(_cloud, {4, 0}, 2.4f).SetEase(Ease::Linear).SetDelay(0.25f);
        co_await Seconds(0.8f);
        Show(owner);                             // whose umbrella it was
        co_await MoveTo(owner, {1.3f, -2.8f}, 1.1f).SetEase(Ease::Linear);
        owner->PlayAnim("sad");
        brolly->Get<Picture>()->order = -1;      // he holds it behind his cap
        TurnTo(brolly, 0, 0.4f);
        JumpTo(brolly, owner->object->WorldAt() + Vec2{0.1f, 2.5f}, 0.6f, 1, 0.4f);
    }
};
