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
            WaitAndDo(0.8f, [this, isTap = !scroll->IsReallyDragging] {
                if (scroll->IsDragging) return;
                if (IsDecember()) Wake();
                else if (!isTap) Answer(santa, "months");    // and who turns the page sideways hears something, too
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

    bool IsDecember() const { return december->object->WorldAt().y > -1.5f; }  // half of the word can be read

    Task<> Wake() {
        if (std::exchange(_isAwake, true)) co_return;
        scroll->isActive = false;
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
