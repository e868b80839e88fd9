// Children run to school and home again. Only blue schoolbags on their way to school count, and the last boy carries three. Who
// taps the number itself does exactly what the question says, and that counts, too.
#include "game/play/Level.h"

class Level94 : public MainLevelBase {
    FIELD(Toucher*, blueForward, blueBack, redForward, redBack, piled);
    FIELD(SceneObject*, school);
    FIELD(Toucher*, number);
    FIELD(float, horizontalLeft, horizontalRight, horizontalBottom, horizontalTop);
    FIELD(SoundGroup, correctSFX, wrongSFX);

    static constexpr int PILE = 3;
    int _remainingCount = 5, _noCorrectCounter = 0;
    bool _isLiteral = false;

    std::string FormatQuestion(const std::string& text) override { return Filled(text, "count", _remainingCount); }

    void OnCreate() override {
        number->onPress += [this] { Literally(); };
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
        float y = Random::Range(horizontalBottom, horizontalTop);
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
        if (isRight && _remainingCount <= PILE) kind = piled;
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
        _remainingCount += more;
        (more < 0 ? correctSFX : wrongSFX).Play();
        UpdateQuestion();
        TrickyPlaceSetter::Current->Initialize(questionText);
        if (more > 0) ScaleTo(number, 2, 0.2f).SetLoops(4, Loop::Yoyo);
        if (_remainingCount > 0) return;
        Win(3);
        GoHome();
    }

    // All the running was for nothing.
    Task<> GoHome() {
        Say(school, "Ding-dong! … Oops. It's Sunday.");
        co_await Seconds(1);
        for (int i = 0; i < 5; ++i) {
            MoveToX(Send(blueBack, {-2.2f, -1.9f - 0.25f * float(i)}), horizontalRight, 2.2f);
            co_await Seconds(0.25f);
        }
    }

    void Tapped(SceneObject* runner, bool isRight) {
        Count(!isRight ? 1 : runner->name.starts_with("piled") ? -_remainingCount : -1);
        if (isRight) {
            runner->Destroy();
            return;
        }
        runner->Get<Toucher>()->isActive = false;
        Say(runner, runner->name.ends_with("Home") ? "I'm going home!" : "Is my bag blue?");
    }
};
