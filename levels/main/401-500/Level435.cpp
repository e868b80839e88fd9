// A man who always comes back to his sofa, unless it's wet.
#include "game/play/Level.h"

class Level435 : public MainLevelBase {
    FIELD(SceneObject*, manSleeping, manstandingPants, manstandingNoPants, manWalkingNoPantsRight, manPantsWalkingRight, manPantsWalkingLeft,
          manPantsWatchingTV, manParent, walker, cat, sofa);
    FIELD(Toucher*, remoteTV);
    FIELD(SceneObject*, openedDoor, closedDoor, TVChannel, wetSofa, removedPants, wetPants, waterSplash, catSadFace, catHappyFace, WaterPourPoint);
    FIELD(TriggerEmitter*, doorTE, sofaTE);
    FIELD(Dragger*, waterBottle);
    FIELD(SoundGroup, _snoringSFX, _boringTVSFX, _whirrSFX, _maleHmSFX, _waterSpillSFX, _slideWhistSFX, _doorOpenSFX);

    Sound _snoringLoopResult, _tvLoopResult;
    bool manIsStanding = false, isSofaWet = false;

    void OnStart() override {
        _snoringLoopResult = _snoringSFX.Start();
        _tvLoopResult = _boringTVSFX.Start();
        _tvLoopResult.SetVolume(0);
        remoteTV->onRelease += [this] {          // pointed at the telly or not
            if (!remoteTV->isActive) return;
            AnswerLater(cat);
            AnswerLater(sofa);
            _tvLoopResult.SetVolume(1);
            _snoringLoopResult.SetVolume(0);
            remoteTV->isActive = false;
            Show(TVChannel);
            manIsStanding = true;
            AnimateManToCloseTV();
        };
        // Also what lies on the sofa already when he gets up.
        sofaTE->OnStay("CustomTag1", [this] {
            if (manIsStanding && !isSofaWet) AnimateWater();
        });
        sofaTE->OnEnter("CustomTag1", [this] {   // sleepers don't mind a drop
            if (manIsStanding || isSofaWet) return;
            isSofaWet = true;                    // he'll notice when he sits down again
            Show(wetSofa);
            _waterSpillSFX.Play();
            Answer(manSleeping, "waterBottle");
        });
        waterBottle->onDragEnded += [this] {     // a wet man at the telly comes back to a dry sofa
            Vec2 away = waterBottle->object->WorldAt() - manParent->WorldAt();
            if (manIsStanding && !isSofaWet && std::abs(away.x) < 1 && std::abs(away.y) < 1.5f) Answer(cat, "poke");
        };
        doorTE->OnEnter("CustomTag2", [this] {
            doorTE->isActive = false;
            ReplaceWith(closedDoor, openedDoor, false);
            Hide(manParent);
            ReplaceWith(catSadFace, catHappyFace, false);
            _doorOpenSFX.Play();
            JumpTo(cat, {0.4f, -1.15f}, 0.6f, 1, 0.5f);
            Say(catHappyFace, "Mine! … Brr. Wet.");
            Win(3.6f);
            WaitAndDo(1.6f, [this] {             // cats!
                JumpTo(cat, {-1.85, 0.95f}, 0.8f, 1, 0.7f);
                Say(catHappyFace, "The telly is warmer anyway.");
            });
        });
    }

    void Look(SceneObject* now) {
        for (SceneObject* look : {manSleeping, manstandingPants, manstandingNoPants, manWalkingNoPantsRight, manPantsWalkingRight, manPantsWalkingLeft, manPantsWatchingTV})
            look == now ? Show(look) : Hide(look);
    }

    Task<> AnimateManToCloseTV() {
        Look(manstandingPants);
        _whirrSFX.Play();
        co_await Seconds(0.5f);
        Look(manPantsWalkingLeft);
        co_await MoveBy(manParent, {-2, 0}, 1).SetEase(Ease::Linear);
        Look(manPantsWatchingTV);
        _maleHmSFX.Play();
        Say(manPantsWatchingTV, "Who switched that on?");
        co_await Seconds(1.5f);
        Hide(TVChannel);
        _tvLoopResult.SetVolume(0);
        Look(manPantsWalkingRight);
        co_await MoveBy(manParent, {2, 0}, 1).SetEase(Ease::Linear);
        Look(manSleeping);
        manIsStanding = false;
        co_await Seconds(0.5f);
        if (isSofaWet) {
            co_await Seconds(1);
            AnimateManForRemovePants();
            co_return;
        }
        remoteTV->isActive = true;
        _snoringLoopResult.SetVolume(1);
    }

    Task<> AnimateWater() {
        isSofaWet = true;
        sofaTE->isActive = waterBottle->isActive = false;
        waterBottle->CancelDrag(false);
        Show(waterSplash);
        waterBottle->object->SetWorldAt(WaterPourPoint->WorldAt());
        TurnBy(waterBottle, 20, 0.3f);
        _waterSpillSFX.Play();
        Show(wetSofa);
        co_await Seconds(0.5f);
        Hide(waterBottle);
    }

    Task<> AnimateManForRemovePants() {
        Look(manstandingNoPants);
        Say(manstandingNoPants, "BRRR! Wet!");
        Show(wetPants);
        _whirrSFX.Play();
        _slideWhistSFX.Play(0.5f);
        co_await Seconds(1);
        ReplaceWith(wetPants, removedPants, false);
        co_await Seconds(0.5f);
        Show(walker);
        Look(manWalkingNoPantsRight);
        MoveBy(manParent, {5, 0}, 3).SetEase(Ease::Linear);
    }
};
