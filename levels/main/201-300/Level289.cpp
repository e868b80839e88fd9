// Nine dogs in front of a fence, and one behind it.
#include "game/play/Level.h"

class Level289 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, ears, tenth, cat);
    FIELD(SoundGroup, _barkSFX);

    void OnCreate() override {
        _barkSFX.Play();
        numberSelector->onSubmit += [this](int number) {
            if (number == 10) {
                Appear();
                return;
            }
            Say(cat, number < 10 ? "You forgot one!" : "Did you count me, too? How rude!");
            if (number == 9) _barkSFX.Play();
            Fail(0.8f);
        };
        Peep();
    }

    // Now and then the tips of two ears come over the fence.
    Task<> Peep() {
        while (!IsOver) {
            co_await Seconds(3);
            co_await MoveToY(ears, 0.66f, 0.15f);
            co_await Seconds(0.5f);
            co_await MoveToY(ears, 0.3f, 0.15f);
        }
    }

    Task<> Appear() {
        _barkSFX.Play();
        Hide(ears);
        Show(tenth);
        Win(1.7f);
        co_await MoveToY(tenth, 0.95f, 0.4f).SetEase(Ease::OutBack);
        Say(tenth, "TEN! That's me!");
    }
};
