// The teeth of a shark, and behind some of them the next ones.
#include "game/play/Level.h"

// Asks for a number and takes twelve as the right one; other numbers get a remark and, with one
// exception, a Fail. Teeth that are touched go through FallOut, which counts them in _lost, and
// the answer handler uses that count to spot a player who left out the fallen ones. Twelve starts
// EatIt, which dives and surfaces by means of Swim.
class Level281 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(std::vector<Toucher*>, _tooth);
    FIELD(SceneObject*, face, fins);
    FIELD(std::vector<SceneObject*>, _back, _front);
    FIELD(SoundGroup, _screwSFX, crunchSFX);

    Tween _wobble;
    size_t _lost = 0;                            // teeth

    void OnCreate() override {
        for (Toucher* tooth : _tooth) tooth->onRelease += [this, tooth] { FallOut(tooth); };
        _wobble = TurnBy(_tooth[1], 14, 0.25f).SetLoops(FOREVER, Loop::Yoyo);  // this one is nearly out
        numberSelector->onSubmit += [this](int number) {
            // Needs _lost above 0, or the right answer would match 12 - 0 and be turned away here.
            // With two teeth out, 10 gets this remark and returns before Fail is reached.
            if (_lost > 0 && number == 12 - int(_lost)) return Say(face, "Nearly! The ones that fell out are mine, too!");
            Say(face, number == 12 ? "Twelve! Mmh, that looks tasty!" : number > 12 ? "So many? That was a diver!" : number < 9 ? "Count again! I'm smiling!" : number == 9 ? "You forgot the second row!" : "Nearly! Look behind ALL of them!");
            if (number == 12) EatIt();
            else Fail(0);
        };
    }

    void Swim(Vec2 by, float seconds) {          // with all his teeth
        MoveBy(face, by, seconds);
        for (auto* row : {&_back, &_front})
            for (SceneObject* tooth : *row) MoveBy(tooth, by, seconds);
    }

    Task<> EatIt() {                             // he likes a right answer
        Win(4.8f);
        co_await Seconds(1.3f);
        Swim({0, -2.2f}, 0.25f);
        co_await Seconds(0.3f);
        crunchSFX.Play();
        Hide(numberSelector);
        co_await Seconds(0.5f);
        // The same 2.2 back up, since Swim moves by a distance and not to a place.
        Swim({0, 2.2f}, 0.5f);
        co_await Seconds(0.9f);
        PunchScale(face, {0.06f, 0.06f}, 0.4f);
        Show(fins);
        TurnThrough(fins, -360, 1.1f);
        JumpTo(fins, {0, -2.6f}, 1.5f, 1, 1.1f);
        co_await Seconds(0.9f);
        Say(face, "Hic! Those aren't mine.");
    }

    Task<> FallOut(Toucher* tooth) {
        // Off before the count goes up, so that one tooth isn't counted twice while it fades.
        tooth->isActive = false;
        // It loops forever and would go on turning the tooth as it falls.
        if (tooth == _tooth[1]) _wobble.Kill();
        _screwSFX.Play();
        if (++_lost == 1) Say(face, "Ouch! That one was loose anyway.");
        if (_lost == _tooth.size()) Say(face, "Only three left. I'll have the soup.");
        MoveLocalToY(tooth, -0.3f, 1);
        co_await FadeTo(tooth->Get<Picture>(), 0, 1);
        Hide(tooth);
    }
};
