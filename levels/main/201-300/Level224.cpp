// Six cats to find. Not all of them are alive, and the one that is only comes out for a ball of wool.
#include "game/play/Level.h"

class Level224 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _items);
    FIELD(std::vector<SceneObject*>, _circles);
    FIELD(TriggerEmitter*, hideout);
    FIELD(SceneObject*, ball, dog, tail);
    FIELD(SoundGroup, _markSFX, _meowSFX);

    size_t _count = 0;
    std::vector<Vec2> _way;                      // of the finger

    void OnStart() override {
        hideout->OnEnter("CustomTag1", [this] { ComeOut(); });
        for (size_t i = 0; i < _items.size(); ++i) {
            _items[i]->onPress += [this, i] { Mark(i); };
        }
    }

    void Mark(size_t i) {
        _items[i]->isActive = false;
        Show(_circles[i]);
        _markSFX.Play();
        if (++_count < _items.size()) return;
        Say(_items[3], "Meow! One of us is a dog's.");
        Win(3.4f);
        WaitAndDo(1.3f, [this] { LeaveDog(); });
    }

    // Some draw the ring themselves.
    void OnFrame() override {
        if (Input::IsDown()) return _way.push_back(Input::At());
        std::vector<Vec2> way = std::exchange(_way, {});
        if (IsOver || way.empty() || Distance(way.front(), way.back()) > 0.8f) return;
        auto [left, right] = std::ranges::minmax(way, {}, &Vec2::x);
        auto [low, high] = std::ranges::minmax(way, {}, &Vec2::y);
        if (right.x - left.x < 0.7f || high.y - low.y < 0.7f) return;
        Vec2 middle{(left.x + right.x) / 2, (low.y + high.y) / 2};
        for (size_t i = 0; i < _items.size(); ++i)
            if (_items[i]->isActive && _items[i]->object->IsShown() && Distance(_items[i]->object->WorldAt(), middle) < 0.6f) return Mark(i);
        if (hideout->object->IsShown() && Distance(tail->WorldAt(), middle) < 0.6f) Answer(tail, "poke");
    }

    void LeaveDog() {                            // the shadow joins the others
        Hide(_circles[4]);
        Tweens::Kill(_items[4]);
        MoveTo(_items[4], {4, -3.05f}, 1.8f).SetEase(Ease::InQuad);
        Say(dog, "Hey! My shadow!");
    }

    void ComeOut() {
        SceneObject* cat = _items[3]->object;
        Hide(hideout);
        Show(cat);
        JumpBy(cat, {0, 0}, 0.5f, 1, 0.4f);
        _meowSFX.Play();
        Say(cat, "WOOL!");
    }
};
