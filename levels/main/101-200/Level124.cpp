// A paint roller slides over the floor until something stops it: the wall, or the bucket.
#include "levels/main/101-200/SlidingGrid.h"

class Level124 : public SlidingGrid {
    FIELD(Dragger*, _paint);
    FIELD(Swiper*, _brush);                      // the whole floor takes the swipes
    FIELD(SceneObject*, brush, painter);
    FIELD(std::vector<SceneObject*>, steps);
    FIELD(SoundGroup, paintingSFX, popSFX);

    int _cnt = 0, _idle = 0, _paintPos = -1, _brushPos = 3;
    bool isMoving = false;

    void OnStart() override {
        _paint->onDragEnded += [this] {
            _paint->isActive = false;
            _paintPos = Settle(_paint->object, {_brushPos});
            _paint->isActive = true;
            popSFX.Play();
        };
        TakeSwipes(_brush);
    }

    bool IsSliding() const override { return isMoving; }
    void Slide(Vec2 way) override { Roll(way); }

    Task<> Roll(Vec2 way) {
        _paint->isActive = false;
        isMoving = true;
        int before = _cnt;
        if (Next(_brushPos, way, _paintPos) < 0) {
            Juice::Shake(brush);
            if (Next(_brushPos, way, -1) >= 0) Say(_paint, "Clonk! Not through me.");
        }
        for (int next; !IsOver && (next = Next(_brushPos, way, _paintPos)) >= 0;) {
            _brushPos = next;
            SceneObject* mark = _positions[size_t(next)]->Part(0);
            if (!mark->IsShown()) paintingSFX.Play();
            co_await MoveTo(brush, _positions[size_t(next)]->WorldAt(), 0.35f).SetEase(Ease::Linear);
            if (mark->IsShown()) continue;
            Show(mark);
            if (++_cnt == int(_positions.size()) - 1) Admire();
            else if (_cnt == 6) Say(painter, "Blue is the new floor!");
            else if (_cnt == int(_positions.size()) - 2) Say(painter, "One more! I can't look!");
        }
        isMoving = false;
        _paint->isActive = true;
        _idle = _cnt == before ? _idle + 1 : 0;
        if (_idle == 2 && !IsOver) Say(painter, "It never stops in the middle!");
        GoOn();
    }

    // He has to have a closer look, over the wet paint.
    Task<> Admire() {
        Win(2);
        for (SceneObject* step : steps) {
            co_await MoveTo(painter, step->WorldAt(), 0.3f).SetEase(Ease::Linear);
            Show(step);
        }
        Say(painter, "Perfect! Not one spot … oh.");
    }
};
