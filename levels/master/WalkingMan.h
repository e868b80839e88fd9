// A man on a strip of rooms, who walks after whoever looks at them and carries things along.
#pragma once
#include "game/play/Level.h"

class WalkingMan : public MainLevelBase {
protected:
    FIELD(SceneObject*, human);              // drawn looking to the right
    FIELD(SoundGroup, stepsSFX);
    Tween _walk, _wobble;

    // He belongs to the place that he goes to, and so to its room. Ends when he is there.
    Tween Walk(SceneObject* spot) {
        _wobble.Kill();
        _walk.Kill();
        human->scale.x = human->WorldAt().x > spot->WorldAt().x ? -1 : 1;
        human->SetParent(spot);
        human->turn = 0;
        stepsSFX.Play();
        _wobble = Sequence().Append(TurnTo(human, 5, 0.1f)).Append(TurnTo(human, -5, 0.1f)).SetLoops(FOREVER);
        return _walk = MoveLocalTo(human, {}, 0.7f).SetEase(Ease::Linear).OnComplete([this] {
            _wobble.Kill();
            human->turn = 0;
        });
    }

    // Hangs a thing on another one, upright, also when that one is mirrored like a man who looks to the left.
    static void Hang(Thing thing, Thing on) {
        Vec2 place = thing->WorldAt();
        thing->SetParent(on, false);
        thing->SetWorldAt(place);
        thing->turn = 0;
    }
};
