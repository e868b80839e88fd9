// A man who is afraid of a spider, and a spider with cold feet. There is a slipper, but it's tiny.
#include "game/play/Level.h"

class Level286 : public MainLevelBase {
    FIELD(SceneObject*, thread, spiderDead, joeFace, joeHappy, arrow, arrowTarget);
    FIELD(std::vector<SceneObject*>, worn);
    FIELD(Toucher*, joe);
    FIELD(Pincher*, slipper);
    FIELD(TriggerEmitter*, spider);
    FIELD(SoundGroup, _slideSFX, _punchSFX, _arrowSFX, _manScaredSFX);

    Vec2 arrowPos;
    bool isScaled = false;

    void OnStart() override {
        arrowPos = arrow->WorldAt();
        _manScaredSFX.Play();
        slipper->onPinch += [this](float amount) {
            if (amount < 0.21f || isScaled) return;
            _slideSFX.Play();
            ScaleTo(slipper, 0.3f, 0.2f);
            isScaled = true;
            slipper->isActive = false;
            AnswerLater(slipper);
            slipper->Get<Dragger>()->isActive = true;
        };
        slipper->onReleased += [this] {
            if (isScaled) return;
            bool hasGrown = slipper->object->scale.x > 0.155f;   // one finger only carries it about
            slipper->object->scale = {0.15f, 0.15f};
            if (hasGrown) Say(slipper, "Further! I'm still too small.");
            else if (slipper->Get<Dragger>()->WayFromHome() > 0.1f) Answer(slipper, "poke");  // a tap has its answer
        };
        joe->onPress += [this] { Shoot(); };
        auto* carried = spider->Get<Dragger>();
        carried->onDragEnded += [this, carried] {  // out of the window, or only away from him
            if (carried->WayFromHome() > 0.5f && spider->object->WorldAt().y > -1.2f) Say(spider, "Eight cold feet. EIGHT!");
        };
        spider->onTriggerEnter2D += [this](Collider& what) {
            if (what.object != slipper->object) return;
            isScaled ? void(WarmUp()) : Say(spider, "Too small! My feet are freezing!");
        };
    }

    void OnAfterFrame() override {               // she hangs on it wherever she goes
        SceneObject* her = spiderDead->IsShown() ? spiderDead : spider->object;
        thread->SetWorldAt(her->WorldAt() + Vec2{0, 3});
    }

    Task<> Shoot() {
        joe->isActive = false;
        _arrowSFX.Play();
        co_await MoveTo(arrow, arrowTarget->WorldAt(), 0.5f).SetEase(Ease::Linear);
        arrow->SetWorldAt(arrowPos);
        joe->isActive = true;
        Say(joe, "I can't look!");
    }

    Task<> WarmUp() {
        _punchSFX.Play();
        Hide(slipper);
        ReplaceWith(spider, spiderDead);
        co_await MoveTo(spiderDead, {0.6f, -1.3f}, 1);
        ReplaceWith(joeFace, joeHappy);
        Win(2);
        Say(spiderDead, "And the other seven?");
        co_await Seconds(0.6f);
        for (SceneObject* one : worn) {          // the whole doll's house gives its slippers
            Show(one);
            _punchSFX.Play();
            co_await Seconds(0.09f);
        }
        JumpBy(spiderDead, {}, 0.35f, 4, 1.4f);
    }
};
