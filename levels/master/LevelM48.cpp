// A clock without numbers. Each thing on it stands for one, from the unicorn's horn to the months of a calendar.
#include "game/play/Level.h"

class LevelM48 : public LevelBase {
    FIELD(std::vector<Dragger*>, items);         // item i stands at hour i first, the calendar's place is 0
    FIELD(std::vector<int>, hours);              // and belongs there
    FIELD(std::vector<Text*>, mark);             // the 12 first; dark once the right thing stands beside it
    FIELD(SceneObject*, hourHand, minuteHand, cuckoo, party);
    FIELD(SoundGroup, swapSFX, rightSFX, winSFX);

    FIELD(Color, rightColor, wrongColor);

    int _right = 0;
    std::map<SceneObject*, int> _poses;
    std::vector<Vec2> _positions;

    void OnStart() override {
        for (size_t i = 0; i < items.size(); ++i) {
            Dragger* item = items[i];
            _positions.push_back(item->object->at);
            _poses[item->object] = int(i);
            item->onDragEnded += [this, item] { PutDown(item->object); };
        }
    }

    Tween GoToSlot(SceneObject* item) { return MoveLocalTo(item, _positions[size_t(_poses[item])], 0.5f); }

    // It changes places only with what it is dropped on, not with all that it crosses.
    void PutDown(SceneObject* carried) {
        if (IsOver) return;
        size_t hour = 0;
        for (size_t i = 1; i < _positions.size(); ++i)
            if (Distance(_positions[i], carried->at) < Distance(_positions[hour], carried->at)) hour = i;
        if (Distance(_positions[hour], carried->at) < 0.75f && int(hour) != _poses[carried]) Swap(carried, int(hour));
        if (Distance(_positions[size_t(_poses[carried])], carried->at) > 0.2f) GoToSlot(carried);  // else it was a mere tap
    }

    void Swap(SceneObject* carried, int hour) {
        swapSFX.Play();
        for (Dragger* item : items)
            if (_poses[item->object] == hour) {
                _poses[item->object] = _poses[carried];
                GoToSlot(item->object).OnComplete([this] { CheckWin(); });
                break;
            }
        _poses[carried] = hour;
    }

    void CheckWin() {
        int right = 0;
        for (size_t i = 0; i < items.size(); ++i) {
            bool isRight = _poses[items[i]->object] == hours[i];
            right += isRight;
            mark[size_t(_poses[items[i]->object])]->color = isRight ? rightColor : wrongColor;
        }
        if (right > _right) rightSFX.Play();
        _right = right;
        if (right < int(items.size()) || IsOver) return;
        for (Dragger* item : items) item->isActive = false;
        TurnBy(minuteHand, -750, 1.5f);          // to a quarter past rainbow
        TurnBy(hourHand, -277.5f, 1.5f);
        Show(cuckoo);
        ScaleTo(cuckoo, 0, 0.4f).From().SetEase(Ease::OutBack);
        Say(cuckoo, "Cuckoo!");
        Show(party);
        winSFX.Play();
        Win(1.5f);
    }
};
