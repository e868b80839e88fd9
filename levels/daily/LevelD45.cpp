// Three penguins on ice, who slide until something stops them, and a fishing rod that takes one back to his start.
#include "game/play/Level.h"

class LevelD45 : public MainLevelBase {
    FIELD(Swiper*, _red, _blue, _yellow);
    FIELD(TriggerEmitter*, _reset);
    FIELD(std::vector<SceneObject*>, balls, gridPositions);
    FIELD(SoundGroup, slideSFX, hookSFX, winSFX);

    static constexpr std::array<int, 3> initialPositions = {6, 7, 8};
    std::array<int, 3> ballPositions = initialPositions;

    void OnStart() override {
        Swiper* swipers[] = {_red, _yellow, _blue};
        for (size_t ball = 0; ball < 3; ++ball)
            for (size_t way = 0; way < 4; ++way)
                swipers[ball]->swipeOptions[way].onSwiped += [this, ball, way] { Slide(ball, way); };
        const char* tags[] = {"Object", "Object2", "Object3"};
        for (size_t ball = 0; ball < 3; ++ball) _reset->OnEnter(tags[ball], [this, ball] { PutBack(ball); });
    }

    bool IsFree(int cell) const { return std::ranges::find(ballPositions, cell) == ballPositions.end(); }

    // From cell to cell of three rows, until an edge or somebody is in the way. Ways: up, down, left, right.
    void Slide(size_t ball, size_t way) {
        constexpr int STEPS[] = {-3, 3, -1, 1};
        int cell = ballPositions[ball];
        for (int next; next = cell + STEPS[way], next >= 0 && next < 9 && IsFree(next); cell = next)
            if (way > 1 && next / 3 != cell / 3) break;
        if (cell == ballPositions[ball]) return;
        slideSFX.Play();
        Move(ball, cell);
        if (ballPositions != std::array{3, 1, 5}) return;
        winSFX.Play();
        Win(1);
    }

    void Move(size_t ball, int cell) {
        ballPositions[ball] = cell;
        MoveTo(balls[ball], gridPositions[size_t(cell)]->WorldAt(), 0.5f);
    }

    Task<> PutBack(size_t ball) {
        auto* dragger = _reset->Get<Dragger>();
        if (!dragger->IsDragging) co_return;
        hookSFX.Play();
        if (IsFree(initialPositions[ball])) Move(ball, initialPositions[ball]);
        dragger->CancelDrag();
        Hide(_reset);
        dragger->ResetPosition();
        co_await Seconds(1);
        Show(_reset);
    }
};
