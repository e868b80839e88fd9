// A sleigh that has been packed without thinking. What lies above and what lies below make a word.
#include "levels/SwapPlaces.h"

class Level434 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);     // four above, four below
    FIELD(SceneObject*, car, scaredSanta, happySanta, falling, notFalling);
    FIELD(SoundGroup, _fallFunnySFX, _ghostSFX, _bellSantaSFX);

    SwapPlaces _load;
    std::set<std::string> _read;                 // words that have been made

    void OnStart() override {
        _fallFunnySFX.Play();
        _load.Start(items, [this] { CheckWin(); }, _ghostSFX);
    }

    const std::string& GetTagByValue(size_t val) const { return items[_load.ThingAt(val)]->tag; }

    void CheckWin() {
        if (IsOver) return;
        static const std::map<std::string, const char*> words = {
            {"CustomTag1", "Ho-ho! SUNFLOWER!"}, {"CustomTag2", "Ho-ho! FOOTBALL!"}, {"CustomTag3", "Ho-ho! EARRING!"}, {"CustomTag4", "Ho-ho! TOOTHBRUSH!"}};
        int pairs = 0;
        for (size_t i = 0; i < 4; ++i) {
            if (GetTagByValue(i) != GetTagByValue(i + 4)) continue;
            ++pairs;
            if (_read.insert(GetTagByValue(i)).second) Say(car, words.at(GetTagByValue(i)));
        }
        TurnTo(car, 12 - 3 * float(pairs), 0.3f);   // it steadies with every pair
        if (pairs < 4) return;
        _load.Stop();
        ReplaceWith(scaredSanta, happySanta);
        TurnTo(car, -15, 1);
        ReplaceWith(falling, notFalling, false);
        MoveLocalBy(car, {-6, 0}, 3).SetEase(Ease::Linear);
        _bellSantaSFX.Play();
        Win(0);
    }
};
