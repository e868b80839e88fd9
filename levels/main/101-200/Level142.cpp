// Four small animals, two of them brothers: one is only older. The first finger that leaves decides.
#include "game/play/Level.h"

class Level142 : public MainLevelBase {
    FIELD(std::vector<ToucherMultiTouch*>, _animals);

    std::vector<bool> _pressing;

    void OnStart() override {
        _pressing.resize(_animals.size());
        for (size_t i = 0; i < _animals.size(); ++i) {
            _animals[i]->onPress += [this, i] { _pressing[i] = true; };
            _animals[i]->onRelease += [this, i] {
                if (!IsOver) Check();
                _pressing[i] = false;
            };
        }
    }

    void Check() { _pressing[0] && _pressing[2] ? Win(0) : Fail(0); }
};
