// A hedgehog lies in a wooden labyrinth that turns: by itself after a tap, with the finger, or with the whole phone.
#include "game/play/Level.h"

class Level143 : public MainLevelBase {
    FIELD(Toucher*, _board);
    FIELD(SceneObject*, _ballRotater, squirrel);
    FIELD(std::vector<SceneObject*>, _balls);
    FIELD(SoundGroup, _rollingSFX, _snoreSFX);

    static constexpr float ROUND = 4;            // seconds, slow enough for a finger
    int _level = 0;                              // where he lies
    bool _isRolling = false, _wasRotating = false;
    float _downhill = 0;                         // seconds
    float _pressedAt = 0;                        // degrees
    Sound rollingLoop;
    Tween _round;

    void OnStart() override {
        ShakeTurn(_ballRotater, 1, 8, 4);        // it isn't fixed
        _board->onPress += [this] {
            _wasRotating = _round.IsActive();
            if (_wasRotating) Halt();
            else Tweens::Kill(_ballRotater);     // it may still be wobbling
            _pressedAt = _ballRotater->turn;
        };
        _board->onRelease += [this] {
            if (_wasRotating || IsOver || _isRolling || IsDownhill()) return;
            if (std::abs(DeltaAngle(_pressedAt, _ballRotater->turn)) >= 3) Answer(squirrel, Slope() > 0 ? "_balls" : "tilt");
        };
        _board->onClick += [this] {
            if (!_wasRotating && std::abs(DeltaAngle(_pressedAt, _ballRotater->turn)) < 3) Turn();
        };
    }

    void Turn() {
        rollingLoop = _rollingSFX.Start();
        _round = TurnBy(_ballRotater, 360, ROUND).SetEase(Ease::Linear).OnKill([this] { rollingLoop.Stop(); }).OnComplete([this] {
            if (!IsOver) Say(squirrel, "Stop! … Too late.");
        });
    }

    void Halt() {
        _round.Kill();
        if (!IsDownhill() && !_isRolling) Answer(squirrel, "poke");
    }

    // Down is where the phone says. 1 is straight down.
    float Slope() const {
        Vec2 way = _balls[size_t(_level) + 1]->WorldAt() - _balls[size_t(_level)]->WorldAt();
        Vec2 down{Input::Acceleration().x, Input::Acceleration().y};
        return Dot(way, down) / (Length(way) * Length(down));
    }

    bool IsDownhill() const { return Slope() > 0.5f; }  // steep enough that everybody sees it

    void OnFrame() override {
        if (IsOver || _isRolling || _round.IsActive()) return;
        _downhill = IsDownhill() ? _downhill + Time::delta : 0;
        if (_downhill > 0.1f) Roll();
    }

    Task<> Roll() {
        SceneObject *ball = _balls[size_t(_level)], *next = _balls[size_t(_level) + 1];
        bool isBed = next == _balls.back();
        if (isBed) Win(4);
        _isRolling = true;
        Say(ball, isBed ? "Bed!" : "Wheee!");
        co_await MoveLocalTo(ball, next->at, 0.8f).SetEase(Ease::InSine);
        ReplaceWith(ball, next);
        ++_level;
        _isRolling = false;
        _downhill = 0;
        if (!isBed) {
            if (Slope() > 0 && !IsDownhill()) Answer(squirrel, "_balls");
            co_return;
        }
        _snoreSFX.Play();                        // and how
        ShakeTurn(_ballRotater, 2, 10, 8, false);
        Say(squirrel, "And where do I sleep now?");
        co_await Seconds(1.1f);
        Vec2 ground = squirrel->WorldAt();
        co_await JumpTo(squirrel, next->WorldAt() + Vec2{0, 0.45f}, 0.6f, 1, 0.6f);
        Say(squirrel, "Ouch!");                  // there is room, but on what?
        JumpTo(squirrel, ground, 1.6f, 1, 0.8f);
    }
};
