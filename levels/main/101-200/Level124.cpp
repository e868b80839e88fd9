// A paint roller slides over the floor until something stops it: the wall, or the bucket.
#include "levels/main/101-200/SlidingGrid.h"

class Level124 : public SlidingGrid {
    FIELD(Dragger*, _paint);
    FIELD(Swiper*, _brush);                      // the whole floor takes the swipes
    FIELD(SceneObject*, brush);
    FIELD(SoundGroup, paintingSFX, popSFX);

    int _cnt = 0, _paintPos = -1, _brushPos = 3;
    bool isMoving = false;
    Vec2 _next;

    void OnStart() override {
        _paint->onDragEnded += [this] {
            _paint->isActive = false;
            _paintPos = Settle(_paint->object, {_brushPos});
            _paint->isActive = true;
            popSFX.Play();
        };
        constexpr Vec2 WAYS[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
        for (size_t i = 0; i < 4; ++i) _brush->swipeOptions[i].onSwiped += [this, way = WAYS[i]] {
            _next = way;                         // kept for later while it rolls
            if (!isMoving && !IsOver) Roll();
        };
    }

    Task<> Roll() {
        Vec2 way = std::exchange(_next, {});
        _paint->isActive = false;
        isMoving = true;
        for (int next; !IsOver && (next = Next(_brushPos, way, _paintPos)) >= 0;) {
            _brushPos = next;
            SceneObject* mark = _positions[size_t(next)]->Part(0);
            if (!mark->IsShown()) paintingSFX.Play();
            co_await MoveTo(brush, _positions[size_t(next)]->WorldAt(), 0.35f).SetEase(Ease::Linear);
            if (mark->IsShown()) continue;
            Show(mark);
            if (++_cnt == int(_positions.size()) - 1) Win(0);
        }
        isMoving = false;
        _paint->isActive = true;
        if (_next != Vec2{} && !IsOver) Roll();
    }
};
