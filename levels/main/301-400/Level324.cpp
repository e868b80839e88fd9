// A professor asleep under an apple tree, waiting for an idea to fall on him.
#include "game/play/Level.h"

class Level324 : public MainLevelBase {
    FIELD(SceneObject*, _farnsel, _sittingFarnsel, _hit, _mainApple);
    FIELD(std::vector<SceneObject*>, _apples);
    FIELD(ShakeDetector*, _shaker);
    FIELD(SoundGroup, _snooringSFX, _shakeSFX, _ahaSFX);

    FIELD(Toucher*, tree);

    int _pulls = 0;
    Sound snoringLoopResult;

    void OnCreate() override {
        tree->onPress += [this] {                // pulled at the trunk long enough, it does, too
            if (!_shaker->isActive || IsOver) return;
            ShakePlace(tree, 0.4f, {0.08f, 0.02f});
            if (++_pulls == 4) return ShakeTree();
            Say(tree, _pulls == 1 ? "Rustle." : "It sits tight. For now.");
        };
        _shaker->onShake += [this] { ShakeTree(); };
        snoringLoopResult = _snooringSFX.Start();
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
        Win(1);
        co_await Seconds(0.8f);
        Hide(_hit);
        ReplaceWith(_farnsel, _sittingFarnsel);
        _ahaSFX.Play();
    }
};
