// A ship in the dark. The moon would help, if it could be seen. And the lighthouse needs a new bulb.
#include "game/play/Level.h"

// The ship takes 20 seconds to reach the iceberg, and the moon has to be uncovered before that.
// _counter holds how many clouds are over the moon; Shine runs when the last one leaves or when
// the moon itself is dragged high enough. Clouds can be dragged singly or wiped aside by OnFrame.
// Shine and the iceberg both stop _shipTween, so the ship halts either way.
class Level107 : public MainLevelBase {
    FIELD(TriggerEmitter*, moon);
    FIELD(Dragger*, moonDragger);
    FIELD(SceneObject*, darkness1, darkness2, lighthouse, lamp, beam, penguin);
    FIELD(std::vector<SceneObject*>, clouds);
    FIELD(TriggerEmitter*, iceberg);
    FIELD(SceneObject*, ship);
    FIELD(SoundGroup, shipSFX, brightSFX, lampSFX);

    int _counter = 0;
    Vec2 _finger;
    Tween _shipTween;

    void OnCreate() override {
        _shipTween = MoveToX(ship, iceberg->object->WorldAt().x, 20).SetEase(Ease::Linear);
        shipSFX.Play();
        moon->OnEnter("CustomTag1", [this] { ++_counter; });
        moon->OnExit("CustomTag1", [this] {
            // A cloud that leaves lightens the dark by 0.16: with 3 still there it fades to 0.48,
            // with none to 0.
            FadeTo(darkness1->Get<Drawable>(), 0.16f * float(--_counter), 0.4f);
            if (_counter == 0) Shine();
            auto toMoon = [this](SceneObject* cloud) { return Distance(cloud->WorldAt(), moon->object->WorldAt()); };
            if (_counter == 1) Answer(*std::ranges::min_element(clouds, {}, toMoon), "moon");
        });
        moonDragger->onDrag += [this] {          // up and out of them, it is free, too
            // A drag can report many times; Shine clears moon->isActive, so it isn't started again
            // from here.
            if (moon->isActive && moon->object->WorldAt().y > moonDragger->InitialPosition.y + 0.7f) Shine();
        };
        iceberg->OnEnter("CustomTag2", [this] {
            _shipTween.Kill();
            Say(ship, "Who hid the moon?");
            Fail(0);
        });
    }

    void OnFrame() override {                    // one long stroke wipes away all that it meets
        if (!Input::IsDown() || !moon->isActive) return;
        // _finger is updated before the tests below, also in the first frame of a touch. Otherwise
        // the next frame would shift clouds by the whole distance from where the previous stroke
        // ended.
        Vec2 way = Input::At() - std::exchange(_finger, Input::At());
        if (Input::Touches()[0].phase != TouchPhase::Moved || moonDragger->IsDragging) return;
        // A cloud that is being dragged follows the finger already and would be moved twice.
        for (SceneObject* cloud : clouds)
            if (!cloud->Get<Dragger>()->IsDragging && Distance(cloud->WorldAt(), _finger) < 0.5f) cloud->SetWorldAt(cloud->WorldAt() + way);
    }

    Task<> Shine() {
        moon->isActive = false;
        moonDragger->CancelDrag();
        moonDragger->isActive = false;
        ReplaceWith(darkness1, darkness2);
        _shipTween.Kill();
        brightSFX.Play();
        Say(ship, "Iceberg! Full stop!");
        Win(4.2f);
        co_await Seconds(1);
        for (SceneObject* cloud : clouds) MoveBy(cloud, {cloud->WorldAt().x > 0 ? 4.0f : -4.0f, 0}, 2);
        ScaleTo(moon, 0.3f, 0.7f);
        co_await MoveTo(moon, lamp->WorldAt(), 0.7f);
        Show(beam);
        lampSFX.Play();
        Say(lighthouse, "At last, a new bulb!");
        co_await Seconds(0.7f);
        penguin->SetParent(nullptr);             // a taxi!
        JumpTo(penguin, ship->WorldAt() + Vec2{0.1f, 0.55f}, 0.8f, 1, 0.9f);
    }
};
