// Bulbs hang in a tree. Who shakes it gets the one that falls.
#include "game/minigames/RewardedGameBase.h"

// One of them, on its string: `use: toy-fruit`.
class ShakeTheTreeReward : public ScreenPart {
public:
    FIELD(SceneObject*, string);
    FIELD(Label*, amountText);
    Reward reward;
    Vec2 place;

    // The place in the scene is kept before physics swings the fruit about; ResetConfigs hangs it
    // there again.
    void OnCreate() override { place = object->at; }
    void ResetConfigs(const Reward& newReward) {
        reward = newReward;
        amountText->Set("+" + std::to_string(reward.Amount));
        // Body and hinge are off while the fruit is moved back, and come on again only when it
        // hangs straight in its place.
        LetGo();
        object->at = place;
        object->turn = 0;
        object->scale = {1, 1};
        object->Show();
        string->Show();
        SetBody(true);
        Get<Hinge>()->SetEnabled(true);
    }
    // Only the hinge lets go. The body stays on, so that physics can bring the fruit down.
    void Fall() {
        Get<Hinge>()->SetEnabled(false);
        string->Hide();
    }
    void LetGo() {                           // it has no weight any more, and bumps into nothing
        Get<Hinge>()->SetEnabled(false);
        SetBody(false);
    }

private:
    void SetBody(bool isOn) {
        Get<Body>()->SetEnabled(isOn);
        Get<Collider>()->SetEnabled(isOn);
    }
};
COMPONENT(ShakeTheTreeReward)

class ShakeTheTreeLayout : public RewardedGameBase {
    FIELD(SceneObject*, body, allRewards, owl);
    FIELD(std::vector<SceneObject*>, leaves);
    FIELD(Particles*, fallingLeaves, dust);
    FIELD(float, shakeDuration) = 0.5f;
    FIELD(int, shakeCount) = 4;
    FIELD(float, stroke) = 26;               // of the shake
    FIELD(float, ground) = -2.2f;            // its height in the world
    FIELD(SoundGroup, shakeSFX, owlSFX, dropSFX);

    std::vector<ShakeTheTreeReward*> _activeRewards;
    Vec2 _owlPlace;

    void OnCreate() override {
        RewardedGameBase::OnCreate();
        _owlPlace = owl->at;
    }

    void ResetConfigs() override {
        body->at = {};
        owl->at = _owlPlace;
        for (auto* leaf : leaves) leaf->turn = 0;
        _activeRewards = allRewards->GetInParts<ShakeTheTreeReward>();
        // There are as many turns as fruits: with five in the tree, the fifth turn is the last and
        // no action button comes back after it.
        maxRewardCount = int(_activeRewards.size());
        for (auto* reward : _activeRewards) reward->ResetConfigs(GetRandomReward());
    }

    Task<> Gamble(int) override {
        auto* falling = PickRandom(_activeRewards, true);
        // The prize was drawn when the fruit was hung up and is written on it. This replaces the
        // one noted when the advertisement ended, so the popup agrees with the label.
        Win(falling->reward);
        shakeSFX.Play();
        fallingLeaves->Play();
        for (auto* leaf : leaves) ShakeTurn(leaf, shakeDuration * 4, 14, 10);
        // Only the first shake of a visit wakes the owl, and the turn does not wait for it.
        if (TurnCount() == 1) WakeOwl();
        co_await Shake();
        co_await Seconds(0.4);

        falling->Fall();
        co_await Land(falling);
        // The body has to be off before FlyToCenter, or physics would go on moving the fruit
        // against the tween.
        falling->LetGo();
        co_await FlyToCenter(falling->object);
    }

    // To and fro, and back to the middle.
    Task<> Shake() {
        // With 0.5 seconds and 4 shakes a step is 0.0625 seconds. Eight steps fill the half
        // second, and one more brings the tree back to the middle.
        float step = shakeDuration / float(shakeCount) / 2;
        for (int i = 0; i < shakeCount * 2; ++i) co_await MoveLocalToX(body, i % 2 ? -stroke : stroke, step).SetEase(Ease::Linear);
        co_await MoveLocalToX(body, 0, step).SetEase(Ease::Linear);
    }

    // Also where it misses the ground.
    Task<> Land(ShakeTheTreeReward* reward) {
        // With the ground at -2.2, a fruit has landed when its centre is down to -1.85. One that
        // never gets there is given up after 3 seconds, so the turn can go on.
        constexpr float RADIUS = 0.35f;
        float passed = 0;
        while (reward->object->WorldAt().y > ground + RADIUS && (passed += Time::delta) < 3) co_await NextFrame();
        dropSFX.Play();
        dust->object->SetWorldAt({reward->object->WorldAt().x, ground});
        dust->Play();
        co_await Seconds(0.7);
    }

    // Somebody was asleep up there.
    Task<> WakeOwl() {
        co_await MoveLocalToY(owl, _owlPlace.y + 185, 0.3f).SetEase(Ease::OutBack);
        owlSFX.Play();
        co_await Seconds(1.6);
        co_await MoveLocalToY(owl, _owlPlace.y, 0.6f);
    }
};
COMPONENT(ShakeTheTreeLayout)
