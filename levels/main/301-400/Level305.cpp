// Five animals, and only one of them has booked a flight. The suitcase knows which.
#include "game/play/Level.h"

class Level305 : public MainLevelBase {
    FIELD(Toucher*, _correctAnimal);
    FIELD(std::vector<Toucher*>, _wrongAnimal);
    FIELD(SceneObject*, plane, ticket);
    FIELD(Toucher*, luggage);
    FIELD(SoundGroup, _takeOffSFX, _openSFX);

    bool _isWarned = false;

    void OnCreate() override {
        _correctAnimal->onClick += [this] {
            if (!IsOver) TakeOff();
        };
        luggage->onClick += [this] {
            luggage->isActive = false;
            _openSFX.Play();
            Show(ticket);
            JumpBy(ticket, {1.1f, -0.05f}, 0.5f, 1, 0.4f);
        };
        for (Toucher* animal : _wrongAnimal) animal->onClick += [this, animal] {
            if (IsOver) return;
            Answer(animal, "poke");
            if (std::exchange(_isWarned, true)) Fail(0);
        };
    }

    Task<> TakeOff() {
        Win(1.3f);
        Hide(ticket);
        Hide(luggage);
        _takeOffSFX.Play();
        Tweens::Kill(plane);
        MoveTo(plane, {-1.2f, 0.6f}, 0.4f);
        ScaleTo(plane, 2.2f, 0.4f);
        ScaleTo(_correctAnimal, 0.6f, 0.5f);
        co_await JumpTo(_correctAnimal, {-1.2f, 1.15f}, 0.8f, 1, 0.5f);
        _correctAnimal->object->SetParent(plane);
        Say(_wrongAnimal[2], "Well, I never! Pigs CAN fly!");
        MoveBy(plane, {1.6f, 0.7f}, 1.6f);
    }
};
