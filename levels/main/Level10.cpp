// The television stays dark. Behind the bookshelf the plug has fallen out.
#include "game/Level.h"

// Two separate gestures lead to the same end: a click on plugToucher or a swipe on cableSwiper
// calls PassLevel, which swaps the cable pictures, shows tvOn and wins. Dragging the shelf only
// plays a sound.
class Level10 : public MainLevelBase {
    Toucher* plugToucher;
    Dragger* bookShelfDragger;
    Swiper* cableSwiper;
    SceneObject *cableWrong, *cableCorrect, *tvOn;
    SoundGroup slideSFX, tvSFX;
    LEVEL(Level10, plugToucher, bookShelfDragger, cableSwiper, cableWrong, cableCorrect, tvOn, slideSFX, tvSFX)

    void OnCreate() override {
        bookShelfDragger->onDragStarted += [this] { slideSFX.Play(); };
        plugToucher->onClick += [this] { PassLevel(); };
        cableSwiper->onSwiped += [this] { PassLevel(); };
    }

    void PassLevel() {
        ReplaceWith(cableWrong, cableCorrect);
        Show(tvOn);
        tvSFX.Play();
        Win(0);
    }
};
