// Apples on three shelves full of fruit that looks like apples.
#include "game/play/Level.h"

class Level245 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, stages);
    FIELD(std::vector<Toucher*>, apples, otherFruits);
    FIELD(SceneObject*, bowl, pie, granny);
    FIELD(SoundGroup, popSFX);

    int _counter = 0;

    void OnCreate() override {
        for (Toucher* apple : apples) {
            apple->onPress += [this, apple] {
                apple->isActive = false;
                Fly(apple->object);
                popSFX.Play();
                Count();
            };
        }
        for (Toucher* fruit : otherFruits) fruit->onPress += [this] {
            if (!IsOver) Say(granny, "That's no apple, dear!");
            Fail(0);
        };
    }

    Task<> Fly(SceneObject* apple) {
        ScaleTo(apple, 0.5f, 0.25f);
        co_await JumpTo(apple, bowl->WorldAt() + Vec2{0, 0.2f}, 0.6f, 1, 0.3f);
        Hide(apple);
    }

    void Count() {
        switch (++_counter) {
            case 3: return ReplaceWith(stages[0], stages[1]);
            case 8: return ReplaceWith(stages[1], stages[2]);
            case 18:
                for (Toucher* fruit : otherFruits) fruit->isActive = false;
                WaitAndDo(0.35f, [this] { Show(pie); });
                Win(0.3f);
        }
    }
};
