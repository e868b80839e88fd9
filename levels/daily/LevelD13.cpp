// A herd of two. Bull and cow know what to do about it, once they meet.
#include "game/play/Level.h"

class LevelD13 : public MainLevelBase {
    FIELD(TriggerEmitter*, bullTE, cowTE);
    FIELD(Dragger*, bullDragger, cowDragger);
    FIELD(std::vector<Toucher*>, smallCowTouchers);
    FIELD(std::vector<SceneObject*>, smallCowSpawnPoints, penned);
    FIELD(SceneObject*, heartObject, farmerSad, farmerCounting, farmerHappy);
    FIELD(SoundGroup, _sparklessSFX, _popSFX);

    size_t _collectedCows = 0;
    Vec2 _heartSpawnPoint;

    void OnCreate() override {
        bullTE->OnEnter("CustomTag1", [this] { FallInLove(); });
        cowTE->OnEnter("CustomTag2", [this] { FallInLove(); });
        for (Toucher* calf : smallCowTouchers) calf->onRelease += [this, calf] { Catch(calf); };
    }

    Task<> FallInLove() {
        bullDragger->isActive = cowDragger->isActive = bullTE->isActive = cowTE->isActive = false;
        _heartSpawnPoint = (bullDragger->object->WorldAt() + cowDragger->object->WorldAt()) / 2;
        heartObject->SetWorldAt(_heartSpawnPoint);
        Show(heartObject);
        _sparklessSFX.Play();
        co_await Seconds(1);
        for (size_t i = 0; i < smallCowTouchers.size(); ++i) {
            smallCowTouchers[i]->object->SetWorldAt(_heartSpawnPoint);
            Show(smallCowTouchers[i]);
            MoveTo(smallCowTouchers[i], smallCowSpawnPoints[i]->WorldAt(), 0.4f);
        }
        ReplaceWith(farmerSad, farmerCounting);
        Answer(farmerCounting->Parent(), "poke");
        co_await Seconds(0.8f);
        Hide(heartObject);
    }

    void Catch(Toucher* calf) {
        calf->isActive = false;
        Hide(calf);
        Show(penned[size_t(std::ranges::find(smallCowTouchers, calf) - smallCowTouchers.begin())]);
        ++_collectedCows;
        _popSFX.Play();
        if (_collectedCows != smallCowTouchers.size()) return;
        ReplaceWith(farmerCounting, farmerHappy);
        Win(1);
    }
};
