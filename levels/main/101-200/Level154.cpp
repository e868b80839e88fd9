// A flower bed with a number at each row and column. Only the counts matter, not the pattern. The gardener looks three times.
#include "game/play/Level.h"

// Keeps a five by five bed where a press or a sweep adds and removes tulips, and wins when the
// numbers in all rows and columns match the targets. What the beds show is the truth; Flip, the
// one way a bed changes, keeps the two count arrays beside it, during the setup as well. A press
// starts a stroke, OnFrame carries it on, and lifting the finger may turn a stroke that pulled
// into a move. The button compares the counts, and a match locks the beds and leads through Thirst
// to Drown.
class Level154 : public MainLevelBase {
    FIELD(Toucher*, _submitButton, can);
    FIELD(std::vector<Toucher*>, _buttonRow0, _buttonRow1, _buttonRow2, _buttonRow3, _buttonRow4);
    FIELD(std::vector<Text*>, colSigns, rowSigns);
    FIELD(CharacterAnimController*, gardener);
    FIELD(std::vector<SceneObject*>, flood);
    FIELD(SceneObject*, mole);
    FIELD(SoundGroup, _plopSFX, _pourSFX);

    // Both lists must add up to the same number, here 14, since each tulip counts once in a row
    // and once in a column.
    static constexpr std::array<int, 5> _colCntsTarget{3, 4, 4, 1, 2}, _rowCntsTarget{2, 4, 2, 3, 3};
    // Thirteen tulips where 14 are needed. Counted from 0, row 2 has one too many, while rows 1
    // and 4 and column 4 lack one each. Moving (2,1) to (4,1) and planting (1,4) is one solution.
    static constexpr const char* BEGUN[] = {".oo..", "ooo..", ".ooo.", "ooo..", "o...o"};  // the mole has helped, and can't count
    std::array<int, 5> _colCnts{}, _rowCnts{};
    int _wrong = 0;
    bool _isRight = false, _isWatered = false, _hasComplained = false;
    // Points at this object's own lists, so a copy of the level would still refer to the beds of
    // the first.
    const std::vector<Toucher*>* _buttons[5] = {&_buttonRow0, &_buttonRow1, &_buttonRow2, &_buttonRow3, &_buttonRow4};
    bool _isSowing = false, _isPlanting = false;  // a finger that goes on does the same to all beds on its way
    std::vector<std::pair<size_t, size_t>> _changed;    // by this finger
    Vec2 _pressedAt, _finger;

    void OnStart() override {
        for (size_t row = 0; row < 5; ++row)
            for (size_t column = 0; column < 5; ++column) {
                Toucher* cell = (*_buttons[row])[column];
                cell->onPress += [this, cell, row, column] {
                    if (_isRight) return;
                    _isSowing = true;
                    // Has to be read before Flip changes the mark: an empty bed starts planting, a
                    // full one pulling.
                    _isPlanting = !cell->object->Part(0)->IsShown();
                    _changed = {{row, column}};
                    _pressedAt = _finger = Input::Touches()[0].at;
                    Flip(cell->object->Part(0), row, column);
                    _plopSFX.Play();
                    if (!_isPlanting && !std::exchange(_hasComplained, true)) Complain(cell->object->WorldAt());
                };
                // Through Flip and not just Show, so that counts and signs are right from the
                // start. The marks must be hidden before, or they would be counted down.
                if (BEGUN[row][column] == 'o') Flip(cell->object->Part(0), row, column);
            }
        can->onPress += [this] { Drown(); };
        _submitButton->onClick += [this] {
            CheckSuccess();
            _plopSFX.Play();
        };
    }

    void OnFrame() override {
        // With no touch left, _isSowing is cleared here, so the method returns below before it
        // reads Touches()[0] from an empty list.
        if (Input::Touches().empty() && std::exchange(_isSowing, false)) {
            Replant();
            if (AreCountsRight() && !_isRight) PunchScale(_submitButton, {0.15f, 0.15f}, 0.6f, 4);  // it's waiting
        }
        if (!_isSowing || IsOver || _isRight) return;
        _finger = Input::Touches()[0].at;
        if (!IsPulled()) return;
        for (size_t row = 0; row < 5; ++row)
            for (size_t column = 0; column < 5; ++column) {
                SceneObject* cell = (*_buttons[row])[column]->object;
                bool isUnderFinger = cell->Get<Collider>()->Contains(_finger);
                // A bed that is already as this stroke wants it is left alone. So a resting finger
                // doesn't flip it again every frame, and no bed gets into _changed twice.
                if (!isUnderFinger || cell->Part(0)->IsShown() == _isPlanting) continue;
                _changed.emplace_back(row, column);
                Flip(cell->Part(0), row, column);
                _plopSFX.Play();
            }
    }

    // Measured straight from the press to the finger, not along its way: who wanders about and
    // comes back hasn't pulled.
    bool IsPulled() const { return Distance(_pressedAt, _finger) > 0.65f; }  // it may slip a little

    // A tulip that is carried to an empty bed grows on there, and those on its way stay where they were.
    void Replant() {
        if (_isPlanting || !IsPulled() || IsOver || _isRight) return;
        // The pressed bed leaves the list and so stays empty. What is in the list at the end is
        // flipped once more.
        _changed.erase(_changed.begin());
        for (size_t row = 0; row < 5; ++row)
            for (size_t column = 0; column < 5; ++column) {
                if (!(*_buttons[row])[column]->object->Get<Collider>()->Contains(_finger)) continue;
                // The finger stopped on a bed that it has emptied in passing, so it was a sweep
                // and not a move.
                if (std::ranges::count(_changed, std::pair{row, column})) return;    // all of them were meant
                // The loop below plants this one, too. Pressed at (2,1), led over (3,1) and let go
                // at (4,1) in the first pattern, the list {(3,1)} becomes {(3,1), (4,1)}: one
                // grows again, the other is new, and row 2 falls from 3 to 2 while row 4 rises
                // from 2 to 3.
                _changed.emplace_back(row, column);
            }
        for (auto [row, column] : _changed) Flip((*_buttons[row])[column]->object->Part(0), row, column);
        if (!_changed.empty()) _plopSFX.Play();
    }

    // Who has planted them still sits below the first that is pulled out.
    Task<> Complain(Vec2 hole) {
        mole->SetWorldAt(hole);
        Show(mole);
        ScaleToY(mole, 0, 0.3f).From().SetEase(Ease::OutBack);
        Say(mole, "Hey! That was my roof!");
        co_await Seconds(2);
        co_await ScaleToY(mole, 0, 0.2f);
        Hide(mole);
    }

    void Flip(SceneObject* mark, size_t row, size_t column) {
        int change = mark->IsShown() ? -1 : 1;
        _colCnts[column] += change;
        _rowCnts[row] += change;
        change > 0 ? Show(mark) : Hide(mark);
        // Row 2 begins with 3 against 2, which gives 1 and red; row 1 with 3 against 4 gives -1
        // and white.
        Colour(colSigns[column], _colCnts[column] - _colCntsTarget[column]);
        Colour(rowSigns[row], _rowCnts[row] - _rowCntsTarget[row]);
    }

    static void Colour(Text* sign, int tooMany) {
        constexpr Color RIGHT{0.48f, 0.88f, 0.66f, 1}, OPEN{1, 1, 1, 1}, EXCEEDED{1, 0.45f, 0.4f, 1};
        sign->color = tooMany == 0 ? RIGHT : tooMany < 0 ? OPEN : EXCEEDED;
    }

    bool AreCountsRight() const { return _colCnts == _colCntsTarget && _rowCnts == _rowCntsTarget; }

    void CheckSuccess() {
        if (IsOver || _isRight) return;
        if (AreCountsRight()) {
            Thirst();
            return;
        }
        bool isExceeded = false;
        // One line above its target is enough for the first message. If there is none and the
        // counts still differ, some line must be short, so the second is true as well.
        for (size_t i = 0; i < 5; ++i) isExceeded |= _colCnts[i] > _colCntsTarget[i] || _rowCnts[i] > _rowCntsTarget[i];
        if (++_wrong == 3) {
            Say(gardener, "Still wrong. I'll take cabbages.");
            return Fail(1.2f);
        }
        Say(gardener, isExceeded ? "Too many where the sign is red!" : "Some are missing!");
    }

    // Whoever doesn't touch the can sees that it tips over by itself.
    Task<> Thirst() {
        // Set before the wait, so that the beds and the button do nothing more while he asks for
        // water.
        _isRight = true;
        ReplaceWith(_submitButton, can);
        gardener->PlayAnim("cheering");
        Say(gardener, "Perfect! Now a drop of water …");
        co_await Seconds(4);
        Drown();
    }

    // They like it here.
    Task<> Drown() {
        // The press on the can and the end of Thirst both come here, and only the first gets
        // through.
        if (std::exchange(_isWatered, true)) co_return;
        Win(4.4f);
        _pourSFX.Play();
        co_await TurnTo(can, 50, 0.4f);
        for (SceneObject* tulip : flood) {
            Show(tulip);
            ScaleTo(tulip, 0.1f, 0.3f).From().SetEase(Ease::OutBack);
            _plopSFX.Play();
            co_await Seconds(0.03f);
        }
        Say(gardener, "Only a DROP, I said!");
        co_await Seconds(1.2f);
        mole->SetWorldAt({0, -2.35f});           // he has lost one roof, and got twenty
        mole->Get<Picture>()->order = 7;
        // Complain leaves him with a height of 0, so the scale is set anew before he pops up.
        mole->scale = {1.4f, 1.4f};
        Show(mole);
        ScaleToY(mole, 0, 0.3f).From().SetEase(Ease::OutBack);
        Say(mole, "What a palace!");
    }
};
