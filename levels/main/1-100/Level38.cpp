// A sum without its signs. A battery has a plus and a minus.
#include "game/play/Level.h"

class Level38 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, numbers);
    FIELD(Snapper*, plusSnapper, minusSnapper);
    FIELD(Text*, resultText);
    FIELD(SoundGroup, plopSFX);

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
                Win(0);
            };
    }
};
