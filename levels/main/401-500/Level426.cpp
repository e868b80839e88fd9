// A holiday photo in which the mouse stood nearest.
#include "game/play/Level.h"

class Level426 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, numbers);
    FIELD(Toucher*, _elephant, _cat, _mouse, _lion, submit);
    FIELD(SoundGroup, _laughSFX, _popSFX);

    int eleIndex = -1, catIndex = -1, mouseIndex = -1, lionIndex = -1, lastNum = 0;

    void OnStart() override {
        for (auto [animal, index] : {std::pair{_mouse, &mouseIndex}, {_cat, &catIndex}, {_lion, &lionIndex}, {_elephant, &eleIndex}})
            animal->onClick += [this, animal = animal, index = index] { Number(animal, *index); };
        submit->onClick += [this] { Judge(); };
    }

    void Number(Toucher* animal, int& index) {
        if (lastNum > 3 || index != -1 || IsOver) return;
        (animal == _mouse ? _laughSFX : _popSFX).Play();
        index = lastNum;
        SceneObject* badge = numbers[size_t(lastNum++)];
        badge->SetWorldAt(animal->object->WorldAt() + Vec2{0.42f, 0.42f});
        Show(badge);
    }

    void Judge() {
        if (lastNum < 4) {
            Say(_mouse, "All four of us, please!");
            return;
        }
        for (SceneObject* badge : numbers) Hide(badge);
        if (mouseIndex == 0 && catIndex == 1 && lionIndex == 2 && eleIndex == 3) {
            submit->isActive = false;
            ScaleTo(_mouse, 0.2f, 0.8f);         // as big as they really are
            ScaleTo(_elephant, 3.6f, 0.8f);
            MoveTo(_elephant, {0.2f, 0.3f}, 0.8f);
            Say(_elephant, "At last!");
            Win(0.3f);
            return;
        }
        Say(_mouse, "Me, the biggest? Thank you!");
        Fail(0);
        eleIndex = catIndex = mouseIndex = lionIndex = -1;
        lastNum = 0;
    }
};
