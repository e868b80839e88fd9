// Five hungry cats, and only four in sight. One cushion purrs, but it's the other one that has a tail. And the first?
#include "game/play/Level.h"

class Level474 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _catMouths);   // the first is the cushion
    FIELD(std::vector<SceneObject*>, _catFishes);      // how each looks afterwards
    FIELD(std::vector<Dragger*>, fishes);
    FIELD(SceneObject*, pink, sixth);
    FIELD(SoundGroup, _meowsSFX, _catEatingSFX, _angryCatSFX);

    int _cnt = 0;

    void OnStart() override {
        _meowsSFX.Play();
        _catMouths[0]->OnEnter("Object", [this](Collider& fish) { Wake(fish.object->Get<Dragger>()); });
        for (size_t i = 1; i < _catMouths.size(); ++i) _catMouths[i]->OnEnter("Object", [this, i](Collider& fish) {
            _catMouths[i]->isActive = false;
            ReplaceWith(&fish, _catFishes[i]);
            _catEatingSFX.Play();
            AnswerLater(_catMouths[i]);
            CountCat();
        });
    }

    // She is too cross to eat, but not to keep it.
    void Wake(Dragger* fish) {
        _catMouths[0]->isActive = false;
        fish->CancelDrag(false);
        GiveHer(fish).OnComplete([fish] { fish->UpdateAutoResetPosition(); });
        ReplaceWith(_catMouths[0], _catFishes[0]);
        _angryCatSFX.Play();
        Say(_catFishes[0], "WHO puts a fish on a sleeping lady?!");
        CountCat();
    }

    Tween GiveHer(Dragger* fish) { return JumpTo(fish, _catFishes[0]->WorldAt() + Vec2{0, -0.5f}, 0.4f, 1, 0.35f); }

    void CountCat() { if (++_cnt == 5) Finish(); }

    Task<> Finish() {
        Win(3.4f);
        for (Dragger* fish : fishes) if (fish->object->IsShown()) {      // the last one is hers, wherever it lies
            fish->isActive = false;
            GiveHer(fish);
        }
        co_await Seconds(1.2f);
        ReplaceWith(pink, sixth);
        _meowsSFX.Play();
        JumpBy(sixth, {0, 0}, 0.3f, 1, 0.4f);
        Say(sixth, "All right! No batteries. Is there any fish left?");
    }
};
