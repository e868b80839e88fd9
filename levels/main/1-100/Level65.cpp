// Everybody tries to wake a giant, whom nobody sees: he lies in the ground up to his hair.
#include "game/play/Level.h"

class Level65 : public MainLevelBase {
    FIELD(Swiper*, _swiper);
    FIELD(SceneObject*, _giant, zzz, andy);
    FIELD(std::vector<Toucher*>, noises);
    FIELD(std::vector<SceneObject*>, ground);
    FIELD(SoundGroup, appearSFX, snoreSFX);

    bool _isRocked = false;

    // He isn't the biggest one here.
    void Breathe() {
        Say(_swiper, "Shh! Mum is still asleep.");
        Show(zzz);
        snoreSFX.Play();
        for (SceneObject* one : ground) MoveBy(one, {0, 0.4f}, 0.8f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
    }

    void OnCreate() override {
        for (size_t away : {0, 2, 3}) _swiper->swipeOptions[away].onSwiped += [this] {   // a blanket may go sideways, too
            _swiper->isActive = false;
            Say(_swiper, "Good morning!");
            MoveBy(_giant, {0, 1.5f}, 1);
            appearSFX.Play();
            Win(4);
            WaitAndDo(1.4f, [this] { Breathe(); });
        };
        _swiper->swipeOptions[1].onSwiped += [this] {   // he is tucked in
            Say(_swiper, "Mmm … nice and warm …");
            MoveBy(_swiper, {0, -0.25f}, 0.4f).SetLoops(2, Loop::Yoyo);
        };
        for (Toucher* noise : noises) noise->onPress += [this] {
            if (_swiper->isActive) Say(andy, "He never hears us!");
        };
        _giant->Get<ShakeDetector>()->onShake += [this] {
            if (_swiper->isActive && !std::exchange(_isRocked, true)) Say(_swiper, "Mmm … a cradle …");
        };
    }
};
