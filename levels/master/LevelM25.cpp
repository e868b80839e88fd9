// A dog among seven ghosts. His four arrows change places after each step, but he also comes to a square that is tapped.
// And ghosts are afraid of dogs that bark: then their sheets fly off, and there is somebody else under each.
#include "game/play/Level.h"

class LevelM25 : public MainLevelBase {
    struct Ghost {
        FIELD(SceneObject*, ghost, targetPos) = nullptr;
        int patrolCompleteAmount = 0;
        Vec2 home;
        Tween movement;
        Task<> patrol;
    };
    FIELD(Collider*, dogsBorder);
    FIELD(std::vector<Toucher*>, buttons);
    FIELD(std::vector<Ghost>, ghosts);
    FIELD(SceneObject*, dog, bark, costume);
    FIELD(TriggerEmitter*, dogTE);
    FIELD(std::vector<float>, buttonAngles);
    FIELD(std::vector<Toucher*>, plot);
    FIELD(float, step) = 0.8f, reach = 1.7f;     // of a step, and of a bark
    FIELD(Text*, ghostsLeft);
    FIELD(SoundGroup, stepSFX, ghostSFX, barkSFX);

    int completedPatrolsAmount = 0;
    bool _isMocked = false, _isWalking = false, _hasMet = false, _isPanting = false, _wantsToBark = false;
    std::function<void()> _nextStep;

    void OnCreate() override {
        TurnButtons();
        for (Toucher* button : buttons)
            button->onPress += [this, button] {
                if (!std::exchange(_isMocked, true)) Answer(ghosts[0].ghost, "pad");
                float angle = button->object->turn;
                Call([this, angle] { Step(angle); });
            };
        // Who calls him from a square needs no arrows.
        for (Toucher* square : plot)
            square->onPress += [this, square] {
                Call([this, square] { WalkTo(square); });
            };
        dog->Get<Toucher>()->onPress += [this] { Bark(); };
        dog->Get<Toucher>()->onRelease += [this] {   // pulled somewhere, he goes there, as far as the lawn goes
            if (Distance(dog->WorldAt(), Input::At()) < 0.7f) return;
            auto* square = *std::ranges::min_element(plot, {}, [](Toucher* one) { return Distance(one->object->WorldAt(), Input::At()); });
            Call([this, square] { WalkTo(square); });
        };
        dogTE->OnEnter("CustomTag1", [this](Collider& ghost) {
            if (IsOver) return;
            if (!std::exchange(_hasMet, true)) {     // the first one is as frightened as he is
                for (auto& other : ghosts)
                    if (other.ghost == ghost.object) Scare(other);
                return;
            }
            dogTE->isActive = false;
            for (auto& other : ghosts) other.movement.Kill();
            ghostSFX.Play();
            Answer(ghost.object, "dog");
            Fail(1.5f);
        });
    }

    void OnStart() override { Haunt(); }

    Task<> Haunt() {
        co_await Seconds(2.5f);                  // to read the question
        for (auto& ghost : ghosts) {
            co_await Seconds(1.2f);
            ghost.home = ghost.ghost->WorldAt();
            ghost.patrol = Patrol(ghost);
        }
    }

    // Who is near flees. Then he needs his breath back.
    void Bark() {
        if (IsOver) return;
        if (std::exchange(_isPanting, true)) {
            PunchScale(dog, {0.05f, 0.05f}, 0.3f);
            _wantsToBark = true;
            return;
        }
        barkSFX.Play();
        Juice::Shake(dog);
        Show(bark);
        ScaleTo(bark, 0, 0.35f).From().OnComplete([this] { Hide(bark); });
        WaitAndDo(2, [this] {
            _isPanting = false;
            if (std::exchange(_wantsToBark, false)) Bark();
        });
        bool isHeard = false;
        for (auto& ghost : ghosts) {
            if (!ghost.patrol.IsRunning() || Distance(ghost.ghost->WorldAt(), dog->WorldAt()) > reach) continue;
            Scare(ghost);
            isHeard = true;
        }
        if (!isHeard) Answer(dog, "poke");
    }

    void Scare(Ghost& ghost) {
        ghost.patrol.Cancel();
        ghost.movement.Kill();
        ghost.ghost->Get<Collider>()->SetEnabled(false);
        ghostSFX.Play();
        Face(ghost.ghost, {ghost.home.x < ghost.ghost->WorldAt().x ? -1.f : 1.f, 0});
        SceneObject* sheet = ghost.ghost->Part(0);
        Show(ghost.ghost->Part(1));
        MoveLocalBy(sheet, {0, 1.1f}, 0.8f);
        TurnBy(sheet, 50, 0.8f);
        FadeTreeTo(sheet, 0, 0.8f);
        JumpTo(ghost.ghost, ghost.home, 0.35f, 4, 1.4f);
        Answer(ghost.ghost, "bark");
        Leave(ghost, 0);
    }

    Task<> Patrol(Ghost& ghost) {
        for (Vec2 to : {ghost.targetPos->WorldAt(), ghost.ghost->WorldAt()}) {
            if (ghost.patrolCompleteAmount++) co_await Seconds(0.5f);
            if (IsOver) co_return;
            Face(ghost.ghost, {to.x < ghost.ghost->WorldAt().x ? -1.f : 1.f, 0});
            ghost.movement = MoveTo(ghost.ghost, to, 5.5f).SetEase(Ease::Linear);
            co_await ghost.movement;
        }
        if (IsOver) co_return;
        if (completedPatrolsAmount < 2) Answer(ghost.ghost, "end");
        Leave(ghost, 0.3f);
    }

    void Leave(Ghost& ghost, float alpha) {
        if (alpha > 0) FadeTreeTo(ghost.ghost, alpha, 0.5f);
        ghostsLeft->Set(std::to_string(int(ghosts.size()) - ++completedPatrolsAmount));
        if (completedPatrolsAmount != 7) return;
        barkSFX.Play();
        JumpBy(dog, {}, 0.5f, 4, 1.6f);
        Win(3);
        WaitAndDo(1, [this] {                    // somebody has to do the job
            Show(costume);
            Say(dog, "Boo! I mean: woof!");
        });
    }

    // Who calls him while he walks is heard when he has arrived.
    void Call(std::function<void()> step) {
        if (_isWalking) _nextStep = std::move(step);
        else if (!IsOver && dogTE->isActive) step();
    }

    void WalkTo(Toucher* square) {
        Vec2 way = square->object->WorldAt() - dog->WorldAt();
        if (Length(way) < step / 2) return;
        Step(std::abs(way.x) > std::abs(way.y) ? (way.x > 0 ? 0.f : 180.f) : (way.y > 0 ? 90.f : 270.f));
        _nextStep = [this, square] { WalkTo(square); };   // unless he is called elsewhere
    }

    Task<> Step(float angle) {
        _isWalking = true;
        Rect border = dogsBorder->WorldBounds();
        Vec2 to = dog->WorldAt() + DegreeToVector2(angle) * step;
        to = {std::clamp(to.x, border.min.x, border.max.x), std::clamp(to.y, border.min.y, border.max.y)};
        stepSFX.Play();
        for (int n = int(buttonAngles.size()); n > 1; --n) std::swap(buttonAngles[size_t(Random::Range(0, n))], buttonAngles[size_t(n - 1)]);
        TurnButtons();
        co_await MoveTo(dog, to, 0.5f).SetEase(Ease::Linear);
        _isWalking = false;
        if (auto next = std::exchange(_nextStep, nullptr)) Call(next);
    }

    // Each is called what it says, so that a stored play-through finds the right one, whatever chance does.
    void TurnButtons() {
        for (size_t i = 0; i < buttons.size(); ++i) {
            buttons[i]->object->turn = buttonAngles[i];
            buttons[i]->object->name = std::array{"right", "up", "left", "down"}[size_t(buttonAngles[i] / 90) % 4];
        }
    }
};
