// Somebody who can't stand anything crooked. Whatever hangs, leans or sticks out has to be put straight, the cat included.
#include "game/play/Level.h"

class Level378 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(TriggerEmitter*, _brownTile);
    FIELD(SceneObject*, _yellowTileReplace, _watchLeft);
    FIELD(Toucher*, cat);
    FIELD(std::vector<Toucher*>, books);
    FIELD(Rotator*, _book);
    FIELD(Dragger*, _watch1, _watch2);
    FIELD(SoundGroup, _bookSFX, _plop2SFX, _plop0SFX, _panicSFX);

    bool _isCatWanted = false;
    bool _tileDone = false, _bookDone = false, _w1Done = false, _w2Done = false;

    void OnStart() override {
        _dr->PlayAnim("level277_drzanth_anxious");
        _panicSFX.Play();
        _brownTile->OnEnter("Object", [this](Collider& tile) {
            ReplaceWith(tile.object, _yellowTileReplace);
            _tileDone = true;
            _plop0SFX.Play();
            Relieve();
        });
        _book->Get<Toucher>()->onClick += [this] { StandUp(); };   // a nudge is enough
        for (Toucher* book : books) book->onRelease += [this] {    // pushed against it, they straighten it
            if (Input::At().x > -1.4f) StandUp();
        };
        cat->onRelease += [this] { FileCat(); };
        _watch1->onDragEnded += [this] { Hang(_watch1, _w1Done, 0.42f); };   // let go nearly there
        _watch2->onDragEnded += [this] { Hang(_watch2, _w2Done, 0.42f); };
    }

    void OnFrame() override {
        if (IsOver) return;
        if (std::abs(std::remainder(_book->Angle, 360.0f)) < 22) StandUp();
        Hang(_watch1, _w1Done);
        Hang(_watch2, _w2Done);
    }

    void StandUp() {
        if (std::exchange(_bookDone, true)) return;
        _book->isActive = false;
        _book->object->turn = 0;
        _bookSFX.Play();
        Relieve();
    }

    void Hang(Dragger* watch, bool& isDone, float near = 0.25f) {
        Vec2 at = watch->object->WorldAt();
        float height = _watchLeft->WorldAt().y;
        if (isDone || std::abs(at.y - height) >= near) return;
        isDone = true;
        watch->CancelDrag(false);
        watch->isActive = false;
        watch->object->SetWorldAt({at.x, height});
        _plop2SFX.Play();
        Relieve();
    }

    void Relieve() {
        switch (_tileDone + _bookDone + _w1Done + _w2Done) {
        case 1: return Say(_dr, "Ah! That's one.");
        case 2: return Say(_dr, "Better! But I still feel it …");
        case 3: return Say(_dr, "One more! I can smell it!");
        }
        LookAgain();
    }

    Task<> LookAgain() {
        _dr->PlayAnim("level129_drzanth_relieved");
        Say(_dr, "Aaaah! Perfect!");
        co_await Seconds(1.6f);
        _dr->PlayAnim("level277_drzanth_anxious");
        _panicSFX.Play();
        Say(_dr, "No! The CAT! She's lying down!");
        _isCatWanted = true;
        co_await Seconds(14);
        FileCat();                               // she can't listen to that any longer
    }

    // She goes where everything stands in line.
    void FileCat() {
        if (!std::exchange(_isCatWanted, false)) return;
        auto* dragger = cat->Get<Dragger>();
        dragger->CancelDrag(false);
        dragger->isActive = false;
        TurnBy(cat, 90, 0.6f);
        JumpTo(cat, {-0.72f, -0.45f}, 0.7f, 1, 0.6f);
        Say(cat, "Fine. I'm volume five.");
        _bookSFX.Play();
        _dr->PlayAnim("level129_drzanth_relieved");
        Win(2.6f);
    }
};
