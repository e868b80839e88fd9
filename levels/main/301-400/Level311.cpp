// Nine sweets for three bowls. They go by kind, not by colour.
#include "game/play/Level.h"

class Level311 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, bowls);
    FIELD(std::vector<CharacterAnimController*>, kids);
    FIELD(SoundGroup, _plopSFX, _yumSFX);

    std::vector<std::set<SceneObject*>> bowlCandies;
    Task<> _check;

    void OnStart() override {
        bowlCandies.resize(bowls.size());
        for (size_t i = 0; i < bowls.size(); ++i) {
            bowls[i]->onTriggerEnter2D += [this, i](Collider& candy) {
                bowlCandies[i].insert(candy.object);
                _plopSFX.Play();
                _check = CheckWin();
            };
            bowls[i]->onTriggerExit2D += [this, i](Collider& candy) { bowlCandies[i].erase(candy.object); };
        }
    }

    Task<> CheckWin() {
        co_await Seconds(1);
        for (auto& candies : bowlCandies) {
            auto isSame = [&](SceneObject* candy) { return candy->tag == (*candies.begin())->tag; };
            if (candies.size() != 3 || !std::ranges::all_of(candies, isSame)) co_return;
        }
        for (auto* kid : kids) kid->PlayAnim("eating");
        _yumSFX.Play();
        Say(kids[1], "Mmmh! Nobody has more than me!");
        Win(1);
    }
};
