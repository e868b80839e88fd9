// The tallest animal looks the smallest: the giraffe stands far away.
#include "game/play/Level.h"

class Level7 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, wrongAnimals);
    FIELD(Dragger*, correctAnimal);
    FIELD(SoundGroup, appearSFX);

    void OnCreate() override {
        for (Toucher* animal : wrongAnimals)
            animal->onClick += [this, animal] {
                Answer(animal, "poke");
                Fail(0, animal->object->WorldAt());
            };
        correctAnimal->onDragEnded += [this] {   // tapped or fetched, it comes closer
            for (Toucher* animal : wrongAnimals) MoveBy(animal, {-5, 0}, 1).OnComplete([animal] { Hide(animal); });
            MoveTo(correctAnimal, {0, 0}, 1);
            ScaleTo(correctAnimal, 5.5f, 1);
            appearSFX.Play();
            Win(1);
        };
    }
};
