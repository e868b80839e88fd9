// Twelve books on a shelf, and each has a partner. Whoever brings them together finds the secret door.
#include <set>

#include "levels/SwapPlaces.h"

class Level272 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items, alyxFaces, joeFaces);
    FIELD(Toucher*, shelf);
    FIELD(SceneObject*, alyx, bookshelf, bookshelfLastPos, mouse, sweetheart, hearts);
    FIELD(SoundGroup, _moveSFX, _loveSFX);

    static constexpr std::array<std::pair<size_t, size_t>, 6> COUPLES = {{{4, 8}, {5, 10}, {0, 6}, {2, 9}, {3, 7}, {1, 11}}};
    SwapPlaces _books;
    std::set<size_t> _together;                  // which couples
    size_t _moved = 0, _touched = 0, _from = 0, _refusals = 0;

    void OnStart() override {
        for (size_t i = 0; i < items.size(); ++i) items[i]->Get<Dragger>()->onDragEnded += [this, i] {
            _moved = i;
            _from = _books.SlotOf(i);
            if (items[i]->WorldAt().y < -2) Say(alyx, "The books look lonely.");  // given to her, to Joe or to the mouse
        };
        shelf->onClick += [this] { Say(alyx, "The books look lonely."); };  // pushed by hand it stays shut
        _books.Start(items, [this] { CheckWin(); });
        for (size_t i = 0; i < items.size(); ++i) items[i]->Get<Dragger>()->onDragEnded += [this, i] {
            size_t partner = PartnerOf(i), before = std::exchange(_touched, i);  // read what one says, then tapped the other
            size_t beside = _books.ThingAt(_books.SlotOf(partner) ^ 1);
            if (!IsOver && before == partner && _books.SlotOf(i) == _from && beside != i) _books.Swap(i, beside);
        };
    }

    static size_t PartnerOf(size_t book) {
        auto couple = std::ranges::find_if(COUPLES, [book](auto& each) { return each.first == book || each.second == book; });
        return couple->first == book ? couple->second : couple->first;
    }

    void CheckWin() {
        if (IsOver) return;
        size_t partner = PartnerOf(_moved), here = _books.SlotOf(_moved), there = _books.SlotOf(partner);
        size_t beside = _books.ThingAt(here ^ 1);
        if (there == _from && beside != partner) return _books.Swap(partner, beside);  // dropped on him: he comes along
        bool isNextDoor = here / 6 == there / 6 && (here + 1 == there || there + 1 == here);
        if (isNextDoor && beside != partner) return _books.Swap(_moved, _books.ThingAt(there ^ 1));  // only a board was between them
        std::set<size_t> together;
        for (size_t i = 0; i < COUPLES.size(); ++i) {
            size_t left = _books.ThingAt(2 * i), right = _books.ThingAt(2 * i + 1);
            auto couple = std::ranges::find(COUPLES, std::pair{std::min(left, right), std::max(left, right)});
            if (couple == COUPLES.end()) continue;
            together.insert(size_t(couple - COUPLES.begin()));
            if (_together.contains(size_t(couple - COUPLES.begin()))) continue;
            _loveSFX.Play();
            Answer(items[couple->first], items[couple->second]->name);
            AnswerLater(items[left]);
            AnswerLater(items[right]);
        }
        static const char* const REFUSALS[] = {"We can stay friends.", "It's not you. It's your cover.", "I need more time. And more shelf."};
        if (beside != partner && std::ranges::includes(_together, together)) Say(items[_moved], REFUSALS[_refusals++ % 3]);
        _together = together;
        if (together.size() == COUPLES.size()) Open();
    }

    // The last couple is the one in front of the shelf, or so it thinks.
    Task<> Open() {
        _books.Stop();
        Win(4);
        co_await Seconds(0.8f);
        ReplaceWith(alyxFaces[0], alyxFaces[1]);
        ReplaceWith(joeFaces[0], joeFaces[1]);
        _moveSFX.Play();
        co_await MoveToX(bookshelf, bookshelfLastPos->WorldAt().x, 1);
        Tweens::Kill(mouse);
        MoveTo(mouse, {0.25f, -1.3f}, 0.9f);
        co_await Seconds(0.9f);
        Show(hearts);
        Say(sweetheart, "You're late, darling!");
    }
};
