// Three penguins on ice, who slide until something stops them. A seal may lie in their way, and a fishing rod takes one back to
// his start.
#include "game/play/Level.h"

class LevelD45 : public MainLevelBase {
    FIELD(Swiper*, _red, _blue, _yellow);
    FIELD(Dragger*, rod, seal);
    FIELD(CharacterAnimController*, fisher);
    FIELD(std::vector<SceneObject*>, balls, gridPositions);
    FIELD(SoundGroup, sealSFX, slideSFX, hookSFX, winSFX);

    static constexpr std::array<int, 3> initialPositions = {6, 7, 8};
    std::array<int, 3> ballPositions = initialPositions;
    int _sealPosition = -1;                      // no cell
    bool _isSealAsking = false;                  // tapped: the next tap may tell him where to lie

    void OnStart() override {
        Swiper* swipers[] = {_red, _yellow, _blue};
        for (size_t ball = 0; ball < 3; ++ball)
            for (size_t way = 0; way < 4; ++way)
                swipers[ball]->swipeOptions[way].onSwiped += [this, ball, way] { Slide(ball, way); };
        rod->onDragEnded += [this] { Hook(); };
        seal->onDragEnded += [this] { PutSeal(); };
    }

    bool IsFree(int cell) const { return cell != _sealPosition && std::ranges::find(ballPositions, cell) == ballPositions.end(); }

    // The seal has brakes. Where he lies on the ice he stops whoever comes.
    void PutSeal() {
        _isSealAsking = IsOnlyTapped(seal);
        if (_isSealAsking) return;
        int before = std::exchange(_sealPosition, -1);
        auto away = [this](SceneObject* place) { return Distance(seal->object->WorldAt(), place->WorldAt()); };
        for (SceneObject* penguin : balls)
            if (away(penguin) < 0.45f) return SendHome(penguin);
        float nearest = 1;                       // a bit beside the ice, too
        for (size_t cell = 0; cell < gridPositions.size(); ++cell) {
            if (away(gridPositions[cell]) > nearest || !IsFree(int(cell))) continue;
            nearest = away(gridPositions[cell]);
            _sealPosition = int(cell);
        }
        if (_sealPosition < 0) return SendHome();
        _isSealAsking = _sealPosition == before;
        LieDown();
    }

    void OnFrame() override {
        for (const Touch& touch : Input::Touches()) {
            if (touch.phase != TouchPhase::Began || !std::exchange(_isSealAsking, false)) continue;
            for (size_t cell = 0; cell < gridPositions.size(); ++cell) {
                if (Distance(touch.at, gridPositions[cell]->WorldAt()) > 0.45f || !IsFree(int(cell))) continue;
                _sealPosition = int(cell);
                LieDown();
            }
        }
    }

    void LieDown() {
        MoveTo(seal, gridPositions[size_t(_sealPosition)]->WorldAt(), 0.15f);
        ScaleTo(seal, 0.75f, 0.15f);
        sealSFX.Play();
    }

    void SendHome(SceneObject* squeezed = nullptr) {
        if (squeezed) Answer(squeezed, "seal");
        ScaleTo(seal, 1, 0.3f);
        seal->ResetPosition();
    }

    // From cell to cell of three rows, until an edge or somebody is in the way. Ways: up, down, left, right.
    void Slide(size_t ball, size_t way) {
        constexpr int STEPS[] = {-3, 3, -1, 1};
        int cell = ballPositions[ball];
        for (int next; next = cell + STEPS[way], next >= 0 && next < 9 && IsFree(next); cell = next)
            if (way > 1 && next / 3 != cell / 3) break;
        if (cell == ballPositions[ball]) {       // bumps into what is there
            constexpr Vec2 WAYS[] = {{0, 0.12f}, {0, -0.12f}, {-0.12f, 0}, {0.12f, 0}};
            Vec2 place = gridPositions[size_t(cell)]->WorldAt();
            sealSFX.Play();
            Sequence().Append(MoveTo(balls[ball], place + WAYS[way], 0.08f)).Append(MoveTo(balls[ball], place, 0.12f));
            return;
        }
        slideSFX.Play();
        Move(ball, cell);
        if (ballPositions != std::array{3, 1, 5}) return;
        winSFX.Play();
        for (SceneObject* penguin : balls) JumpBy(penguin, {}, 0.25f, 4, 1.5f).SetDelay(0.5f);
        fisher->PlayAnim("cheering");
        Win(4);
        Congratulate();
    }

    // He should have asked the seal.
    Task<> Congratulate() {
        SceneObject* angler = fisher->object->Parent();
        co_await Seconds(1);
        co_await JumpTo(angler, {-1.1f, -0.95f}, 0.6f, 1, 0.6f);
        Answer(angler, "seal");
        slideSFX.Play();
        TurnTo(angler, 20, 0.3f);
        co_await MoveToX(angler, 3.6f, 2).SetEase(Ease::Linear);
    }

    void Move(size_t ball, int cell) {
        ballPositions[ball] = cell;
        MoveTo(balls[ball], gridPositions[size_t(cell)]->WorldAt(), 0.3f);
    }

    bool IsOnlyTapped(Dragger* tool) {
        bool isHome = tool->WayFromHome() < 0.15f;
        if (isHome) Answer(tool, "poke");
        return isHome;
    }

    // Whoever is nearest to where the rod is let go.
    void Hook() {
        if (IsOnlyTapped(rod)) return;
        size_t nearest = 0;
        auto away = [this](size_t ball) { return Distance(balls[ball]->WorldAt(), rod->object->WorldAt()); };
        for (size_t ball = 1; ball < 3; ++ball)
            if (away(ball) < away(nearest)) nearest = ball;
        int start = initialPositions[nearest];
        for (int other : initialPositions)       // somebody may have taken his place
            if (!IsFree(start) && ballPositions[nearest] < initialPositions[0]) start = other;
        if (away(nearest) < 1 && IsFree(start)) {
            hookSFX.Play();
            Move(nearest, start);
        } else if (rod->WayFromHome() > 0.5f) {
            Answer(fisher->object->Parent(), "rod");
        }
        rod->ResetPosition();
    }
};
