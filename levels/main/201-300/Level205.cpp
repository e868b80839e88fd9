// A stone door that opens when four animals are pressed by the number of their legs. The flamingo only looks like the one.
#include "game/play/Level.h"

class Level205 : public MainLevelBase {
    FIELD(SceneObject*, door, gold);
    FIELD(CharacterAnimController*, joe);
    FIELD(std::vector<Toucher*>, buttonsOff, buttonsOn);
    FIELD(SoundGroup, _beepSFX, _rollingSFX);

    std::vector<size_t> _clickOrder;
    bool _isWarned = false;

    void OnCreate() override {
        for (size_t i = 0; i < buttonsOff.size(); ++i) {
            buttonsOff[i]->onPress += [this, i] { Press(i); };
            buttonsOn[i]->onPress += [this, i] { TakeBack(i); };
        }
    }

    void TakeBack(size_t i) {                    // only what was too early, so that nobody loses a right one by tapping twice
        if (_clickOrder.size() == 4 || (i < _clickOrder.size() && _clickOrder[i] == i)) return;
        _beepSFX.Play();
        std::erase(_clickOrder, i);
        ReplaceWith(buttonsOn[i], buttonsOff[i]);
    }

    void Press(size_t i) {
        _beepSFX.Play();
        if (_clickOrder.size() == 4 || std::ranges::count(_clickOrder, i)) return;
        _clickOrder.push_back(i);
        ReplaceWith(buttonsOff[i], buttonsOn[i]);
        if (i == 0) Say(buttonsOn[0], "Me? At last somebody asks me!");
        if (_clickOrder.size() != 4) return;
        if (!std::ranges::is_sorted(_clickOrder)) {
            Say(door, "Right animals! Wrong order!");
            if (std::exchange(_isWarned, true)) return Fail(0.5f);
            WaitAndDo(0.5f, [this] {             // once they pop up again
                for (size_t button : _clickOrder) ReplaceWith(buttonsOn[button], buttonsOff[button]);
                _clickOrder.clear();
            });
            return;
        }
        Show(gold);
        MoveBy(door, {-1.5f, 0}, 2);
        TurnTo(door, 90, 2);
        _rollingSFX.Play();
        joe->PlayAnim("cheering");
        Win(1);
    }
};
