// Twelve books on a shelf, and each has a partner. Whoever brings them together finds the secret door.
#include "levels/SwapPlaces.h"

class Level272 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items, alyxFaces, joeFaces);
    FIELD(SceneObject*, bookshelf, bookshelfLastPos);
    FIELD(SoundGroup, _moveSFX, _loveSFX);

    static constexpr std::array<std::pair<size_t, size_t>, 6> COUPLES = {{{4, 8}, {5, 10}, {0, 6}, {2, 9}, {3, 7}, {1, 11}}};
    SwapPlaces _books;
    size_t _together = 0;

    void OnStart() override {
        _books.Start(items, [this] { CheckWin(); });
    }

    void CheckWin() {
        if (IsOver) return;
        size_t together = 0;
        for (size_t i = 0; i < COUPLES.size(); ++i) {
            size_t left = _books.ThingAt(2 * i), right = _books.ThingAt(2 * i + 1);
            together += size_t(std::ranges::count(COUPLES, std::pair{std::min(left, right), std::max(left, right)}));
        }
        if (together > _together) _loveSFX.Play();
        _together = together;
        if (together < COUPLES.size()) return;
        _books.Stop();
        Win(1);
        WaitAndDo(0.5f, [this] {
            _moveSFX.Play();
            MoveToX(bookshelf, bookshelfLastPos->WorldAt().x, 1).SetDelay(0.5f);
            ReplaceWith(alyxFaces[0], alyxFaces[1]);
            ReplaceWith(joeFaces[0], joeFaces[1]);
        });
    }
};
