// Five hungry cats, and only four in sight. One of the cushions purrs.
#include "game/play/Level.h"

class Level474 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _catMouths);   // the first is the cushion
    FIELD(std::vector<SceneObject*>, _catFishes);      // how each looks afterwards
    FIELD(SoundGroup, _meowsSFX, _catEatingSFX, _angryCatSFX);

    int _cnt = 0;

    void OnStart() override {
        _meowsSFX.Play();
        for (size_t i = 0; i < _catMouths.size(); ++i) _catMouths[i]->OnEnter("Object", [this, i](Collider& fish) {
            _catMouths[i]->isActive = false;
            if (i == 0) {
                ReplaceWith(_catMouths[0], _catFishes[0]);
                _angryCatSFX.Play();
                fish.object->Get<Dragger>()->CancelDrag(true);
                Say(_catFishes[0], "WHO puts a fish on a sleeping lady?!");
            } else {
                ReplaceWith(&fish, _catFishes[i]);
                _catEatingSFX.Play();
            }
            if (++_cnt == 5) Win(0);
        });
    }
};
