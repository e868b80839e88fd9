// A boy who doesn't look where he goes, two holes, and one stone.
#include "game/play/Level.h"

// Walks a boy past two holes while the player slides a single stone between their heights. Walk()
// is one coroutine held in seq, and it reaches Win() by itself if nothing stops it. Meanwhile the
// two trigger points call Cross(), which lets him pass if the stone is level with that hole, and
// otherwise cancels seq and fails the level. The stone therefore has to serve the first hole and
// then be moved to the second in time.
class Level257 : public MainLevelBase {
    FIELD(SceneObject*, _kid, screen, worm, firstGapFillPoint, secondGapFillPoint);
    FIELD(Dragger*, _redRoad);
    FIELD(TriggerEmitter*, _firstPoint, _secondPoint);
    FIELD(std::vector<SceneObject*>, _kidPath);
    FIELD(SoundGroup, _fallSFX, _bumpSFX);
    FIELD(float, slope) = 33.7f;
    FIELD(float, sensitivityAmount) = 0.25f;     // so far beside the hole it still carries him

    Task<> seq;
    float _takenFrom = 0;

    void OnCreate() override {
        seq = Walk();
        screen->Get<Dragger>()->onDragStarted += [this] { if (!IsOver) Say(_kid, "Oh! There's a sky up there!"); };
        // Kept so that the end of the drag can tell a tap from a push, and a push up from a push
        // down.
        _redRoad->onDragStarted += [this] { _takenFrom = _redRoad->object->WorldAt().y; };
        _redRoad->onDragEnded += [this] {        // a short push, too, sends it to the other hole
            float first = firstGapFillPoint->WorldAt().y, second = secondGapFillPoint->WorldAt().y;
            float way = _redRoad->object->WorldAt().y - _takenFrom;
            bool isTapped = std::abs(way) < 0.3f, hasCrossed = _kid->WorldAt().x > 0.5f;
            if (isTapped && !hasCrossed) Answer(_redRoad, "poke");
            // A push goes by its direction, a tap by where the stone lay and how far the boy is.
            // With the holes at 1 and -2 the middle is -0.5: a tapped stone at 1 stays at the
            // first hole, but goes to the second once he is past x = 0.5.
            bool isFirst = isTapped ? !hasCrossed && _takenFrom > (first + second) / 2 : way > 0;
            MoveToY(_redRoad, isFirst ? first : second, 0.15f);
        };
        for (SceneObject* gap : {firstGapFillPoint, secondGapFillPoint})  // a tap calls the stone there
            gap->Get<Toucher>()->onClick += [this, gap] { MoveToY(_redRoad, gap->WorldAt().y, 0.15f); };
        _firstPoint->OnStay("CustomTag1", [this] { Cross(_firstPoint, firstGapFillPoint); });
        _secondPoint->OnStay("CustomTag1", [this] { Cross(_secondPoint, secondGapFillPoint); });
    }

    void OnFrame() override {                    // below, the way is steep
        float first = firstGapFillPoint->WorldAt().y, second = secondGapFillPoint->WorldAt().y;
        // Level at the first hole, the full slope at the second, and half of it, 16.85 degrees,
        // midway. The two heights must differ, as their distance is the divisor.
        _redRoad->object->turn = slope * (first - _redRoad->object->WorldAt().y) / (first - second);
    }

    Task<> Walk() {
        co_await MoveTo(_kid, _kidPath[0]->WorldAt(), 6).SetEase(Ease::Linear);
        _kid->scale.x = -0.5f;
        // Decided once, as this leg begins; moving the stone later doesn't change his pace.
        bool isFilled = _redRoad->object->WorldAt().y < _secondPoint->object->WorldAt().y;
        co_await MoveTo(_kid, _kidPath[1]->WorldAt(), isFilled ? 2.5f : 4).SetEase(Ease::Linear);
        _kid->scale.x = 0.5f;
        co_await MoveTo(_kid, _kidPath[2]->WorldAt(), 1.4f).SetEase(Ease::Linear);
        _bumpSFX.Play();
        MoveBy(_kid, {-0.25f, 0}, 0.2f);
        Say(_kid, "Ouch! Who has put a door here?");
        Win(3.2f);
        screen->SetParent(object);
        ScaleTo(screen, 0.95f, 1);
        co_await JumpTo(screen, worm->WorldAt() + Vec2{-0.45f, 0.1f}, 0.5f, 1, 1);
        worm->Get<TweenAnimation>()->Kill();
        Say(worm, "Wait, I'm on level 10!");
    }

    void Cross(TriggerEmitter* point, SceneObject* filled) {
        // Asked for as long as he touches the point, so a stone pulled away under him counts, too.
        // For a hole at height 1, a stone at 1.2 carries him and one at 1.3 doesn't.
        if (IsOver || std::abs(_redRoad->object->WorldAt().y - filled->WorldAt().y) < sensitivityAmount) return;
        point->isActive = false;
        // Otherwise Walk() would go on to its next legs, and to Win(), while he falls.
        seq.Cancel();
        _kid->Get<SortingGroup>()->order = 1;
        MoveToY(_kid, -5, 1);
        _fallSFX.Play();
        if (point == _firstPoint) MoveToY(_redRoad, -5, 0.7f).SetDelay(0.3f);   // he lands on it, and takes it along
        Say(worm, "And another one with a phone!");
        Fail(0);
    }
};
