// Water, fire and ice run towards each other, row by row.
#include "game/play/Level.h"

class Level430 : public MainLevelBase {
    enum Dir { left, right, up, down };
    FIELD(std::vector<SceneObject*>, redSoldiers, verticalPositions);
    FIELD(std::vector<Swiper*>, blueSoldiers);
    FIELD(SceneObject*, redPos);
    FIELD(std::vector<int>, currentPositions);
    FIELD(SoundGroup, _battleSFX, _swordSFX, _ghostSFX);
    FIELD(float, speed) = 0.5f;

    bool isDone = false;
    std::array<bool, 5> blueFinish{};
    float _wait = 6;                             // time to read the signs, unless somebody is moved

    void OnStart() override {
        for (size_t i = 0; i < blueSoldiers.size(); ++i) {
            blueSoldiers[i]->swipeOptions[1].onSwiped += [this, i] { Move(i, down); };
            blueSoldiers[i]->swipeOptions[0].onSwiped += [this, i] { Move(i, up); };
        }
        _battleSFX.Play();
    }

    void Move(size_t index, Dir d) {
        int& row = currentPositions[index];
        _wait = 0;
        _ghostSFX.Play();
        if (d == up && row < int(verticalPositions.size()) - 1) ++row;
        else if (d == down && row >= 1) --row;
        else return;
        blueSoldiers[index]->object->SetWorldAt({blueSoldiers[index]->object->WorldAt().x, verticalPositions[size_t(row)]->WorldAt().y});
    }

    void OnFrame() override {
        if ((_wait -= Time::delta) > 0) return;
        for (size_t i = 0; i < blueSoldiers.size() && !isDone && !IsOver; ++i) {
            SceneObject* blue = blueSoldiers[i]->object;
            if (blueFinish[i]) continue;
            blue->SetWorldAt(blue->WorldAt() + Vec2{speed * Time::delta, 0});
            if (blue->WorldAt().x >= redPos->WorldAt().x) Meet(i);
        }
    }

    void Meet(size_t i) {
        static const std::vector<int> winningRows[] = {{2, 4}, {0}, {1, 3}, {1, 3}, {2, 4}};
        int row = currentPositions[i];
        SceneObject* red = redSoldiers[size_t(row)];
        blueFinish[i] = true;
        blueSoldiers[i]->isActive = false;
        _swordSFX.Play();
        // Who runs to somebody who lies there already has nobody left to beat.
        if (!std::ranges::count(winningRows[i], row) || red->turn != 0) {
            blueSoldiers[i]->object->turn = 90;
            Say(red, red->turn == 0 ? "Ha! Not you!" : "I've lost already!");
            Fail(0);
            return;
        }
        red->turn = 90;
        red->GetInParts<CharacterAnimController>()[0]->PlayAnim("dizzy");
        if (!std::ranges::all_of(redSoldiers, [](SceneObject* soldier) { return soldier->turn == 90; })) return;
        isDone = true;
        Win(0);
    }
};
