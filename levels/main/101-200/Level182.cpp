// A dog guards a toy train from a cat. A bone in the dustbin keeps him busy.
#include "game/play/Level.h"

class Level182 : public MainLevelBase {
    FIELD(TriggerEmitter*, _bone);
    FIELD(Toucher*, _trashCan);
    FIELD(SceneObject*, _dogNormal, _dogBark, _catJump, _catSitting, _train, _boneInCan, _trashCap, _trainMovingPos, _trainStopingPos, waitingCat);
    FIELD(SoundGroup, _barkSFX, _trainSFX, _slideSFX, _slideWhistSFX);

    bool dogMoving = false;
    Vec2 _from;
    Sound trainSound;

    void OnCreate() override {
        _from = _train->WorldAt();
        _trashCan->onPress += [this] {
            MoveLocalToY(_trashCap, 1, 0.5f);
            Answer(_trashCan, "poke");
        };
        _trashCan->onRelease += [this] {         // the bin may come to the bone, too
            if (!dogMoving && Input::IsAt(_bone, 0.9f)) Lure();
        };
        trainSound = _trainSFX.Start();
        Circle();
        _bone->OnEnter("CustomTag1", [this] { Lure(); });
        auto* thrown = _bone->Get<Dragger>();
        thrown->onDragEnded += [this, thrown] {  // fetching takes him no time at all
            if (Distance(_bone->object->WorldAt(), thrown->InitialPosition) < 0.1f) return Answer(_dogNormal, "_bone");
            auto isFarFrom = [&](SceneObject* one) { return Distance(_bone->object->WorldAt(), one->WorldAt()) > 1.2f; };
            if (!dogMoving && isFarFrom(_dogNormal) && isFarFrom(_trashCan->object) && isFarFrom(waitingCat) && Distance(_bone->object->WorldAt(), thrown->InitialPosition) > 0.6f)
                Say(_dogNormal, "Woof! Fetched it! Throw it where it STAYS!");
        };
    }

    Task<> Circle() {
        while (!dogMoving) {
            _train->SetWorldAt(_from);
            co_await MoveTo(_train, _trainMovingPos->WorldAt(), 3).SetEase(Ease::Linear);
        }
        Hide(_train);
        trainSound.Stop();
    }

    // Nobody leaves without the guard.
    Task<> Depart() {
        _dogBark->scale = {-0.65f, 0.65f};
        _barkSFX.Play();
        co_await JumpTo(_dogBark, _train->WorldAt() + Vec2{0.5f, 0.85f}, 0.6f, 1, 0.8f);
        Say(_dogBark, "Woof! Tickets, please!");
        co_await Seconds(1);
        _trainSFX.Play();
        for (SceneObject* traveller : {_train, _catSitting, _dogBark}) MoveBy(traveller, {1.1f, 0}, 1.2f).SetEase(Ease::InOutSine);
    }

    Task<> Lure() {
        MoveLocalToY(_trashCap, 1, 0.2f);
        ReplaceWith(_bone, _boneInCan);
        AnswerLater(_trashCan);
        AnswerLater(waitingCat);
        _slideSFX.Play();
        ReplaceWith(_dogNormal, _dogBark);
        _barkSFX.Play();
        dogMoving = true;
        co_await Seconds(1);
        co_await MoveTo(_dogBark, _trashCan->object->WorldAt() + Vec2{1.25f, 0}, 1);
        while (_train->IsShown()) co_await Seconds(0.1f);  // its last round
        _train->SetWorldAt(_from);
        Show(_train);
        trainSound = _trainSFX.Start();
        co_await MoveTo(_train, _trainStopingPos->WorldAt(), 1);
        trainSound.Stop();
        ReplaceWith(waitingCat, _catJump);
        _slideWhistSFX.Play();
        co_await JumpTo(_catJump, _catSitting->WorldAt(), 0.2f, 1, 1);
        ReplaceWith(_catJump, _catSitting);
        Answer(_catSitting, "poke");
        Win(3.5f);
        co_await Seconds(1);
        co_await Depart();
    }
};
