// The life of an oak in six pictures that have got mixed up.
#include "levels/SwapPlaces.h"

class Level282 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);
    FIELD(SceneObject*, squirrel);

    static constexpr std::array<size_t, 6> ORDER = {3, 2, 5, 4, 0, 1};
    SwapPlaces _pictures;

    void OnStart() override {
        _pictures.Start(items, [this] {
            for (size_t slot = 0; slot < ORDER.size(); ++slot)
                if (_pictures.ThingAt(slot) != ORDER[slot]) return;
            Say(squirrel, "And there's my next acorn!");
            Win(0);
        });
    }
};
