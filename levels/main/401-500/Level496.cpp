// He doesn't notice her new hair, since there is a television. It has a very long screw, and bottles have corks.
#include "game/play/Level.h"

class Level496 : public MainLevelBase {
    FIELD(TriggerEmitter*, tvScrewTE, colaTE);
    FIELD(Dragger*, bottle, zezid);
    FIELD(SceneObject*, turvo);
    FIELD(SceneObject*, screwDriverAnimation, screw, colaAnimation, screwAnimation, TvOpen, TvCracked, Tv, cork);
    FIELD(SceneObject*, turviDrinkingFace, turviShockedFace, zezidSadFace, zezidHappyFace, turvoFaceDrinkingWithoutTV);
    FIELD(SoundGroup, _cheerTVSFX, _unscrewSFX, _glassSFX, _suckPopSFX, _waterSpillSFX);

    Sound _cheerTVSoundLoopResult;

    void OnStart() override {
        _cheerTVSoundLoopResult = _cheerTVSFX.Start();
        tvScrewTE->waitsForDrop = true;          // else the driver is gone before the finger lets go, and the screw feels poked
        tvScrewTE->OnEnter("CustomTag1", [this](Collider& driver) {
            Hide(&driver);
            Unscrew();
        });
        colaTE->OnEnter("CustomTag2", [this](Collider& longScrew) {
            Hide(&longScrew);
            OpenBottle();
        });
        zezid->onDragEnded += [this] {           // between him and his television
            if (!IsOver && zezid->object->WorldAt().x < 1.2f) Answer(turvoFaceDrinkingWithoutTV->IsShown() ? turvoFaceDrinkingWithoutTV : turvo, "zezid");
        };
        Tv->Get<Swiper>()->onSwiped += [this] {  // off the wall with it
            if (tvScrewTE->object->IsShown()) Answer(tvScrewTE, "poke");
        };
        bottle->onDragEnded += [this] {          // the bottle may go to the corkscrew
            Vec2 at = bottle->object->WorldAt();
            if (screw->IsShown() && Distance(at, screw->WorldAt()) <= 1) {
                Hide(screw);
                OpenBottle();
            } else if (cork->IsShown() && !screwAnimation->IsShown() && Distance(at, bottle->InitialPosition) > 0.3f) Answer(cork, "poke");
        };
    }

    Task<> Unscrew() {
        Show(screwDriverAnimation);
        _unscrewSFX.Play();
        co_await Seconds(2);
        Hide(screwDriverAnimation);
        Hide(tvScrewTE);
        for (TweenAnimation* falling : Tv->GetAll<TweenAnimation>()) falling->Play();
        co_await Seconds(1);
        ReplaceWith(TvOpen, TvCracked);
        _glassSFX.Play();
        _cheerTVSoundLoopResult.Stop();
        ReplaceWith(turviDrinkingFace, turvoFaceDrinkingWithoutTV);
        Say(turvoFaceDrinkingWithoutTV, "Funny. Now it's all dark. Good film.");
        Show(screw);
    }

    Task<> OpenBottle() {
        Show(screwAnimation);
        co_await Seconds(1.6f);
        _suckPopSFX.Play();
        _waterSpillSFX.Play();
        Show(colaAnimation);
        Win(2);
        co_await Seconds(0.1f);
        Hide(screwAnimation);
        Hide(cork);
        co_await Seconds(0.6f);
        ReplaceWith(turvoFaceDrinkingWithoutTV, turviShockedFace);
        co_await Seconds(0.8f);
        ReplaceWith(zezidSadFace, zezidHappyFace);
        Say(turviShockedFace, "Zezid! Your HAIR! It's … pink?");
    }
};
