// Somebody whistles beyond the edge of the picture.
#include "game/play/Level.h"

class Level210 : public MainLevelBase {
    FIELD(Dragger*, _bg);
    FIELD(Toucher*, cow);
    FIELD(SceneObject*, paper, farmer);
    FIELD(SoundGroup, _whistleSFX, _vampireSFX);

    bool whistleSoundPlayed = false;

    void OnStart() override {
        _bg->onDrag += [this] {
            float x = _bg->object->WorldAt().x;
            if (x < -1 && !std::exchange(whistleSoundPlayed, true)) _whistleSFX.Play();
            if (x < -3.25f) Catch();
        };
        cow->onClick += [this] { Catch(); };     // whoever sees her first may tap her
    }

    Task<> Look() {                              // he's slow, and she's quick
        co_await MoveLocalTo(farmer, {2, -2.6f}, 1.1f);
        Say(farmer, "Hm. Only a cow.");
    }

    void Catch() {
        if (IsOver) return;
        _vampireSFX.Play();
        Say(cow, "Fweet-fweet! … I mean: moo.");
        Win(4.2f);
        WaitAndDo(1, [this] { JumpLocalTo(paper, {4.6f, -1.6f}, 0.6f, 1, 0.5f); });
        WaitAndDo(1.5f, [this] { Look(); });  // she was reading all the time
    }
};
