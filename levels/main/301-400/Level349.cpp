// A form on which every box wants to be ticked: only the boxes. In the end the cat gets into one of them.
#include "levels/main/1-100/Level62.h"

class Level349 : public Level62 {
    FIELD(SceneObject*, cat, parcel);
    FIELD(std::vector<Toggler*>, tick);
    FIELD(SoundGroup, meowSFX);

    bool _isIn = false;

    void OnCreate() override {
        Level62::OnCreate();
        tick[5]->Get<Swiper>()->onSwiped += [this] {   // whoever carries her off means the same
            if (IsOver || !tick[5]->isOn) return;
            tick[5]->IsPressing = false;         // so that letting go doesn't tick her again
            tick[5]->isOn = false;
            tick[5]->onValueChanged(false);
        };
    }

    void OnFrame() override {
        if (!IsOver || std::exchange(_isIn, true)) return;
        meowSFX.Play();
        cat->Get<Picture>()->order = 5;
        JumpTo(cat, parcel->WorldAt() + Vec2{0, 0.45f}, 0.8f, 1, 0.7f);
    }
};
