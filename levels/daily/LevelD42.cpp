// A quilt hangs opposite a mirror that has forgotten what to show. It should be the other way round.
#include "game/play/Level.h"

class LevelD42 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _boxes);
    FIELD(Color, _white, _grey);
    FIELD(std::vector<Shape*>, _images);
    FIELD(std::vector<Shape*>, squaresOfQuilt);
    FIELD(SceneObject*, quilt, granny, puzzled, pleased, cat, mirrorCat);
    FIELD(SoundGroup, tapSFX, winSFX);

    static constexpr std::array<bool, 9> _correct = {false, false, true, true, false, false, false, false, true};
    static constexpr std::array<bool, 9> _copied = {true, false, false, false, false, true, true, false, false};
    static constexpr std::array<bool, 9> _turned = {true, false, true, false, false, false, false, true, false};
    std::array<bool, 9> _current{};
    bool _isTurned = false;

    void OnStart() override {
        for (size_t i = 0; i < _boxes.size(); ++i) _boxes[i]->onClick += [this, i] { Switch(i); };
    }

    void Switch(size_t i) {
        tapSFX.Play();
        _current[i] = !_current[i];
        _images[i]->color = _current[i] ? _grey : _white;
        if (_isTurned) {
            if (_current == _turned) Finish();
        } else if (_current == _copied) {
            Answer(granny, "quilt");
        } else if (_current == _correct) {
            TurnQuilt();
        }
    }

    // She has hung it up sideways. The turned one looks the same in a mirror.
    void TurnQuilt() {
        _isTurned = true;
        winSFX.Play();
        Answer(granny, "squaresOfQuilt");
        AnswerLater(granny);
        TurnBy(quilt, -90, 0.5f);
        for (size_t i = 0; i < 9; ++i) squaresOfQuilt[i]->color = _turned[i] ? _grey : _white;
    }

    void Finish() {
        if (IsOver) return;
        winSFX.Play();
        ReplaceWith(puzzled, pleased);
        Show(mirrorCat);                         // it answers at last
        Answer(cat, "mirrorCat");
        Win(1.5f);
    }
};
