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
                if (IsOver) return;
                if (std::count(_pressing.begin(), _pressing.end(), true) < 2) Say(_animals[i], i % 2 ? "Hee hee! I have no brother." : "Hee hee! And my brother?");
                else Check(i);
                _pressing[i] = false;
            };
        }
    }

    void Check(size_t released) {
        if (!_pressing[0] || !_pressing[2]) {
            Say(_animals[released], released % 2 ? "I have no brother!" : "That's not my brother!");
            Fail(0);
            return;
        }
        Win(1);
        for (size_t brother : {0, 2}) JumpBy(_animals[brother], {0, 0}, 0.5f, 3, 1);
    }
};
