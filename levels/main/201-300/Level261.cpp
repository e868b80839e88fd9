// It is Thursday, and a man longs for Saturday. His calendar can be hurried.
#include "game/play/Level.h"

class Level261 : public MainLevelBase {
    FIELD(Picture*, _calendarPage);
    FIELD(std::vector<SceneObject*>, _dates, _manFaces);
    FIELD(SceneObject*, clerk);
    FIELD(Swiper*, _swiper);
    FIELD(SoundGroup, _paperSFX);

    size_t pageNum = 0;

    void OnCreate() override {
        _swiper->swipeOptions[0].onSwiped += [this] {
            if (pageNum <= 1) TearOff();
        };
    }

    Task<> TearOff() {
        _paperSFX.Play();
        Show(_calendarPage);
        ReplaceWith(_dates[pageNum], _dates[pageNum + 1]);
        if (++pageNum == 1) {
            Say(_manFaces[0], "Friday! One more!");
            AnswerLater(clerk);
            AnswerLater(_swiper);
        }
        MoveToY(_calendarPage, -1.5f, 1);
        TurnBy(_calendarPage, 35, 1);
        co_await FadeTo(_calendarPage, 0, 1);
        Hide(_calendarPage);
        _calendarPage->object->SetWorldAt({0.1f, 0.4f});
        _calendarPage->object->turn = 0;
        _calendarPage->SetAlpha(1);
        if (pageNum != 2 || IsOver) co_return;
        ReplaceWith(_manFaces[0], _manFaces[1]);
        Say(clerk, "Saturday! I'm off!");
        Win(1.8f);
        co_await Seconds(0.9f);
        MoveBy(clerk, {-4, 0}, 1).SetEase(Ease::InQuad);
    }
};
