// Water too deep to be reached rises when stones fall into it. When it is high enough, a straw reaches it, too.
#include "game/play/Level.h"

// Raises the water by one picture for each stone that has sunk, until someone can drink. _cnt is
// the level and the index into _waters, while _dropped counts the stones already when they go in
// and so runs ahead. The third sunken stone leads to Drink by itself; from the second one on the
// straw does, too, by the trigger, by a tap or near the monkey.
class Level157 : public MainLevelBase {
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(std::vector<SceneObject*>, _waters, _monkeys);
    FIELD(SceneObject*, crow, straw);
    FIELD(SoundGroup, _crowSFX, _stoneDroppingSFX, _splashSFX, _mosquitoLoopSFX, _drinkSFX);

    int _cnt = 0, _dropped = 0;
    Sound mosquitoLoop;

    void OnStart() override {
        mosquitoLoop = _mosquitoLoopSFX.Start();
        _triggerEmitter->OnEnter("CustomTag1", [this](Collider& stone) { Sink(stone.object); });
        _triggerEmitter->OnEnter("CustomTag2", [this] { UseStraw(); });
        straw->Get<Dragger>()->onDragEnded += [this] {  // he knows what it is for
            bool isTapped = straw->Get<Dragger>()->WayFromHome() < 0.2f;
            if (straw->tag == "CustomTag2" && (isTapped || Distance(straw->WorldAt(), _monkeys[0]->WorldAt() + Vec2{0, 0.65f}) < 1.2f)) UseStraw();
            Vec2 fromMouth = straw->WorldAt() - _triggerEmitter->object->WorldAt();
            if (straw->tag != "CustomTag2" && std::abs(fromMouth.x) < 1.2f && std::abs(fromMouth.y) < 2.1f) Answer(_waters[size_t(_cnt)], "straw");
        };
    }

    Task<> UseStraw() {
        auto* dragger = straw->Get<Dragger>();
        // The trigger and the end of the drag can both come here; the first switches the dragger
        // off, so the second does nothing.
        if (!dragger->isActive || IsOver) co_return;
        dragger->CancelDrag();
        dragger->isActive = false;
        TurnTo(straw, 10, 0.3f);
        MoveTo(straw, {0.2f, 0.3f}, 0.3f);
        // The straw works as soon as _dropped is 2, when _cnt may still be lower. Without the
        // wait, the drinking would begin at too low a level.
        co_await Until([this] { return _cnt >= 2; });   // the second stone still sinks
        Drink();
    }

    Task<> Sink(SceneObject* stone) {
        auto* dragger = stone->Get<Dragger>();
        if (!dragger->isActive || IsOver) co_return;
        dragger->isActive = false;
        dragger->CancelDrag();
        if (++_dropped == 2) straw->tag = "CustomTag2";  // now it is long enough
        stone->Get<Picture>()->order = 3;
        Vec2 bottom = _waters[1]->WorldAt();
        // A stone let in at 0.2 is first lifted to 0.6, one at 1.1 keeps its height.
        co_await MoveTo(stone, {bottom.x, std::max(stone->WorldAt().y, 0.6f)}, 0.3f);  // in at the top
        co_await MoveToY(stone, bottom.y - 0.95f, 1).SetEase(Ease::InSine);
        // Puts them side by side at -0.45, 0 and 0.45. _cnt is read only after the fall, so two
        // that sink together still get different places.
        stone->SetWorldAt(stone->WorldAt() + Vec2{0.45f * float(_cnt - 1), 0});
        // Drink is emptying the pictures now; a late stone must not raise the water again.
        if (IsOver) co_return;                   // the straw was faster
        ReplaceWith(_waters[size_t(_cnt)], _waters[size_t(_cnt) + 1]);
        ++_cnt;
        _stoneDroppingSFX.Play();
        if (_cnt == 3) Drink();
    }

    // Whoever has waited so long leaves nothing for anybody.
    Task<> Drink() {
        if (IsOver) co_return;
        _splashSFX.Play();
        mosquitoLoop.Stop();
        Win(4.6f);
        co_await Seconds(0.5f);
        ReplaceWith(_monkeys[0], _monkeys[1]);
        // One gulp for each level: with the straw after two stones it goes from 2 to 1 to 0, and
        // he grows twice.
        for (size_t left = size_t(_cnt); left > 0; --left) {
            _drinkSFX.Play();
            ReplaceWith(_waters[left], _waters[left - 1]);
            co_await ScaleBy(_monkeys[1], {0.2f, 0.13f}, 0.45f).SetEase(Ease::OutBack);
        }
        _crowSFX.Play();
        co_await MoveTo(crow, {1, 0.28f}, 0.7f).SetEase(Ease::OutSine);
        Say(crow, "Hey! That was MY trick!");
    }
};
