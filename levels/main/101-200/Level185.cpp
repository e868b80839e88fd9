// Nine lamps on a safe, and a code that sounds like a drink. A language where tea sounds like another letter names other lamps.
#include "game/play/Level.h"

class Level185 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _numbers);
    FIELD(std::vector<SceneObject*>, _greens);
    FIELD(SceneObject*, _vaultClosed, _vaultOpen);
    FIELD(Text*, code);
    FIELD(SoundGroup, _buttonSFX, _dolapSFX);

    std::vector<bool> _correctAnswer, _selected;

    void OnStart() override {
        _selected.resize(_numbers.size());
        _correctAnswer.resize(_numbers.size());
        for (char lamp : code->Plain())
            if (lamp >= '1' && lamp <= '9') _correctAnswer[size_t(lamp - '1')] = true;
        for (size_t i = 0; i < _numbers.size(); ++i) _numbers[i]->onClick += [this, i] {
            if (IsOver) return;
            _buttonSFX.Play();
            _selected[i] = !_selected[i];
            _selected[i] ? Show(_greens[i]) : Hide(_greens[i]);
            if (_selected != _correctAnswer) return;
            ReplaceWith(_vaultClosed, _vaultOpen);
            _dolapSFX.Play();
            Win(0);
        };
    }
};
