// A stone door that opens when four animals are pressed by the number of their legs. The flamingo only looks like the one.
#include "game/play/Level.h"

class Level205 : public MainLevelBase {
    FIELD(SceneObject*, door, gold, flamingo);
    FIELD(CharacterAnimController*, joe);
    FIELD(std::vector<Toucher*>, buttonsOff, buttonsOn);
    FIELD(SoundGroup, _beepSFX, _rollingSFX);

    std::vector<size_t> _clickOrder, _taps;      // those that are lit, and all
    bool _isWarned = false;

    void OnCreate() override {
        for (size_t i = 0; i < buttonsOff.size(); ++i) {
            buttonsOff[i]->onPress += [this, i] { if (!IsRightRow(i)) Press(i); };
            buttonsOn[i]->onPress += [this, i] { if (!IsRightRow(i)) TakeBack(i); };
        }
        door->GetOrAdd<Toucher>()->onRelease += [this] {     // a number is taken to its animal
            for (Toucher* button : buttonsOff)
                if (button->object->IsShown() && Input::IsAt(button, 0.6f)) return button->onPress();
        };
    }

    // Who begins anew from the one counts only what he taps from there on, whoever is lit already.
    bool IsRightRow(size_t i) {
        _taps.push_back(i);
        if (IsOver || _taps.size() < 4 || !std::ranges::equal(std::span(_taps).last(4), std::array<size_t, 4>{0, 1, 2, 3})) return false;
        _beepSFX.Play();
        _clickOrder.clear();
        for (size_t button = 0; button < 4; ++button) ReplaceWith(buttonsOff[button], buttonsOn[button]);
        Open();
        return true;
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
        if (_clickOrder.size() == 3 && !std::ranges::count(_clickOrder, 0u)) Answer(flamingo, "poke");  // he isn't the fourth
        if (_clickOrder.size() != 4) return;
        if (std::ranges::is_sorted(_clickOrder)) return Open();
        Say(door, "Right animals! Wrong order!");
        if (std::exchange(_isWarned, true)) return Fail(0.5f);
        WaitAndDo(0.5f, [this] {                 // once they pop up again
            for (size_t button : _clickOrder) ReplaceWith(buttonsOn[button], buttonsOff[button]);
            _clickOrder.clear();
        });
    }

    void Open() {
        Show(gold);
        MoveBy(door, {-1.5f, 0}, 2);
        TurnTo(door, 90, 2);
        _rollingSFX.Play();
        joe->PlayAnim("cheering");
        Win(1);
    }
};
