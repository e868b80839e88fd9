// A man asleep on the rails. Only the whistle of the train gets him up.
#include "game/play/Level.h"

class Level231 : public MainLevelBase {
    FIELD(Swiper*, horn);
    FIELD(TriggerEmitter*, sleepingMan);
    FIELD(Toucher*, cord);
    FIELD(Dragger*, water, clock);
    FIELD(SceneObject*, scared, amused, guyAwake, train, loco);
    FIELD(SoundGroup, _trainSFX, _trainHornSFX);

    Sound trainLoopSoundResult;
    Tween _ride;
    bool _hasSteam = false;

    void OnStart() override {
        for (auto& way : horn->swipeOptions) way.onSwiped += [this] {
            IsPulled() ? void(Swiped()) : Answer(loco, "poke");
        };
        water->onDragEnded += [this] {
            if (Distance(water->object->WorldAt(), train->WorldAt()) > 1.4f) return;
            _hasSteam = true;
            Answer(loco, "water");
        };
        clock->onDragEnded += [this] {           // rung where it stands
            if (clock->WayFromHome() >= 0.15f) return;
            Answer(clock, "poke");
            WaitAndDo(0.8f, [this] { if (horn->isActive && !IsOver) Answer(sleepingMan, "clock"); });
        };
        cord->onClick += [this] {
            if (horn->isActive) _hasSteam ? void(Swiped()) : Answer(horn, "poke");
        };
        cord->onPress += [this] {
            WaitAndDo(0.5f, [this] { if (cord->IsPressing && IsPulled()) Swiped(); });  // held as a driver holds it
        };
        sleepingMan->onTriggerEnter2D += [this](Collider& what) {
            if (what.object != train) return;
            _ride.Kill();
            Say(sleepingMan, "Zzz … tickets … ouch!");
            Fail(0);
        };
        _ride = MoveToX(train, 6, 100);
        trainLoopSoundResult = _trainSFX.Start();
    }

    // Who pushes the train, or carries the man to it, only passes the whistle.
    bool IsPulled() const {
        return !Input::Touches().empty() && std::abs(Input::Touches()[0].startedAt.x - horn->object->WorldAt().x) < 0.8f;
    }

    Task<> Swiped() {
        if (!std::exchange(horn->isActive, false)) co_return;
        trainLoopSoundResult.Stop();
        _trainHornSFX.Play();
        co_await ScaleToY(horn, 1.5f, 0.5f).SetLoops(2, Loop::Yoyo);
        ReplaceWith(sleepingMan, guyAwake);
        Say(guyAwake, "One ticket to the sea, please!");
        co_await MoveToY(guyAwake, -0.5f, 0.5f);
        co_await MoveToY(guyAwake, -2, 0.5f);
        _ride.Kill();
        co_await Seconds(1.6f);
        guyAwake->SetParent(train);
        co_await JumpLocalTo(guyAwake, {-0.2f, 0.85f}, 0.6f, 1, 0.6f);
        guyAwake->GetInParts<CharacterAnimController>()[0]->PlayAnim("lying_sleeping");  // on the roof
        ReplaceWith(scared, amused);
        co_await Seconds(0.5f);
        Win(2);
        MoveToX(train, 0.6f, 2.5f).SetEase(Ease::InOutQuad);
    }
};
