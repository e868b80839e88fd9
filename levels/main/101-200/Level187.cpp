// A baby that only one television programme can calm.
#include "game/play/Level.h"

class Level187 : public MainLevelBase {
    FIELD(Toucher*, _remote, bottle, teddy);
    FIELD(Dragger*, newspaper);
    FIELD(std::vector<SceneObject*>, _tvScreens, _babyFaces);
    FIELD(CharacterAnimController*, daddy);
    FIELD(SoundGroup, _babySFX, _tvSFX, _crySFX);

    size_t _index = 0;
    Sound soundLoopResult;

    void OnStart() override {
        soundLoopResult = _crySFX.Start();
        for (Toucher* comfort : {bottle, teddy}) comfort->onClick += [this, comfort] {
            if (_index < 2 && comfort->Get<Dragger>()->WayFromHome() < 0.15f) Answer(_babyFaces[0], comfort->object->name);
        };
        newspaper->onDragEnded += [this, home = newspaper->object->WorldAt()] {     // a tap gives a look at what lies under it
            Vec2 moved = newspaper->object->WorldAt() - home;
            if (std::abs(moved.x) < 0.1f && moved.y > -0.1f && moved.y < 0.9f) JumpTo(newspaper, home, 0.8f, 1, 0.8f);
        };
        _remote->onClick += [this] {
            if (_index == 2) return;
            ++_index;
            _tvSFX.Play();
            ReplaceWith(_tvScreens[_index - 1], _tvScreens[_index]);
            if (_index != 2) return;
            ReplaceWith(_babyFaces[0], _babyFaces[1]);
            soundLoopResult.Stop();
            _babySFX.Play();
            Win(2.4f);
            WaitAndDo(1, [this] {                // one of them always cries
                daddy->PlayAnim("sitting_crying");
                Say(daddy, "Waaah! My football!");
            });
        };
    }
};
