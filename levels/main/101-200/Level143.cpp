// A hedgehog lies in a wooden labyrinth that turns. Stopped at the right angle, it lets him roll on.
#include "game/play/Level.h"

class Level143 : public MainLevelBase {
    FIELD(Toucher*, _board);
    FIELD(SceneObject*, _ballRotater, squirrel);
    FIELD(std::vector<SceneObject*>, _balls);
    FIELD(SoundGroup, _rollingSFX);

    // He rolls wherever the way clearly slopes down.
    static constexpr float ROUND = 4;            // seconds, slow enough for a finger
    bool _isRotating = false;
    int _level = 0;
    Sound rollingLoop;
    Tween _round;

    void OnStart() override {
        _board->onClick += [this] {
            if (_isRotating) Halt();
            else Turn();
        };
    }

    void Turn() {
        rollingLoop.Stop();
        rollingLoop = _rollingSFX.Start();
        _isRotating = true;
        _round = TurnBy(_ballRotater, 360, ROUND).SetEase(Ease::Linear).OnComplete([this] { _isRotating = false; });
    }

    Task<> Halt() {
        rollingLoop.Stop();
        _board->isActive = false;
        _round.Kill();
        _isRotating = false;
        float z = std::fmod(std::fmod(_ballRotater->turn, 360.0f) + 360, 360.0f);
        if (_level == 0 && z > 120 && z < 166) {
            co_await MoveTo(_balls[0], _balls[1]->WorldAt(), 1);
            ReplaceWith(_balls[0], _balls[1]);
            _level = 1;
        } else if (_level == 1 && z > 2 && z < 48) {
            Win(1);
            co_await MoveTo(_balls[1], _balls[2]->WorldAt(), 1);
            co_return;
        } else {
            Answer(squirrel, "poke");
        }
        _board->isActive = true;
    }
};
