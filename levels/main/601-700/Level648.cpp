// Nine animals between sea, meadow and sky. Four of them live where their names say, and that's wrong.
#include "levels/SwapPlaces.h"

class Level648 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items, names, newNames);  // who isn't happy with his name
    FIELD(SoundGroup, swapSFX, cheerSFX);

    enum Land { SEA, MEADOW, SKY };
    static constexpr Land PLACES[] = {SEA, SEA, SKY, SEA, MEADOW, SKY, MEADOW, MEADOW, SKY};
    static constexpr Land HOMES[] = {SEA, MEADOW, SEA, SKY, SEA, SKY, MEADOW, MEADOW, SKY};
    SwapPlaces _animals;

    std::vector<size_t> _before;                 // the slots before the last swap

    void OnStart() override {
        _animals.Start(items, [this] { CheckWin(); }, swapSFX);
        _before = Slots();
    }

    std::vector<size_t> Slots() const {
        std::vector<size_t> slots;
        for (size_t i = 0; i < items.size(); ++i) slots.push_back(_animals.SlotOf(i));
        return slots;
    }

    bool IsAtHome(size_t i) const { return PLACES[_animals.SlotOf(i)] == HOMES[i]; }

    void CheckWin() {
        if (IsOver) return;
        auto before = std::exchange(_before, Slots());
        size_t moved = items.size(), lost = items.size();
        bool isDone = true;
        for (size_t i = 0; i < items.size(); ++i) {
            isDone = isDone && IsAtHome(i);
            if (before[i] == _before[i]) continue;
            moved = i;
            if (!IsAtHome(i)) lost = i;
        }
        if (!isDone) {
            if (lost < items.size()) Say(items[lost], Complaint(lost));
            else if (moved < items.size()) Say(items[moved], "Home, sweet home!");
            return;
        }
        _animals.Stop();
        cheerSFX.Play();
        Say(items[1], "Dry feet! At last!");
        Win(3.8f);
        Rename();
    }

    Task<> Rename() {
        for (size_t i = 0; i < names.size(); ++i) {
            ReplaceWith(names[i], newNames[i]);
            co_await Seconds(1);
        }
    }

    const char* Complaint(size_t i) const {
        switch (PLACES[_animals.SlotOf(i)]) {
            case SEA: return "Glub! I can't swim!";
            case SKY: return "Aaah! I can't stay up here!";
            default: return HOMES[i] == SEA ? "Gasp! Where's the water?" : "Walk? With THESE wings?";
        }
    }
};
