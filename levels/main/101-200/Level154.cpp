// A flower bed with a number at each row and column. Only the counts matter, not the pattern. The gardener looks twice.
#include "game/play/Level.h"

class Level154 : public MainLevelBase {
    FIELD(Toucher*, _submitButton);
    FIELD(std::vector<Toucher*>, _buttonRow0, _buttonRow1, _buttonRow2, _buttonRow3, _buttonRow4);
    FIELD(std::vector<Text*>, colSigns, rowSigns);
    FIELD(SceneObject*, gardener);
    FIELD(SoundGroup, _plopSFX);

    static constexpr std::array<int, 5> _colCntsTarget{3, 4, 4, 1, 2}, _rowCntsTarget{2, 4, 2, 3, 3};
    std::array<int, 5> _colCnts{}, _rowCnts{};
    bool _wasWrong = false;

    void OnStart() override {
        const std::vector<Toucher*>* _buttons[] = {&_buttonRow0, &_buttonRow1, &_buttonRow2, &_buttonRow3, &_buttonRow4};
        for (size_t row = 0; row < 5; ++row)
            for (size_t column = 0; column < 5; ++column) {
                Toucher* cell = (*_buttons[row])[column];
                cell->onClick += [this, cell, row, column] { Flip(cell->object->Part(0), row, column); };
            }
        _submitButton->onClick += [this] {
            CheckSuccess();
            _plopSFX.Play();
        };
    }

    void Flip(SceneObject* mark, size_t row, size_t column) {
        int change = mark->IsShown() ? -1 : 1;
        _colCnts[column] += change;
        _rowCnts[row] += change;
        change > 0 ? Show(mark) : Hide(mark);
        constexpr Color RIGHT{0.48f, 0.88f, 0.66f, 1}, OPEN{1, 1, 1, 1};
        colSigns[column]->color = _colCnts[column] == _colCntsTarget[column] ? RIGHT : OPEN;
        rowSigns[row]->color = _rowCnts[row] == _rowCntsTarget[row] ? RIGHT : OPEN;
        _plopSFX.Play();
    }

    void CheckSuccess() {
        if (_colCnts == _colCntsTarget && _rowCnts == _rowCntsTarget) {
            Win(0);
            return;
        }
        int missing = 0;
        for (size_t i = 0; i < 5; ++i) missing += _colCntsTarget[i] - _colCnts[i];
        Say(gardener, missing > 0 ? "Some are missing!" : missing < 0 ? "Too many! Who pulls them out again?" : "The right number. In the wrong beds!");
        if (std::exchange(_wasWrong, true)) Fail(0);
    }
};
