// He enjoys his song, she does not. With something in her ears it is the other way round.
#include "game/play/Level.h"

class Level29 : public MainLevelBase {
    FIELD(Toucher*, toucher1, toucher2);
    FIELD(SceneObject*, snap1, snap2, boy, boyHappyFace, boySadFace, girHappyFace, girlSadFace);
    FIELD(SoundGroup, songSFX, appearSFX, manSFX);

    int _counter = 0;
    Sound _song;

    void OnCreate() override {
        _song = songSFX.Start();
        Bind(toucher1, snap1);
        Bind(toucher2, snap2);
    }

    void Bind(Toucher* thing, SceneObject* place) {
        thing->onPress += [this, thing, place] {
            thing->Get<Collider>()->SetEnabled(false);
            thing->isActive = false;
            MoveTo(thing, place->WorldAt(), 0.1f);
            Check();
        };
    }

    void Check() {
        appearSFX.Play();
        if (++_counter != 2) return;
        ReplaceWith(boyHappyFace, boySadFace);
        ReplaceWith(girlSadFace, girHappyFace);
        boy->tilt.y += 180;
        boy->SetWorldAt(boy->WorldAt() - Vec2{0.6f, 0});
        MoveToX(boy, -4, 2).SetEase(Ease::Linear).SetDelay(0.2f).OnComplete([this] {
            MoveToX(boy, -5, 0.8f).SetEase(Ease::Linear);  // out of a wide window, too
        });
        _song.Stop();
        manSFX.Play();
        Win(1.5f);
    }
};
