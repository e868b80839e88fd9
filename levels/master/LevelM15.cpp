// A hamster that steps along arrows, and cats that take a step after each of his. Grey arrows lead him on;
// on blue ones, which can be turned, he waits.
#include "game/play/Level.h"

class LevelM15 : public MainLevelBase {
    enum class SquareType { black, start, rotatable };
    struct Square {
        SquareType squareType = SquareType::black;
        int directionAngle = 0;
        SceneObject *place = nullptr, *arrow = nullptr;
    };
    struct MovableObjects {
        FIELD(SceneObject*, objectTransform) = nullptr;
        FIELD(std::vector<SceneObject*>, pathToMoveForCats, reversePathToMoveForCats);
        FIELD(SceneObject*, paws) = nullptr;     // lie where a cat goes next
        TriggerEmitter* movableTE = nullptr;
        Square* currentSquare = nullptr;
        int MoveCount = 0;
        Tween moveTween;
        Vec2 home;

        Vec2 NextPlace() const {
            int length = int(pathToMoveForCats.size());
            auto& way = MoveCount / length % 2 == 0 ? pathToMoveForCats : reversePathToMoveForCats;
            return way[size_t(MoveCount % length)]->WorldAt();
        }
    };
    FIELD(std::vector<std::string>, map);        // ## a wall, => an arrow that stays, ?> one that turns, .. nothing
    FIELD(std::vector<SceneObject*>, cells);
    FIELD(std::vector<MovableObjects>, movables);    // the hamster first
    FIELD(Toucher*, goButton);
    FIELD(Color, turnColor);
    FIELD(float, moveSpeed) = 0.35f;             // seconds a step
    FIELD(SoundGroup, turnSFX, stepSFX, bumpSFX, catSFX, eatSFX);

    std::vector<Square> squares;
    size_t _availableMovableCount = 0;
    double _wentAt = 0;
    Vec2 _pressedAt;
    bool _canGo = true, _goesOn = false, _hasGone = false, _isTagged = false, _isGoingHome = false;

    void OnStart() override {
        for (auto& row : map) {
            std::istringstream words(row);
            for (std::string word; words >> word;) Lay(word, cells[squares.size()]);
        }
        for (auto& square : squares) {
            if (square.squareType != SquareType::rotatable) continue;
            auto* toucher = square.place->Get<Toucher>();
            toucher->onPress += [this] { _pressedAt = Input::At(); };
            toucher->onClick += [this, &square] {
                if (!IsPull(Input::At() - _pressedAt)) Turn(square, square.directionAngle + 90);
            };
            toucher->onRelease += [this, &square] {  // a pull says where to
                Vec2 pull = Input::At() - _pressedAt;
                if (!IsPull(pull)) return;
                bool isLed = _canGo && !IsOver && Hamster().currentSquare == &square && DirectionOf(pull) == square.directionAngle;
                if (isLed) Go();
                else Turn(square, DirectionOf(pull));
            };
        }
        for (auto& figure : movables) {
            figure.home = figure.objectTransform->WorldAt();
            figure.movableTE = figure.objectTransform->Get<TriggerEmitter>();
            figure.movableTE->onTriggerEnter2D += [this, &figure](Collider& other) { Meet(figure, other); };
        }
        goButton->onClick += [this] {
            constexpr double TWICE = 0.5;            // a finger that trembles means one step
            if (_canGo) {
                _wentAt = Time::now;
                Go();
            } else if (Time::now > _wentAt + TWICE) {
                _goesOn = true;                      // as soon as he has arrived
            }
        };
        ShowPaws();
    }

    static bool IsPull(Vec2 way) { return Length(way) > 0.3f; }
    static int DirectionOf(Vec2 way) {
        if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? 0 : 180;
        return way.y > 0 ? 90 : 270;
    }

    // Who takes him by the paw along his grey arrow needs no button.
    void OnFrame() override {
        for (auto& touch : Input::Touches()) {
            const Square* square = Hamster().currentSquare;
            if (!_canGo || IsOver || !square || square->squareType != SquareType::start || !IsPull(touch.at - touch.startedAt)) continue;
            bool isHisWay = DirectionOf(touch.at - touch.startedAt) == square->directionAngle;
            if (!isHisWay || Distance(touch.startedAt, Hamster().objectTransform->WorldAt()) > 0.4f) continue;
            Telling himself(Hamster().objectTransform);  // he walks, and needn't say anything
            Go();
        }
    }

    void Lay(const std::string& word, SceneObject* place) {
        Square square{.place = place, .arrow = place->Find("arrow")};
        bool isWall = word[0] == '#', isEnd = word[0] == '.';
        if (!isWall && !isEnd) {
            square.squareType = word[0] == '=' ? SquareType::start : SquareType::rotatable;
            square.directionAngle = int(std::string(">^<v").find(word[1])) * 90;
        }
        place->tag = isWall ? "CustomTag2" : isEnd ? "Untagged" : "CustomTag1";
        place->Find("black")->SetShown(isWall);
        place->Find("white")->SetShown(!isWall);
        place->Find("steel")->SetShown(square.squareType == SquareType::start);
        square.arrow->SetShown(!isWall && !isEnd);
        square.arrow->turn = float(square.directionAngle);
        if (square.squareType == SquareType::rotatable) square.arrow->Find("sign")->Get<Picture>()->color = turnColor;
        place->Get<Toucher>()->SetEnabled(square.squareType == SquareType::rotatable);
        squares.push_back(square);
    }

    void Turn(Square& square, int angle) {
        square.directionAngle = angle % 360;
        TurnTo(square.arrow, float(square.directionAngle), 0.2f);
        turnSFX.Play();
    }

    MovableObjects& Hamster() { return movables[0]; }

    Vec2 Ahead(const Square& square) const {
        float side = Distance(cells[0]->WorldAt(), cells[1]->WorldAt());
        return square.place->WorldAt() + DegreeToVector2(float(square.directionAngle)) * side;
    }

    void Meet(MovableObjects& figure, Collider& other) {
        if (IsOver) return;                          // he has jumped onto the strawberry, whatever else lies there
        bool isHamster = &figure == &Hamster();
        if (isHamster && other.HasTag("CustomTag1")) {
            for (auto& square : squares)
                if (square.place == other.object) figure.currentSquare = &square;
        } else if (_isGoingHome) {
            return;
        } else if (isHamster && other.HasTag("CustomTag2")) {
            // Back over his own square, and one farther.
            Square& own = *figure.currentSquare;
            bumpSFX.Play();
            Answer(figure.objectTransform, "cells");
            TurnBy(figure.objectTransform->Part(0), 360, moveSpeed);
            Step(figure, own.place->WorldAt() * 2 - Ahead(own));
        } else if (isHamster && other.HasTag("CustomTag3")) {
            eatSFX.Play();
            figure.moveTween.Kill();
            JumpTo(figure.objectTransform, other.object->WorldAt() + Vec2{0, 0.15f}, 0.5f, 1, 0.5f);
            Answer(figure.objectTransform, "strawberry");
            Win(5.2f);
            Grow(other.object);
        } else if (!isHamster && other.HasTag("CustomTag4")) {
            catSFX.Play();
            Answer(figure.objectTransform, "hamster");
            if (std::exchange(_isTagged, true)) Fail(1.8f);
            else GoHome();
        }
    }

    // It was a big strawberry.
    Task<> Grow(SceneObject* strawberry) {
        co_await Seconds(0.8f);
        Hide(strawberry);
        SceneObject* giant = Hamster().objectTransform;
        ScaleTo(giant, 7, 1.1f).SetEase(Ease::OutBack);
        MoveTo(giant, {0.9f, 0.2f}, 1.1f);
        co_await Seconds(1.2f);
        Say(giant, "Tag! Now it's MY turn!");
        co_await Seconds(1.2f);
        catSFX.Play();
        for (size_t i = 1; i < movables.size(); ++i) {
            movables[i].moveTween.Kill();
            JumpBy(movables[i].objectTransform, {-6, 0}, 0.3f, 5, 1.3f);
        }
        co_await Seconds(0.3f);
        JumpBy(giant, {-2.2f, 0}, 1, 2, 1.2f);
    }

    // Once they only play tag. All arrows stay as they are.
    Task<> GoHome() {
        _isGoingHome = true;
        for (auto& figure : movables) {
            figure.moveTween.Kill();
            figure.MoveCount = 0;
        }
        co_await Seconds(1.2f);
        for (auto& figure : movables) MoveTo(figure.objectTransform, figure.home, 0.6f);
        co_await Seconds(0.7f);
        ShowPaws();
        _isGoingHome = _goesOn = false;
        _canGo = true;
        Say(Hamster().objectTransform, "Next time I let the cat pass first!");
    }

    void ShowPaws() {
        for (size_t i = 1; i < movables.size(); ++i) movables[i].paws->SetWorldAt(movables[i].NextPlace());
    }

    void Step(MovableObjects& figure, Vec2 to) {
        figure.moveTween.Kill();
        figure.moveTween = MoveTo(figure.objectTransform, to, moveSpeed).SetEase(Ease::Linear).OnComplete([this, &figure] { StepEnded(figure); });
    }

    void Go() {
        if (!Hamster().currentSquare) return;
        _availableMovableCount = 0;
        _canGo = false;
        stepSFX.Play();
        if (!std::exchange(_hasGone, true)) Answer(Hamster().objectTransform, "goButton");
        Step(Hamster(), Ahead(*Hamster().currentSquare));
    }

    void StepEnded(MovableObjects& figure) {
        if (IsOver) return;
        if (&figure == &Hamster())
            for (size_t i = 1; i < movables.size(); ++i) {
                Step(movables[i], movables[i].NextPlace());
                ++movables[i].MoveCount;
            }
        if (++_availableMovableCount != movables.size()) return;
        ShowPaws();
        const Square& square = *Hamster().currentSquare;
        if (square.squareType == SquareType::start || std::exchange(_goesOn, false)) Go();
        else _canGo = true;
    }
};
