// The teeth of a shark, and behind some of them the next ones.
#include "game/play/Level.h"

class Level281 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(std::vector<Toucher*>, _tooth);
    FIELD(SceneObject*, face, fins);
    FIELD(SoundGroup, _screwSFX);

    Tween _wobble;

    void OnCreate() override {
        for (Toucher* tooth : _tooth) tooth->onClick += [this, tooth] { FallOut(tooth); };
        _wobble = TurnBy(_tooth[1], 14, 0.25f).SetLoops(FOREVER, Loop::Yoyo);  // this one is nearly out
        numberSelector->onSubmit += [this](int number) {
            Say(face, number == 12 ? "Twelve. Would you like to check?" : number > 12 ? "So many? That was a diver!" : number < 9 ? "Count again! I'm smiling!" : "You forgot the second row!");
            if (number == 12) Hiccup();
            else Fail(0);
        };
    }

    Task<> Hiccup() {
        Win(2.9f);
        co_await Seconds(1.6f);
        PunchScale(face, {0.06f, 0.06f}, 0.4f);
        Show(fins);
        TurnThrough(fins, -380, 1.1f);
        JumpTo(fins, {1.75f, 1.75f}, 0.5f, 1, 1.1f);
        co_await Seconds(0.9f);
        Say(face, "Hic! Those aren't mine.");
    }

    Task<> FallOut(Toucher* tooth) {
        tooth->isActive = false;
        if (tooth == _tooth[1]) _wobble.Kill();
        _screwSFX.Play();
        MoveLocalToY(tooth, -0.3f, 1);
        co_await FadeTo(tooth->Get<Picture>(), 0, 1);
        Hide(tooth);
    }
};
