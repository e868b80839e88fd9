// A board of four by four cells on which things slide until something stops them, and a stop that the finger puts where it
// is needed.
#pragma once
#include "game/play/Level.h"

class SlidingGrid : public MainLevelBase {
protected:
    FIELD(std::vector<SceneObject*>, _positions);    // 16 cells, row by row
    static constexpr int SIZE = 4;
    virtual bool IsSliding() const = 0;
    virtual void Slide(Vec2 way) = 0;            // calls GoOn when all stand again

    // A finger swipes, or draws a longer way with bends. What comes while something slides is kept for later.
    void TakeSwipes(Swiper* board) {
        _board = board;
        constexpr Vec2 WAYS[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
        for (size_t i = 0; i < 4; ++i) board->swipeOptions[i].onSwiped += [this, way = WAYS[i]] {
            if (_board->IsEventSent) return;         // OnFrame follows the rest of the way
            _bend = Input::At();
            Want(way);
        };
    }
    void OnFrame() override {
        Vec2 way = Input::At() - _bend;
        if (!_board->IsEventSent || Length(way) < 0.6f) return;
        _bend = Input::At();
        Vec2 next = std::abs(way.x) > std::abs(way.y) ? Vec2{way.x > 0 ? 1.0f : -1.0f, 0} : Vec2{0, way.y > 0 ? 1.0f : -1.0f};
        if (next != _last) Want(next);
    }
    void GoOn() {
        while (!_isStarting && !IsSliding() && !IsOver && !_wanted.empty()) {
            Vec2 way = _wanted.front();
            _wanted.erase(_wanted.begin());
            _isStarting = true;                  // who can't move calls back at once
            Slide(way);
            _isStarting = false;
        }
    }

    struct Cell { int x, y; };
    static Cell ToVec(int cell) { return {cell % SIZE, cell / SIZE}; }
    static int ToInt(Cell cell) { return cell.x + cell.y * SIZE; }

    // The next cell in a direction; -1 at the edge, or where the stop lies.
    static int Next(int cell, Vec2 way, int stop) {
        Cell next = ToVec(cell);
        next.x += int(way.x);
        next.y -= int(way.y);
        if (next.x < 0 || next.x >= SIZE || next.y < 0 || next.y >= SIZE) return -1;
        return ToInt(next) == stop ? -1 : ToInt(next);
    }

    // Puts a dragged thing into the nearest cell that is free, and tells which; -1 when it was put beside the board.
    int Settle(SceneObject* thing, std::initializer_list<int> taken) const {
        int nearest = -1;
        float distance = 1000;
        for (int i = 0; i < int(_positions.size()); ++i) {
            float here = Distance(thing->WorldAt(), _positions[size_t(i)]->WorldAt());
            if (here >= distance || std::find(taken.begin(), taken.end(), i) != taken.end()) continue;
            distance = here;
            nearest = i;
        }
        if (distance > 1.2f) return -1;
        thing->SetWorldAt(_positions[size_t(nearest)]->WorldAt());
        return nearest;
    }

private:
    void Want(Vec2 way) {
        _last = way;
        if (_wanted.empty() || _wanted.back() != way) _wanted.push_back(way);
        GoOn();
    }

    Swiper* _board = nullptr;
    bool _isStarting = false;
    std::vector<Vec2> _wanted;
    Vec2 _last, _bend;
};
