// A professor asleep under an apple tree, waiting for an idea to fall on him.
#include "game/play/Level.h"

class Level324 : public MainLevelBase {
    FIELD(SceneObject*, _farnsel, _sittingFarnsel, _hit, _mainApple, pie);
    FIELD(std::vector<SceneObject*>, _apples);
    FIELD(ShakeDetector*, _shaker);
    FIELD(std::vector<Dragger*>, throwables);
    FIELD(SoundGroup, _snooringSFX, _shakeSFX, _ahaSFX, bonkSFX);

    FIELD(Toucher*, tree);

    static constexpr Vec2 HEAD{-0.65f, -0.5f};

    int _pulls = 0;
    bool _hasHalf = false;
    float _pulledAt = 0;
    Sound snoringLoopResult;

    void OnCreate() override {
        tree->onPress += [this] { Pull(); };
        _shaker->onShake += [this] { ShakeTree(); };
        _apples.insert(_apples.begin(), _mainApple);
        for (SceneObject* apple : _apples)
            apple->Get<Dragger>()->onDragEnded += [this, apple] {
                Vec2 at = apple->WorldAt();
                if (std::abs(at.x - HEAD.x) < 0.8f && at.y > HEAD.y + 0.3f && apple->Get<Dragger>()->WayFromHome() > 0.2f) LetFall(apple);
                else if (apple->Get<Dragger>()->WayFromHome() > 0.4f && _shaker->isActive) Answer(_farnsel, "_apples");  // let go beside him
            };
        for (Dragger* thing : throwables)
            thing->onDragEnded += [this, thing] {
                Vec2 at = thing->object->WorldAt();
                if (std::abs(at.x - HEAD.x) < 0.8f && at.y > HEAD.y && at.y < 0.3f) Answer(_farnsel, thing->object->name);
                else if (at.y > 0) Pull();       // thrown into the tree
            };
        snoringLoopResult = _snooringSFX.Start();
    }

    // Let go above his head, it falls on it. One apple is half an idea.
    Task<> LetFall(SceneObject* apple) {
        if (!_shaker->isActive || IsOver) co_return;
        apple->Get<Dragger>()->isActive = false;
        if (std::exchange(_hasHalf, true)) {
            _shaker->isActive = false;
            co_return void(FallOnFarnsel(apple));
        }
        co_await MoveTo(apple, HEAD, 0.4f).SetEase(Ease::InQuad);
        bonkSFX.Play();
        Say(_farnsel, "Zzz … half an idea … zzz …");
        AnswerLater(apple);
        co_await JumpTo(apple, {-1.9f, -2.9f}, 0.7f, 1, 0.5f);
        apple->Get<Dragger>()->InitialPosition = apple->WorldAt();
        apple->Get<Dragger>()->isActive = true;  // it may fall once more
    }

    // Rubbed to and fro is pulled at, too.
    void OnFrame() override {
        if (_shaker->isActive && Input::orientation != Orientation::Upright) ShakeTree();  // nothing hangs on in a tree that is turned over
        if (tree->IsPressing && std::abs(Input::At().x - _pulledAt) > 0.3f) Pull();
    }

    // Pulled at the trunk long enough, it is shaken as well.
    void Pull() {
        if (!_shaker->isActive || IsOver) return;
        _pulledAt = Input::At().x;
        ShakePlace(tree, 0.4f, {0.08f, 0.02f});
        if (++_pulls == 4) return ShakeTree();
        Say(tree, _pulls == 1 ? "Rustle." : "Rustle, rustle.");
    }

    static bool IsInTree(SceneObject* apple) { return apple->Get<Dragger>()->isActive && apple->WorldAt().y > 0; }

    void ShakeTree() {
        _shaker->isActive = false;
        ApplesFall();
        FallOnFarnsel(*std::ranges::find_if(_apples, IsInTree));
    }

    void ApplesFall() {
        _shakeSFX.Play();
        for (SceneObject* apple : _apples)
            if (IsInTree(apple)) MoveLocalToY(apple, -3.5f, 1).SetEase(Ease::InQuad);
    }

    Task<> FallOnFarnsel(SceneObject* apple) {
        Tweens::Kill(apple);
        co_await MoveTo(apple, HEAD, apple->WorldAt().y - HEAD.y > 1 ? 0.8f : 0.4f).SetEase(Ease::InQuad);
        snoringLoopResult.Stop();
        ReplaceWith(apple, _hit);
        Win(2.2f);
        co_await Seconds(0.8f);
        Hide(_hit);
        ReplaceWith(_farnsel, _sittingFarnsel);
        _ahaSFX.Play();
        co_await Seconds(0.4f);
        Show(pie);                               // the best thing that ever fell from a tree
        co_await MoveToY(pie, 0.05f, 0.4f).SetEase(Ease::InQuad);
        PunchScale(pie, {0.2f, -0.2f}, 0.4f);
    }
};
