// An elephant, a mountain, and something very big that is very far away.
#include "game/play/Level.h"

class Level415 : public LevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Toucher*, _sun);
    FIELD(std::vector<Toucher*>, _objects);
    FIELD(SoundGroup, hmmSFX, giggleSFX);

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level117_mirsa_thinking");
        hmmSFX.Play();
        _sun->onPress += [this] {
            if (IsOver) return;
            _mirsaAnimController->PlayStandardAnim("level117_mirsa_happy");
            Say(_sun, "A million earths fit into me!");
            Win(0);
            giggleSFX.Play();
        };
        constexpr std::array WORDS{"Thank you! But I'm only near.", "I know something taller.", "I'm only loud.", "You're very kind. No."};
        for (size_t i = 0; i < _objects.size(); ++i) {
            _objects[i]->onPress += [=, this] {
                if (IsOver) return;
                Say(_objects[i], WORDS[i % WORDS.size()]);
                Fail(0);
            };
        }
    }
};
