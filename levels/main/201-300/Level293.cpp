// Two children with the wrong plates. They sit where the question puts them.
#include <map>

#include "game/play/Level.h"
#include "levels/TapPair.h"

class Level293 : public MainLevelBase {
    FIELD(TrickyPlaceSetter*, _trickyPlaceSetter);
    FIELD(std::vector<Dragger*>, names, dishes);  // either pair can be exchanged
    FIELD(std::vector<SceneObject*>, _kids);
    FIELD(SceneObject*, cat, cake, fish, waiter);

    std::map<Dragger*, Vec2> _places;            // in the question
    Dragger* _tapped = nullptr;
    double _tappedAt = 0;
    int _exchanged = -1;                         // which marked word has changed places with the next but one

    std::string FormatQuestion(const std::string& text) override {
        if (_exchanged < 0) return text;
        size_t begin[4], end[4], at = 0;
        for (int i : {0, 1, 2, 3}) {
            begin[i] = text.find('>', text.find("<style=", at)) + 1;
            at = end[i] = text.find("</style>", begin[i]);
        }
        auto part = [&](size_t from, size_t to) { return text.substr(from, to - from); };
        int one = _exchanged, other = one + 2;
        return part(0, begin[one]) + part(begin[other], end[other]) + part(end[one], begin[other]) +
            part(begin[one], end[one]) + text.substr(end[other]);
    }

    void OnCreate() override {
        for (SceneObject* dish : {cake, fish}) dish->Get<Dragger>()->onDragEnded += [this, dish] {
            if (!IsOver && dish->WorldAt().y > 1.5f) Answer(waiter, "poke");   // held up to the other name
        };
        _trickyPlaceSetter->OnPlaced += [this] {
            for (auto* pair : {&names, &dishes}) {
                for (size_t i : {0, 1}) {
                    _places[pair->at(i)] = pair->at(i)->object->WorldAt();
                    pair->at(i)->onDragEnded += [this, pair, i] { PutDown(*pair, i); };
                }
            }
        };
    }

    // A word is brought to the other table, or into the other child's line. Or both words are tapped, one soon after the other.
    void PutDown(const std::vector<Dragger*>& pair, size_t i) {
        if (IsOver) return;
        Vec2 at = pair[i]->object->WorldAt();
        if (at.y < 1) {
            if (i == 0 ? at.x > 0.5f : at.x < -0.5f) Exchange(pair);
            return;
        }
        auto way = [&](const auto& place) { return Distance(at, place.second); };
        auto nearest = std::ranges::min_element(_places, {}, way);
        Dragger* word = nearest->first;
        bool isInOtherLine = way(*nearest) < 0.9f && (word == names[1 - i] || word == dishes[1 - i]);
        bool isSecondTap = word == pair[i] && _tapped == pair[1 - i] && Time::now < _tappedAt + QUICK_TAPS;
        _tapped = word == pair[i] ? word : nullptr;
        _tappedAt = Time::now;
        if (isInOtherLine || isSecondTap) Exchange(pair);
        else Answer(waiter, "poke");             // who follows every word
    }

    void Exchange(const std::vector<Dragger*>& pair) {
        for (auto* words : {&names, &dishes})
            for (Dragger* word : *words) Hide(word);
        _exchanged = &pair == &names ? 0 : 1;
        UpdateQuestion();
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
