// A professor asleep under an apple tree, waiting for an idea to fall on him.
#include "game/play/Level.h"

class Level324 : public MainLevelBase {
    FIELD(SceneObject*, _farnsel, _sittingFarnsel, _hit, _mainApple, pie);
    FIELD(std::vector<SceneObject*>, _apples);
    FIELD(ShakeDetector*, _shaker);
    FIELD(SoundGroup, _snooringSFX, _shakeSFX, _ahaSFX);

    FIELD(Toucher*, tree);

    int _pulls = 0;
    float _pulledAt = 0;
    Sound snoringLoopResult;

    void OnCreate() override {
        tree->onPress += [this] { Pull(); };
        _shaker->onShake += [this] { ShakeTree(); };
        snoringLoopResult = _snooringSFX.Start();
    }

    // Rubbed to and fro is pulled at, too.
    void OnFrame() override {
        if (tree->IsPressing && std::abs(Input::At().x - _pulledAt) > 0.4f) Pull();
    }

    // Pulled at the trunk long enough, it is shaken as well.
    void Pull() {
        if (!_shaker->isActive || IsOver) return;
        _pulledAt = Input::At().x;
        ShakePlace(tree, 0.4f, {0.08f, 0.02f});
        if (++_pulls == 4) return ShakeTree();
        Say(tree, _pulls == 1 ? "Rustle." : "Rustle, rustle.");
    }

    void ShakeTree() {
        _shaker->isActive = false;
        ApplesFall();
        FallOnFarnsel();
    }

    void ApplesFall() {
        _shakeSFX.Play();
        for (SceneObject* apple : _apples) MoveLocalToY(apple, -3.5f, 1).SetEase(Ease::InQuad);
    }

    Task<> FallOnFarnsel() {
        co_await MoveLocalToY(_mainApple, -1.7f, 1).SetEase(Ease::InQuad);
        snoringLoopResult.Stop();
        ReplaceWith(_mainApple, _hit);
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
