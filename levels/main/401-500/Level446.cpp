// A thief in a car is kept back by two cones. Stones don't stop him; the rocker's loudspeaker does.
#include "game/play/Level.h"

class Level446 : public MainLevelBase {
    FIELD(Dragger*, cone1, cone2);
    FIELD(SceneObject*, car, carTarget, fixCar, brokenCar, thief, rocker, dazed);
    FIELD(TriggerEmitter*, rock);
    FIELD(std::vector<TriggerEmitter*>, softThings);
    FIELD(std::vector<std::string>, softWords);      // what the thief thinks of them
    FIELD(SoundGroup, _crashSFX, _tipToeLoopSFX, bumpSFX);

    bool cone1Removed = false, cone2Removed = false, _hasStarted = false, _hasCrashed = false;
    SceneObject* _laidDown = nullptr;                // in his way, and knocked aside
    Sound tipToeResult;

    void OnStart() override {
        tipToeResult = _tipToeLoopSFX.Start();
        tipToeResult.SetVolume(0);
        for (auto [cone, isRemoved] : {std::pair{cone1, &cone1Removed}, {cone2, &cone2Removed}})
            cone->onDragEnded += [this, cone, isRemoved, home = cone->object->WorldAt()] {
                if (*isRemoved || Distance(cone->object->WorldAt(), home) < 0.4f) return;   // only poked
                *isRemoved = true;
                Go();
            };
        rock->OnEnter("CustomTag1", [this] {
            if (!_hasStarted) Say(thief, "Ha! I'm not even driving. Cones away, and we'll see!");
        });
        rock->OnStay("CustomTag1", [this] {
            if (_hasStarted && !IsOver && !std::exchange(_hasCrashed, true)) Crash();
        });
        for (size_t i = 0; i < softThings.size(); ++i) {
            softThings[i]->OnStay("CustomTag1", [this, i] { KnockAway(i); });
            if (softThings[i]->Get<Dragger>() != cone1 && softThings[i]->Get<Dragger>() != cone2) StayOnTheRoad(softThings[i]);
        }
        StayOnTheRoad(rock);
        rocker->Get<Swiper>()->onSwiped += [this] { if (!IsOver) Say(rocker, "Borrow the speaker, man!"); };
        Boast();
    }

    Task<> Boast() {
        co_await Seconds(2);
        if (!cone1Removed && !cone2Removed) Say(thief, "Take the cones away, and catch me! Nobody ever has!");
    }

    // What is put on the road lies in the car's way, and what is put on the car stands in front of it.
    void StayOnTheRoad(Thing thing) {
        thing->Get<Dragger>()->onDragEnded += [this, thing] {
            Vec2 at = thing->WorldAt();
            bool isRock = thing->Get<TriggerEmitter>() == rock;
            bool isOnCar = at.y < 0.3f && (_hasStarted ? isRock && std::abs(at.x - car->WorldAt().x) < 2
                                                       : at.x < (isRock ? 1.7f : 0.8f));    // the speaker also beside the rocker
            bool isKerb = at.y < -2.6f && !isRock;     // where the others lie; nobody puts a speaker there
            if (isKerb || _hasCrashed || (at.y > -1 && !isOnCar)) return;
            if (!_hasStarted && !isRock && at.x < 0) Answer(car, thing->name);
            if (!_hasStarted) at.x = isOnCar ? 1.6f : std::max(at.x, 1.3f);  // the cones stay within reach
            else if (isRock) at.x = std::max(at.x, car->WorldAt().x + 0.8f);  // never behind him
            MoveTo(thing, {at.x, -2}, 0.25f);
        };
    }

    Task<> Go() {
        if (!cone1Removed || !cone2Removed) {
            Say(thief, "One more, and I'm off!");
            co_return;
        }
        if (std::exchange(_hasStarted, true)) co_return;
        tipToeResult.SetVolume(1);
        for (auto* wheel : fixCar->GetInParts<TweenAnimation>()) wheel->Play();
        Say(thief, "Byeee!");
        co_await MoveTo(car, carTarget->WorldAt(), 3).SetEase(Ease::InSine);
        if (_hasCrashed) co_return;
        tipToeResult.SetVolume(0);
        if (_laidDown) Answer(rocker, _laidDown->name);  // a stone was a good try
        else Say(rocker, "He's off! You should have put something HARD in his way!");
        Fail(0);
    }

    Task<> Crash() {
        Tweens::Kill(car);
        rock->Get<Dragger>()->isActive = false;
        TurnTo(car, 20, 0.3f).SetLoops(2, Loop::Yoyo);
        tipToeResult.SetVolume(0);
        _crashSFX.Play();
        co_await Seconds(1);
        ReplaceWith(fixCar, brokenCar);
        Win(3.4f);
        co_await Seconds(0.5f);
        Say(rocker, "Second verse! A-one, a-two …");
        co_await Seconds(1.4f);
        Say(dazed, "NO! I give up! Prison, PLEASE!");
    }

    void KnockAway(size_t i) {
        if (!_hasStarted || _hasCrashed || Tweens::IsMoving(softThings[i])) return;
        bumpSFX.Play();
        if (i < 2) _laidDown = softThings[i]->object;
        JumpTo(softThings[i], {i % 2 ? 2.3f : 1.7f, -3.05f}, 1, 1, 0.6f);
        Say(thief, softWords[i]);
    }
};
