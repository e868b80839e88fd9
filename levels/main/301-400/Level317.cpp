// A snowball that has to grow before it flies far enough. A snowman is made of snow, too.
#include "game/play/Level.h"

class Level317 : public MainLevelBase {
    FIELD(TriggerEmitter*, _handBall, _farBoy);
    FIELD(CharacterAnimController*, thrower);
    FIELD(SceneObject*, _throwingHand, _targetHit, snowmanAgain);
    FIELD(std::vector<Dragger*>, balls);
    FIELD(SoundGroup, _bongSFX, _brushSFX, _whistSFX);

    int addedBalls = 0;

    void OnCreate() override {
        _handBall->OnEnter("CustomTag2", [this](Collider& snow) {
            Hide(snow.object);
            _handBall->object->scale += Vec2{0.1f, 0.1f};
            _brushSFX.Play();
            if (++addedBalls == 5) Throw();
            SceneObject* snowman = balls[4]->object;
            if (addedBalls == 3 && snowman->IsShown()) Say(snowman, "Why are you looking at me like that?");
        });
        for (Dragger* ball : balls) ball->onDragEnded += [this, ball] {  // rolled about, or onto another one
            if (ball->object->IsShown() && Distance(ball->object->WorldAt(), _farBoy->object->WorldAt()) > 1.5f) Say(thrower, "Don't roll it! Stick it on mine!");
        };
        _farBoy->OnEnter("CustomTag1", [this](Collider& ball) { Tumble(ball.object); });
    }

    Task<> Throw() {
        co_await TurnTo(_throwingHand, -30, 0.25f);
        _whistSFX.Play();
        MoveTo(_handBall, _targetHit->WorldAt(), 0.5f);
    }

    Task<> Tumble(SceneObject* ball) {
        Hide(ball);
        _bongSFX.Play();
        thrower->PlayAnim("laughing");
        Show(snowmanAgain);
        co_await TurnTo(_farBoy, 60, 1);
        Say(snowmanAgain, "Nice view from here!");
        Win(1.6f);
    }
};
