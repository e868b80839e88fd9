// Twelve books on a shelf, and each has a partner. Whoever brings them together finds the secret door.
#include "levels/SwapPlaces.h"

class Level272 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items, alyxFaces, joeFaces);
    FIELD(SceneObject*, bookshelf, bookshelfLastPos);
    FIELD(SoundGroup, _moveSFX);

    static constexpr std::array<std::pair<size_t, size_t>, 6> COUPLES = {{{4, 8}, {5, 10}, {0, 6}, {2, 9}, {3, 7}, {1, 11}}};
    SwapPlaces _books;

    void OnStart() override {
        _books.Start(items, [this] { CheckWin(); });
    }

    void CheckWin() {
        if (IsOver) return;
        for (size_t i = 0; i < COUPLES.size(); ++i) {
            size_t left = _books.ThingAt(2 * i), right = _books.ThingAt(2 * i + 1);
            if (COUPLES[i] != std::pair{std::min(left, right), std::max(left, right)}) return;
        }
        _books.SetActive(false);
        Win(1);
        WaitAndDo(0.5f, [this] {
            _moveSFX.Play();
            MoveToX(bookshelf, bookshelfLastPos->WorldAt().x, 1).SetDelay(0.5f);
            ReplaceWith(alyxFaces[0], alyxFaces[1]);
            ReplaceWith(joeFaces[0], joeFaces[1]);
        });
    }
};
