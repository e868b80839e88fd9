// Eight dogs in front of a fence, one behind it, and one on top who wears a cat's face.
#include "game/play/Level.h"

class Level289 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(SceneObject*, ears, tenth, cat, mask);
    FIELD(SoundGroup, _barkSFX);

    bool _isUnmasked = false;

    void OnCreate() override {
        _barkSFX.Play();
        numberSelector->onSubmit += [this](int number) {
            if (number == 10) {
                Appear();
                return;
            }
            Say(cat, number < 9 ? "Too few! Woof … I mean, meow!" : number == 9 ? "One is missing! Not me. Meow!" : "Too many! Meow!");
            if (number == 9) _barkSFX.Play();
            Fail(0.8f);
        };
        cat->Get<Swiper>()->onSwiped += [this] { Unmask(); };
        Peep();
    }

    void Unmask() {
        if (std::exchange(_isUnmasked, true)) return;
        mask->SetParent(nullptr);                // or he would speak from down there
        TurnBy(mask, 200, 0.7f);
        MoveBy(mask, {-0.5f, -2}, 0.7f).SetEase(Ease::InQuad);
        _barkSFX.Play();
        if (!IsOver) Answer(cat, "poke");        // he goes on all the same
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
        Win(2.6f);
        co_await MoveToY(tenth, 0.95f, 0.4f).SetEase(Ease::OutBack);
        Say(tenth, "Nine! That's me!");
        co_await Seconds(0.9f);
        Unmask();
        JumpBy(cat, {}, 0.3f, 1, 0.4f);
        _barkSFX.Play();
        Say(cat, "All right: ten. Woof.");
    }
};
