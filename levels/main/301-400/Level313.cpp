// A man whose prickly hair is asleep.
#include "game/play/Level.h"

class Level313 : public MainLevelBase {
    FIELD(TriggerEmitter*, _head);
    FIELD(SceneObject*, joe, hair, comb, duck);
    FIELD(SoundGroup, _velcroSFX);

    bool _isAwake = false;
    int _knocks = 0;

    void OnCreate() override {
        _head->onTriggerExit2D += [this](Collider& thing) {
            if (thing.object == hair) WakeUp();
        };
        _head->onTriggerEnter2D += [this](Collider& thing) {     // a stroke may end beside his head
            if (!_isAwake && thing.object == comb) Answer(joe, "comb");
        };
        GetOrAdd<ShakeDetector>()->onShake += [this] { WakeUp(); };
        for (SceneObject* thing : {hair, comb})
            thing->Get<Dragger>()->onDragEnded += [this] {
                if (_isAwake && Distance(hair->WorldAt(), comb->WorldAt()) < 1.4f) Groom();
            };
        auto* sleeper = hair->Get<Dragger>();
        sleeper->onDragEnded += [this, sleeper] {    // who knocks three times is heard
            if (sleeper->WayFromHome() < 0.1f && ++_knocks == 3) WakeUp();
        };
        auto* grip = comb->Get<Dragger>();
        grip->onDragEnded += [this, grip] {      // a tap will do, when somebody is waiting for it
            if (_isAwake && grip->WayFromHome() < 0.1f) Groom();
        };
    }

    void OnFrame() override {
        if (Input::IsTilted(0.6f)) WakeUp();    // down he comes
        bool isStroked = _isAwake && comb->Get<Dragger>()->IsDragging && Distance(hair->WorldAt(), comb->WorldAt()) < 0.6f;
        if (isStroked) Groom();                  // it needn't end on him
    }

    // One head is bare now, and another one is a mess.
    Task<> WakeUp() {
        if (IsOver || std::exchange(_isAwake, true)) co_return;
        _velcroSFX.Play();
        joe->GetInParts<CharacterAnimController>()[0]->PlayAnim("relieved");
        auto* dragger = hair->Get<Dragger>();
        bool isPulled = dragger->IsDragging;
        dragger->CancelDrag();
        dragger->isActive = false;
        AnswerLater(hair);
        AnswerLater(joe);
        co_await JumpTo(hair, {0.7f, -2.2f}, 0.8f, 1, 0.6f);
        dragger->isActive = true;
        Say(hair, "Yawn! And who combs ME?");
        co_await Seconds(1);
        bool isBrought = isPulled && !comb->Get<Dragger>()->IsDragging && Input::IsAt(comb, 0.8f);
        if (!isBrought) co_await Seconds(13);
        Groom();                                 // the comb has understood
    }

    // Now the comb has somebody who likes it.
    Task<> Groom() {
        if (IsOver) co_return;
        Win(3.6f);
        for (SceneObject* thing : {hair, comb}) {
            thing->Get<Dragger>()->CancelDrag();
            thing->Get<Dragger>()->isActive = false;
        }
        MoveTo(hair, {0.7f, -2.2f}, 0.3f);
        co_await MoveTo(comb, {0.75f, -1.75f}, 0.3f);
        Say(hair, "Ahh! More to the left.");
        MoveBy(comb, {-0.4f, 0}, 0.25f).SetLoops(FOREVER, Loop::Yoyo);
        co_await Seconds(0.9f);
        Tweens::Kill(duck);
        duck->Get<Picture>()->order = 6;
        co_await JumpTo(duck, {-0.7f, 0.3f}, 0.8f, 1, 0.7f);  // such a place isn't free for long
        Say(duck, "Quack! Warm. And no pricks.");
    }
};
