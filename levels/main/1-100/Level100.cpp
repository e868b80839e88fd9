// Six balloons with letters. In the right order they say what the player deserves.
#include "game/play/Level.h"

class Level100 : public MainLevelBase {
    FIELD(PictureName, on);
    FIELD(std::vector<int>, order) = {0, 5, 4, 1, 2, 3};
    FIELD(std::vector<Toucher*>, buttons);
    FIELD(SceneObject*, mirsa);
    FIELD(SoundGroup, plopSFX);

    int _count = 0;

    void OnCreate() override {
        for (int i = 0; i < int(buttons.size()); ++i) {
            Toucher* button = buttons[size_t(i)];
            button->onClick += [this, i, button] {
                if (order[size_t(_count)] != i) {
                    Say(mirsa, _count == 0 ? "It's one word! How does it begin?" : "So close! What comes next?");
                    Fail(0);
                    return;
                }
                ++_count;
                button->Get<Picture>()->Become(on);
                button->isActive = false;
                plopSFX.Play();
                if (_count == int(order.size())) Win(0);
            };
        }
    }
};
