// The television stays dark. Behind the bookshelf the plug has fallen out.
#include "game/play/Level.h"

class Level10 : public MainLevelBase {
    FIELD(Toucher*, plugToucher);
    FIELD(Dragger*, bookShelfDragger);
    FIELD(Swiper*, cableSwiper);
    FIELD(SceneObject*, cableWrong, cableCorrect, tvOn);
    FIELD(SoundGroup, slideSFX, tvSFX);

    void OnCreate() override {
        bookShelfDragger->onDragStarted += [this] { slideSFX.Play(); };
        bookShelfDragger->onDragEnded += [this] {
            if (bookShelfDragger->object->WorldAt() == bookShelfDragger->InitialPosition) Answer(bookShelfDragger, "poke");
        };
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
