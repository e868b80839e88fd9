// Five animals, and only one of them has booked a flight.
#include "game/play/Level.h"

class Level305 : public MainLevelBase {
    FIELD(Toucher*, _correctAnimal);
    FIELD(std::vector<Toucher*>, _wrongAnimal);

    void OnCreate() override {
        _correctAnimal->onClick += [this] { Win(0); };
        for (Toucher* animal : _wrongAnimal) animal->onClick += [this] { Fail(0); };
    }
};
