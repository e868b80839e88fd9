// Four small animals, two of them brothers: one is only older. The first finger that leaves decides; three wrong pairs are too many.
#include "game/play/Level.h"

class Level142 : public MainLevelBase {
    FIELD(std::vector<ToucherMultiTouch*>, _animals);
    FIELD(SoundGroup, _growSFX);

    std::vector<bool> _pressing;
    int _quarrels = 0, _turns = 0;
    size_t _last = 0;                            // who was tickled alone, and when
    double _lastAt = -1;
    size_t _under = 1;                           // the finger, where it strokes without being lifted
    int _strokes = 0;

    void OnStart() override {
        _pressing.resize(_animals.size());
        for (size_t i = 0; i < _animals.size(); ++i) {
            _animals[i]->onPress += [this, i] {
                _pressing[i] = true;
                bool areBrothers = i != _last && i % 2 == 0 && _last % 2 == 0;  // two thumbs are never quite together
                _turns = areBrothers ? _turns + 1 : 0;
                if (areBrothers && (Time::now - _lastAt < 0.25 || _turns == 3)) _pressing[_last] = true;  // a single finger goes to and fro
            };
            _animals[i]->onRelease += [this, i] {
                if (IsOver || !_pressing[i]) return;
                if (std::count(_pressing.begin(), _pressing.end(), true) < 2) {
                    Say(_animals[i], i % 2 ? "Hee hee! I have no brother." : _turns > 0 || _strokes > 1 ? "And now all together!" : "Hee hee! And my brother?");
                    _last = i;
                    _lastAt = Time::now;
                } else Check(i);
                _pressing[i] = false;
            };
        }
    }

    // To and fro between the brothers in one long stroke.
    void OnFrame() override {
        if (IsOver) return;
        if (Input::Touches().empty()) {
            _under = 1;
            _strokes = 0;
            return;
        }
        for (size_t brother : {0, 2}) {
            bool isOver = Input::IsAt(_animals[brother], 0.9f);
            if (isOver && std::exchange(_under, brother) != brother && ++_strokes == 3) FlyOff();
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

    // Who laughs so much grows up at once.
    Task<> FlyOff() {
        Win(5.4f);
        SceneObject *little = _animals[0]->object, *worm = _animals[1]->object, *big = _animals[2]->object;
        Say(little, "Hee hee hee hee!");
        co_await ShakePlace(little, 1, {0.15f, 0.05f}, 14, 30);
        _growSFX.Play();
        little->Get<Picture>()->Become("butterfly");
        co_await ScaleTo(little, 0.2f, 0.5f).From().SetEase(Ease::OutBack);
        ScaleTo(little, {0.8f, 1}, 0.3f).SetLoops(FOREVER, Loop::Yoyo);
        Say(big, "Now you look like me!");
        co_await Seconds(1.3f);
        for (SceneObject* brother : {little, big}) MoveBy(brother, {brother == big ? -2.0f : 0.6f, 7}, 2).SetEase(Ease::InSine);
        co_await Seconds(0.9f);
        Say(worm, "Now tickle ME!");
    }
};
