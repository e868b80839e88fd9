// A salad with meat in it that looks back. Whoever is taken out had a lodger.
#include "game/play/Level.h"

class Level348 : public LevelBase {
    FIELD(Dragger*, _caterpillar2, _caterpillar3);
    FIELD(SceneObject*, _bowl);
    FIELD(CharacterAnimController*, _guest, _cook);

    void OnStart() override {
        Hide(_caterpillar3);
        _caterpillar2->onDragEnded += [this] {
            if (!IsOut(_caterpillar2) || _caterpillar3->object->IsShown()) return;
            Show(_caterpillar3);
            Say(_caterpillar3, "Is the flat free now?");
        };
        _caterpillar3->onDragEnded += [this] {
            if (!IsOut(_caterpillar3)) return;
            _guest->PlayAnim("happy");
            _cook->PlayAnim("relieved");
            Win(0.5f);
        };
    }

    // Who is let go over the bowl has only moved house.
    bool IsOut(Dragger* lodger) {
        Rect salad = DrawnInWorld(*_bowl);
        Vec2 at = lodger->object->WorldAt();
        if (at.x < salad.min.x || at.x > salad.max.x || at.y < salad.min.y) return true;
        lodger->ResetPosition();
        return false;
    }
};
