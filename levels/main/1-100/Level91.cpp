// Two big ones let nobody up. A ball that grows rolls off its stool, and bowls them over.
#include "game/play/Level.h"

class Level91 : public MainLevelBase {
    FIELD(Pincher*, ball);
    FIELD(SceneObject*, target);
    FIELD(std::vector<SceneObject*>, stools, kids);
    FIELD(SceneObject*, bully1, bully2);
    FIELD(SoundGroup, cryingSFX, appearSFX, rollingSFX, happySFX);

    void OnCreate() override {
        cryingSFX.Play();
        ball->onPressed += [this] { appearSFX.Play(); };
        ball->onPinch += [this](float ratio) {
            if (ratio > 0.9f && ball->isActive) Roll();
        };
    }

    Task<> Roll() {
        ball->isActive = false;
        ReplaceWith(stools[0], stools[1], true);
        rollingSFX.Play();
        Win(2);
        Sequence fall;
        fall.Append(MoveTo(ball, target->WorldAt(), 1.5f).SetEase(Ease::InSine));
        fall.Join(TurnThrough(ball, -180, 1.5f).SetEase(Ease::InSine));
        fall.Join(TurnTo(bully2, -90, 0.2f).SetDelay(0.4f));
        fall.Join(MoveTo(bully2, {0.5f, 0}, 0.2f).SetDelay(0.4f));
        fall.Join(TurnTo(bully1, -90, 0.2f).SetDelay(0.5f));
        fall.Join(MoveTo(bully1, {2.5f, 0}, 0.2f).SetDelay(0.5f));
        co_await fall;
        happySFX.Play();
        ReplaceWith(kids[0], kids[1]);
    }
};
