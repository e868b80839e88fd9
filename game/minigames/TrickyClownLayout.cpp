// Three cups with a prize below each. The clown shuffles them, quickly.
#include "game/minigames/RewardedGameBase.h"
#include "puzzle/Character.h"

// A cup and what it covers: `use: toy-cup`.
class TrickyClownCup : public ScreenPart {
public:
    FIELD(Button*, cup, pickButton);
    FIELD(SceneObject*, content);
    FIELD(Icon*, prize);
    FIELD(Label*, amountText);
    Reward reward;
    // Set when the cup is picked; Pick then refuses it and ShowPickButtons passes over it until
    // the next reset.
    bool isOpen = false;

    void ResetConfigs(const Reward& newReward) {
        reward = newReward;
        isOpen = false;
        prize->Become(reward.Sprite);
        amountText->Set("+" + std::to_string(reward.Amount));
        // Scale zero keeps the button out of sight until ShowPickButtons lets it appear.
        pickButton->object->scale = {};
    }
};
COMPONENT(TrickyClownCup)

// An arm of the clown's, with a glove at its end.
struct ClownArm {
    FIELD(Line*, arm);
    FIELD(Picture*, glove);
    FIELD(Vec2, rest);                       // where the glove is when it holds nothing
    TrickyClownCup* cup = nullptr;
};

class TrickyClownLayout : public RewardedGameBase {
    FIELD(CharacterAnimController*, clown);
    FIELD(SceneObject*, table);
    FIELD(std::vector<ClownArm>, arms);
    FIELD(float, raised) = 245;              // the cups, at first
    FIELD(int, moveCount) = 15;              // in the three seconds of the shuffle
    FIELD(std::vector<SoundGroup>, displacementSFXList);
    FIELD(SoundGroup, coverSFX, openCupSFX);

    std::vector<TrickyClownCup*> _cups;      // from left to right
    // Filled once and never reordered: _places[i] is where the cup at index i of _cups stands,
    // whichever cup that is by now.
    std::vector<Vec2> _places;
    // Kept so that a reset can cancel a show that is still under way.
    Task<> _show;
    bool _isShuffled = false;

    void OnCreate() override {
        RewardedGameBase::OnCreate();
        _cups = table->GetInParts<TrickyClownCup>();
        for (auto* cup : _cups) {
            _places.push_back(cup->object->at);
            // The handler keeps the cup and not its index, because the shuffle changes the index.
            for (auto* button : {cup->cup, cup->pickButton}) button->onClick += [this, cup] { Pick(cup); };
        }
    }

    // Gamble takes a place, so the cup is looked up where it stands now: one that began at 0 and
    // ended on the right gives 2. Clicks before the end of the shuffle do nothing.
    void Pick(TrickyClownCup* cup) {
        if (_isShuffled && !cup->isOpen) Play(int(std::find(_cups.begin(), _cups.end(), cup) - _cups.begin()));
    }

    void ResetConfigs() override {
        // Fetched anew because the last shuffle reordered the vector, while _places still has the
        // order of OnCreate.
        _cups = table->GetInParts<TrickyClownCup>();
        // A copy, since PickRandom takes what it picks out of the list; the shared settings must
        // keep all their rewards.
        auto rewards = RewardedGameSettings::Instance()->rewards;
        for (size_t i = 0; i < _cups.size(); ++i) {
            _cups[i]->object->at = _places[i];
            _cups[i]->object->z = -1;
            _cups[i]->cup->object->at.y = raised;
            // Each is another one, or there would be nothing to watch for.
            _cups[i]->ResetConfigs(PickRandom(rewards, true, [](auto& reward) { return reward.Probability; }));
        }
        for (auto& arm : arms) arm.cup = nullptr;
        _isShuffled = false;
        // The old show has to end before the new one starts, or two would move the same cups.
        _show.Cancel();
        _show = Show();
    }

    Task<> Show() {
        clown->PlayAnim("happy_idle");
        co_await Seconds(1.8);
        arms.front().cup = _cups.front();
        arms.back().cup = _cups.back();
        co_await Seconds(0.3);
        // These moves aren't awaited, so the cups fall together; the wait below is as long as the
        // fall, which puts the sound at the landing.
        for (auto* cup : _cups) MoveLocalToY(cup->cup, 0, 0.25f).SetEase(Ease::InQuad);
        co_await Seconds(0.25);
        coverSFX.Play();
        for (auto* cup : _cups) Juice::Bounce(cup->cup);
        co_await Seconds(0.7);
        clown->PlayAnim("laughing");
        co_await ShuffleCups();
        clown->PlayAnim("tricky");
        for (auto& arm : arms) arm.cup = nullptr;
        // Must come before ShowPickButtons, which returns at once while this is false.
        _isShuffled = true;
        ShowPickButtons();
    }

    // Whoever rested last moves next.
    Task<> ShuffleCups() {
        // Fifteen moves share three seconds, 0.2 seconds each.
        float moveDuration = 3 / float(moveCount);
        // Holds indices into _cups, so exactly three cups are expected.
        std::vector<int> pool = {0, 1, 2};
        int x = PickRandom(pool, true), y = PickRandom(pool, true);
        for (int i = 0; i < moveCount; ++i) {
            co_await ChangeCups(x, y, moveDuration);
            // Two picks leave one index in the pool, the cup that rested. After 0 and 2 have
            // moved, x becomes 1 and y is drawn from 0 and 2, so the same pair never moves twice
            // running.
            x = pool.front();
            pool = {0, 1, 2};
            std::erase(pool, x);
            y = PickRandom(pool, true);
        }
    }

    // One passes before the other, and both before the clown's arms once they stand.
    Task<> ChangeCups(int x, int y, float duration) {
        PlayOneShotRandom(displacementSFXList);
        // References to the slots of the vector, not copies of the pointers: the swap at the end
        // changes _cups itself.
        auto*& first = _cups[size_t(x)];
        auto*& second = _cups[size_t(y)];
        // The front arm takes whichever cup starts further left. The arms copy the pointers, so
        // each glove stays with its cup while the two cross.
        arms.front().cup = x < y ? first : second;
        arms.back().cup = x < y ? second : first;
        first->object->z = -2;
        second->object->z = 1;
        JumpLocalTo(first, _places[size_t(y)], -60, 1, duration).SetEase(Ease::Linear);
        // Only the second jump is awaited; both last equally long.
        co_await JumpLocalTo(second, _places[size_t(x)], 60, 1, duration).SetEase(Ease::Linear);
        first->object->z = second->object->z = -1;
        // Restores the order from left to right, on which Pick, Gamble and the next move depend.
        std::swap(first, second);
    }

    // The gloves go with the cups that they hold, and the arms with the gloves.
    void OnAfterFrame() override {
        for (auto& side : arms) {
            // The inner cup's own height counts too, so a glove follows it down: it adds 245 + 150
            // to y while the cup is raised, and 150 once it covers the prize.
            Vec2 wanted = side.cup ? side.cup->object->at + side.cup->cup->object->at + Vec2{0, 150} : side.rest;
            Vec2& at = side.glove->object->at;
            // Covers a share of the way each frame, about 0.37 at 60 frames a second. The cap at 1
            // keeps a long frame from overshooting: 0.1 seconds would give 2.2.
            at = Lerp(at, wanted, std::min(Time::delta * 22, 1.0f));
            side.glove->SetState(side.cup ? "holding" : "open");
            Vec2 shoulder = side.arm->line.front();
            // The first point stays fixed as the shoulder, so the line must never be empty. The
            // middle one is pushed 60 toward the glove's side, which bends the arm.
            side.arm->line = {shoulder, Lerp(shoulder, at, 0.5f) + Vec2{at.x > shoulder.x ? 60.0f : -60.0f, -40}, at};
        }
    }

    // Shows nothing if it comes during the shuffle; Show then calls ShowPickButtons itself at the
    // end.
    void OnReady() override { ShowPickButtons(); }
    Task<> ShowPickButtons() {
        if (!_isShuffled) co_return;
        for (auto* cup : Shuffle(_cups)) {
            if (cup->isOpen) continue;
            Appear(cup->pickButton);
            co_await Seconds(0.15);
        }
    }

    Task<> Gamble(int place) override {
        for (auto* cup : _cups) Vanish(cup->pickButton);
        auto* cup = _cups[size_t(place)];
        // Set before the first wait, so that a further click on this cup is refused during the
        // animation.
        cup->isOpen = true;
        Win(cup->reward);
        openCupSFX.Play();
        co_await MoveLocalToY(cup->cup, raised, 0.5f).SetEase(Ease::OutBack, 3);
        // A prize of 50 or more shocks the clown, 49 makes him laugh.
        clown->PlayAnimOnce(cup->reward.Amount >= 50 ? "shocked" : "laughing", "tricky");
        PunchScale(cup->content, {0.3f, 0.3f}, 0.7f, 4);
        co_await Seconds(0.7);
    }
};
COMPONENT(TrickyClownLayout)
