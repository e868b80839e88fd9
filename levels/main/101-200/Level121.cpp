// Mother and child slide over the ice in opposite directions. A rock stops one of them at the right place.
#include "levels/main/101-200/SlidingGrid.h"

class Level121 : public SlidingGrid {
    FIELD(Dragger*, _rock);
    FIELD(Swiper*, _girl);                       // the whole rink takes the swipes
    FIELD(TriggerEmitter*, _mother);
    FIELD(SoundGroup, popSFX);

    int _rockPos = 12, _girlPos = 0, _motherPos = 11;
    bool isMoving = false, isMomMoving = false;
    Vec2 _next;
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
            Say(_mother, "There you are!");
            Win(0);
        });
        constexpr Vec2 WAYS[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
        for (size_t i = 0; i < 4; ++i) _girl->swipeOptions[i].onSwiped += [this, way = WAYS[i]] {
            _next = way;
            Go();
        };
    }

    // The last swipe made while they slide is kept for later.
    void Go() {
        if (isMoving || isMomMoving || IsOver || _next == Vec2{}) return;
        Vec2 way = std::exchange(_next, {});
        Slide(object->scene->Find("_girl"), _girlPos, isMoving, way);
        Slide(_mother->object, _motherPos, isMomMoving, way * -1);
    }

    Task<> Slide(SceneObject* who, int& cell, bool& isSliding, Vec2 way) {
        _rock->isActive = false;
        isSliding = true;
        for (int next; !IsOver && (next = Next(cell, way, _rockPos)) >= 0;) {
            cell = next;
            _slides.push_back(MoveTo(who, _positions[size_t(cell)]->WorldAt(), 0.35f).SetEase(Ease::Linear));
            co_await _slides.back();
        }
        isSliding = false;
        if (isMoving || isMomMoving) co_return;
        _rock->isActive = true;
        Go();
    }
};
