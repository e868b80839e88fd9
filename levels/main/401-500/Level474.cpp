// Five hungry cats, and only four in sight. One cushion purrs, but it's the other one that has a tail.
#include "game/play/Level.h"

class Level474 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _catMouths);   // the first is the cushion
    FIELD(std::vector<SceneObject*>, _catFishes);      // how each looks afterwards
    FIELD(SoundGroup, _meowsSFX, _catEatingSFX, _angryCatSFX);

    int _cnt = 0;

    void OnStart() override {
        _meowsSFX.Play();
        // Who is awake snatches a fish in passing. Who sleeps only wakes when it is put on her.
        _catMouths[0]->OnStay("Object", [this](Collider& fish) {
            if (!fish.object->Get<Dragger>()->IsDragging) Wake();
        });
        for (size_t i = 1; i < _catMouths.size(); ++i) _catMouths[i]->OnEnter("Object", [this, i](Collider& fish) {
            _catMouths[i]->isActive = false;
            ReplaceWith(&fish, _catFishes[i]);
            _catEatingSFX.Play();
            AnswerLater(_catMouths[i]);
            CountCat();
        });
    }

    void Wake() {
        _catMouths[0]->isActive = false;
        ReplaceWith(_catMouths[0], _catFishes[0]);
        _angryCatSFX.Play();
        Say(_catFishes[0], "WHO puts a fish on a sleeping lady?!");
        CountCat();
    }

    void CountCat() { if (++_cnt == 5) Win(0); }
};
