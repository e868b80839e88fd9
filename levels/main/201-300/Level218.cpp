// A boy digs behind his poster. He has to stop whenever his mother looks in.
#include "game/play/Level.h"

// While the poster is up, OnFrame adds the time to _curVal and widens the hole; six seconds in all
// win, and a rest keeps what is dug. Patrol walks the guard in and out beside it, and the sign of
// her scale.x tells OnFrame whether she is looking. Digging depends on _posterImages[1] being
// shown, so Rest ends it by swapping the pictures, even with the finger still down.
class Level218 : public MainLevelBase {
    FIELD(Toucher*, _poster);
    FIELD(std::vector<SceneObject*>, _posterImages, _andys, _andyFaces);
    FIELD(SceneObject*, _guard, _guardTarget, _hole, resting, mum);
    FIELD(SoundGroup, _whirrSFX, _digSFX);

    static constexpr float _guardXMin = -0.8f, _guardXMax = 1.5f, _maxVal = 6;
    float _curVal = 0;
    double _liftedAt = 0;
    double _warnedAt = 0;
    Vec2 _guardPos;
    Task<> _patrol;
    Sound digSoundLoopResult;

    void OnStart() override {
        _guardPos = _guard->WorldAt();
        _patrol = Patrol();
        _poster->onPress += [this] {
            if (IsOver) return;
            ReplaceWith(_posterImages[0], _posterImages[1]);
            ReplaceWith(_andys[0], _andys[1]);
            digSoundLoopResult.Stop();
            digSoundLoopResult = _digSFX.Start();
            _liftedAt = Time::now;
        };
        _poster->onRelease += [this] {
            if (IsOver) return;
            // isDigging has to be read before Rest, which hides the lifted poster.
            bool isDigging = _posterImages[1]->IsShown(), isAlone = _guard->scale.x < 0;
            Rest();
            if (isDigging && (isAlone || Time::now - _liftedAt < 0.9)) Say(resting, "Hold it up longer! I'm digging!");
        };
    }

    Task<> Patrol() {
        while (true) {
            co_await MoveTo(_guard, _guardTarget->WorldAt(), 2).SetEase(Ease::Linear);
            co_await Seconds(2);
            _guard->scale = {-0.5f, 0.5f};
            co_await MoveTo(_guard, _guardPos, 2).SetEase(Ease::Linear);
            co_await Seconds(2);
            // She faces in for the next four seconds. With the four turned away, a round takes
            // eight.
            _guard->scale = {0.5f, 0.5f};
        }
    }

    Task<> Escape() {
        co_await JumpBy(_andys[0], {0.75f, 2.4f}, 0.5f, 1, 0.7f);
        Hide(_andys[0]);
        Say(_hole, "Bye, Mum!");
    }

    void Rest() {
        ReplaceWith(_posterImages[1], _posterImages[0]);
        ReplaceWith(_andys[1], _andys[0]);
        digSoundLoopResult.Stop();
    }

    void OnFrame() override {
        if (IsOver || !_posterImages[1]->IsShown()) return;
        float x = _guard->WorldAt().x;
        bool isLooking = _guard->scale.x > 0;    // on her way out she sees the door
        if (isLooking && x >= _guardXMin && x <= _guardXMax) {
            if (_warnedAt == 0) _warnedAt = Time::now;
            // _warnedAt is never reset, so there is one warning: if it comes at second 10, a
            // poster lifted at 11 is put down again, but at 11.5 with her looking it fails.
            if (Time::now - _warnedAt < 1.5) {   // the first time she only hears something
                Rest();
                _whirrSFX.Play();
                Answer(mum, "poke");
                return;
            }
            _patrol.Cancel();
            MoveBy(_guard, {0, 0.2f}, 0.5f).SetLoops(2, Loop::Yoyo);
            Say(_guard, "ANDY!");
            _whirrSFX.Play();
            digSoundLoopResult.Stop();
            Fail(0);
            return;
        }
        _curVal += Time::delta;
        // Three of the six seconds make 0.3, halfway between 0.1 and 0.5.
        float size = MapClamped(_curVal, 0, _maxVal, 0.1f, 0.5f);
        _hole->scale = {size, size};
        if (_curVal < _maxVal) return;
        _patrol.Cancel();
        // Escape moves _andys[0], so he has to be the one on show first.
        ReplaceWith(_andys[1], _andys[0]);
        ReplaceWith(_andyFaces[0], _andyFaces[1]);
        digSoundLoopResult.Stop();
        Escape();
        Win(0);
    }
};
