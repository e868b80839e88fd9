// Three bats who can only sleep upside down, and who turn each other round.
#include "game/play/Level.h"

class LevelD50 : public MainLevelBase {
    struct Circle {
        FIELD(SceneObject*, circleTransform) = nullptr;
        FIELD(int, ATurnAmount) = 0;
        FIELD(int, BTurnAmount) = 0;
        FIELD(int, CTurnAmount) = 0;
        Toucher* circleToucher = nullptr;
        bool isTurning = false;
    };
    using Circles = OrvaloSerializedDictionary<std::string, Circle>;

    FIELD(Circles, circles);
    FIELD(std::vector<SceneObject*>, awake, asleep);
    FIELD(SoundGroup, flapSFX, snoreSFX);

    int _complaints = 0;

    void OnStart() override {
        for (auto& [name, circle] : circles) {
            circle.circleToucher = circle.circleTransform->Get<Toucher>();
            circle.circleToucher->onClick += [this, &circle] {
                flapSFX.Play();
                Complain(circle);
                Turn(*circles.Find("A"), circle.ATurnAmount);
                Turn(*circles.Find("B"), circle.BTurnAmount);
                Turn(*circles.Find("C"), circle.CTurnAmount);
            };
        }
    }

    // Who hung right already is woken again.
    void Complain(Circle& by) {
        struct { const char* name; int amount; } turned[] = {{"A", by.ATurnAmount}, {"B", by.BTurnAmount}, {"C", by.CTurnAmount}};
        for (auto& [name, amount] : turned) {
            Circle& bat = *circles.Find(name);
            if (amount == 0 || &bat == &by || RoundToInt(ClampAngle0360(bat.circleTransform->turn)) != 180) continue;
            Say(bat.circleTransform, _complaints++ % 2 ? "Not again!" : "Hey! I was just asleep!");
            return;
        }
    }

    Task<> Turn(Circle& circle, int amount) {
        while (circle.isTurning) co_await NextFrame();   // a quick second tap counts, too
        if (IsOver || !amount) co_return;
        circle.isTurning = true;
        co_await TurnBy(circle.circleTransform, float(amount), 0.4f);
        circle.isTurning = false;
        CheckIfLevelIsFinished();
    }

    void CheckIfLevelIsFinished() {
        for (auto& [name, circle] : circles)
            if (circle.isTurning || RoundToInt(ClampAngle0360(circle.circleTransform->turn)) != 180) return;
        for (auto& [name, circle] : circles) circle.circleToucher->isActive = false;
        for (size_t i = 0; i < awake.size(); ++i) ReplaceWith(awake[i], asleep[i]);
        snoreSFX.Play();
        Win(0);
    }
};
