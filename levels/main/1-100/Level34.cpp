// Santa sleeps all year. No noise wakes him, only December on his calendar, which has to be scrolled that far.
#include "game/play/Level.h"

class Level34 : public MainLevelBase {
    FIELD(Toucher*, december, head);
    FIELD(std::vector<Toucher*>, months);
    FIELD(DraggerMultiDrag*, scroll);
    FIELD(Dragger*, clock);
    FIELD(SceneObject*, santa, asleep, awake, reminder);
    FIELD(std::vector<SceneObject*>, snow);
    FIELD(SoundGroup, appearSFX, wakeSFX);

    bool _isRestless = false, _isAwake = false;

    void OnCreate() override {
        scroll->onDragStarted += [this] { appearSFX.Play(); };
        scroll->onDrag += [this] {               // he feels it coming
            if (IsDecember() && !std::exchange(_isRestless, true)) {
                for (SceneObject* flake : snow) Show(flake);
                Answer(santa, "december");
            }
        };
        scroll->onDragEnded += [this] {          // it may also go past
            TurnSideways();
            WaitAndDo(0.8f, [this, isTap = !scroll->IsReallyDragging] {
                if (scroll->IsDragging) return;
                if (IsDecember()) Wake();
                else if (!isTap) Answer(santa, "months");
            });
        };
        for (Toucher* month : months)
            month->onClick += [this] {
                if (!scroll->IsReallyDragging) Answer(santa, "months");
            };
        clock->onDragEnded += [this] {           // it rings, and he turns over
            if (clock->WayFromHome() > 0.3f) return;
            Answer(clock, "poke");
            WaitAndDo(1.2f, [this] { if (!_isAwake && !IsDecember()) Answer(santa, "clock"); });
        };
        december->onClick += [this] { Wake(); };
        head->onRelease += [this] { Answer(santa, "poke"); };  // pulled down, or to him
    }

    // As pages are turned: three months at once, and to the left is later.
    void TurnSideways() {
        if (Input::Touches().empty()) return;
        Vec2 way = Input::Touches()[0].at - Input::Touches()[0].startedAt;
        if (std::abs(way.x) < std::max(0.5f, std::abs(way.y))) return;
        Vec2 at = scroll->object->WorldAt();
        MoveTo(scroll, {at.x, std::clamp(at.y + (way.x < 0 ? 2.4f : -2.4f), 0.6f, 7.8f)}, 0.3f);  // as far as the track goes
    }

    bool IsDecember() const { return december->object->WorldAt().y > -1.5f; }  // half of the word can be read

    Task<> Wake() {
        if (std::exchange(_isAwake, true)) co_return;
        scroll->isActive = false;
        for (SceneObject* flake : snow) Show(flake);  // also when the page was turned at once
        ReplaceWith(asleep, awake);
        JumpBy(santa, {0, 0}, 0.5f, 2, 0.8f);
        wakeSFX.Play();
        Say(santa, "December?!");
        Win(4.2f);
        co_await Seconds(1.6f);
        Say(santa, "Only the first? Wake me on the 24th!");
        co_await Seconds(1);
        ReplaceWith(awake, asleep);
        Show(reminder);
    }
};
