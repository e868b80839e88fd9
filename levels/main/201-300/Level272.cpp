// Twelve books on a shelf, and each has a partner. Whoever brings them together finds the secret door.
#include <set>

#include "levels/SwapPlaces.h"

class Level272 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items, alyxFaces, joeFaces);
    FIELD(SceneObject*, bookshelf, bookshelfLastPos, mouse, sweetheart, hearts);
    FIELD(SoundGroup, _moveSFX, _loveSFX);

    static constexpr std::array<std::pair<size_t, size_t>, 6> COUPLES = {{{4, 8}, {5, 10}, {0, 6}, {2, 9}, {3, 7}, {1, 11}}};
    SwapPlaces _books;
    std::set<size_t> _together;                  // which couples

    void OnStart() override {
        _books.Start(items, [this] { CheckWin(); });
    }

    void CheckWin() {
        if (IsOver) return;
        std::set<size_t> together;
        for (size_t i = 0; i < COUPLES.size(); ++i) {
            size_t left = _books.ThingAt(2 * i), right = _books.ThingAt(2 * i + 1);
            auto couple = std::ranges::find(COUPLES, std::pair{std::min(left, right), std::max(left, right)});
            if (couple == COUPLES.end()) continue;
            together.insert(size_t(couple - COUPLES.begin()));
            if (_together.contains(size_t(couple - COUPLES.begin()))) continue;
            _loveSFX.Play();
            Answer(items[couple->first], items[couple->second]->name);
        }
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
