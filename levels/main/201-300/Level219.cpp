// Football from above. Whoever kicks into the near goal scores for the others.
#include "game/play/Level.h"

class Level219 : public MainLevelBase {
    struct Player {
        FIELD(Toucher*, toucher);
        FIELD(std::vector<float>, angles);
        FIELD(std::vector<SceneObject*>, ballTargets);
        FIELD(int, correctAngleIndex);
        size_t _rotationIndex = 0;

        size_t Index() const { return _rotationIndex % angles.size(); }
        SceneObject* GetBallTarget(bool& isCorrect) const {
            isCorrect = int(Index()) == correctAngleIndex;
            return ballTargets[Index()];
        }
    };
    FIELD(Toucher*, goButton);
    FIELD(SceneObject*, ball, _redKeeper, blueKeeper, ownSpot);
    FIELD(std::vector<Player>, players);
    FIELD(SoundGroup, _ballSFX, _swishSFX);

    void OnCreate() override {
        for (Player& player : players) {
            player.toucher->onPress += [this, &player] {
                _swishSFX.Play();
                ++player._rotationIndex;
                player.toucher->object->turn = player.angles[player.Index()];
            };
        }
        goButton->onClick += [this] { Kick(); };
    }

    Task<> Kick() {
        goButton->isActive = false;
        for (Player& player : players) player.toucher->isActive = false;
        ball->Get<TweenAnimation>()->Kill();
        for (Player& player : players) {
            bool isCorrect;
            SceneObject* target = player.GetBallTarget(isCorrect);
            _ballSFX.Play();
            co_await MoveTo(ball, target->WorldAt(), 0.5f);
            if (isCorrect) continue;
            target == ownSpot ? Say(_redKeeper, "That's our own goal!") : Say(ball, "Out!");
            Fail(0);
            co_return;
        }
        Say(blueKeeper, "Done! Now you may shoot!");
        Win(1.8f);
    }
};
