// The vampire stays in the shade until the moon covers the sun.
#include "game/play/Level.h"

class Level43 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, sadVampire, happyVampire, darkness);
    FIELD(Dragger*, sun, umbrella);
    FIELD(SoundGroup, vampireSFX);

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) { Darken(); };
        sun->onDragEnded += [this] { MeetMoon(); };
        auto* moon = snapper->Get<Dragger>();
        moon->onDragEnded += [this, moon] {      // only tapped
            if (!IsOver && moon->WayFromHome() < 0.1f) Say(sadVampire, "Such a bright day. Terrible.");
        };
        umbrella->onDragEnded += [this] {        // held over his head
            if (Distance(umbrella->object->WorldAt(), sadVampire->WorldAt() + Vec2{0, 2.8f}) < 0.9f) Answer(sadVampire, "umbrella");
        };
    }

    // The sun to the moon is as good as the moon to the sun.
    Task<> MeetMoon() {
        if (IsOver) co_return;
        if (Distance(sun->object->WorldAt(), snapper->object->WorldAt()) > 1.4f) {
            Answer(sun, "poke");
            co_return;
        }
        Say(sun, "Lovely day, isn't it?");
        snapper->Get<Dragger>()->isActive = false;
        co_await MoveTo(snapper, sun->InitialPosition, 0.8f);
        Darken();
    }

    void Darken() {
        Show(darkness);
        ReplaceWith(sadVampire, happyVampire);
        JumpBy(happyVampire, {2, 0}, 0.3f, 4, 1.8f);
        Win(3.8f);
        vampireSFX.Play();
        WaitAndDo(1.8f, [this] { SunComesBack(); });
    }

    // No eclipse lasts long.
    Task<> SunComesBack() {
        Vec2 home = sadVampire->WorldAt();
        MoveBy(snapper, {-1.6f, 0.3f}, 0.7f);
        co_await Seconds(0.4f);
        Hide(darkness);
        sadVampire->SetWorldAt(happyVampire->WorldAt());
        ReplaceWith(happyVampire, sadVampire);
        Say(sadVampire, "Already?!");
        co_await Seconds(0.4f);
        JumpTo(sadVampire, home, 0.4f, 4, 0.9f);
    }
};
