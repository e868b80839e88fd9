// Three dogs obey the same whistle. Each has a bowl of his own, and nobody said that the bowls must stay where they are.
#include "game/play/Level.h"

// Arrows and swipes both end in MoveAll, which stores a copy of all dogs in _before and then tries
// to move each by the same step. A click on the boy takes the newest copy back. A dog is fed when
// Move brings him to his goal or Serve brings the bowl to him, and the last one fed opens the
// door. Dogs, bowls and eating pictures share one index, so their orders must agree.
class LevelD10 : public MainLevelBase {
    FIELD(Toucher*, _up, _left, _right, _down);
    FIELD(SceneObject*, _x, _square, _triangle, _puzzle, _door, _door1);
    FIELD(std::vector<SceneObject*>, eating);    // shown over who has reached his bowl
    FIELD(std::vector<Dragger*>, bowls);
    FIELD(SceneObject*, cat);
    FIELD(Toucher*, boy);
    FIELD(Swiper*, lawn);
    FIELD(SoundGroup, _beepSFX, _buttonSFX, _doorSFX);
    // The cells are numbered in rows of five. A dog in one of these must not step left, or 11
    // would lead to 10, at the far end of the row above. _rightSide does the same for steps to the
    // right.
    FIELD(std::vector<int>, _leftSide) = {6, 11, 16};
    FIELD(std::vector<int>, _rightSide) = {5, 10, 15};

    struct Piece {
        SceneObject* object;
        int cell, goal;
        bool isDone = false, hasSniffed = false;
    };
    std::vector<Piece> _pieces;
    // A whistle that moved nobody is stored as well, and takes a click of its own to undo.
    std::vector<std::vector<Piece>> _before;     // how they stood before each whistle

    void OnStart() override {
        _pieces = {{_x, 9, 20}, {_square, 8, 18}, {_triangle, 7, 16}};
        Say(boy, "They only stop for food.");
        _up->onPress += [this] { MoveAll(-5); };
        _down->onPress += [this] { MoveAll(5); };
        _left->onPress += [this] { MoveAll(-1, _leftSide); };
        _right->onPress += [this] { MoveAll(1, _rightSide); };
        // The options must stand in this order: right, up, left, down.
        lawn->swipeOptions[0].onSwiped += [this] { MoveAll(1, _rightSide); };
        lawn->swipeOptions[1].onSwiped += [this] { MoveAll(-5); };
        lawn->swipeOptions[2].onSwiped += [this] { MoveAll(-1, _leftSide); };
        lawn->swipeOptions[3].onSwiped += [this] { MoveAll(5); };
        for (auto& option : lawn->swipeOptions) option.onSwiped += [this] {
            WaitAndDo(0.3f, [this] { if (Input::IsDown()) Answer(_x, "poke"); });  // dogs can't be carried
        };
        boy->onClick += [this] { CallBack(); };
        for (size_t i = 0; i < bowls.size(); ++i) bowls[i]->onDragEnded += [this, i] { Serve(i); };
    }

    bool HaveAllEaten() const { return std::ranges::all_of(_pieces, &Piece::isDone); }

    // The last whistle never happened.
    void CallBack() {
        if (HaveAllEaten()) return;
        Answer(boy, _before.empty() ? "_square" : "_x");
        if (_before.empty()) return;
        _beepSFX.Play();
        _pieces = _before.back();
        _before.pop_back();
        for (size_t i = 0; i < _pieces.size(); ++i) {
            eating[i]->SetShown(_pieces[i].isDone);
            // Find needs no test, because a dog's cell is either one that Move has found or his
            // first one. So 7, 8 and 9 must exist in _puzzle.
            MoveTo(_pieces[i].object, _puzzle->Find(std::to_string(_pieces[i].cell))->WorldAt(), 0.3f);
        }
    }

    // One after the other, so that each may enter the cell that the one before has left.
    void MoveAll(int by, const std::vector<int>& border = {}) {
        if (HaveAllEaten()) return;
        _beepSFX.Play();
        _before.push_back(_pieces);
        if (_before.size() == 3) Answer(cat, "_puzzle");
        if (_before.size() == 9) Answer(boy, "bowlX");
        // The order of _pieces counts. From the start a step left finds 8 and 7 still taken, so
        // only the dog in 7 can go. A step right frees 9 first, and the others can follow.
        for (Piece& piece : _pieces)
            if (std::ranges::find(border, piece.cell) == border.end()) Move(piece, piece.cell + by);
    }

    void Move(Piece& piece, int cell) {
        SceneObject* target = _puzzle->Find(std::to_string(cell));
        // This comes before the test of the target, so a dog sniffs even where he can't enter, but
        // only once.
        if ((cell == 11 || cell == 13) && !piece.isDone && !std::exchange(piece.hasSniffed, true)) Answer(piece.object, "bushes");
        // A dog who has eaten keeps his cell and blocks the others.
        bool isTaken = std::ranges::any_of(_pieces, [&](const Piece& other) { return other.cell == cell; });
        // Steps off the top or bottom have no border list; they end here because no cell has such
        // a number.
        if (piece.isDone || !target || isTaken) return;
        MoveTo(piece.object, target->WorldAt(), 0.5f);
        piece.cell = cell;
        if (cell == piece.goal) Eat(piece);
    }

    // The bowl may come to the dog, too.
    void Serve(size_t i) {
        Piece& piece = _pieces[i];
        Vec2 at = bowls[i]->object->WorldAt();
        if (piece.isDone) return;
        if (Distance(at, piece.object->WorldAt()) > 0.65f) {
            if (Distance(at, bowls[i]->InitialPosition) > 0.5f) Answer(boy, "bowlX");
            return;
        }
        bowls[i]->CancelDrag(false);
        bowls[i]->Get<Picture>()->order = 4;
        MoveTo(bowls[i], piece.object->WorldAt() - Vec2{0, 0.22f}, 0.15f);
        // A bowl that was carried to a dog can't be whistled back, so the earlier positions go.
        // The dog needn't stand on his goal for this.
        _before.clear();
        Eat(piece);
    }

    void Eat(Piece& piece) {
        piece.isDone = true;
        // The index comes from the address, so piece must be a reference into _pieces and not a
        // copy.
        bowls[size_t(&piece - _pieces.data())]->isActive = false;
        _buttonSFX.Play();
        Show(eating[size_t(&piece - _pieces.data())]);
        if (HaveAllEaten()) OpenDoor();
        else Answer(piece.object, "_puzzle");
    }

    Task<> OpenDoor() {
        // From here on HaveAllEaten holds, so neither whistles nor the boy can disturb the scene
        // that follows.
        Win(5);
        boy->Get<CharacterAnimController>()->PlayAnim("cheering");
        Answer(boy, "_door");
        co_await Seconds(0.5f);
        _doorSFX.Play();
        ReplaceWith(_door, _door1);
        co_await Seconds(0.5f);
        _beepSFX.Play();
        Answer(_square, "_door");
        co_await Seconds(1.3f);
        for (Toucher* arrow : {_up, _left, _right, _down}) Hide(arrow);
        _beepSFX.Play();                         // somebody has been listening all the time
        Answer(cat, "_door");
        MoveTo(cat, {-1.45f, -2.5f}, 0.5f);
        co_await Seconds(0.6f);
        co_await JumpTo(boy, {-0.75f, -3.1f}, 0.25f, 4, 0.9f);
        Say(cat, "Good boy!");
    }
};
