// Three cats on a wall, and a question that isn't about their legs.
#include "game/play/Level.h"

class Level375 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, _spokesCat);
    FIELD(std::vector<SceneObject*>, _cats);
    FIELD(SoundGroup, _purrSFX);

    void OnCreate() override {
        numberKeyboard->onSubmit += [this](int number) {
            if (number == 27 || number == 21) {      // there are countries where a cat has seven lives
                for (size_t i = 0; i < _cats.size(); ++i) JumpBy(_cats[i], {}, 0.5f, 2, 0.9f).SetDelay(0.15f * float(i));
                _purrSFX.Play();
                Say(_spokesCat, number == 27 ? "Nine, eighteen, twenty-seven!" : "Seven, fourteen, twenty-one!");
                Win(0);
                return;
            }
            Say(_spokesCat, number == 3 ? "One each? We aren't DOGS!" : number == 9 || number == 7 ? "EACH, please!" : "Count again. We've got time. Lots.");
            Fail(0);
        };
    }
};
