// Nine animals between sea, meadow and sky. Four of them live where their names say, and that's wrong.
#include "levels/SwapPlaces.h"

class Level648 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);
    FIELD(SoundGroup, swapSFX, cheerSFX);

    enum Land { SEA, MEADOW, SKY };
    static constexpr Land PLACES[] = {SEA, SEA, SKY, SEA, MEADOW, SKY, MEADOW, MEADOW, SKY};
    static constexpr Land HOMES[] = {SEA, MEADOW, SEA, SKY, SEA, SKY, MEADOW, MEADOW, SKY};
    SwapPlaces _animals;

    void OnStart() override {
        _animals.Start(items, [this] { CheckWin(); }, swapSFX);
    }

    void CheckWin() {
        for (size_t i = 0; i < items.size(); ++i)
            if (IsOver || PLACES[_animals.SlotOf(i)] != HOMES[i]) return;
        _animals.Stop();
        cheerSFX.Play();
        Say(items[1], "Dry feet! At last!");
        Win(1);
    }
};
