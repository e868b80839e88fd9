// A cat sleeps in the sun. When nothing of it lies in the sun any more, it wakes.
#include "game/play/Level.h"

class Level1 : public MainLevelBase {
    FIELD(Dragger*, sunDisc);
    FIELD(TriggerEmitter*, sun);
    FIELD(std::vector<Dragger*>, clouds);
    FIELD(SceneObject*, cat, rooster, sleepingHead, awakeHead, rain);
    FIELD(SoundGroup, meowSFX, purrSFX);

    int _touchCount = 0;
    Sound _purr;

    void OnCreate() override {
        _purr = purrSFX.Start();
        sun->OnEnter("CustomTag1", [this] { ++_touchCount; });
        sun->OnExit("CustomTag1", [this] {
            if (--_touchCount == 0 && !IsOver) Wake();
        });
        for (Dragger* cloud : clouds) cloud->onDragEnded += [this, cloud] {
            if (HideSun() || IsOver) return;
            if (Distance(cloud->object->WorldAt(), cat->WorldAt()) > 1.7f) return Answer(cloud, "sun");
            RainFrom(cloud);                     // nor does anybody sleep in the rain
            Wake();
        };
        cat->Get<Dragger>()->onDragEnded += [this] {
            if (Distance(cat->WorldAt(), cat->Get<Dragger>()->InitialPosition) < 0.2f) return;
            WaitAndDo(0.7f, [this] {             // when she has landed
                if (IsOver) return;
                if (Distance(sunDisc->object->WorldAt(), cat->WorldAt()) > 3) return void(Wake());  // in the far corner
                Answer(cat, "poke");
            });
        };
        sunDisc->onDragEnded += [this] {
            if (HideSun() || IsOver) return;
            if (Distance(sunDisc->object->WorldAt(), cat->WorldAt()) > 2.8f) return void(Wake());  // it sets in the far corner, or beside the picture
            bool isOverHer = Distance(sunDisc->object->WorldAt(), cat->WorldAt()) < 1.7f;  // she has words for that, too
            if (_touchCount > 0 && !isOverHer && sunDisc->object->WorldAt() != sunDisc->InitialPosition) Answer(cat, "sun");
        };
    }

    bool HideSun() {                             // shade is shade, whoever makes it
        auto shady = std::ranges::find_if(clouds, [this](Dragger* cloud) { return Distance(cloud->object->WorldAt(), sunDisc->object->WorldAt()) <= 1; });
        if (IsOver || shady == clouds.end()) return false;
        Hide(sun);
        RainFrom(*shady);
        MoveTo(*shady, sunDisc->object->WorldAt(), 0.2f);
        Wake();
        return true;
    }

    void RainFrom(Dragger* cloud) {
        rain->SetParent(cloud->object);
        rain->SetWorldAt(cloud->object->WorldAt() - Vec2{0, 0.4f});
        Show(rain);
    }

    Task<> Wake() {
        Win(3.3f);
        _purr.Stop();
        ShakePlace(cat, 0.8f, {0.07f, 0}, 25, 0, false);
        Say(cat, "Brrr!");
        co_await Seconds(0.8f);
        meowSFX.Play();
        ReplaceWith(sleepingHead, awakeHead);
        WaitAndDo(0.9f, [this] {                 // for years he has waited for this
            JumpBy(rooster, {}, 0.8f, 2, 0.9f);
            Say(rooster, "She heard me! At last!");
        });
    }
};
