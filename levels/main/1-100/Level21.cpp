// The bride wears a veil. The groom has never looked below it.
#include "game/play/Level.h"

class Level21 : public MainLevelBase {
    FIELD(Swiper*, swiper);
    FIELD(Toucher*, veil);
    FIELD(SceneObject*, groom, groomNormalFace, groomScaredFace, brideNormalFace, brideEvilFace, brideNormalBody, brideEvilBody, groomWolf, topHat);
    FIELD(SoundGroup, monsterGirlSFX);

    int _taps = 0;

    void OnCreate() override {
        swiper->swipeOptions.at(0).onSwiped += [this] { Unveil(); };
        veil->onClick += [this] {                // who goes on tapping means to lift it
            if (++_taps < 3) Answer(veil, "poke");
            else Unveil();
        };
        groom->Get<Dragger>()->onDragEnded += [this] {
            if (Input::At().y > 0.8f && Input::At().x < 0) Answer(groom, "poke");  // his hat stays on
        };
    }

    void Unveil() {
        if (IsOver) return;
        monsterGirlSFX.Play();
        ReplaceWith(groomNormalFace, groomScaredFace);
        ReplaceWith(brideNormalFace, brideEvilFace);
        ReplaceWith(brideNormalBody, brideEvilBody);
        Say(brideEvilBody, "Mwah!");
        Win(3);
        TakeHatOff();
    }

    // Two of a kind.
    Task<> TakeHatOff() {
        co_await Seconds(1.2f);
        ReplaceWith(groom, groomWolf);
        Show(topHat);
        monsterGirlSFX.Play();
        PunchScale(groomWolf, {0.1f, 0.15f}, 0.4f);
        TurnBy(topHat, 360, 0.9f);
        co_await JumpTo(topHat, {0, -2.75f}, 1, 1, 0.9f);
    }
};
