// Four small animals, two of them brothers: one is only older. The first finger that leaves decides; three wrong pairs are too many.
#include "game/play/Level.h"

class Level142 : public MainLevelBase {
    FIELD(std::vector<ToucherMultiTouch*>, _animals);

    std::vector<bool> _pressing;
    int _quarrels = 0;

    void OnStart() override {
        _pressing.resize(_animals.size());
        for (size_t i = 0; i < _animals.size(); ++i) {
            _animals[i]->onPress += [this, i] { _pressing[i] = true; };
            _animals[i]->onRelease += [this, i] {
                if (IsOver || !_pressing[i]) return;
                if (std::count(_pressing.begin(), _pressing.end(), true) < 2) Say(_animals[i], i % 2 ? "Hee hee! I have no brother." : "Hee hee! And my brother?");
                else Check(i);
                _pressing[i] = false;
            };
        }
    }

    void Check(size_t released) {
        if (!_pressing[0] || !_pressing[2]) {
            Quarrel(released);
            return;
        }
        FlyOff();
    }

    void Quarrel(size_t released) {
        for (size_t i = 0; i < _animals.size(); ++i)
            if (_pressing[i]) ShakePlace(_animals[i], 0.6f, {0.15f, 0.05f}, 14, 30);
        Say(_animals[released], released % 2 ? "I have no brother!" : "That's not my brother!");
        _pressing.assign(_animals.size(), false);
        if (++_quarrels == 3) Fail(1);
    }

    // The younger one gets a ride.
    Task<> FlyOff() {
        Win(3);
        SceneObject *little = _animals[0]->object, *big = _animals[2]->object;
        little->Get<Picture>()->order += 1;
        co_await JumpTo(little, big->WorldAt() + Vec2{0, 0.45f}, 1, 1, 0.7f);
        Say(little, "Wheee!");
        for (Vec2 way : {Vec2{-2.4f, 1.2f}, Vec2{1.1f, 1.3f}}) {
            MoveBy(little, way, 0.9f).SetEase(Ease::InOutSine);
            co_await MoveBy(big, way, 0.9f).SetEase(Ease::InOutSine);
        }
    }
};
