// Mother and child slide over the ice in opposite directions. A rock stops one of them at the right place.
#include "levels/main/101-200/SlidingGrid.h"

class Level121 : public SlidingGrid {
    FIELD(Dragger*, _rock);
    FIELD(Swiper*, _girl);                       // the whole rink takes the swipes
    FIELD(TriggerEmitter*, _mother);
    FIELD(SoundGroup, popSFX);

    int _rockPos = 12, _girlPos = 0, _motherPos = 11;
    bool isMoving = false, isMomMoving = false, _hasWondered = false;
    std::vector<Tween> _slides;

    void OnStart() override {
        _rock->onDragEnded += [this] {
            _rock->isActive = false;
            _rockPos = Settle(_rock->object, {_girlPos, _motherPos});
            _rock->isActive = true;
            popSFX.Play();
        };
        _mother->OnEnter("Player", [this] {
            for (Tween& slide : _slides) slide.Kill();
            Say(_mother, "There you are! … Wheee!");
            Win(2);
            SceneObject* girl = object->scene->Find("_girl");        // they go on together, round and round
            girl->SetParent(_mother->object);
            MoveLocalTo(girl, {-0.5f, 0}, 0.2f);
            MoveTo(_mother, _positions[5]->WorldAt(), 1.8f).SetEase(Ease::OutSine);
            TurnBy(_mother, 900, 1.8f).SetEase(Ease::OutSine);
        });
        TakeSwipes(_girl);
    }

    bool IsSliding() const override { return isMoving || isMomMoving; }
    void Slide(Vec2 way) override {
        Slide(object->scene->Find("_girl"), _girlPos, isMoving, way);
        Slide(_mother->object, _motherPos, isMomMoving, way * -1);
        if (!std::exchange(_hasWondered, true)) Say(_mother, "Help! I always slide the other way!");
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
        if (IsSliding()) co_return;
        _rock->isActive = true;
        GoOn();
    }
};
