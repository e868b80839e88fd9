// Children run to school and home again. Only blue schoolbags on their way to school count.
#include "game/play/Level.h"

class Level94 : public MainLevelBase {
    FIELD(Toucher*, blueForward, blueBack, redForward, redBack);
    FIELD(SceneObject*, school);
    FIELD(float, horizontalLeft, horizontalRight, horizontalBottom, horizontalTop);
    FIELD(SoundGroup, correctSFX, wrongSFX);

    int _remainingCount = 5, _noCorrectCounter = 0;

    std::string FormatQuestion(const std::string& text) override { return Filled(text, "count", _remainingCount); }

    void OnCreate() override { Run(); }

    Task<> Run() {
        while (!IsOver) {
            Spawn();
            co_await Seconds(0.8f);
        }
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
        SceneObject* runner = object->scene->Copy(kind->object, object);
        runner->name += isToTheLeft ? "ToSchool" : "Home";
        runner->SetWorldAt({isToTheLeft ? horizontalRight : horizontalLeft, y});
        Show(runner);
        runner->Get<Toucher>()->onPress += [this, runner, isRight] { Tapped(runner, isRight); };
        MoveToX(runner, isToTheLeft ? horizontalLeft : horizontalRight, Random::Range(2.0f, 4.0f))
            .SetSpeedBased().SetEase(Ease::Linear).OnComplete([runner] { runner->Destroy(); });
    }

    void Tapped(SceneObject* runner, bool isRight) {
        _remainingCount += isRight ? -1 : 1;
        (isRight ? correctSFX : wrongSFX).Play();
        UpdateQuestion();
        if (_remainingCount <= 0) {
            Say(school, "Ding-dong!");
            Win(0);
        }
        if (isRight) {
            runner->Destroy();
            return;
        }
        runner->Get<Toucher>()->isActive = false;
        Say(runner, runner->name.ends_with("Home") ? "I'm going home!" : "Is my bag blue?");
    }
};
