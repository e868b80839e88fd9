// Two children with the wrong plates. They sit where the question puts them.
#include "game/play/Level.h"

class Level293 : public MainLevelBase {
    FIELD(TrickyPlaceSetter*, _trickyPlaceSetter);
    FIELD(std::vector<Dragger*>, names, dishes);  // either pair can be exchanged
    FIELD(std::vector<SceneObject*>, _kids);
    FIELD(SceneObject*, cat, fish);

    void OnCreate() override {
        _trickyPlaceSetter->OnPlaced += [this] {
            for (auto* pair : {&names, &dishes}) {
                std::array places = {pair->at(0)->object->WorldAt(), pair->at(1)->object->WorldAt()};
                // Who takes a word down to the plates may pass the other one.
                for (Dragger* word : *pair) word->onDragEnded += [this, pair, places] {
                    if (!IsOver && AreTogether(*pair)) Exchange(*pair, places);
                };
            }
        };
    }

    static bool AreTogether(const std::vector<Dragger*>& pair) {
        Vec2 way = pair[0]->object->WorldAt() - pair[1]->object->WorldAt();
        return std::abs(way.x) < 0.75f && std::abs(way.y) < 0.6f;
    }

    void Exchange(const std::vector<Dragger*>& pair, const std::array<Vec2, 2>& places) {
        for (auto* words : {&names, &dishes})
            for (Dragger* word : *words) word->isActive = false;
        float widths[] = {DrawnInWorld(*pair[0]->object).Size().x, DrawnInWorld(*pair[1]->object).Size().x};
        for (size_t i : {0, 1}) {                // the longer word has to squeeze in
            pair[i]->object->SetWorldAt(places[1 - i]);
            pair[i]->object->scale *= std::clamp(widths[1 - i] / widths[i], 0.85f, 1.0f);
        }
        ReplaceWith(_kids[0], _kids[1]);
        Win(3);
        Serve();
    }

    Task<> Serve() {                             // it says "Nina", and not which
        co_await Seconds(0.7f);
        co_await JumpTo(cat, fish->WorldAt() + Vec2{0.5f, 0.15f}, 1.2f, 1, 0.7f);
        fish->SetParent(cat);
        Say(cat, "Thanks! I'm Nina, too.");
        co_await Seconds(1.2f);
        JumpBy(cat, {5, -1}, 0.6f, 2, 1);
    }
};
