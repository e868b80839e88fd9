// Mum wants a Christmas tree that sings. Shaken three times, the tree dresses the boy beside it.
#include "game/play/Level.h"

class Level83 : public MainLevelBase {
    FIELD(Toucher*, _cupboard);
    FIELD(SceneObject*, _cupboardOpen);
    FIELD(Toucher*, _tree);
    FIELD(std::vector<SceneObject*>, _ribbons, _ribbonPos);
    FIELD(SceneObject*, _star, _starPos, _leaves, _leavesPos, _boyFace, _momNormalFace, _momAngryFace);
    FIELD(std::vector<SceneObject*>, onTree);    // what the tree loses each time
    FIELD(Dragger*, andy);
    FIELD(SceneObject*, scarf);
    FIELD(SoundGroup, cupboardSFX, treeSFX, singSFX);

    int _counter = 0, _wanted = 0;

    void OnCreate() override {
        for (SceneObject* place : _ribbonPos) place->SetParent(andy->object);    // it goes where he goes
        for (SceneObject* place : {_starPos, _leavesPos, _boyFace}) place->SetParent(andy->object);
        _cupboard->onPress += [this] {
            _cupboard->isActive = false;
            Show(_cupboardOpen);
            cupboardSFX.Play();
        };
        // Who pulls at the tree shakes it, too. What is tapped while things fly comes after them.
        _tree->onRelease += [this] {
            if (std::abs(Input::At().x - andy->object->WorldAt().x) < 0.6f) return Dress();
            if (++_wanted == _counter + 1) Shake();
        };
        _tree->GetOrAdd<ShakeDetector>()->onShake += [this] {
            if (_wanted > _counter || _counter == 3) return;
            ++_wanted;
            Shake();
        };
        andy->onDragEnded += [this] {
            if (std::abs(andy->object->WorldAt().x + 0.45f) < 1.1f) Dress();
        };
    }

    // Who brings the boy to the tree, or the tree to the boy, has understood it all.
    void Dress() {
        if (_wanted > 2) return;
        bool isShaking = _wanted > _counter;
        _wanted = 3;
        if (!isShaking) Shake();
    }

    Tween Fly(SceneObject* thing, SceneObject* to) {
        Show(thing);
        thing->SetParent(andy->object);
        return MoveLocalTo(thing, to->at, 1).SetEase(Ease::InSine);
    }

    Task<> Shake() {
        treeSFX.Play();
        co_await ShakePlace(_tree, 0.5f, {0.05f, 0.05f}, 10, 90);
        Hide(onTree[size_t(_counter)]);
        Tween last;
        if (_counter == 0)
            for (size_t i = 0; i < _ribbons.size(); ++i) last = Fly(_ribbons[i], _ribbonPos[i]);
        else if (_counter == 1) last = Fly(_star, _starPos);
        else last = Fly(_leaves, _leavesPos);
        co_await last;
        if (++_counter < 3) {
            if (_wanted > _counter) Shake();
            co_return;
        }
        _tree->isActive = false;
        Show(_boyFace);
        ReplaceWith(_momAngryFace, _momNormalFace);
        singSFX.Play();
        Win(3.4f);
        co_await Seconds(1);
        Say(_tree, "Brr! And what do I wear?");
        ShakePlace(_tree, 0.8f, {0.05f, 0.05f}, 10, 90);
        co_await Seconds(1);
        Show(scarf);
        JumpTo(scarf, _tree->object->WorldAt() + Vec2{0.05f, 1.6f}, 0.6f, 1, 0.5f);
    }
};
