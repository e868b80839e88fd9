// A salad with meat in it that looks back. The bacon isn't it, and whoever is taken out had a lodger.
#include "game/play/Level.h"

class Level348 : public MainLevelBase {
    FIELD(Dragger*, _caterpillar2, _caterpillar3, fork);
    FIELD(std::vector<Dragger*>, _vegetables);
    FIELD(SceneObject*, _bowl, window, ownPlate, proof);
    FIELD(SoundGroup, serveSFX);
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
        fork->onDrag += [this] {                 // whoever is picked up with it
            for (Dragger* one : {_caterpillar2, _caterpillar3})
                if (one->object->IsShown() && IsOverBowl(one) && Distance(fork->object->WorldAt(), one->object->WorldAt()) < 0.3f)
                    return Input::SlideTo(*one->object, Input::Touches()[0]);
        };
        _caterpillar3->onDragEnded += [this] { if (IsOut(_caterpillar3)) Count(); };
    }

    void Count() {
        for (Dragger* one : {_caterpillar2, _caterpillar3})
            if (IsOverBowl(one)) return Say(one, "Back again! It tastes best in here.");
        Serve();
    }

    // They are guests, too, and get a plate of their own.
    Task<> Serve() {
        for (Dragger* one : {_caterpillar2, _caterpillar3}) one->isActive = false;
        _guest->PlayAnim("happy");
        _cook->PlayAnim("relieved");
        Win(2);
        co_await Seconds(0.3f);
        Show(ownPlate);
        Show(proof);                             // it was a beetroot all along
        serveSFX.Play();
        co_await ScaleTo(ownPlate, 1, 0.3f).SetEase(Ease::OutBack);
        Vec2 plate = ownPlate->WorldAt();
        for (Dragger* one : {_caterpillar2, _caterpillar3}) {
            one->Get<Picture>()->order = 8;
            JumpTo(one, plate + Vec2{one == _caterpillar2 ? -0.5f : 0.5f, 0.35f}, 0.7f, 1, 0.5f);
        }
        co_await Seconds(0.5f);
        Say(_caterpillar2, "Waiter! There's a human at the next table!");
    }

    // What is let go over the bowl slides back into it. The window sill is as good as the table.
    bool IsOut(Dragger* thing) {
        thing->letGo = IsAtWindow(thing) ? WhenLetGo::Stay : WhenLetGo::Fall;
        if (!IsOverBowl(thing)) return true;
        if (thing->WayFromHome() > 0.1f) {
            thing->ResetPosition();
            Say(thing, "Plop! Back in the salad.");
        }
        return false;
    }

    bool IsAtWindow(Dragger* thing) const { return Distance(thing->object->WorldAt(), window->WorldAt()) < 1.3f; }

    bool IsOverBowl(Dragger* thing) const {
        if (IsAtWindow(thing)) return false;
        Rect salad = DrawnInWorld(*_bowl);
        Vec2 at = thing->object->WorldAt();
        constexpr float RIM = 0.35f;             // whoever hangs over it that far is out
        return at.x >= salad.min.x + RIM && at.x <= salad.max.x - RIM && at.y >= salad.min.y;
    }
};
