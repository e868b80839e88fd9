// Children run to school and home again. Only blue bags on their way to school count. One boy carries three, and the last bag is
// the teacher's, who is late. Who taps the number itself does exactly what the question says, and that counts, too.
#include "game/play/Level.h"

class Level94 : public MainLevelBase {
    FIELD(Toucher*, blueForward, blueBack, redForward, redBack, piled, teacher);
    FIELD(SceneObject*, school);
    FIELD(Toucher*, number, ground);
    FIELD(float, horizontalLeft, horizontalRight, horizontalBottom, horizontalTop);
    FIELD(SoundGroup, correctSFX, wrongSFX);

    static constexpr int PILE = 3, ROWS = 4;
    int _remainingCount = 5, _noCorrectCounter = 0, _row = 0;
    bool _isLiteral = false;
    SceneObject* _late = nullptr;

    std::string FormatQuestion(const std::string& text) override { return Filled(text, "count", _remainingCount); }

    void OnCreate() override {
        number->onPress += [this] { Literally(); };
        ground->onPress += [this] { TapBeside(); };
        Run();
    }

    Task<> Run() {
        while (!IsOver) {
            Spawn();
            co_await Seconds(0.8f);
        }
    }

    SceneObject* Send(Toucher* kind, Vec2 from) {
        SceneObject* runner = object->scene->Copy(kind->object, object);
        runner->SetWorldAt(from);
        if (SceneObject* bag = runner->Find("bag"); bag && from.x < 0) bag->at.x *= -1;  // it hangs behind who runs
        Show(runner);
        return runner;
    }

    void Spawn() {
        bool isToTheLeft = Random::Range(0, 2) != 0;
        _row = (_row + 1) % ROWS;                // nobody runs inside somebody else
        float y = std::lerp(horizontalBottom, horizontalTop, float(_row) / (ROWS - 1));
        Toucher* kinds[] = {redBack, blueBack, redForward, blueForward};
        Toucher* kind = kinds[Random::Range(0, 4)];
        // Who is sought comes at least every fourth time.
        if (kind == blueBack && isToTheLeft) {
            _noCorrectCounter = 0;
        } else if (++_noCorrectCounter == 4) {
            kind = blueBack;
            isToTheLeft = true;
            _noCorrectCounter = 0;
        }
        bool isRight = kind == blueBack && isToTheLeft;
        if (isRight) kind = _remainingCount == 1 ? teacher : _remainingCount == PILE || _remainingCount == PILE + 1 ? piled : blueBack;
        SceneObject* runner = Send(kind, {isToTheLeft ? horizontalRight : horizontalLeft, y});
        runner->name += isToTheLeft ? "ToSchool" : "Home";
        runner->Get<Toucher>()->onPress += [this, runner, isRight] { Tapped(runner, isRight); };
        MoveToX(runner, isToTheLeft ? horizontalLeft : horizontalRight, Random::Range(2.0f, 4.0f))
            .SetSpeedBased().SetEase(Ease::Linear).OnComplete([runner] { runner->Destroy(); });
    }

    void Literally() {
        if (IsOver) return;
        if (!std::exchange(_isLiteral, true)) Say(school, "I meant the bags! Oh, well …");
        Count(-1);
    }

    void Count(int more) {
        _remainingCount = std::max(_remainingCount + more, 0);
        (more < 0 ? correctSFX : wrongSFX).Play();
        UpdateQuestion();
        TrickyPlaceSetter::Current->Initialize(questionText);
        if (more > 0) ScaleTo(number, 2, 0.2f).SetLoops(4, Loop::Yoyo);
        if (_remainingCount > 0) return;
        Win(3.9f);
        GoHome();
    }

    Task<> CountPile() {
        for (int i = 0; i < PILE && !IsOver; ++i) {
            Count(-1);
            co_await Seconds(0.2f);
        }
    }

    // A finger comes a moment late for somebody who runs.
    void TapBeside() {
        SceneObject* nearest = nullptr;
        auto way = [](SceneObject* runner) { return Distance(Input::At(), runner->WorldAt() + Vec2{0, 0.8f}); };
        for (SceneObject* runner : object->Parts()) {
            bool runs = runner->name.ends_with("ToSchool") || runner->name.ends_with("Home");
            if (runs && (!nearest || way(runner) < way(nearest))) nearest = runner;
        }
        if (nearest && way(nearest) < 1.2f && nearest->Get<Toucher>()->isActive) nearest->Get<Toucher>()->onPress();
    }

    // All the running was for nothing.
    Task<> GoHome() {
        co_await Seconds(0.9f);
        Say(school, "Ding-dong! … Oops. It's Sunday.");
        co_await Seconds(1);
        if (_late) {                             // nobody is gladder than her
            _late->Find("bag")->at.x *= -1;
            MoveToX(_late, horizontalRight, 1.8f);
        }
        for (int i = 0; i < 5; ++i) {
            MoveToX(Send(blueBack, {-2.2f, -1.9f - 0.25f * float(i)}), horizontalRight, 2.2f);
            co_await Seconds(0.25f);
        }
    }

    void Tapped(SceneObject* runner, bool isRight) {
        bool isPiled = runner->name.starts_with("piled"), isTeacher = runner->name.starts_with("teacher");
        if (isRight && isPiled) CountPile();
        else Count(isRight ? -1 : 1);
        if (isRight && !isPiled && !isTeacher) return runner->Destroy();
        runner->Get<Toucher>()->isActive = false;
        if (isRight && isTeacher) {
            Tweens::Kill(runner);
            MoveToX(_late = runner, school->WorldAt().x, 0.9f);
        }
        Say(runner, isTeacher                        ? "Shh! I'm late!"
                    : isPiled                        ? "Three bags. I lost a bet."
                    : runner->name.ends_with("Home") ? "I'm going home!"
                                                     : "Is my bag blue?");
    }
};
