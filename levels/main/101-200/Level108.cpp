// A chick is missing, and the cat says nothing. She can't, with her mouth full.
#include "game/play/Level.h"

class Level108 : public MainLevelBase {
    FIELD(Toucher*, _cat);
    FIELD(SceneObject*, _catNormalMouth, _catOpenMouth, _chick, _chicken);
    FIELD(SoundGroup, chickSFX);

    void OnCreate() override {
        _cat->onClick += [this] { OpenMouth(); };
    }

    Task<> OpenMouth() {
        chickSFX.Play();
        ReplaceWith(_catNormalMouth, _catOpenMouth);
        Show(_chick);
        co_await JumpBy(_chick, {0, 0}, 0.5f, 1, 1);
        co_await MoveTo(_chick, _chicken->WorldAt() + Vec2{0.75f, -0.5f}, 1);
        Win(0);
    }
};
