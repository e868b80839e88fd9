// Four hens that look alike. One is so heavy that a stool breaks under her.
#include "game/play/Level.h"

// Weighs one hen at a time on a stool. A hen gets to Weigh by touching the stool or by being let
// go above it, and her tag tells whether she is the heavy one. While _stool is inactive a weighing
// is going on, and one more hen can be left to wait in _next. Weigh sends a light hen home, frees
// the stool and takes the waiting one; after the heavy one the stool stays closed.
class Level166 : public MainLevelBase {
    FIELD(TriggerEmitter*, _stool);
    FIELD(SceneObject*, _stoolChickenPos, _stoolBroken, smith, hammer);
    FIELD(std::vector<Dragger*>, _chickenDraggers);
    FIELD(SoundGroup, _chickenSFX, _popSFX);

    Dragger* _next = nullptr;                    // brought while another one sits there
    Dragger* _tapped = nullptr;                  // who taps the same one twice means "her!"

    void OnStart() override {
        for (Dragger* chicken : _chickenDraggers) chicken->onDrag += [this, chicken, home = chicken->object->WorldAt(), wasAway = false]() mutable {
            // Distances of 0.1, 0.3 and 0.5 in one drag give a single pop, at 0.3. Each hen has
            // her own home and wasAway, and a drag back within 0.2 readies the sound again.
            bool isAway = Distance(chicken->object->WorldAt(), home) > 0.2f;
            if (isAway && !wasAway) _popSFX.Play();
            wasAway = isAway;
        };
        for (Dragger* chicken : _chickenDraggers) chicken->onDragEnded += [this, chicken] {
            Vec2 at = chicken->object->WorldAt();
            Vec2 off = at - _stool->object->WorldAt();
            bool isAbove = std::abs(off.x) < 0.8f && off.y > 0.9f, isThere = isAbove || Distance(off, {}) <= 1.3f;
            if (_stool->isActive && isAbove) return void(Weigh(chicken, chicken->object->tag == "CustomTag2"));  // she drops onto it
            // A tap is a release within 0.2 of her first place. The exchange runs for taps alone
            // and returns the hen tapped before: the first tap gives false, a second on the same
            // hen true, but A, B, A gives no match.
            bool isChosen = Distance(at, chicken->InitialPosition) < 0.2f && std::exchange(_tapped, chicken) == chicken;
            if (_stool->isActive && (isChosen || (at.y > -2 && !isThere))) Answer(smith, "_chickenDraggers");
            if (_stool->isActive || IsOver || !isThere || _next) return;
            _next = chicken;
            chicken->CancelDrag();
            chicken->isActive = false;
        };
        _stool->OnEnter("CustomTag1", [this](Collider& hen) { Weigh(hen.Get<Dragger>(), false); });
        _stool->OnEnter("CustomTag2", [this](Collider& hen) { Weigh(hen.Get<Dragger>(), true); });
    }

    Task<> Weigh(Dragger* hen, bool isHeavy) {
        // Set before the first wait, because the release callback reads it to tell a free stool
        // from a busy one.
        _stool->isActive = false;
        auto* stool = _stool->Get<Dragger>();
        stool->CancelDrag();
        stool->isActive = false;
        stool->ResetPosition();                  // it may have been brought to her
        hen->isActive = false;
        hen->CancelDrag();
        hen->object->SetWorldAt(_stoolChickenPos->WorldAt());
        isHeavy ? Win(5) : Answer(_stool, "_chickenDraggers");
        co_await Seconds(1);
        if (isHeavy) {
            ReplaceWith(_stool, _stoolBroken);
            _chickenSFX.Play();
            co_await Seconds(0.5f);
            co_await JumpTo(hen, smith->WorldAt() + Vec2{0, 2.1f}, 0.8f, 1, 0.8f);
            Say(hen, "I feel so light!");
            co_await Seconds(1);
            SceneObject* other = _chickenDraggers[1]->object;
            hammer->SetWorldAt(other->WorldAt());
            Show(hammer);
            _chickenSFX.Play();
            JumpTo(hammer, other->WorldAt() + Vec2{1.1f, -0.2f}, 0.9f, 2, 0.7f);
            Say(other, "Burp! … That wasn't me.");
            co_return;
        }
        hen->ResetPosition();
        hen->isActive = _stool->isActive = stool->isActive = true;
        // _next is emptied before the new weighing starts, so another hen can queue during it.
        if (Dragger* next = std::exchange(_next, nullptr)) Weigh(next, next->object->tag == "CustomTag2");
    }
};
