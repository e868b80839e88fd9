// Five hungry cats, and only four in sight. One cushion purrs, the other one has a tail. Whichever gets the fish is the fifth.
#include "game/play/Level.h"

class Level474 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _catMouths);   // the first is the cushion
    FIELD(std::vector<SceneObject*>, _catFishes);      // how each looks afterwards
    FIELD(std::vector<Dragger*>, fishes);
    FIELD(TriggerEmitter*, pink);
    FIELD(SceneObject*, sixth);
    FIELD(SoundGroup, _meowsSFX, _catEatingSFX, _angryCatSFX);

    int _cnt = 0;
    SceneObject* _lady = nullptr;                // the cushion that was woken

    void OnStart() override {
        _meowsSFX.Play();
        _catMouths[0]->OnEnter("Object", [this](Collider& fish) { Wake(fish.object->Get<Dragger>(), _catFishes[0]); });
        pink->OnEnter("Object", [this](Collider& fish) { Wake(fish.object->Get<Dragger>(), sixth); });
        for (size_t i = 1; i < _catMouths.size(); ++i) _catMouths[i]->OnEnter("Object", [this, i](Collider& fish) {
            _catMouths[i]->isActive = false;
            ReplaceWith(&fish, _catFishes[i]);
            _catEatingSFX.Play();
            AnswerLater(_catMouths[i]);
            CountCat();
        });
    }

    // She is too cross to eat, but not to keep it.
    void Wake(Dragger* fish, SceneObject* lady) {
        _catMouths[0]->isActive = pink->isActive = false;
        _lady = lady;
        fish->CancelDrag(false);
        GiveHer(fish).OnComplete([fish] { fish->UpdateAutoResetPosition(); });
        ReplaceWith(lady == sixth ? pink : _catMouths[0], lady);
        _angryCatSFX.Play();
        Say(lady, "WHO puts a fish on a sleeping lady?!");
        CountCat();
    }

    Tween GiveHer(Dragger* fish) { return JumpTo(fish, _lady->WorldAt() + Vec2{0, -0.5f}, 0.4f, 1, 0.35f); }

    void CountCat() { if (++_cnt == 5) Finish(); }

    Task<> Finish() {
        Win(3.4f);
        for (Dragger* fish : fishes) if (fish->object->IsShown()) {      // the last one is hers, wherever it lies
            fish->isActive = false;
            GiveHer(fish);
        }
        co_await Seconds(1.2f);
        bool isPinkFed = _lady == sixth;
        SceneObject* other = isPinkFed ? _catFishes[0] : sixth;
        ReplaceWith(isPinkFed ? _catMouths[0] : pink, other);
        _meowsSFX.Play();
        JumpBy(other, {0, 0}, 0.3f, 1, 0.4f);
        Say(other, isPinkFed ? "I can smell it!" : "All right! No batteries. Is there any fish left?");
    }
};
