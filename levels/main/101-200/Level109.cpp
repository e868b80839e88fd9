// The sun makes everybody sweat, and is full of air. An umbrella has a tip, and who pulls its string gets it down, too.
#include "game/play/Level.h"

// The sun can be beaten in two ways: PullDown brings it down by its string, and Pop bursts it on
// the umbrella. Both clear umbrella->isActive when they start, and PullDown won't start once that
// is cleared. Clouds don't help, they only fade away at its touch.
class Level109 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, clouds);
    FIELD(TriggerEmitter*, umbrella);
    FIELD(Swiper*, sun, hold);                   // it, and its string
    FIELD(SceneObject*, boom, sun2, man1, man2, sweatDrops);
    FIELD(SoundGroup, signSFX, baloonSFX);

    void OnCreate() override {
        signSFX.Play();
        for (TriggerEmitter* cloud : clouds) cloud->OnEnter("CustomTag1", [cloud](Collider& sun) {
            cloud->isActive = false;
            Say(sun.object, "Hiss! No cloud stands that heat!");
            FadeTo(cloud->Get<Picture>(), 0, 0.5f).SetEase(Ease::Linear).OnComplete([cloud] { Hide(cloud); });
        });
        umbrella->OnEnter("CustomTag1", [this](Collider& sun) {
            // It has to be the umbrella that is being dragged; a sun that touches it at rest isn't
            // popped.
            if (umbrella->Get<Dragger>()->IsDragging) Pop(sun.object);
        });
        umbrella->Get<Dragger>()->onDragEnded += [this] {  // only under the sun
            if (umbrella->isActive && Distance(umbrella->object->WorldAt(), sun->object->WorldAt()) < 2.8f) Say(umbrella, "Mind the tip!");
        };
        sweatDrops->SetParent(man1);
        man1->Get<Dragger>()->onDragEnded += [this] {  // he may take the string himself
            // The distance is taken from a point 1.2 above his position: standing at y = -3, he
            // reaches a string around y = -1.8.
            if (Distance(man1->WorldAt() + Vec2{0, 1.2f}, hold->object->WorldAt()) < 1) PullDown();
        };
        for (Swiper* grip : {sun, hold}) grip->swipeOptions[0].onSwiped += [this] { PullDown(); };
        sun->onSwiped += [this] {                // up or aside
            // A swipe along the first option has set off PullDown by then, which clears
            // sun->isActive, so only the other directions get this answer.
            if (sun->isActive) Answer(sun, "poke");
        };
    }

    Task<> PullDown() {
        if (!umbrella->isActive) co_return;
        umbrella->isActive = sun->isActive = hold->isActive = false;
        Win(3.8f);
        co_await MoveTo(sun, {1.35f, -1.1f}, 0.8f).SetEase(Ease::OutBack);
        Say(sun, "All right! I'm a balloon.");
        co_await Seconds(1.3f);
        Hide(sweatDrops);
        ReplaceWith(man1, man2);
        MoveToY(sun, 7, 1.4f).SetEase(Ease::InBack);  // nothing holds it any more
    }

    Task<> Pop(SceneObject* sun) {
        auto* dragger = umbrella->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = umbrella->isActive = false;
        // This comes after CancelDrag, so that no finger still holds the umbrella when it is put
        // back.
        dragger->ResetPosition();
        baloonSFX.Play();
        Show(boom);
        ReplaceWith(sun, sun2);
        co_await Seconds(0.5f);
        Hide(boom);
        co_await MoveToY(sun2, -3, 1.2f).SetEase(Ease::InSine);
        co_await Seconds(0.5f);
        Hide(sweatDrops);
        ReplaceWith(man1, man2);
        // Win comes last and with 0, because the steps above have been waited for. PullDown calls
        // it first with 3.8, for a scene of 0.8 + 1.3 + 1.4 = 3.5 seconds.
        Win(0);
    }
};
