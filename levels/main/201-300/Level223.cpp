// A mouse that comes out for cheese, as long as it sees no cat. A box helps.
#include "game/play/Level.h"

class Level223 : public MainLevelBase {
    FIELD(TriggerEmitter*, cat);
    FIELD(SceneObject*, mouse, refPoint, den);
    FIELD(Dragger*, cheese, box);
    FIELD(SoundGroup, _angrySFX, _eatingSFX);

    Vec2 _mouseStartPos, _cheeseStartPos;
    static constexpr Vec2 hideout = {-1.6f, -1.95f};
    bool _isBoxOnCat = false;
    Task<> _sequence;

    void OnCreate() override {
        _mouseStartPos = mouse->WorldAt();
        _cheeseStartPos = cheese->object->WorldAt();
        cat->OnEnter("CustomTag1", [this] {
            _isBoxOnCat = true;                  // half of it doesn't look out for long
            MoveTo(cat, {box->object->WorldAt().x, hideout.y}, 0.2f);
            if (!mouse->IsShown()) Answer(box, "cat");
        });
        cat->OnExit("CustomTag1", [this] {
            _isBoxOnCat = false;
            if (mouse->IsShown()) Catch();
        });
    }

    void OnStart() override {
        cheese->onDragEnded += [this] {          // why doesn't she come?
            if (cheese->WayFromHome() < 0.1f) return;
            WaitAndDo(2, [this] {
                if (IsOver || _isBoxOnCat || cheese->IsDragging) return;
                if (cheese->object->WorldAt().y < refPoint->WorldAt().y) Say(den, "I can smell a cat!");
            });
        };
        box->onDragEnded += [this] {             // who looks under it hears what is there
            bool isAtDen = box->object->WorldAt().x > den->WorldAt().x - 1;  // which answers for itself
            if (!IsOver && !mouse->IsShown() && !isAtDen && box->WayFromHome() > 0.1f) Answer(box, "poke");
        };
        mouse->Get<Toucher>()->onClick += [this] { Answer(cat, "poke"); };  // that is for the cat to do
        box->Get<Toucher>()->onClick += [this] { // a knock will do
            if (_isBoxOnCat && !IsOver && mouse->IsShown()) Catch();
        };
    }

    void OnFrame() override {
        // The cheese counts where it has come to rest.
        if (!_isBoxOnCat || IsOver || mouse->IsShown() || cheese->IsDragging || cheese->object->isPassing) return;
        if (cheese->object->WorldAt().y < refPoint->WorldAt().y) _sequence = MouseOut();
    }

    Task<> MouseOut() {
        _eatingSFX.Play();
        cheese->isActive = false;
        Show(mouse);
        co_await MoveTo(mouse, cheese->object->WorldAt(), 1);
        co_await Seconds(2);
        Say(mouse, "Yum. Gone!");
        cheese->object->SetWorldAt(_cheeseStartPos);
        cheese->isActive = true;
        co_await MoveTo(mouse, _mouseStartPos, 1);
        Hide(mouse);
    }

    void Catch() {
        cat->isActive = cat->Get<Dragger>()->isActive = false;
        _sequence.Cancel();
        box->isActive = false;
        box->CancelDrag(false);
        JumpTo(box, hideout, 0.6f, 1, 0.8f).SetDelay(0.3f);
        Tag();
        _angrySFX.Play();
        Win(5);
    }

    // Now it's the mouse's turn to catch, and the box has learned something.
    Task<> Tag() {
        co_await MoveTo(cat, mouse->WorldAt() + Vec2{-0.6f, 0.1f}, 0.7f);
        PunchScale(mouse, {0.4f, 0.4f}, 0.4f);
        _eatingSFX.Play();
        co_await Seconds(0.4f);
        co_await JumpTo(cat, hideout, 0.3f, 2, 0.6f);
        cat->object->SetParent(box->object);
        co_await JumpTo(mouse, hideout + Vec2{0, 1.35f}, 0.6f, 1, 0.6f);
        mouse->SetParent(box->object);
        Say(mouse, "Where's that cat?");
        co_await Seconds(0.7f);
        JumpBy(box, {2.6f, 0}, 0.12f, 7, 2);
    }
};
