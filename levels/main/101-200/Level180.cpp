// A vampire in the sun. The exhaust of an old car makes the night that he needs.
#include "game/play/Level.h"

class Level180 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _smokePos, _smokes);
    FIELD(SceneObject*, _darkness, _carOpen, _draculaSad, _draculaHappy, _meltingLines, _shadow, _draculaEndPos, _dracula, sun);
    FIELD(Dragger*, coffin, vampire);
    FIELD(Toucher*, _carClosed, _paddle);
    FIELD(SoundGroup, _popSFX, _tıkırtSFX, _slideSFX);

    bool isDark = false, isWeighedDown = false;
    Task<> curRoutine;
    Tween _bob, _shake;

    void OnCreate() override {
        _bob = MoveLocalToY(_dracula, 0.1f, 0.75f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
        _carClosed->onClick += [this] {
            _carClosed->isActive = false;
            Show(_carOpen);
            _tıkırtSFX.Play();
        };
        _paddle->onPress += [this] { Accelerate(); };
        _paddle->onRelease += [this] {
            if (isDark) return;
            bool hasSmoked = _smokes[1]->IsShown();
            Brake();
            Answer(_paddle, hasSmoked ? "coffin" : "poke");
        };
        vampire->onDragEnded += [this] { AnswerVampire(); };
        coffin->onDragStarted += [this] {
            if (std::exchange(isWeighedDown, false) && !isDark) Brake();
        };
        coffin->onDragEnded += [this] {          // heavy enough to hold the pedal down
            Vec2 at = coffin->object->WorldAt();
            bool isInside = Distance(at, _paddle->object->WorldAt()) < 0.9f || Distance(at, _carClosed->object->WorldAt()) < 1.2f;
            if (isDark || !_carOpen->IsShown() || !isInside) return;
            coffin->object->SetWorldAt(_paddle->object->WorldAt() + Vec2{0, 0.25f});
            isWeighedDown = true;
            Accelerate();
        };
    }

    // A roof, a lid: he has thought of that, too.
    void AnswerVampire() {
        if (isDark) return;
        Vec2 at = vampire->object->WorldAt() + Vec2{0, 0.9f};
        if (Distance(at, coffin->object->WorldAt()) < 0.9f) Answer(coffin, "poke");
        else if (_carOpen->IsShown() && at.x > -1.3f) Answer(_paddle, "poke");
        else if (Distance(at, _carClosed->object->WorldAt()) < 1.6f) Say(_carClosed, "I smoke a little.");
        else Answer(_draculaSad, "poke");
    }

    void Accelerate() {
        if (isDark) return;
        Brake();
        _shake = ShakePlace(_carClosed, 0.3f, {0.04f, 0.04f}, 10, 90).SetLoops(FOREVER, Loop::Yoyo);
        curRoutine = MoveSmoke();
    }

    void Brake() {
        curRoutine.Cancel();
        _shake.Kill();
        ResetSmoke();
    }

    void ResetSmoke() {
        for (SceneObject* smoke : _smokes) {
            smoke->at = {};
            smoke->scale = {};
            Hide(smoke);
        }
    }

    Task<> MoveSmoke() {
        ResetSmoke();
        for (size_t i = 0; i < _smokes.size(); ++i) {
            Show(_smokes[i]);
            co_await Seconds(0.6f);
            MoveTo(_smokes[i], _smokePos[i]->WorldAt(), 0.8f);
            ScaleTo(_smokes[i], 1, 0.8f);
            _popSFX.Play();
        }
        co_await Seconds(0.6f);
        _shake.Kill();
        isDark = true;
        coffin->isActive = false;
        coffin->Get<Picture>()->order = -1;      // back home, behind him
        MoveTo(coffin, coffin->InitialPosition, 0.6f);
        ReplaceWith(_meltingLines, _darkness);
        Hide(_shadow);
        ReplaceWith(_draculaSad, _draculaHappy);
        _bob.Kill();
        co_await Seconds(1);
        _slideSFX.Play();
        co_await MoveToX(_dracula, _draculaEndPos->WorldAt().x, 1);
        Say(sun, "Cough! Cough! Who's smoking?");
        Win(1.5f);
    }
};
