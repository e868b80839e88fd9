// Horses run across the screen, among some that only look like horses. One is two men in a costume.
// The last one dresses up, too.
#include "game/play/Level.h"

class Level9 : public MainLevelBase {
    FIELD(Toucher*, unicorn, zebra, donkey, horse);
    FIELD(float, verticalBottom, verticalTop, verticalLeft, verticalRight);
    FIELD(float, horizontalLeft, horizontalRight, horizontalBottom, horizontalTop);
    FIELD(std::vector<SceneObject*>, paddock);  // the ones that are caught
    FIELD(SceneObject*, farmer);             // says what else was tapped
    FIELD(SoundGroup, touchSFX);

    int _remainingHorseCount = 5, _noHorseCounter = 0;
    size_t _caughtCount = 1;                     // one has never left

    std::string FormatQuestion(const std::string& text) override { return Filled(text, "count", _remainingHorseCount); }

    void OnCreate() override { SendAnimals(); }

    // A finger that sweeps over the pasture, or pulls the farmer along, catches them, too.
    void OnFrame() override {
        for (const Touch& touch : Input::Touches()) {
            if (IsOver || Distance(touch.at, touch.startedAt) < 0.3f) continue;
            for (SceneObject* animal : object->Parts())
                if (animal->name == horse->object->name && animal->IsShown() && Distance(animal->WorldAt(), touch.at) < 0.8f)
                    return Caught(animal);
        }
    }

    Task<> SendAnimals() {
        while (!IsOver) {
            SendAnimal();
            co_await Seconds(1);
        }
    }

    void SendAnimal() {
        bool isSideways = Random::Range(0, 2) == 1, isBackwards = Random::Range(0, 2) == 1;
        Vec2 from, to;
        if (isSideways) {
            float y = Random::Range(horizontalBottom, horizontalTop);
            from = {horizontalLeft, y};
            to = {horizontalRight, y};
        } else {
            float x = Random::Range(verticalLeft, verticalRight);
            from = {x, verticalBottom};
            to = {x, verticalTop};
        }
        if (isBackwards) std::swap(from, to);

        SceneObject* animal = object->scene->Copy(PickAnimal()->object, object);
        animal->SetWorldAt(from);
        if (to.x < from.x) animal->tilt.y = 0;  // the pictures look to the left
        else if (to.x > from.x) animal->tilt.y = 180;
        animal->Show();
        if (_remainingHorseCount == 1) DressUp(animal);
        animal->Get<Toucher>()->onPress += [this, animal] { Caught(animal); };
        MoveTo(animal, to, 2).SetSpeedBased().SetEase(Ease::Linear).OnComplete([animal] { animal->Destroy(); });
    }

    // After three others in a row it is a horse.
    Toucher* PickAnimal() {
        Toucher* animals[] = {unicorn, zebra, donkey, horse};
        Toucher* picked = Random::Pick(animals);
        if (picked == horse || _noHorseCounter++ < 3) return picked;
        _noHorseCounter = 0;
        return horse;
    }

    static void DressUp(SceneObject* animal) {
        if (auto* horn = animal->Find("falseHorn")) Show(horn);
    }

    void Caught(SceneObject* animal) {
        if (animal->name == horse->object->name) {
            touchSFX.Play();
            if (_caughtCount < paddock.size()) Show(paddock[_caughtCount++]);
            if (--_remainingHorseCount <= 0) {
                Win(1.8f);
                Say(paddock.back(), "How did you know? I was a unicorn!");
            }
            if (_remainingHorseCount == 1) {
                for (SceneObject* other : object->Parts()) DressUp(other);
                _noHorseCounter = 3;             // here he comes, before a false one is taken for him
                SendAnimal();
                Answer(farmer, "horse");
            }
        } else {
            ++_remainingHorseCount;
            if (_caughtCount > 0) Hide(paddock[--_caughtCount]);  // a friend uses the moment
            Answer(farmer, animal->name);
        }
        UpdateQuestion();
        animal->Destroy();
    }
};
