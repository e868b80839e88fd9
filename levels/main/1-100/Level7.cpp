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
            MoveTo(correctAnimal, {0, -0.4f}, 1);
            ScaleTo(correctAnimal, 5.5f, 1);
            appearSFX.Play();
            Win(3.4f);
            ClimbUp(wrongAnimals[0]->object);
        };
    }

    Task<> ClimbUp(SceneObject* mouse) {
        co_await Seconds(1.1f);
        mouse->SetWorldAt({-2.4f, -2.3f});
        mouse->scale = {0.25f, 0.25f};
        Show(mouse);
        co_await JumpTo(mouse, {-0.95f, 1.85f}, 0.5f, 1, 0.8f);
        Say(mouse, "And now I am!");
    }
};
