// A ghost that nobody can see once it moves. Vacuum cleaners stand all across its way, but walls and floors are nothing to it.
#include "game/play/Level.h"

class Level428 : public MainLevelBase {
    FIELD(SceneObject*, _ghost, winGhost);
    FIELD(Toucher*, _right, _left, _up, _down, door, board);
    FIELD(std::vector<Swiper*>, swipers);        // on the ghost, and on the rooms when it can't be seen any more
    FIELD(Vec2, boardDimension, ghostInitialPosition, finalPosition);
    FIELD(std::vector<Vec2>, ghostCatcherPositions);
    FIELD(std::vector<SceneObject*>, ghostCatchers, candles);  // candles row by row, from below
    FIELD(SoundGroup, _ghostSFX, _booSFX, _eekSFX);

    static constexpr std::array<Vec2, 4> WAYS{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
    Vec2 ghostPosition;
    bool ghostMoved = false;
    double _cameInAt = -10;                      // through a wall
    bool _isSwiped = false;                      // one step for each swipe: the rooms feel the finger, too, when the ghost is gone

    void OnCreate() override {
        ghostPosition = ghostInitialPosition;
        door->onClick += [this] { if (ghostPosition == finalPosition) Go(0); };
        board->onClick += [this] { GoTo(Input::At()); };
        Toucher* arrows[] = {_right, _up, _left, _down};
        for (size_t way = 0; way < 4; ++way) {
            arrows[way]->onClick += [this, way] { Go(way); };
            for (Swiper* swiper : swipers) swiper->swipeOptions[way].onSwiped += [this, way] {
                if (!std::exchange(_isSwiped, true) && !IsCatcherPulled(way)) Go(way);
            };
        }
    }

    // They can't be dragged away, and the ghost doesn't run into one instead.
    bool IsCatcherPulled(size_t way) {
        // Once it can't be seen any more, a finger may start anywhere.
        if (Input::Touches().empty() || (ghostMoved && !std::ranges::count(ghostCatcherPositions, ghostPosition + WAYS[way]))) return false;
        auto pulled = std::ranges::find_if(ghostCatchers, [](SceneObject* catcher) {
            return Distance(Input::Touches()[0].startedAt, catcher->WorldAt()) < 0.45f;
        });
        if (pulled == ghostCatchers.end()) return false;
        Answer(*pulled, "poke");
        return true;
    }

    void OnFrame() override {
        if (!Input::IsDown()) _isSwiped = false;
    }

    // A tap on the room next door is as good as an arrow.
    void GoTo(Vec2 place) {
        if (_isSwiped || ghostPosition.y < 0) return;
        Vec2 way = place - Vec2{-1.8f + 1.2f * ghostPosition.x, -1.05f + ghostPosition.y};
        bool isLevel = std::abs(way.x) > std::abs(way.y);
        float far = isLevel ? std::abs(way.x) : std::abs(way.y), aside = isLevel ? std::abs(way.y) : std::abs(way.x);
        if (far > 0.5f && far < 1.7f && aside < 0.5f) Go(isLevel ? (way.x > 0 ? 0 : 2) : (way.y > 0 ? 1 : 3));
        else if (!ghostMoved) Answer(_ghost, "poke");            // too far, and it says why
    }

    void Go(size_t way) {
        if (way == 2 && Time::now - _cameInAt < 0.8) return;     // tapped twice for one wall
        if (way == 0 && ghostPosition == finalPosition) {
            if (!IsOver && !winGhost->IsShown()) Boo();
        } else if (way == 1 && ghostPosition.y == boardDimension.y) {
            if (!IsOver && !winGhost->IsShown()) Say(ghostMoved ? candles[CellOfGhost()] : _ghost, "Not the attic! It's haunted!");
        } else if (way == 1 ? ghostPosition.y < boardDimension.y : way == 3 ? ghostPosition.y >= 0 : true) {
            Step(WAYS[way]);
        }
    }

    // Now it's the others who are afraid.
    Task<> Boo() {
        Win(2.8f);
        Show(winGhost);
        Say(winGhost, "BOO!");
        _booSFX.Play();
        co_await Seconds(0.3f);
        _eekSFX.Play();
        for (SceneObject* catcher : ghostCatchers) {
            JumpBy(catcher, {0, 0}, 0.35f, 3, 0.9f);
            ScaleTo(catcher, 0.75f, 0.9f);
        }
        co_await Seconds(0.6f);
        Say(ghostCatchers.back(), "Help! It's REAL!");
        co_await Seconds(0.7f);
        for (SceneObject* catcher : ghostCatchers) {     // and home to the broom cupboard
            JumpBy(catcher, {-5, 0}, 0.3f, 5, 1.1f);
            co_await Seconds(0.07f);
        }
    }

    void Step(Vec2 way) {
        if (IsOver || winGhost->IsShown()) return;
        _ghostSFX.Play();
        bool isFirst = !ghostMoved;
        HideGhost();
        BlowOut();
        ghostPosition = ghostPosition + way;
        // Out through one wall, in through the other.
        if (ghostPosition.x < 0 || ghostPosition.x > boardDimension.x) {
            ghostPosition.x = ghostPosition.x < 0 ? boardDimension.x : 0;
            _cameInAt = Time::now;
            Say(candles[CellOfGhost()], "Hee hee! Walls!");
        }
        if (ghostPosition.y < 0 && way.y < 0) Say(candles[CellOfGhost()], "Hee hee! Floors!");
        else if (isFirst && way.x >= 0) Say(_ghost, "When I move, nobody sees me. Not even me.");
        BlowOut();
        CheckWinLoseCondition();
    }

    void BlowOut() {
        if (ghostPosition.y < 0) return;         // it has slipped under the carpet
        Hide(candles[CellOfGhost()]);
    }

    size_t CellOfGhost() const { return size_t(std::max(0.0f, ghostPosition.y) * (boardDimension.x + 1) + ghostPosition.x); }

    void HideGhost() {
        if (!std::exchange(ghostMoved, true)) Hide(_ghost);
    }

    void CheckWinLoseCondition() {
        auto met = std::ranges::find(ghostCatcherPositions, ghostPosition);
        if (met == ghostCatcherPositions.end()) return;
        SceneObject* catcher = ghostCatchers[size_t(met - ghostCatcherPositions.begin())];
        ScaleTo(catcher, 1.5f, 0.3f).SetEase(Ease::OutBack);
        Say(catcher, "SLURP! … Burp.");
        Fail(0, catcher->WorldAt());
    }
};
