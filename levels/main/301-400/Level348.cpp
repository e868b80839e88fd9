// A salad with meat in it that looks back. The bacon isn't it, and whoever is taken out had a lodger.
#include "game/play/Level.h"

class Level348 : public MainLevelBase {
    FIELD(Dragger*, _caterpillar2, _caterpillar3);
    FIELD(std::vector<Dragger*>, _vegetables);
    FIELD(SceneObject*, _bowl);
    FIELD(CharacterAnimController*, _guest, _cook);

    void OnStart() override {
        Hide(_caterpillar3);
        for (Dragger* one : _vegetables) one->onDragEnded += [this, one] { if (IsOut(one)) Answer(one, "poke"); };
        _caterpillar2->onDragEnded += [this] {
            if (!IsOut(_caterpillar2)) return;
            if (_caterpillar3->object->IsShown()) return Count();
            Show(_caterpillar3);
            Say(_caterpillar3, "He's gone? I'm not!");
        };
        _caterpillar3->onDragEnded += [this] { if (IsOut(_caterpillar3)) Count(); };
    }

    void Count() {
        for (Dragger* one : {_caterpillar2, _caterpillar3})
            if (IsOverBowl(one)) return Say(one, "Back again! It tastes best in here.");
        _guest->PlayAnim("happy");
        _cook->PlayAnim("relieved");
        Win(0.5f);
    }

    // What is let go over the bowl slides back into it.
    bool IsOut(Dragger* thing) {
        if (!IsOverBowl(thing)) return true;
        if (Distance(thing->object->WorldAt(), thing->InitialPosition) > 0.1f) thing->ResetPosition();
        return false;
    }

    bool IsOverBowl(Dragger* thing) const {
        Rect salad = DrawnInWorld(*_bowl);
        Vec2 at = thing->object->WorldAt();
        return at.x >= salad.min.x && at.x <= salad.max.x && at.y >= salad.min.y;
    }
};
