// Somebody whistles beyond the edge of the picture, and reads the news as soon as one looks.
#include "game/play/Level.h"

class Level210 : public MainLevelBase {
    FIELD(DraggerMultiDrag*, _bg);
    FIELD(Toucher*, cow, paper, tune);
    FIELD(std::vector<Toucher*>, pointers);  // they show where to look
    FIELD(SceneObject*, farmer);
    FIELD(SoundGroup, _whistleSFX, _vampireSFX);

    bool whistleSoundPlayed = false, _isReading = false;

    void OnStart() override {
        _bg->onDrag += [this] {
            float x = _bg->object->WorldAt().x;
            if (x < -1 && !std::exchange(whistleSoundPlayed, true)) _whistleSFX.Play();
            if (x < -2.6f && !std::exchange(_isReading, true)) Read();
        };
        _bg->onDragEnded += [this] {             // pulled the other way, where nothing is
            if (_bg->WayFromHome() < 0.1f && _bg->IsReallyDragging) Say(farmer, "Further over there!");
        };
        for (Toucher* one : pointers) one->onPress += [one] { Answer(one, "poke"); };  // at once: they are soon elsewhere
        cow->onClick += [this] { Catch(); };
        for (Toucher* hers : {paper, tune}) hers->onPress += [this] { Catch(); };
    }

    Task<> Read() {
        if (IsOver) co_return;
        Hide(tune);
        Say(cow, "Me? I'm reading.");
        co_await Seconds(14);
        Catch();                                 // longer than that she can't keep quiet
    }

    Task<> Look() {                              // he's slow, and she's quick
        co_await MoveLocalTo(farmer, {2, -2.6f}, 1.1f);
        Say(farmer, "Hm. Only a cow.");
    }

    void Catch() {
        if (IsOver) return;
        _bg->CancelDrag();
        _bg->isActive = false;
        MoveToX(_bg, -3.8f, 0.4f);               // where the farmer is seen, too
        JumpLocalTo(paper, {6.4f, -3}, 0.6f, 1, 0.4f);
        Show(tune);
        _vampireSFX.Play();
        Say(cow, "Fweet-fweet! … I mean: moo.");
        Win(4.2f);
        WaitAndDo(1.3f, [this] {
            Hide(tune);
            JumpLocalTo(paper, {4.6f, -1.6f}, 0.6f, 1, 0.5f);
        });
        WaitAndDo(1.5f, [this] { Look(); });
    }
};
