// Two children with the wrong plates. They sit where the question puts them.
#include <map>

#include "game/play/Level.h"

class Level293 : public MainLevelBase {
    FIELD(TrickyPlaceSetter*, _trickyPlaceSetter);
    FIELD(std::vector<Dragger*>, names, dishes);  // either pair can be exchanged
    FIELD(std::vector<SceneObject*>, _kids);
    FIELD(SceneObject*, cat, cake, fish, waiter);

    std::map<Dragger*, Vec2> _places;            // in the question

    void OnCreate() override {
        for (SceneObject* dish : {cake, fish}) dish->Get<Dragger>()->onDragEnded += [this, dish] {
            if (!IsOver && dish->WorldAt().y > 1.5f) Answer(waiter, "poke");   // held up to the other name
        };
        _trickyPlaceSetter->OnPlaced += [this] {
            for (auto* pair : {&names, &dishes}) {
                for (size_t i : {0, 1}) {
                    _places[pair->at(i)] = pair->at(i)->object->WorldAt();
                    pair->at(i)->onDragEnded += [this, pair, i] {
                        if (IsOver) return;
                        if (IsOnOtherSide(*pair->at(i), i)) Exchange(*pair);
                        else if (pair->at(i)->object->WorldAt().y > 1) Answer(waiter, "poke");  // who follows every word
                    };
                }
            }
        };
    }

    // A word is brought to the other table, or to a word of the other child: to his name, or to what he gets.
    bool IsOnOtherSide(Dragger& word, size_t i) {
        Vec2 at = word.object->WorldAt();
        if (at.y < 1) return i == 0 ? at.x > 0.5f : at.x < -0.5f;
        Dragger* nearest = nullptr;
        float least = 0.75f;
        for (auto [other, place] : _places) {    // the lines are close: who only taps a word hasn't brought it anywhere
            float way = Distance(at, place);
            if (way < std::min(least, 0.8f * Distance(_places[&word], place))) least = way, nearest = other;
        }
        return nearest && (nearest == names[1 - i] || nearest == dishes[1 - i]);
    }

    void Exchange(const std::vector<Dragger*>& pair) {
        for (auto* words : {&names, &dishes})
            for (Dragger* word : *words) word->isActive = false;
        float widths[] = {DrawnInWorld(*pair[0]->object).Size().x, DrawnInWorld(*pair[1]->object).Size().x};
        for (size_t i : {0, 1}) {                // the longer word has to squeeze in
            pair[i]->object->SetWorldAt(_places[pair[1 - i]]);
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
