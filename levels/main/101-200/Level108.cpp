// A chick is missing, and the cat says nothing. She can't, with her mouth full.
#include "game/play/Level.h"

class Level108 : public MainLevelBase {
    FIELD(Toucher*, _cat);
    FIELD(ShakeDetector*, shaken);
    FIELD(SceneObject*, _catNormalMouth, _catOpenMouth, _chick, _chicken, mouse);
    FIELD(SoundGroup, chickSFX, mouseSFX);

    static constexpr double SQUEEZE = 1;         // seconds
    bool _hasHiccuped = false, _isOpen = false;
    double _pressedAt = 0;

    void OnCreate() override {
        _cat->onPress += [this] { _pressedAt = Time::now; };
        _cat->onRelease += [this] {              // also when she was to be pulled aside
            if (std::exchange(_hasHiccuped, true) || Time::now - _pressedAt > SQUEEZE) OpenMouth();
            else Hiccup();
        };
        shaken->onShake += [this] { OpenMouth(); };
    }

    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown) OpenMouth();  // out it falls
    }

    void Hiccup() {
        chickSFX.Play();
        Juice::Wobble(_cat);
        Say(_cat, "Hic! … Peep! … I mean: mmmeow.");
    }

    Task<> OpenMouth() {
        if (std::exchange(_isOpen, true)) co_return;
        chickSFX.Play();
        ReplaceWith(_catNormalMouth, _catOpenMouth);
        Show(_chick);
        co_await JumpBy(_chick, {0, 0}, 0.5f, 1, 1);
        co_await MoveTo(_chick, _chicken->WorldAt() + Vec2{0.75f, -0.5f}, 1);
        Win(3.4f);
        Show(mouse);
        mouseSFX.Play();
        co_await JumpTo(mouse, {0.3f, -2.45f}, 0.8f, 1, 0.6f);
        Say(mouse, "Peep!");                     // to be warm, too
        co_await Seconds(1);
        Say(_chicken, "Four … five … SIX?!");
    }
};
