// Nine sweets for three bowls. They go by kind, not by colour, and one is being eaten already.
#include "game/play/Level.h"

class Level311 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, bowls);
    FIELD(std::vector<CharacterAnimController*>, kids);
    FIELD(std::vector<Dragger*>, sweets);
    FIELD(Dragger*, balloon);                    // nearly a lolly
    FIELD(SceneObject*, bang);
    FIELD(SoundGroup, _plopSFX, _yumSFX, bangSFX);

    using Bowl = std::array<SceneObject*, 9>;    // three sweets side by side, the next ones on top of them; null is free
    std::vector<Bowl> bowlCandies;
    Task<> _check;
    bool _isPulled = false;

    void OnStart() override {
        bowlCandies.resize(bowls.size());
        for (Dragger* sweet : sweets) sweet->onDragEnded += [this, sweet] { PutDown(sweet->object); };
        balloon->onDragEnded += [this] {
            if (balloon->object->WorldAt().y < -0.5f) Say(kids[1], "BANG, if you lick that one!");
        };
        sweets[6]->onDragStarted += [this] {     // out of a mouth
            AnswerLater(kids[0]);
            if (!std::exchange(_isPulled, true)) Answer(kids[0], "poke");
        };
        for (size_t i = 0; i < bowls.size(); ++i) {
            bowls[i]->onTriggerEnter2D += [this, i](Collider& candy) {
                if (candy.object == balloon->object) return;
                *std::ranges::find(bowlCandies[i], nullptr) = candy.object;
                if (Distance(candy.object->WorldAt(), candy.Get<Dragger>()->InitialPosition) > 0.1f) _plopSFX.Play();  // it didn't lie there before
                if (!candy.Get<Dragger>()->IsDragging) PutDown(candy.object);  // it has fallen in
            };
            bowls[i]->onTriggerExit2D += [this, i](Collider& candy) { std::ranges::replace(bowlCandies[i], candy.object, nullptr); };
        }
    }

    void PutDown(SceneObject* candy) {
        for (size_t i = 0; i < bowls.size(); ++i) {
            auto place = std::ranges::find(bowlCandies[i], candy) - bowlCandies[i].begin();
            if (place == 9) continue;
            MoveTo(candy, {bowls[i]->object->WorldAt().x + 0.38f * float(place % 3 - 1), -1.3f + 0.3f * float(place / 3)}, 0.15f);
            _check = CheckWin();
        }
    }

    bool IsFull(size_t bowl) const { return std::ranges::count(bowlCandies[bowl], nullptr) == 6; }

    Task<> CheckWin() {
        co_await Seconds(1);
        for (size_t i = 0; i < bowls.size(); ++i) {
            std::set<std::string> kinds;
            for (SceneObject* candy : bowlCandies[i])
                if (candy) kinds.insert(candy->tag);
            if (kinds.size() > 1) {
                Say(kids[i], "These don't go together!");
                co_return;
            }
            if (IsFull(i)) continue;
            if (!_isPulled && i == 0 && IsFull(1) && IsFull(2)) Say(kids[1], "Only two lollies? Somebody is very quiet …");
            co_return;
        }
        for (auto* kid : kids) kid->PlayAnim("eating");
        _yumSFX.Play();
        Say(kids[1], "Mmmh! … Which one did he lick?");
        Win(3.4f);
        balloon->CancelDrag();
        balloon->isActive = false;
        co_await Seconds(1.2f);                  // there's always one who wants a fourth
        co_await MoveTo(balloon, bang->WorldAt(), 0.7f);
        Hide(balloon);
        Show(bang);
        bangSFX.Play();
        kids[2]->PlayAnim("surprised");
        co_await Seconds(0.4f);
        Hide(bang);
        Say(kids[2], "Mmh! Spicy!");
    }
};
