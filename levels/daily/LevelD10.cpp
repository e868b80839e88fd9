// Three dogs obey the same whistle. Each has a bowl of his own.
#include "game/play/Level.h"

class LevelD10 : public MainLevelBase {
    FIELD(Toucher*, _up, _left, _right, _down);
    FIELD(SceneObject*, _x, _square, _triangle, _puzzle, _door, _door1);
    FIELD(std::vector<SceneObject*>, eating);    // shown over who has reached his bowl
    FIELD(Toucher*, boy);
    FIELD(SoundGroup, _beepSFX, _buttonSFX, _doorSFX);
    FIELD(std::vector<int>, _leftSide) = {6, 11, 16};
    FIELD(std::vector<int>, _rightSide) = {5, 10, 15};

    struct Piece {
        SceneObject* object;
        int cell, goal;
        bool isDone = false;
    };
    std::vector<Piece> _pieces;

    void OnStart() override {
        _pieces = {{_x, 8, 20}, {_square, 6, 18}, {_triangle, 10, 16}};
        _up->onPress += [this] { MoveAll(-5); };
        _down->onPress += [this] { MoveAll(5); };
        _left->onPress += [this] { MoveAll(-1, _leftSide); };
        _right->onPress += [this] { MoveAll(1, _rightSide); };
        boy->onClick += [this] { CallBack(); };
    }

    // Everybody to where he began.
    void CallBack() {
        const int starts[] = {8, 6, 10};
        if (IsOver || std::ranges::all_of(_pieces, &Piece::isDone)) return;
        bool isAway = false;
        for (size_t i = 0; i < _pieces.size(); ++i) {
            isAway |= _pieces[i].cell != starts[i];
            _pieces[i].cell = starts[i];
            _pieces[i].isDone = false;
            Hide(eating[i]);
            MoveTo(_pieces[i].object, _puzzle->Find(std::to_string(starts[i]))->WorldAt(), 0.5f);
        }
        if (isAway) _beepSFX.Play();
        Answer(boy, isAway ? "_x" : "_square");
    }

    // One after the other, so that each may enter the cell that the one before has left.
    void MoveAll(int by, const std::vector<int>& border = {}) {
        _beepSFX.Play();
        for (Piece& piece : _pieces)
            if (std::ranges::find(border, piece.cell) == border.end()) Move(piece, piece.cell + by);
    }

    void Move(Piece& piece, int cell) {
        SceneObject* target = _puzzle->Find(std::to_string(cell));
        bool isTaken = std::ranges::any_of(_pieces, [&](const Piece& other) { return other.cell == cell; });
        if (piece.isDone || !target || isTaken) return;
        MoveTo(piece.object, target->WorldAt(), 0.5f);
        piece.cell = cell;
        if (cell != piece.goal) return;
        piece.isDone = true;
        _buttonSFX.Play();
        Show(eating[size_t(&piece - _pieces.data())]);
        if (std::ranges::all_of(_pieces, &Piece::isDone)) OpenDoor();
        else Answer(piece.object, "_puzzle");
    }

    Task<> OpenDoor() {
        Win(0.5f);
        co_await Seconds(0.5f);
        _doorSFX.Play();
        ReplaceWith(_door, _door1);
    }
};
