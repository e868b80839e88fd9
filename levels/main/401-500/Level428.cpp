// A ghost that nobody can see once it moves. It blows out the candles it passes.
#include "game/play/Level.h"

class Level428 : public MainLevelBase {
    FIELD(SceneObject*, _ghost, winGhost);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(Vec2, boardDimension, ghostInitialPosition, finalPosition);
    FIELD(std::vector<Vec2>, ghostCatcherPositions);
    FIELD(std::vector<SceneObject*>, ghostCatchers, candles);  // candles row by row, from below
    FIELD(SoundGroup, _ghostSFX);

    Vec2 ghostPosition;
    bool ghostMoved = false;

    void OnCreate() override {
        ghostPosition = ghostInitialPosition;
        _right->onClick += [this] {
            if (ghostPosition == finalPosition && !IsOver) {
                Show(winGhost);
                Win(1);
                _ghostSFX.Play();
            } else if (ghostPosition.x < boardDimension.x) Step({1, 0});
        };
        _left->onClick += [this] { if (ghostPosition.x > 0) Step({-1, 0}); };
        _up->onClick += [this] { if (ghostPosition.y < boardDimension.y) Step({0, 1}); };
        _down->onClick += [this] { if (ghostPosition.y >= 0) Step({0, -1}); };
    }

    void Step(Vec2 way) {
        if (IsOver) return;
        _ghostSFX.Play();
        HideGhost();
        BlowOut();
        ghostPosition = ghostPosition + way;
        BlowOut();
        CheckWinLoseCondition();
    }

    void BlowOut() {
        if (ghostPosition.y < 0) return;         // it has slipped under the carpet
        Hide(candles[size_t(ghostPosition.y * (boardDimension.x + 1) + ghostPosition.x)]);
    }

    void HideGhost() {
        if (!std::exchange(ghostMoved, true)) Hide(_ghost);
    }

    void CheckWinLoseCondition() {
        auto met = std::ranges::find(ghostCatcherPositions, ghostPosition);
        if (met == ghostCatcherPositions.end()) return;
        SceneObject* catcher = ghostCatchers[size_t(met - ghostCatcherPositions.begin())];
        Say(catcher, "SLURP!");
        Fail(0, catcher->WorldAt());
    }
};
