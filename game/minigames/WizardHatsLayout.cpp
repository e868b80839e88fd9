// Six hats, and a prize below each.
#include "game/minigames/RewardedGameBase.h"
#include "puzzle/Character.h"

// A hat, its prize and its price: `use: toy-hat`.
class WizardHat : public ScreenPart {
public:
    FIELD(SceneObject*, shadow);
    FIELD(Button*, hat, pickButton);
    FIELD(Icon*, prize);
    FIELD(Label*, amountText);
    FIELD(Particles*, explosion);

    // Undoes all that Gamble does to a picked hat: the lift, the growth, the fading, the hiding
    // and the shrunken shadow.
    void ResetConfigs() {
        hat->object->at = {};
        hat->object->scale = shadow->scale = {1, 1};
        hat->Get<Icon>()->SetAlpha(1);
        hat->object->Show();
        prize->object->Hide();
        amountText->object->Hide();
        pickButton->object->scale = {};
    }
    // There is no separate flag for a picked hat: that its picture is hidden is the record.
    bool IsThere() const { return hat->object->IsShown(); }
};
COMPONENT(WizardHat)

class WizardHatsLayout : public RewardedGameBase {
    FIELD(CharacterAnimController*, wizard);
    FIELD(SceneObject*, hats);
    FIELD(SoundGroup, liftSFX, hatDisappearSFX);

    std::vector<WizardHat*> _hats;
    // Live never ends by itself, so it is kept here to be cancelled; otherwise each reset would
    // add another loop.
    Task<> _life;

    void OnCreate() override {
        RewardedGameBase::OnCreate();
        _hats = hats->GetInParts<WizardHat>();
        // Unlike the clown's cups the hats keep their order, so the index can be bound to the
        // buttons for good.
        for (int i = 0; i < int(_hats.size()); ++i)
            for (auto* button : {_hats[size_t(i)]->hat, _hats[size_t(i)]->pickButton}) button->onClick += [this, i] { Play(i); };
    }

    void ResetConfigs() override {
        for (auto* hat : _hats) hat->ResetConfigs();
        _life.Cancel();
        _life = Live();
    }

    // Something under there can't wait.
    Task<> Live() {
        while (true) {
            co_await Seconds(1.3);
            // The draw includes hats that are gone; when it hits one, nothing wobbles this time.
            if (auto* hat = Random::Pick(_hats); hat->IsThere()) Juice::Wobble(hat->hat);
        }
    }

    void OnReady() override { ShowPickButtons(); }
    Task<> ShowPickButtons() {
        for (auto* hat : Shuffle(_hats)) {
            if (!hat->IsThere()) continue;
            Appear(hat->pickButton);
            co_await Seconds(0.12);
        }
    }

    Task<> Gamble(int place) override {
        for (auto* hat : _hats) Vanish(hat->pickButton);
        auto& picked = *_hats[size_t(place)];
        // The prize is drawn only now, so no hat holds one before it is picked.
        auto& reward = GetRandomReward();
        Win(reward);
        picked.prize->Become(reward.Sprite);
        picked.prize->object->Show();
        wizard->PlayAnimOnce("cheering", "happy_idle");
        liftSFX.Play();
        // Not awaited: the shadow shrinks during the half second of the lift.
        ScaleTo(picked.shadow, 0, 0.5f);
        co_await MoveLocalToY(picked.hat, 250, 0.5f).SetEase(Ease::OutBack, 3);

        hatDisappearSFX.Play();
        picked.explosion->Play();
        FadeTo(picked.hat->Get<Icon>(), 0, 0.35f);
        PunchScale(picked.prize, {0.4f, 0.4f}, 0.7f, 4);
        picked.amountText->Set("+" + std::to_string(reward.Amount));
        Appear(picked.amountText);
        // Growing takes the same 0.35 seconds as the fading above, so awaiting this one covers
        // both.
        co_await ScaleTo(picked.hat, 1.8f, 0.35f);
        // From here on IsThere is false, and ShowPickButtons leaves this hat out.
        picked.hat->object->Hide();
        co_await Seconds(0.5);
    }
};
COMPONENT(WizardHatsLayout)
