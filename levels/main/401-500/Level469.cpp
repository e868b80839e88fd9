// A lion in a hurry, and a waiting room full of polite animals. Whoever is swiped moves up. Or the lavatory comes to the lion.
#include "game/play/Level.h"

class Level469 : public MainLevelBase {
    FIELD(TriggerEmitter*, lion);
    FIELD(SceneObject*, paper);
    FIELD(Dragger*, goal);
    FIELD(std::vector<Swiper*>, items);          // row by row; nobody in an empty place
    FIELD(SoundGroup, _slideSFX, _popSFX);

    Swiper* _pushed = nullptr;                   // goes on as far as the finger leads it
    Vec2 _pushedAt, _pushedWay;
    int _pushedBy = 0;

    void OnStart() override {
        for (Swiper* item : items) {
            if (!item) continue;
            item->swipeOptions[0].onSwiped += [this, item] { SwipeUp(item); };
            item->swipeOptions[1].onSwiped += [this, item] { SwipeRight(item); };
            item->swipeOptions[2].onSwiped += [this, item] { SwipeDown(item); };
            item->swipeOptions[3].onSwiped += [this, item] { SwipeLeft(item); };
        }
        lion->Get<Dragger>()->onDragStarted += [this] { lion->Get<Body>()->SetType(BodyType::Dynamic); };
        lion->Get<Dragger>()->onDragEnded += [this] {
            lion->Get<Body>()->SetType(BodyType::Kinematic);    // or the animals shove him about
            if (!IsOver && !FindsWay() && Input::At().y < 1.5f) Say(lion, "No way through! And they call me king!");
        };
        lion->OnEnter("CustomTag1", [this] { Arrive(); });
        goal->onDragEnded += [this] {
            if (IsOnItsWay()) Arrive();          // he comes to meet it
            else if (!IsOver && goal->object->WorldAt().y > -2.7f && !FindsWay()) Say(lion, "If only it came to ME!");
        };
    }

    void OnFrame() override {
        if (_pushed && !Input::IsDown()) LetGo(*std::exchange(_pushed, nullptr));
        if (!_pushed || Dot(Input::At() - _pushedAt, Normalized(_pushedWay)) < 1.1f) return;
        int here = IndexOf(_pushed), next = here + _pushedBy;
        bool isOnBoard = next >= 0 && next < 9 && (_pushedWay.x == 0 || next / 3 == here / 3);
        if (isOnBoard && !items[size_t(next)]) Swap(_pushed, true, _pushedBy, _pushedWay);
    }

    // Led down aslant to a free place, it goes there round the corner.
    void LetGo(Swiper& item) {
        if (_pushedWay.x != 0) return;           // a short swipe aside ends before the next place
        int here = IndexOf(&item), step = std::clamp(int(std::round(Input::At().x / 1.32f)), -1, 1) + 1 - here % 3;
        bool isInRow = std::abs(Input::At().y - 0.62f + 1.265f * float(here / 3)) < 0.7f;
        if (isInRow && std::abs(step) == 1 && !items[size_t(here + step)]) Swap(&item, true, step, {2.4f * float(step), 0});
    }

    // Where a way is free he goes alone, even after a tap.
    bool FindsWay() {
        for (int column : {1, 0, 2}) {
            if (!IsFree(column)) continue;
            RunDown(column);
            return true;
        }
        return false;
    }

    void RunDown(int column) {
        lion->Get<Dragger>()->isActive = false;
        Tweens::Kill(lion);
        Vec2 here = lion->object->WorldAt();
        float x = 1.32f * float(column - 1);
        std::vector<Vec2> way = {{x, -2.7f}};
        if (std::abs(here.x - x) > 0.4f && here.y > -2.4f) way = {{here.x, 1.75f}, {x, 1.75f}, {x, -2.7f}};
        MoveAlong(lion, way, 0.25f * float(way.size()), PathKind::Straight).OnComplete([this] { Arrive(); });
    }

    void Arrive() {
        if (IsOver) return;
        lion->Get<Dragger>()->CancelDrag(false);
        lion->Get<Dragger>()->isActive = false;
        Tweens::Kill(lion);                      // he was on his way back
        bool isDelivered = IsOnItsWay();
        if (isDelivered) {
            goal->CancelDrag(false);
            MoveTo(goal, {0, 1.75f}, 0.25f);
        }
        goal->isActive = false;
        MoveTo(lion, (isDelivered ? Vec2{0, 1.75f} : goal->object->WorldAt()) + Vec2{0, 0.25f}, 0.25f);
        MoveBy(paper, {3, 0}, 1.4f).SetDelay(0.5f);
        TurnBy(paper, -720, 1.4f).SetDelay(0.5f);
        _popSFX.Play();
        Say(lion, isDelivered ? "Aaaaaah … Room service! … And the paper?" : "Aaaaaah … Hey! The paper!");
        Win(1.4f);
    }

    bool IsOnItsWay() const { return goal->object->WorldAt().y > -0.7f; }      // half the way up

    bool IsFree(int column) const { return !items[size_t(column)] && !items[size_t(column + 3)] && !items[size_t(column + 6)]; }

    int IndexOf(Swiper* item) const { return int(std::find(items.begin(), items.end(), item) - items.begin()); }

    void SwipeUp(Swiper* item) { Swap(item, IndexOf(item) > 2, -3, {0, 2.3f}); }
    void SwipeDown(Swiper* item) { Swap(item, IndexOf(item) <= 5, 3, {0, -2.3f}); }
    void SwipeLeft(Swiper* item) { Swap(item, IndexOf(item) % 3 != 0, -1, {-2.4f, 0}); }
    void SwipeRight(Swiper* item) { Swap(item, IndexOf(item) % 3 != 2, 1, {2.4f, 0}); }

    void Swap(Swiper* item, bool hasRoom, int step, Vec2 by) {
        if (!hasRoom) {
            Juice::Shake(item->object);
            if (IndexOf(item) < 6 && std::find(items.begin() + 6, items.end(), nullptr) != items.end()) Say(item, "There's room below.");
            return;
        }
        int i = IndexOf(item), j = i + step;
        for (auto& option : item->swipeOptions) option.IsEventSent = true;  // a bent swipe is still one step
        Tweens::Kill("move", true);
        item->object->SetPlaceAmongSiblings(int(item->object->Parent()->Parts().size()) - 1);
        if (Swiper* neighbour = items[size_t(j)]) MoveLocalBy(neighbour, by * -1, 0.25f).SetId("move");
        MoveLocalBy(item, by, 0.25f).SetId("move");
        std::swap(items[size_t(i)], items[size_t(j)]);
        _slideSFX.Play();
        _pushed = item;
        _pushedAt = Input::At();
        _pushedWay = by;
        _pushedBy = step;
    }
};
