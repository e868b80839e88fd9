// A form on which every box wants to be ticked: only the boxes. In the end the cat gets into one of them.
#include "levels/main/1-100/Level62.h"

class Level349 : public Level62 {
    FIELD(SceneObject*, cat, parcel);
    FIELD(std::vector<Toggler*>, tick);
    FIELD(SoundGroup, meowSFX);

    bool _isIn = false;

    void OnCreate() override {
        Level62::OnCreate();
        for (Toggler* one : tick) one->Get<Swiper>()->onSwiped += [this, one] {
            bool isCat = one == tick[5];         // is carried off; the others get a tick with a long end
            if (IsOver || one->isOn != isCat) return;
            one->IsPressing = false;             // so that letting go doesn't change it again
            one->isOn = !isCat;
            one->onValueChanged(one->isOn);
        };
    }

    void OnFrame() override {
        if (!IsOver || std::exchange(_isIn, true)) return;
        meowSFX.Play();
        cat->Get<Picture>()->order = 5;
        JumpTo(cat, parcel->WorldAt() + Vec2{0, 0.45f}, 0.8f, 1, 0.7f);
    }
};
