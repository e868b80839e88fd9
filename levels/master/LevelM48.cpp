// A clock without numbers. Each thing on it stands for one, from the unicorn's horn to the months of a calendar.
#include "levels/SwapPlaces.h"

class LevelM48 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);     // item i stands at hour i first, the calendar's place is 0
    FIELD(std::vector<int>, hours);              // and belongs there
    FIELD(std::vector<Text*>, mark);             // the 12 first; dark once the right thing stands beside it
    FIELD(SceneObject*, hourHand, minuteHand, cuckoo, beetle, palm, party);
    FIELD(SoundGroup, swapSFX, rightSFX, winSFX);
    FIELD(Color, rightColor, wrongColor);

    int _right = 0;
    SwapPlaces _clock;

    void OnStart() override {
        _clock.Start(items, [this] { CheckWin(); }, swapSFX);
        for (size_t hour = 0; hour < mark.size(); ++hour)
            mark[hour]->Get<Dragger>()->onDragEnded += [this, hour] { Call(hour); };
        CheckWin();                              // three are right already, and show how it's meant
    }

    void Call(size_t hour) {                     // a number brought to a thing fetches it
        for (size_t i = 0; i < items.size(); ++i)
            if (!IsOver && _clock.SlotOf(i) != hour && Distance(mark[hour]->object->WorldAt(), items[i]->WorldAt()) < 0.6f) {
                swapSFX.Play();
                mark[hour]->Get<Dragger>()->ResetPosition();     // no mistake that anybody wonders about
                return _clock.Swap(i, _clock.ThingAt(hour));
            }
    }

    void CheckWin() {
        int right = 0;
        for (size_t i = 0; i < items.size(); ++i) {
            size_t hour = _clock.SlotOf(i);
            bool isRight = int(hour) == hours[i];
            right += isRight;
            mark[hour]->color = isRight ? rightColor : wrongColor;
        }
        if (right > _right) rightSFX.Play();
        _right = right;
        if (right < int(items.size()) || IsOver) return;
        _clock.Stop();
        TurnBy(minuteHand, -750, 1.5f);          // to a quarter past rainbow
        TurnBy(hourHand, -277.5f, 1.5f);
        Show(cuckoo);
        ScaleTo(cuckoo, 0, 0.4f).From().SetEase(Ease::OutBack);
        Say(cuckoo, "Cuckoo!");
        Show(party);
        winSFX.Play();
        Win(5);
        HuntSix();
    }

    Task<> HuntSix() {
        co_await Seconds(1.2f);
        Say(cuckoo, "Six o'clock looks tasty!");
        co_await Seconds(1.2f);
        MoveBy(beetle, {-5, 0}, 1).SetEase(Ease::InQuad);
        co_await MoveTo(cuckoo, beetle->WorldAt() + Vec2{0.3f, 0.1f}, 0.45f).SetEase(Ease::InQuad);
        MoveBy(cuckoo, {-5, 0}, 0.8f).SetEase(Ease::InQuad);
        co_await Seconds(0.6f);
        Say(palm, "So after five comes seven.");
    }
};
