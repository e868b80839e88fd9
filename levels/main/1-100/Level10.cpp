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
            float way = Distance(bookShelfDragger->object->WorldAt(), bookShelfDragger->InitialPosition);
            if (way == 0) Answer(bookShelfDragger, "poke");
            else if (way < 0.7f) Say(bookShelfDragger, "Further! Something tickles my back.");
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
