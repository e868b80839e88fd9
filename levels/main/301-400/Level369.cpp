// It only looks like night. Behind the shutters it is nine in the morning.
#include "game/play/Level.h"

class Level369 : public MainLevelBase {
    FIELD(Swiper*, _window);
    FIELD(SceneObject*, _shadow, _windowOpen, _kidScared, _kidHappy, _meltingLines);
    FIELD(Picture*, _vampire);
    FIELD(PictureName, _vampireMelting);
    FIELD(SoundGroup, _vampireSFX, _ghostSFX, _scaredSFX);

    void OnCreate() override {
        _vampireSFX.Play();
        for (int i : {0, 1}) _window->swipeOptions[i].onSwiped += [this] { Open(); };
    }

    void Open() {
        if (IsOver) return;
        ReplaceWith(_window, _windowOpen);
        Hide(_shadow);
        _vampire->Become(_vampireMelting);
        Show(_meltingLines);
        ReplaceWith(_kidScared, _kidHappy);
        _ghostSFX.Play();
        _scaredSFX.Play();
        Say(_vampire, "Is it THAT late?");
        Win(2.6f);
        WaitAndDo(1.3f, [this] {
            _meltingLines->SetParent(_vampire->object);
            JumpBy(_vampire, {4.5f, 0}, 0.3f, 5, 1.3f);
            Say(_kidHappy, "Good night!");
        });
    }
};
