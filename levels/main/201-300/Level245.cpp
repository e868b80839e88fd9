// Apples on three shelves full of fruit that looks like apples.
#include "game/play/Level.h"

class Level245 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, stages);
    FIELD(std::vector<Toucher*>, apples, otherFruits);
    FIELD(SoundGroup, popSFX);

    int _counter = 0;

    void OnCreate() override {
        for (Toucher* apple : apples) {
            apple->onPress += [this, apple] {
                Hide(apple);
                popSFX.Play();
                Count();
            };
        }
        for (Toucher* fruit : otherFruits) fruit->onPress += [this] { Fail(0); };
    }

    void Count() {
        switch (++_counter) {
            case 3: return ReplaceWith(stages[0], stages[1]);
            case 8: return ReplaceWith(stages[1], stages[2]);
            case 18:
                for (Toucher* fruit : otherFruits) fruit->isActive = false;
                Win(0);
        }
    }
};
