// A chest with three lucky numbers: the leaves of two clovers, and the dots of a ladybird. Two of them are under a plaster.
#include "game/play/Level.h"

class LevelD41 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _counters);
    FIELD(std::vector<Text*>, _nums);
    FIELD(SceneObject*, coins, chestShut, chestOpen, pirate, pirateSad, pirateHappy, hammer, treasure, plaster);
    FIELD(Toucher*, ladybird);
    FIELD(SoundGroup, clickSFX, openSFX, jackpotSFX);

    int _counts[3] = {1, 1, 1};
    float _from = 0;                             // where the finger came down

    void OnStart() override {
        ladybird->onRelease += [this] {          // tapped, or pulled off
            if (plaster->IsShown()) JumpTo(plaster, {1.7f, -2.4f}, 1, 1, 0.6f).OnComplete([this] { Hide(plaster); });
            Answer(ladybird, "poke");
        };
        for (size_t i = 0; i < 3; ++i) {
            _counters[i]->onPress += [this] { _from = Input::At().y; };
            _counters[i]->onRelease += [this, i] {   // tapped, or turned with the finger: down is back
                bool isBack = Input::At().y < _from - 0.25f;
                _counts[i] = (_counts[i] + (isBack ? 7 : 0)) % 9 + 1;
                _nums[i]->Set(std::to_string(_counts[i]));
                clickSFX.Play();
                if (_counts[0] == 7 && _counts[1] == 7 && _counts[2] == 7) Jackpot();
                if (IsFive()) WaitAndDo(0.8f, [this] { if (IsFive()) Answer(ladybird, "_nums"); });
                if (_counts[0] != 3 || _counts[1] != 4 || _counts[2] != 7 || IsOver) return;
                ReplaceWith(chestShut, chestOpen);
                ReplaceWith(pirateSad, pirateHappy);
                openSFX.Play();
                Answer(pirate, "_nums");
                Win(3.6f);
                Attract();
            };
        }
    }

    void Jackpot() {                             // everybody's lucky numbers, elsewhere
        jackpotSFX.Play();
        Show(coins);
        ShakePlace(chestShut, 1, {0.06f, 0.06f});
        Say(chestShut, "JACKPOT! … Sorry. Wrong machine.");
        WaitAndDo(2, [this] { Hide(coins); });
    }

    // As many as can be seen at first. Who goes on turning knows better.
    bool IsFive() const { return _counts[0] == 3 && _counts[1] == 4 && _counts[2] == 5; }

    // Whatever is iron in here.
    Task<> Attract() {
        co_await Seconds(1.8f);
        treasure->Get<TweenAnimation>()->Kill();
        TurnBy(hammer, 360, 0.5f);
        co_await MoveTo(hammer, treasure->WorldAt() + Vec2{0, 0.55f}, 0.5f).SetEase(Ease::InQuad);
        clickSFX.Play();
        Answer(hammer, "treasure");
    }
};
