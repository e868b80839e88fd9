// Wet matches, a hidden sun, and a bald head under a hat.
#include "game/play/Level.h"

class Level249 : public MainLevelBase {
    FIELD(TriggerEmitter*, sun);
    FIELD(Swiper*, hat);
    FIELD(Dragger*, stick);
    FIELD(SceneObject*, logs, hatFinalPoint, smoke, fire, sadFace, happyFace, girl, oldMan);
    FIELD(Picture*, lightBeam1, lightBeam2);
    FIELD(std::vector<float>, beams);            // how long they get
    FIELD(SoundGroup, whistleSFX, sunSFX, bounceSFX, fireSFX);

    int _sunTouches = 0;
    bool _hatSwiped = false, _hatTapped = false;

    void OnStart() override {
        sun->OnEnter("CustomTag1", [this] { ++_sunTouches; });
        sun->OnExit("CustomTag1", [this] {
            if (--_sunTouches > 0) return;
            AnswerLater(sun);
            if (!_hatSwiped) Answer(sun, "poke");
            Check();
        });
        stick->onDragEnded += [this] {           // somebody has tried that before
            if (Distance(stick->object->WorldAt(), logs->WorldAt()) < 0.9f) Answer(oldMan, "stick");
        };
        hat->swipeOptions[0].onSwiped += [this] { TakeHat(); };
        hat->GetOrAdd<Toucher>()->onClick += [this] {  // tapped again, he has made up his mind
            if (std::exchange(_hatTapped, true)) TakeHat();
            else Answer(hat, "poke");
        };
    }

    void TakeHat() {
        hat->isActive = hat->Get<Toucher>()->isActive = false;
        _hatSwiped = true;
        hat->object->SetParent(hatFinalPoint);
        MoveLocalTo(hat, {}, 0.2f);
        TurnTo(hat, 0, 0.2f);
        whistleSFX.Play();
        AnswerLater(oldMan);
        AnswerLater(hat);
        if (_sunTouches > 0) Answer(sun, "poke");
        Check();
    }

    void Check() {
        if (_hatSwiped && _sunTouches == 0 && !IsOver) Shine();
    }

    Task<> Shine() {
        Win(2.5f);
        sunSFX.Play();
        Show(lightBeam1);
        co_await SizeTo(lightBeam1, {beams[0], 0.22f}, 1).SetEase(Ease::Linear);
        bounceSFX.Play();
        Show(lightBeam2);
        co_await SizeTo(lightBeam2, {beams[1], 0.22f}, 1).SetEase(Ease::Linear);
        ReplaceWith(smoke, fire);
        ReplaceWith(sadFace, happyFace);
        fireSFX.Play();
        Say(girl, "Marshmallows!");
    }
};
