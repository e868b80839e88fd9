// A shark swims after a fish. Whoever has it throws it to the other one, until the shark's head spins.
#include "game/play/Level.h"

class LevelD20 : public MainLevelBase {
    FIELD(SceneObject*, eddie, shark, smith, joe, shark2);
    FIELD(SceneObject*, smithHand, joeHand);
    FIELD(Swiper*, smithBody, joeBody);
    FIELD(TriggerEmitter*, fish);
    FIELD(float, distReq) = 0.5f;
    FIELD(float, sharkSpeed) = 0.25f;
    FIELD(std::vector<SceneObject*>, face1, face2);
    FIELD(SoundGroup, _laughSFX, _slideSFX, _panicLoopSFX, _dizzySFX);

    int state = -1, count = 0;                   // at first he heads for Smith
    int takenAt = 0;
    Vec2 takenFrom;
    Sound panicLoopResult;

    void OnStart() override {
        panicLoopResult = _panicLoopSFX.Start();
        _laughSFX.Play();
        MoveToX(eddie, 4, 5).SetEase(Ease::Linear).SetDelay(1);
        for (int who : {0, 1}) {
            Swiper* body = who == 0 ? joeBody : smithBody;
            body->swipeOptions[0].onSwiped += [this, who] { Throw(who); };
            body->Get<Toucher>()->onClick += [this, who] {   // who has it throws it, and who hasn't calls for it
                if (state >= 0) Throw(who);
            };
        }
        fish->OnEnter("CustomTag1", [this] {
            if (state != 0) HandOver(0);
        });
        fish->OnEnter("CustomTag2", [this] {
            if (state != 1) HandOver(1);
        });
        fish->Get<Dragger>()->onDragStarted += [this] {
            takenAt = count;
            takenFrom = fish->object->WorldAt();
        };
        fish->Get<Dragger>()->onDragEnded += [this] {
            if (count == takenAt && Distance(fish->object->WorldAt(), takenFrom) < 0.2f) return Throw(0);  // a tap will do
            float way = fish->object->WorldAt().x - takenFrom.x;
            int to = way > 0 ? 0 : 1;
            if (count == takenAt && std::abs(way) > 0.5f && to != state) return HandOver(to);  // thrown, it flies on by itself
            if (count == takenAt && (state >= 0 || fish->object->WorldAt().y > -1.5f)) Say(fish, "Glub! Don't drop me! THROW me, to the other one!");
            if (state >= 0) MoveTo(fish, HandOf(state)->WorldAt(), 0.15f);
        };
    }

    SceneObject* HandOf(int who) const { return who == 0 ? joeHand : smithHand; }

    // At first somebody must fetch the fish.
    void Throw(int first) {
        if (!IsOver && count < 5) HandOver(state < 0 ? first : 1 - state);
    }

    void OnFrame() override {
        if (IsOver) return;
        Vec2 at = shark->WorldAt(), target = (state == 0 ? joe : smith)->WorldAt();
        shark->SetWorldAt(at + Normalized(target - at) * (sharkSpeed * Time::delta));
        if (Distance(at, target) >= distReq) return;
        Answer(shark, "smith");
        fish->Get<Dragger>()->CancelDrag();
        MoveTo(fish, at, 0.3f);
        ScaleTo(fish, 0.01f, 0.3f);
        Fail(1.5f);
    }

    // A finger may lead the fish to and fro without letting go.
    void HandOver(int newState) {
        if (IsOver) return;                      // the shark has it
        state = newState;
        SceneObject* hand = HandOf(state);
        auto* dragger = fish->Get<Dragger>();
        if (!dragger->IsDragging) fish->object->SetWorldAt(hand->WorldAt());
        shark->scale.x = newState == 0 ? -1.0f : 1.0f;
        _slideSFX.Play();
        ++count;
        TurnTo(shark, float(count % 2 ? -10 : 10) * float(count), 0.3f);     // dizzier every time
        if (count == 1) Say(shark, "Hey! It was just HERE!");
        if (count == 2) Say(shark, "Stop! Left? Right?");
        if (count == 3) Say(shark, "Wait … TWO fish?");
        if (count == 4) Say(shark, "Three fish! Four! Hic!");
        if (count != 5) return;
        dragger->CancelDrag();
        dragger->isActive = false;
        MoveTo(fish, hand->WorldAt(), 0.15f);
        WaitAndDo(1.2f, [this] { Answer(fish, "poke"); });
        WaitAndDo(2.4f, [this, hand] { Cuddle(hand); });
        shark2->SetWorldAt(shark->WorldAt());
        ReplaceWith(shark, shark2);
        for (SceneObject* face : face1) Hide(face);
        for (SceneObject* face : face2) Show(face);
        _dizzySFX.Play();
        panicLoopResult.Stop();
        Win(4.4f);
    }

    // He isn't seeing very well at the moment.
    Task<> Cuddle(SceneObject* hand) {
        co_await MoveTo(shark2, hand->WorldAt() + Vec2{0, 1.35f}, 0.7f);
        Say(shark2, "Mummy?");
    }
};
