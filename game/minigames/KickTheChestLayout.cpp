// A pirate has lost the key of his chest. Each kick brings out a little; the last one opens it.
#include "game/minigames/RewardedGameBase.h"
#include "puzzle/Character.h"

// One turn is one kick. The prize is drawn before he moves, and the run, the flying bulbs and the
// hopping chest are only show. The chest stays tilted between kicks, so ResetConfigs has to put
// everything back for the next visit.
class KickTheChestLayout : public RewardedGameBase {
    FIELD(CharacterAnimController*, character);
    FIELD(SceneObject*, stage);
    FIELD(Picture*, chest);
    FIELD(std::vector<SceneObject*>, kickTheChestRewards);  // fly out of it
    FIELD(Particles*, dust);
    FIELD(float, chestKickDelay) = 0.8f;
    FIELD(SoundGroup, runSFX, kickSFX, landSFX, openSFX);

    Vec2 _characterPlace, _chestPlace;

    void OnCreate() override {
        RewardedGameBase::OnCreate();
        _characterPlace = character->object->at;
        _chestPlace = chest->object->at;
    }

    void ResetConfigs() override {
        chest->SetState("closed");
        chest->object->at = _chestPlace;
        chest->object->turn = stage->turn = 0;
        stage->at = {};
        character->object->at = _characterPlace;
        HideAll(kickTheChestRewards);
    }

    void OnReady() override { character->PlayAnim("happy_idle"); }

    Task<> Gamble(int) override {
        Win(GetRandomReward());
        // He steps back, and takes a run.
        float back = chestKickDelay * 0.45f, run = chestKickDelay - back;
        character->PlayAnim("walk");
        // chestKickDelay covers both moves: of 0.8 seconds he spends 0.36 stepping back and 0.44
        // running, and the kick sounds when the run is over.
        co_await MoveLocalToX(character, _characterPlace.x - 130, back).SetEase(Ease::OutQuad);
        character->PlayAnimOnce("kicking", "happy");
        runSFX.Play();
        co_await MoveLocalToX(character, _characterPlace.x + 120, run).SetEase(Ease::InQuad);

        kickSFX.Play();
        // The base counts a turn before it calls Gamble, so with maxRewardCount at 3 the third
        // kick already sees 3 and opens the chest.
        bool isLast = TurnCount() >= maxRewardCount;
        if (isLast) {
            chest->SetState("open");
            openSFX.Play();
        }
        ShakePlace(stage, 0.35f, {0.12f, 0.12f}, 14);
        for (auto* bulb : kickTheChestRewards) FlyOut(bulb);
        MoveLocalToX(character, _characterPlace.x, 0.9f).SetDelay(0.3f);
        // The chest hops, rocks and comes down heavily.
        TurnTo(chest, -16, 0.25f);
        co_await JumpLocalTo(chest, _chestPlace, 190, 1, 0.6f).SetEase(Ease::Linear);
        landSFX.Play();
        dust->Play();
        Juice::Bounce(chest);
        // Each kick leaves it leaning further, -5 degrees after the first and -10 after the
        // second; the last one sets it upright.
        TurnTo(chest, isLast ? 0 : -5.0f * float(TurnCount()), 0.4f).SetEase(Ease::OutBounce);
        character->PlayAnim("laughing");
        co_await Seconds(0.8);
    }

    // Nobody awaits this, so each bulb hides itself when it is down. The longest flight is 1.1
    // seconds, while Gamble goes on for 1.4 after the kick, so they are gone before the next turn
    // throws them again.
    void FlyOut(SceneObject* bulb) {
        bulb->at = _chestPlace + Vec2{0, 90};
        bulb->turn = Random::Range(0.0f, 360.0f);
        bulb->Show();
        float x = Random::Range(-420.0f, 420.0f), seconds = Random::Range(0.8f, 1.1f);
        TurnBy(bulb, Random::Range(-500.0f, 500.0f), seconds);
        JumpLocalTo(bulb, {x, _chestPlace.y - 500}, Random::Range(650.0f, 900.0f), 1, seconds).SetEase(Ease::Linear).OnComplete([bulb] { bulb->Hide(); });
    }
};
COMPONENT(KickTheChestLayout)
