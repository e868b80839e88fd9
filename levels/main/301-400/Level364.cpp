// Where everything has corners, circles are a shock. The last one is the mouth of who sees them.
#include "game/play/Level.h"

class Level364 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, circleTouchers);
    FIELD(SceneObject*, calmMan, shockedMan, bubbles);
    FIELD(SoundGroup, foundSFX, gaspSFX);

    int foundAmount = 0;

    void OnCreate() override {
        for (auto* circle : circleTouchers) {
            circle->object->Get<Picture>()->SetEnabled(false);
            circle->onClick += [this, circle] { Find(circle); };
        }
    }

    void Find(Toucher* circle) {
        circle->isActive = false;
        circle->object->Get<Picture>()->SetEnabled(true);
        foundSFX.Play();
        int left = int(circleTouchers.size()) - ++foundAmount;
        if (left == 0) {
            Win(2.8f);
            Show(bubbles);                       // that's what comes of it
            Answer(shockedMan, "poke");
        }
        if (left != 1) return;
        ReplaceWith(calmMan, shockedMan);
        JumpBy(shockedMan, {}, 0.3f, 1, 0.4f);
        gaspSFX.Play();
    }
};
