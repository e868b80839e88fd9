// Mother and child slide over the ice in opposite directions. A penguin stops one of them, where he is told to stand.
#include "levels/main/101-200/SlidingGrid.h"

class Level121 : public SlidingGrid {
    FIELD(Dragger*, _rock);
    FIELD(Swiper*, _girl);                       // the whole rink takes the swipes
    FIELD(TriggerEmitter*, _mother);
    FIELD(SoundGroup, popSFX);

    int _rockPos = 12, _girlPos = 0, _motherPos = 11;
    bool isMoving = false, isMomMoving = false;
    int _slidesSoFar = 0;
    bool _wasHit = false, _wasCarried = false;   // the penguin
    float _tilted = 0;                           // for how long
    std::vector<Tween> _slides;

    void OnStart() override {
        _rock->onDragEnded += [this] {
            int before = _rockPos;
            _rock->isActive = false;
            _rockPos = Settle(_rock->object, {_girlPos, _motherPos});
            _rock->isActive = true;
            if (_rockPos == before || _rockPos < 0) return Answer(_rock, "poke");
            _wasCarried = true;
            popSFX.Play();
        };
        _mother->OnEnter("Player", [this] {
            if (IsOver) return;
            for (Tween& slide : _slides) slide.Kill();
            Dance();
        });
        TakeSwipes(_girl);
    }

    // Ice slopes with the phone: the child slides down it. Shaking is no slope.
    void OnFrame() override {
        SlidingGrid::OnFrame();
        float lean = Input::Acceleration().x;
        if (std::abs(lean) < 0.3f) _tilted = 0;
        if (IsOver || IsSliding() || _rock->IsDragging || std::abs(lean) < 0.3f) return;
        float before = std::exchange(_tilted, _tilted + Time::delta);
        if (before < 0.3f && _tilted >= 0.3f) Slide({lean > 0 ? 1.0f : -1.0f, 0});
    }

    bool AreNeighbours() const {
        Cell girl = ToVec(_girlPos), mother = ToVec(_motherPos);
        return std::abs(girl.x - mother.x) + std::abs(girl.y - mother.y) == 1;
    }

    bool IsSliding() const override { return isMoving || isMomMoving; }
    void Slide(Vec2 way) override {
        if (Next(_girlPos, way, _rockPos) < 0 && Next(_motherPos, way * -1, _rockPos) < 0) Say(_mother, "Help! I always slide the other way!");
        isMoving = isMomMoving = true;           // both, also when only one gets away
        Slide(object->scene->Find("_girl"), _girlPos, isMoving, way);
        Slide(_mother->object, _motherPos, isMomMoving, way * -1);
    }

    void Comment() {
        if (++_slidesSoFar == 1) Say(_mother, "Help! I always slide the other way!");
        else if (std::exchange(_wasHit, false)) Say(_rock, _slidesSoFar % 2 == 0 ? "Oof! … Always a pleasure." : "Ouch! … Don't mention it.");
        else if (_slidesSoFar % 3 == 0 && !_wasCarried) Say(_rock, "Carry me! I could stand in somebody's way.");
    }

    // Whoever was in the way may join in.
    Task<> Dance() {
        Win(4.6f);
        Say(_mother, "There you are! … Wheee!");
        _rock->isActive = false;
        SceneObject* dancers[] = {object->scene->Find("_girl"), _mother->object, _rock->object};
        for (int i = 0; i < 3; ++i) {
            if (i == 2) co_await Seconds(0.9f);
            JumpTo(dancers[i], {0.95f * float(i - 1), 0.1f}, 0.5f, 1, 0.5f);
            TiltTo(dancers[i], {0, 360.0f * float(4 - i)}, 2.6f - 0.45f * float(i)).SetEase(Ease::OutSine);
        }
        Say(_rock, "Me, too! Me, too!");
        co_await Seconds(1.3f);
        for (int i = 0; i < 2; ++i) MoveTo(dancers[i], {i == 0 ? -0.33f : 0.33f, 0.1f}, 0.3f);
        co_await JumpTo(_rock, {0, 0.85f}, 0.5f, 1, 0.4f);
        co_await Seconds(0.8f);                  // and away they slide, in one heap
        for (SceneObject* dancer : dancers) MoveBy(dancer, {6, 0}, 1.2f).SetEase(Ease::InQuad);
        co_await Seconds(1.3f);
        for (SceneObject* dancer : dancers) {    // once round the pole
            dancer->at.x -= 12;
            MoveBy(dancer, {6, 0}, 1.2f).SetEase(Ease::OutQuad);
        }
    }

    Task<> Slide(SceneObject* who, int& cell, bool& isSliding, Vec2 way) {
        _rock->isActive = false;
        isSliding = true;
        if (Next(cell, way, _rockPos) < 0) Juice::Shake(who);
        for (int next; !IsOver && (next = Next(cell, way, _rockPos)) >= 0;) {
            cell = next;
            _slides.push_back(MoveTo(who, _positions[size_t(cell)]->WorldAt(), 0.35f).SetEase(Ease::Linear));
            co_await _slides.back();
        }
        isSliding = false;
        if (!IsOver && Next(cell, way, _rockPos) != Next(cell, way, -1)) {
            Juice::Shake(_rock);
            _wasHit = true;
        }
        if (IsSliding()) co_return;
        _rock->isActive = true;
        if (!IsOver) AreNeighbours() ? void(Dance()) : Comment();
        GoOn();
    }
};
