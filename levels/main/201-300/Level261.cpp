// It is Thursday, and a man longs for Saturday. His calendar can be hurried, but somebody has pinned Friday down.
#include "game/play/Level.h"

// Tears pages off a calendar by swipes, with pageNum deciding what a swipe does. Page 0 comes off
// at once, page 1 only after a drag of the pin has cleared _isPinned, and from page 2 on swipes
// are ignored. TearOff lets DropPage advance pageNum, then waits for the fade before it goes on to
// the win.
class Level261 : public MainLevelBase {
    FIELD(Picture*, _calendarPage);
    FIELD(std::vector<SceneObject*>, _dates, _manFaces);
    FIELD(SceneObject*, clerk, boss);
    FIELD(Dragger*, pin);
    FIELD(Swiper*, _swiper);
    FIELD(SoundGroup, _paperSFX);

    size_t pageNum = 0;
    bool _isPinned = true;                       // Friday

    void OnCreate() override {
        _swiper->swipeOptions[0].onSwiped += [this] {
            if (pageNum == 1 && _isPinned) return Tug();
            if (pageNum <= 1) TearOff();
        };
        pin->onDragEnded += [this] {
            if (pin->WayFromHome() < 0.1f) return;  // it falls wherever it's pulled
            // The exchange hands back the old value, so dragging the loose pin a second time does
            // nothing.
            if (!std::exchange(_isPinned, false)) return;
            AnswerLater(pin);
            Say(_manFaces[0], "Psst! Don't tell the boss!");
        };
    }

    void Tug() {
        PunchScale(_swiper, {0.05f, 0.3f}, 0.6f, 4);   // stretches, and snaps back
        PunchTurn(pin, 15, 0.6f);
        Say(_manFaces[0], "Pinned down! That was the boss!");
    }

    Task<> TearOff() {
        Tween page = DropPage();
        if (pageNum == 1) {
            Say(_manFaces[0], "Friday! One more!");
            Show(pin);
            AnswerLater(clerk);
            AnswerLater(_swiper);
        }
        co_await page;
        // After the first page pageNum is 1 and the coroutine ends here; the second page makes it
        // 2 and leads on to the win.
        if (pageNum != 2 || IsOver) co_return;
        ReplaceWith(_manFaces[0], _manFaces[1]);
        Say(clerk, "Saturday! I'm off!");
        Win(5);
        co_await Seconds(0.7f);
        co_await MoveBy(clerk, {-4, 0}, 0.7f).SetEase(Ease::InQuad);
        Say(boss, "Wait for me!");
        co_await MoveToX(boss, -4.6f, 1.4f).SetEase(Ease::Linear);
        DropPage();                              // weekends are short
        ReplaceWith(_manFaces[1], _manFaces[0]);
        co_await MoveBy(clerk, {4, 0}, 0.6f).SetEase(Ease::OutQuad);
        Say(clerk, "Monday? ALREADY?!");
    }

    Tween DropPage() {
        _paperSFX.Play();
        // One picture plays each falling page, so place, turn and alpha must be set back before it
        // is shown again.
        _calendarPage->object->SetWorldAt({0.1f, 0.4f});
        _calendarPage->object->turn = 0;
        _calendarPage->SetAlpha(1);
        Show(_calendarPage);
        // Needs pageNum before it is counted up. The third drop swaps _dates[2] for _dates[3], so
        // there must be at least four dates.
        ReplaceWith(_dates[pageNum], _dates[pageNum + 1]);
        ++pageNum;
        MoveToY(_calendarPage, -1.5f, 1);
        TurnBy(_calendarPage, 35, 1);
        return FadeTo(_calendarPage, 0, 1).OnComplete([this] { Hide(_calendarPage); });
    }
};
