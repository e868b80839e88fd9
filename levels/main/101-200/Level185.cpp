// Nine lamps on a safe, and a code that sounds like a drink.
#include "game/play/Level.h"

class Level185 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _numbers);
    FIELD(std::vector<SceneObject*>, _greens);
    FIELD(SceneObject*, _vaultClosed, _vaultOpen);
    FIELD(SoundGroup, _buttonSFX, _dolapSFX);

    const std::vector<bool> _correctAnswer{true, true, true, false, true, false, false, true, false};
    std::vector<bool> _selected;

    void OnStart() override {
        _selected.resize(_numbers.size());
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
