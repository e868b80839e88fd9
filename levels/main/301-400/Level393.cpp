// A lady sawn in half, and the feet beside her aren't hers. On the cross there is room for one thing, and for its other half.
// Who pushes the halves together elsewhere sees them go there by magic.
#include "game/play/Level.h"

class Level393 : public MainLevelBase {
    FIELD(Toucher*, ropes);
    FIELD(TriggerEmitter*, _crossTE);
    FIELD(Dragger*, headHalf, feetHalf);
    FIELD(SceneObject*, magician, trollFeet, wornFace, wholeFace, troll, ashamed, celebrated, whole);
    FIELD(SoundGroup, puffSFX);

    Dragger* _lastObject = nullptr;

    void OnStart() override {
        ropes->onRelease += [this] { Say(headHalf, "Closer! I can nearly feel my feet!"); };
        for (Dragger* half : {headHalf, feetHalf}) {
            half->onDragEnded += [this, half] {
                Vec2 gap = feetHalf->object->WorldAt() - headHalf->object->WorldAt();
                if (IsOver) return;
                if (std::abs(gap.y) < 1.2f && gap.x > -2.2f && gap.x < 0.8f) Join();     // one on top of the other is together, too
                else if (DrawnInWorld(*magician).Contains(DrawnInWorld(*half->object).Center())) Lay(half);  // he stands at the cross
                else if (Length(gap) < 2) Say(headHalf, "Closer! I can nearly feel my feet!");
            };
        }
        feetHalf->onDragEnded += [this] {
            if (!IsOver && feetHalf->WayFromHome() < 0.2f) Say(headHalf, "Hee hee! Don't tickle my feet!");
        };
        _crossTE->onTriggerEnter2D += [this](Collider& body) {
            if (!IsOver && (body.HasTag("Object") || body.HasTag("Object2"))) Lay(body.Get<Dragger>());
        };
    }

    void OnFrame() override {
        if (IsOver || (!headHalf->IsDragging && !feetHalf->IsDragging)) return;
        if (Distance(headHalf->object->WorldAt(), feetHalf->object->WorldAt()) <= 0.5f) Join();
    }

    // Somebody else has been in two halves all the time.
    Task<> FetchFeet() {
        co_await Seconds(1);
        Show(troll);
        co_await MoveBy(troll, {0, 1.1f}, 0.4f).SetEase(Ease::OutBack);
        Say(troll, "My feet! I've walked here without them!");
        co_await Seconds(1.7f);
        JumpBy(trollFeet, {3.5f, 0}, 0.4f, 5, 1.5f);         // they've got used to it
        Say(troll, "Hey! Wait for ME!");
    }

    void Join() {
        Lay(_lastObject == headHalf ? headHalf : feetHalf);
        Lay(_lastObject == headHalf ? feetHalf : headHalf);
    }

    void Lay(Dragger* thing) {
        if (!thing || thing == _lastObject) return;
        puffSFX.Play();
        Dragger* before = std::exchange(_lastObject, thing);
        thing->isActive = false;
        thing->CancelDrag(false);
        Tweens::Kill(thing);
        thing->object->SetWorldAt(_crossTE->object->WorldAt());
        if (before && before->object->tag == "Object2" && thing->object->tag == "Object2") {
            ReplaceWith(wornFace, wholeFace);
            ReplaceWith(ashamed, celebrated);
            Show(whole);
            Say(magician, "Ta-daa! As good as new. Nearly.");
            Win(4.6f);
            FetchFeet();
            return;
        }
        if (before && (before == headHalf || thing == headHalf) && (before->object == trollFeet || thing->object == trollFeet)) Answer(headHalf, "trollFeet");
        else Answer(magician, thing->object->name);
        if (!before) return;
        before->ResetPosition();
        before->isActive = true;
    }
};
