// Nine sweets for three bowls. They go by kind, not by colour, and one is being eaten already.
#include "game/play/Level.h"

class Level311 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, bowls);
    FIELD(std::vector<CharacterAnimController*>, kids);
    FIELD(std::vector<Dragger*>, sweets);
    FIELD(SoundGroup, _plopSFX, _yumSFX);

    std::vector<std::set<SceneObject*>> bowlCandies;
    Task<> _check;
    bool _isPulled = false;

    void OnStart() override {
        bowlCandies.resize(bowls.size());
        for (Dragger* sweet : sweets) sweet->onDragEnded += [this, sweet] {   // side by side in the bowl
            for (size_t i = 0; i < bowls.size(); ++i) {
                if (!bowlCandies[i].contains(sweet->object)) continue;
                float x = bowls[i]->object->WorldAt().x + 0.38f * float((bowlCandies[i].size() + 1) % 3) - 0.38f;
                MoveTo(sweet, {x, -1.3f}, 0.15f);
            }
        };
        sweets[6]->onDragStarted += [this] {     // out of a mouth
            AnswerLater(kids[0]);
            if (!std::exchange(_isPulled, true)) Answer(kids[0], "poke");
        };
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
        for (size_t i = 0; i < bowlCandies.size(); ++i) {
            auto& candies = bowlCandies[i];
            auto isSame = [&](SceneObject* candy) { return candy->tag == (*candies.begin())->tag; };
            if (candies.size() > 1 && !std::ranges::all_of(candies, isSame)) {
                Say(kids[i], "These don't go together!");
                co_return;
            }
            if (candies.size() != 3) co_return;
        }
        for (auto* kid : kids) kid->PlayAnim("eating");
        _yumSFX.Play();
        Say(kids[1], "Mmmh! …Which one did he lick?");
        Win(1);
    }
};
