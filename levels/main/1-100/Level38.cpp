// A sum without its signs. A battery has a plus and a minus.
#include "game/play/Level.h"

class Level38 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, numbers);
    FIELD(Snapper*, plusSnapper, minusSnapper);
    FIELD(Text*, resultText);
    FIELD(SceneObject*, robot, battery);
    FIELD(SoundGroup, plopSFX, eatSFX);

    int _counter = 0;

    void OnCreate() override {
        for (Toucher* number : numbers) number->onClick += [=, this] {
                Say(number, "Not me! Look between us!");
                Fail(0);
            };
        for (Snapper* sign : {plusSnapper, minusSnapper})
            sign->onSnapped += [this](TriggerEmitter*) {
                plopSFX.Play();
                if (++_counter != 2) return;
                Show(resultText);
                FadeTo(resultText, 0, 0.5f).From();
                Win(2.5f);
                Lunch();
            };
    }

    // Without its plus and minus it works the wrong way round.
    Task<> Lunch() {
        co_await Seconds(0.4f);
        co_await Together(MoveTo(battery, robot->WorldAt(), 0.5f), ScaleTo(battery, 0, 0.5f));
        eatSFX.Play();
        Say(robot, "Help! I'm going backwards!");
        JumpBy(robot, {-4, 0}, 0.2f, 6, 2);
    }
};
