// A snowball that has to grow before it flies far enough. A snowman is made of snow, too.
#include "game/play/Level.h"

// Makes the ball in the thrower's hand grow by the snow that is brought to it, and at five throws
// it at the far boy, whose trigger runs Tumble and wins. Balls come one by one, swept up by a
// finger that started on the hand, or stuck together; the map of stuck balls keeps the sum in
// addedBalls right. Balls 3 and 4 are a snowman's belly and head, and OnFrame lets the head sink
// when the belly is gone.
class Level317 : public MainLevelBase {
    FIELD(TriggerEmitter*, _handBall, _farBoy);
    FIELD(CharacterAnimController*, thrower);
    FIELD(SceneObject*, _throwingHand, _targetHit, snowmanAgain, lump, pea, ground);
    FIELD(Toucher*, hand);
    FIELD(std::vector<Dragger*>, balls);
    FIELD(SoundGroup, _bongSFX, _brushSFX, _whistSFX);

    int addedBalls = 0;
    int _rolled = 0;
    bool _hasGrown = false;                      // since she was touched
    bool _hasSunk = false;                       // the head, when its belly is gone
    std::map<SceneObject*, int> stuck;           // how many others each ball has picked up

    void OnCreate() override {
        _handBall->OnEnter("CustomTag2", [this](Collider& snow) {
            // A ball that is not in the map yet gets 0, so it counts as 1; one that has picked up
            // two counts as 3 and adds 0.3 to the scale.
            int count = stuck[snow.object] + 1;
            Hide(snow.object);
            _handBall->object->scale += Vec2{0.1f, 0.1f} * float(count);
            lump->scale += Vec2{0.4f, 0.4f} * float(count);
            _brushSFX.Play();
            addedBalls += count;
            // Any mix that adds up to 5 will do, such as a ball worth 2 and one worth 3.
            if (addedBalls == 5) Throw();
            SceneObject* snowman = balls[4]->object;
            if (addedBalls >= 5) return;
            if (addedBalls >= 3 && snowman->IsShown()) Say(snowman, "Why are you looking at me like that?");
            else Say(thrower, addedBalls == 1 ? "Bigger!" : addedBalls == 2 ? "BIGGER!" : "Is that all the snow there is?");
        });
        for (Dragger* ball : balls) ball->onDragEnded += [this, ball] {
            Vec2 at = ball->object->WorldAt();
            if (!ball->object->IsShown()) return;
            if (Distance(at, {1.75f, -1.5f}) < 1.1f) MoveTo(ball, _handBall->object->WorldAt(), 0.3f);  // given to her, wherever she is touched
            else if (ball != balls[3] && ball != balls[4] && at.y < -1.2f) {  // only rolled about
                if (++_rolled > 2 && balls[4]->object->IsShown()) Say(balls[4], "Who needs snow? I AM snow.");
                else Say(thrower, "More snow!");
            }
        };
        // A click that ends a sweep for balls mustn't throw a pea as well, so the flag is set anew
        // with each press.
        hand->onPress += [this] { _hasGrown = false; };
        hand->onClick += [this] {
            if (_hasGrown) return;
            if (Input::At().y < -2.2f) Answer(ground, "poke");  // rolled over the ground
            else ThrowPea();
        };
        _farBoy->OnEnter("CustomTag1", [this](Collider& ball) { Tumble(ball.object); });
    }

    // Everybody tries it as it is.
    Task<> ThrowPea() {
        // The pea itself is the flag: while it is shown, another throw is refused.
        if (addedBalls >= 5 || pea->IsShown()) co_return;
        pea->SetWorldAt(_handBall->object->WorldAt());
        Show(pea);
        _whistSFX.Play();
        co_await JumpTo(pea, _targetHit->WorldAt(), 0.8f, 1, 0.6f);
        Hide(pea);
        // The fifth ball may have come during the flight.
        if (addedBalls < 5) Say(_farBoy, "Yum! Have you got a bigger one?");
    }

    // Snow sticks to snow: a ball that is rolled over others takes them along.
    void OnFrame() override {
        for (Dragger* ball : balls) {            // rolled over the others, hers takes them, too
            bool isMet = hand->IsPressing && ball->object->IsShown() && Input::IsAt(ball, 0.6f);
            // Without this, a ball on its way would start its move afresh in each frame.
            if (!isMet || Tweens::IsMoving(ball)) continue;
            MoveTo(ball, _handBall->object->WorldAt(), 0.3f);
            _hasGrown = true;
        }
        SceneObject *belly = balls[3]->object, *head = balls[4]->object;
        bool isBellyGone = !belly->IsShown() || Distance(belly->WorldAt(), balls[3]->InitialPosition) > 0.8f;
        // The exchange comes last, so _hasSunk is not used up while the head is hidden or held; it
        // can still sink once it is let go.
        if (isBellyGone && head->IsShown() && !balls[4]->IsDragging && !std::exchange(_hasSunk, true)) {
            MoveTo(head, balls[3]->InitialPosition + Vec2{0, -0.1f}, 0.3f).SetEase(Ease::InQuad);
            Say(head, "Hey! I was sitting on that!");
            WaitAndDo(1.6f, [this] { if (addedBalls < 5) Say(thrower, "Is that all the snow there is?"); });
        }
        for (Dragger* ball : balls) {
            if (!ball->IsDragging || !ball->object->IsShown()) continue;
            for (Dragger* other : balls)
                if (other != ball && other->object->IsShown() && Distance(ball->object->WorldAt(), other->object->WorldAt()) < 0.6f) Stick(ball->object, other->object);
        }
    }

    void Stick(SceneObject* ball, SceneObject* other) {
        // A ball with 1 that takes one with 2 now carries 1 + 2 + 1 = 4 others and is worth 5.
        stuck[ball] += stuck[other] + 1;
        Hide(other);
        ball->scale *= 1.2f;
        _brushSFX.Play();
        if (other == balls[4]->object) Say(ball, "Whoa! Who's pushing?");
    }

    Task<> Throw() {
        co_await TurnTo(_throwingHand, -30, 0.25f);
        _whistSFX.Play();
        // The win comes from the boy's trigger, not from the end of this move.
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
