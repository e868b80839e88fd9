// Somebody has eaten from the chocolate. The grooves still tell how much there was.
#include "game/play/Level.h"

class Level130 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SceneObject*, tarvo);
    FIELD(std::vector<SceneObject*>, pieces);
    FIELD(SoundGroup, eatSFX);

    void OnStart() override {
        _keyboard->onSubmit += [this](int number) {
            if (number == 32) {
                GoOnEating();
                Win(1.6f);
                return;
            }
            Say(tarvo, number == 16 ? "That's what it HAS. It had more." : "Are you counting my teeth?");
            Fail(0);
        };
    }

    Task<> GoOnEating() {
        Say(tarvo, "Right! Now, burp, count again.");
        eatSFX.Play();
        while (pieces.size() > 3) {
            Hide(pieces.back());
            pieces.pop_back();
            co_await Seconds(0.1f);
        }
    }
};
