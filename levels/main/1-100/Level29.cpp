// He enjoys his song, she does not. With a cherry in each ear it is the other way round.
#include "game/play/Level.h"

class Level29 : public MainLevelBase {
    FIELD(std::vector<Snapper*>, cherries);
    FIELD(SceneObject*, kessa, boy, boyHappyFace, boySadFace, girHappyFace, girlSadFace);
    FIELD(std::vector<SceneObject*>, neighbours);  // have been hiding
    FIELD(SoundGroup, songSFX, appearSFX, manSFX);

    int _counter = 0;
    Sound _song;

    void OnCreate() override {
        _song = songSFX.Start();
        for (Snapper* cherry : cherries)
            cherry->onSnapped += [this](TriggerEmitter*) {
                appearSFX.Play();
                AnswerLater(kessa);
                if (++_counter < 2) Say(kessa, "Only half as bad!");
                else Enjoy();
            };
    }

    // She wants more, and he has no voice left.
    void Enjoy() {
        ReplaceWith(boyHappyFace, boySadFace);
        ReplaceWith(girlSadFace, girHappyFace);
        Say(kessa, "Bravo! One more!");
        boy->tilt.y += 180;
        boy->SetWorldAt(boy->WorldAt() - Vec2{0.6f, 0});
        MoveToX(boy, -4, 2).SetEase(Ease::Linear).SetDelay(0.2f).OnComplete([this] {
            MoveToX(boy, -5, 0.8f).SetEase(Ease::Linear);  // out of a wide window, too
        });
        _song.Stop();
        manSFX.Play();
        for (size_t i = 0; i < neighbours.size(); ++i) WaitAndDo(0.5f + 0.2f * float(i), [this, i] {
            Show(neighbours[i]);
            Juice::Bounce(neighbours[i]);
        });
        WaitAndDo(1.8f, [this] { Say(neighbours[0], "Is he gone? Hooray!"); });
        Win(3.4f);
    }
};
