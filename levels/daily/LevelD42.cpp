// A quilt hangs opposite a mirror that has forgotten what to show. It should be the other way round.
#include "game/play/Level.h"

class LevelD42 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _boxes);
    FIELD(Color, _white, _grey);
    FIELD(std::vector<Shape*>, _images);
    FIELD(SceneObject*, granny, puzzled, pleased, mirrorCat);
    FIELD(SoundGroup, tapSFX, winSFX);

    static constexpr std::array<bool, 9> _correct = {false, false, true, true, false, false, false, false, true};
    static constexpr std::array<bool, 9> _copied = {true, false, false, false, false, true, true, false, false};
    std::array<bool, 9> _current{};

    void OnStart() override {
        for (size_t i = 0; i < _boxes.size(); ++i) _boxes[i]->onClick += [this, i] { Switch(i); };
    }

    void Switch(size_t i) {
        tapSFX.Play();
        _current[i] = !_current[i];
        _images[i]->color = _current[i] ? _grey : _white;
        if (_current == _copied) Answer(granny, "quilt");
        if (_current != _correct || IsOver) return;
        winSFX.Play();
        ReplaceWith(puzzled, pleased);
        Show(mirrorCat);                         // it answers at last
        Answer(mirrorCat, "cat");
        Win(1.5f);
    }
};
