// Two big ones let nobody up. Thrown at them, their ball is a fly. One that grows rolls off its stool, and bowls them over.
#include "game/play/Level.h"

class Level91 : public MainLevelBase {
    FIELD(Pincher*, ball);
    FIELD(SceneObject*, target);
    FIELD(std::vector<SceneObject*>, stools, kids);
    FIELD(SceneObject*, bully1, bully2);
    FIELD(CharacterAnimController*, bigBoy1, bigBoy2);
    FIELD(SoundGroup, cryingSFX, appearSFX, rollingSFX, happySFX);

    void OnCreate() override {
        cryingSFX.Play();
        ball->onPressed += [this] { appearSFX.Play(); };
        ball->onPinch += [this](float ratio) {
            if (ratio > 0.7f && ball->isActive) Roll();
        };
        ball->onReleased += [this] {
            if (ball->isActive && ball->object->scale.x > 1.1f) Say(ball, "More! They can still see over me.");
        };
        ball->Get<Swiper>()->onSwiped += [this] {
            if (ball->isActive && Input::Touches().size() == 1) Bounce();
        };
    }

    // Thrown at them, or down to the small ones, it is soon back.
    Task<> Bounce() {
        const Touch& finger = Input::Touches()[0];
        bool isDown = finger.at.y < finger.startedAt.y - 0.2f;
        ball->isActive = false;
        Vec2 stool = ball->object->WorldAt();
        co_await JumpTo(ball, isDown ? Vec2{-1.5f, -1.6f} : Vec2{-0.5f, 0.6f}, 0.4f, 1, 0.35f);
        Say(bigBoy2, isDown ? "Hey! Give it back!" : "Was that a fly?");
        co_await JumpTo(ball, stool, 0.6f, 1, 0.4f);
        ball->isActive = true;
    }

    Task<> Roll() {
        ball->isActive = false;
        ReplaceWith(stools[0], stools[1], true);
        rollingSFX.Play();
        Win(4.4f);
        Sequence fall;
        fall.Append(MoveTo(ball, target->WorldAt(), 1.5f).SetEase(Ease::InSine));
        fall.Join(TurnThrough(ball, -180, 1.5f).SetEase(Ease::InSine));
        fall.Join(TurnTo(bully2, -90, 0.2f).SetDelay(0.4f));
        fall.Join(MoveTo(bully2, {-0.1f, -0.35f}, 0.2f).SetDelay(0.4f));
        fall.Join(TurnTo(bully1, -90, 0.2f).SetDelay(0.5f));
        fall.Join(MoveTo(bully1, {1.7f, -0.35f}, 0.2f).SetDelay(0.5f));
        co_await Seconds(0.6f);
        for (CharacterAnimController* boy : {bigBoy1, bigBoy2}) boy->PlayAnim("dizzy");
        co_await fall;
        happySFX.Play();
        ReplaceWith(kids[0], kids[1]);
        ScaleTo(ball, 1, 0.8f);                  // now it is for the small ones
        JumpTo(ball, {-0.15f, -2.75f}, 1, 1, 0.8f);
        for (SceneObject* bully : {bully1, bully2}) {  // without their ball they are quite small
            TurnTo(bully, 0, 0.5f);
            ScaleTo(bully, 0.5f, 0.5f);
            MoveToY(bully, -0.24f, 0.5f);
        }
        co_await Seconds(0.6f);
        for (CharacterAnimController* boy : {bigBoy1, bigBoy2}) boy->PlayAnim("sad");
        Say(bigBoy2, "Can we play, too?");
    }
};
