// A holiday photo in which the mouse stood nearest, and somebody big behind a bush. He is so shy that he hides twice.
#include "game/play/Level.h"

class Level426 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, numbers);
    FIELD(Toucher*, _elephant, _cat, _mouse, _lion, submit);
    FIELD(SceneObject*, bush);
    FIELD(SoundGroup, _laughSFX, _popSFX, _trumpetSFX);

    int eleIndex = -1, catIndex = -1, mouseIndex = -1, lionIndex = -1, lastNum = 0;
    double _pinchedAt = -1, _numberedAt = -1;
    bool _isFound = false, _hasHidden = false;   // the elephant

    void OnStart() override {
        for (auto [animal, index] : {std::pair{_mouse, &mouseIndex}, {_cat, &catIndex}, {_lion, &lionIndex}, {_elephant, &eleIndex}}) {
            animal->onClick += [this, animal = animal, index = index] { Number(animal, *index); };
            animal->Get<Pincher>()->onPinch += [this](float) { _pinchedAt = Time::now; };
        }
        bush->GetOrAdd<Toucher>()->onClick += [this] {               // he's behind it again, and gets his number there
            if (_hasHidden && Distance(bush->WorldAt(), _elephant->object->WorldAt()) < 0.6f) Number(_elephant, eleIndex);
        };
        bush->Get<Dragger>()->onDragEnded += [this] {
            if (Distance(bush->WorldAt(), _elephant->object->WorldAt()) < 0.5f || std::exchange(_isFound, true) || IsOver) return;
            Say(_elephant, "Oh. Hello. I'm a bit shy.");
        };
        submit->onClick += [this] { Judge(); };
    }

    void Number(Toucher* animal, int& index) {
        if (IsOver || Time::now - _pinchedAt < 0.3) return;
        if (index != -1) {
            if (Time::now - _numberedAt > 0.8) TakeBack(index);      // a double tap is one
            return;
        }
        if (animal == _elephant && !std::exchange(_hasHidden, true)) {
            _popSFX.Play();
            auto isBeforeHim = [this](Toucher* one) { return Distance(one->object->WorldAt(), bush->WorldAt()) < 1.2f; };
            if (isBeforeHim(_mouse) || isBeforeHim(_lion) || isBeforeHim(_cat)) bush->SetWorldAt(bush->Get<Dragger>()->InitialPosition);
            JumpTo(_elephant, bush->WorldAt() + Vec2{bush->WorldAt().x > 0 ? -0.45f : 0.45f, 0.05f}, 0.3f, 3, 0.7f);
            Say(_elephant, "A number? Me? There's nobody here!");
            return;
        }
        (animal == _mouse ? _laughSFX : _popSFX).Play();
        index = lastNum;
        _numberedAt = Time::now;
        SceneObject* badge = numbers[size_t(lastNum++)];
        if (animal == _lion && lastNum == 3) Say(_lion, "Only THIRD? I'm the KING!");
        badge->SetWorldAt(animal->object->WorldAt() + Vec2{0.42f, 0.42f});
        Show(badge);
    }

    // Whoever has miscounted goes on from there: this number goes, and the later ones.
    void TakeBack(int from) {
        _popSFX.Play();
        for (int* index : {&mouseIndex, &catIndex, &lionIndex, &eleIndex}) {
            if (*index < from) continue;
            Hide(numbers[size_t(*index)]);
            *index = -1;
        }
        lastNum = from;
    }

    void Judge() {
        // Who pinches them to their real sizes needn't count. The drawings leave some room above an animal.
        auto height = [](Toucher* animal, float drawn) { return animal->object->scale.x * drawn; };
        const float cat = height(_cat, 1.3f), lion = height(_lion, 1.05f);
        const bool isMouseSmall = height(_mouse, 2.1f) < cat, isLionBigger = cat < lion;
        const bool isPinched = isMouseSmall && isLionBigger && lion < height(_elephant, 0.65f);
        if (lastNum < 4 && !isPinched) {
            if (lastNum > 0 || _pinchedAt < 0 || !_isFound) Say(_mouse, "All four of us, please!");
            else if (!isMouseSmall) Answer(_mouse, "pinch");
            else if (!isLionBigger) Answer(_lion, "pinch");
            else Say(_elephant, "Oh. Hello. I'm a bit shy.");
            return;
        }
        if (isPinched || (mouseIndex == 0 && catIndex == 1 && lionIndex == 2 && eleIndex == 3)) {
            submit->isActive = false;
            HideAll(numbers);
            Win(4);
            GrowUp();
            return;
        }
        Say(_mouse, "Me, the biggest? Thank you!");
        Fail(0);
        TakeBack(0);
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
