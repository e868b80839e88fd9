// A paint roller slides over the floor until something stops it: the wall, or the bucket. A full bucket doesn't like that, and
// the third knock paints everything at once.
#include "levels/main/101-200/SlidingGrid.h"

class Level124 : public SlidingGrid {
    FIELD(Dragger*, _paint);
    FIELD(Swiper*, _brush);                      // the whole floor takes the swipes
    FIELD(SceneObject*, brush, painter);
    FIELD(std::vector<SceneObject*>, steps);
    FIELD(SoundGroup, paintingSFX, popSFX);

    int _idle = 0, _knocks = 0, _paintPos = -1, _brushPos = 3;
    bool isMoving = false;
    Vec2 _paintFrom;

    void OnStart() override {
        _paint->GetOrAdd<ShakeDetector>()->onShake += [this] { TipOver(); };
        _paint->onDragStarted += [this] { _paintFrom = _paint->object->WorldAt(); };
        _paint->onDragEnded += [this] {
            if (IsOver) return;
            if (Distance(_paint->object->WorldAt(), _paintFrom) < 0.1f) {  // only poked: a finger can knock, too
                if (_paintPos < 0) Answer(_paint, "poke");
                else Knock({1, 0});
                return;
            }
            _paintPos = Settle(_paint->object, {_brushPos});
            popSFX.Play();
            if (SceneObject* tile = _paintPos < 0 ? nullptr : _positions[size_t(_paintPos)]; tile && !tile->Part(0)->IsShown()) Answer(tile, "poke");
        };
        painter->Get<Dragger>()->onDragEnded += [this] {  // he is no stopper
            if (!IsOver && painter->WorldAt().y > -2.2f) Say(_paint, "I can stop the roller.");
        };
        TakeSwipes(_brush);
    }

    void OnFrame() override {
        SlidingGrid::OnFrame();
        if (Input::orientation != Orientation::Upright) TipOver();
    }

    void TipOver() {                             // on the floor it can be emptied with the phone, too
        if (!IsOver && _paintPos >= 0 && !_paint->IsDragging) Spill({1, 0});
    }

    auto Dry() const {
        return std::ranges::count_if(_positions, [](SceneObject* tile) { return !tile->Part(0)->IsShown(); });
    }

    int Stop() const { return _paint->IsDragging ? -1 : _paintPos; }
    bool IsSliding() const override { return isMoving; }
    void Slide(Vec2 way) override { Roll(way); }

    Task<> Roll(Vec2 way) {
        isMoving = true;
        auto before = Dry();
        if (Next(_brushPos, way, Stop()) < 0) Juice::Shake(brush);
        for (int next; !IsOver && (next = Next(_brushPos, way, Stop())) >= 0;) {
            _brushPos = next;
            SceneObject* mark = _positions[size_t(next)]->Part(0);
            if (!mark->IsShown()) paintingSFX.Play();
            co_await MoveTo(brush, _positions[size_t(next)]->WorldAt(), 0.35f).SetEase(Ease::Linear);
            if (mark->IsShown()) continue;
            Show(mark);
            if (Dry() == 0) Admire();
            else if (Dry() == 1) Say(painter, "One more! I can't look!");
        }
        isMoving = false;
        if (IsOver) co_return;
        bool isKnock = Next(_brushPos, way, -1) >= 0;
        if (isKnock) Knock(way);
        _idle = Dry() == before && !isKnock ? _idle + 1 : 0;
        if (_idle == 2 && !IsOver) Say(painter, "It never stops in the middle!");
        GoOn();
    }

    void Knock(Vec2 way) {
        popSFX.Play();
        if (++_knocks == 3) {
            Spill(way);
            return;
        }
        TurnBy(_paint, way.x > 0 ? -15.0f * float(_knocks) : 15.0f * float(_knocks), 0.15f).SetLoops(2, Loop::Yoyo);
        Say(_paint, _knocks == 1 ? "Clonk! Careful, I'm full!" : "Clonk! Once more, and I …");
    }

    // That is a way to do it, too.
    Task<> Spill(Vec2 way) {
        Win(4.4f);
        _paint->isActive = false;
        Say(painter, "Nooo! … Oh. Done!");
        co_await TurnTo(_paint, way.x > 0 ? -100.0f : 100.0f, 0.3f).SetEase(Ease::InSine);
        paintingSFX.Play();
        std::vector<SceneObject*> tiles = _positions;
        std::ranges::sort(tiles, {}, [this](SceneObject* tile) { return Distance(tile->WorldAt(), _paint->object->WorldAt()); });
        for (SceneObject* tile : tiles) {
            SceneObject* mark = tile->Part(0);
            if (mark->IsShown()) continue;
            Show(mark);
            ScaleTo(mark, 0.2f, 0.3f).From();
            co_await Seconds(0.1f);
        }
        Admire();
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
