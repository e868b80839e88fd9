// Ten animals on a farm. One of them hangs there like a hose, and one stands behind the horse.
#include "game/play/Level.h"

class Level399 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, animalTouchers);
    FIELD(std::vector<SceneObject*>, ticks);
    FIELD(SceneObject*, horseTransform, rolledSnake, wokenSnake, cloud);
    FIELD(Toucher*, ratToucher, snakeToucher);
    FIELD(Dragger*, snakeDragger);
    FIELD(TriggerEmitter*, horseTE);
    FIELD(Text*, countText);
    FIELD(SoundGroup, _horseSFX, findSFX);

    std::vector<TweenAnimation*> animations;
    int foundAnimalCount = 0;

    void OnCreate() override {
        ratToucher->isActive = false;
        animations = horseTransform->GetInParts<TweenAnimation>();
        for (Toucher* animal : animalTouchers)
            animal->onRelease += [this, animal] {    // also when it is taken to another one
                Find(animal)->SetParent(animal->object);
                Answer(animal, "poke");
                JumpBy(animal, {}, 0.2f, 1, 0.3f);
                if (SceneObject* gag = animal->object->Find(animal->object->name + "Gag")) Show(gag);
            };
        snakeDragger->onDragStarted += [this] {      // a tap is enough, too
            if (!snakeToucher->isActive) return;
            Find(snakeToucher);
            ReplaceWith(rolledSnake, wokenSnake);
            Say(snakeToucher, "Sss! Found me. Will you take me for a walk?");
        };
        ratToucher->onClick += [this] { Find(ratToucher); };
        horseTE->OnEnter("CustomTag1", [this] {
            horseTE->isActive = false;
            for (TweenAnimation* leap : animations) leap->Play();
            ratToucher->isActive = true;
            _horseSFX.Play();
        });
    }

    SceneObject* Find(Toucher* animal) {
        animal->isActive = false;
        findSFX.Play();
        SceneObject* tick = ticks.at(size_t(foundAnimalCount++));
        tick->SetWorldAt(animal->object->WorldAt());
        Show(tick);
        countText->Set(std::to_string(foundAnimalCount) + "/10");
        if (foundAnimalCount == 10) {
            for (Toucher* each : animalTouchers) JumpBy(each, {}, 0.25f, 3, 1);
            Win(3);
            WaitAndDo(1.3f, [this] {             // who has tried so hard counts, too
                ticks[10]->SetWorldAt(cloud->WorldAt());
                ticks[10]->SetParent(cloud);
                Show(ticks[10]);
                findSFX.Play();
                countText->Set("11/10");
                Say(cloud, "And me? Please? Meow!");
            });
        }
        return tick;
    }
};
