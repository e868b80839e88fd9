// A policeman looks for a masked thief. The one with the mask has lost his home to him.
#include "game/play/Level.h"

class Level354 : public MainLevelBase {
    FIELD(TriggerEmitter*, _police);
    FIELD(Toucher*, _lid, _content, bin);
    FIELD(SceneObject*, _happy, _lidObject, lidAside, raccoon, atHome, doughnut);
    FIELD(SoundGroup, _tikirtSFX);

    int _pokes = 0;

    void OnCreate() override {
        _lid->onClick += [this] { Open(); };
        _lid->Get<Swiper>()->onSwiped += [this] { Open(); };
        _police->OnEnter("CustomTag1", [this] { Catch(); });
        _police->Get<Dragger>()->onDragEnded += [this] {  // his magnifying glass counts, and not who stands on the way
            if (!_content->object->IsShown() && Input::IsAt(bin, 1.1f)) Answer(bin, "_police");
        };
        bin->onRelease += [this] {               // he may be delivered with his flat
            if (_content->object->IsShown() && Input::IsAt(_police, 1)) Catch();
        };
        _content->onClick += [this] {            // the second finger on his shoulder counts
            if (_pokes++ == 0) Say(_content, "I'm only rubbish!");
            else Catch();
        };
    }

    void Catch() {
        if (IsOver) return;
        Hide(_content);
        ReplaceWith(_police, _happy);
        ReplaceWith(raccoon, atHome);
        Win(2.8f);
        Steal();
    }

    // The mask was no accident.
    Task<> Steal() {
        Vec2 home = atHome->WorldAt();
        co_await Seconds(0.8f);
        co_await JumpTo(atHome, doughnut->WorldAt(), 0.6f, 1, 0.5f);
        doughnut->SetParent(atHome);
        co_await JumpTo(atHome, home, 0.6f, 1, 0.5f);
        Say(_happy, "Hey! Who took my doughnut?");
    }

    void Open() {
        ReplaceWith(_lidObject, lidAside);
        PunchScale(lidAside, {0.1f, 0.1f}, 0.3f);
        Show(_content);
        AnswerLater(bin);
        _tikirtSFX.Play();
        WaitAndDo(3, [this] {
            if (!IsOver) Say(_police, "Is that him? Bring him here!");
        });
    }
};
