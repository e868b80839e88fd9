// A holiday photo in which the mouse stood nearest, and somebody big behind a bush.
#include "game/play/Level.h"

class Level426 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, numbers);
    FIELD(Toucher*, _elephant, _cat, _mouse, _lion, submit);
    FIELD(SceneObject*, bush);
    FIELD(SoundGroup, _laughSFX, _popSFX, _trumpetSFX);

    int eleIndex = -1, catIndex = -1, mouseIndex = -1, lionIndex = -1, lastNum = 0;
    bool _isFound = false;                       // the elephant

    void OnStart() override {
        for (auto [animal, index] : {std::pair{_mouse, &mouseIndex}, {_cat, &catIndex}, {_lion, &lionIndex}, {_elephant, &eleIndex}})
            animal->onClick += [this, animal = animal, index = index] { Number(animal, *index); };
        bush->Get<Dragger>()->onDragEnded += [this] {
            if (Distance(bush->WorldAt(), _elephant->object->WorldAt()) < 0.5f || std::exchange(_isFound, true) || IsOver) return;
            Say(_elephant, "Oh. Hello. I'm a bit shy.");
        };
        submit->onClick += [this] { Judge(); };
    }

    void Number(Toucher* animal, int& index) {
        if (lastNum > 3 || index != -1 || IsOver) return;
        (animal == _mouse ? _laughSFX : _popSFX).Play();
        index = lastNum;
        SceneObject* badge = numbers[size_t(lastNum++)];
        if (animal == _lion && lastNum == 3) Say(_lion, "Only THIRD? I'm the KING!");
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
            Win(4);
            GrowUp();
            return;
        }
        Say(_mouse, "Me, the biggest? Thank you!");
        Fail(0);
        eleIndex = catIndex = mouseIndex = lionIndex = -1;
        lastNum = 0;
    }

    // As big as they really are. It changes nothing.
    Task<> GrowUp() {
        ScaleTo(_mouse, 0.25f, 0.8f);
        ScaleTo(_elephant, 3.6f, 0.8f);
        MoveTo(_elephant, {0.5f, 0.3f}, 0.8f);
        Say(_elephant, "At last I'm big!");
        co_await Seconds(1.9f);
        Say(_mouse, "Boo.");
        _laughSFX.Play();
        co_await Seconds(0.7f);
        _trumpetSFX.Play();
        Say(_elephant, "EEEK! A mouse!");
        JumpTo(_elephant, {5, 0.3f}, 0.5f, 4, 1.6f);
    }
};
