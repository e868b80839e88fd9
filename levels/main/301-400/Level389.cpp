// A lock with three pins on springs, seen from inside. They creep back, and when their holes are in line the mouse runs through.
// Afterwards she is too round for the way back, and somebody else gets out.
#include "game/play/Level.h"

class Level389 : public MainLevelBase {
    FIELD(TriggerEmitter*, doorLockerPointTE);
    FIELD(std::vector<SceneObject*>, springs, pins);
    FIELD(SceneObject*, feast, cheese, eater, prisoner, gnome);
    FIELD(std::vector<SceneObject*>, lock);  // all that it is made of
    FIELD(Dragger*, mouse, bigKey);
    FIELD(SoundGroup, _tikirtSFX, burpSFX, crashSFX);

    static constexpr float OPEN = 0.2f;      // where the hole of a pin lies in the tunnel
    static constexpr float CREEP = 0.03f;     // units a second
    std::vector<float> _rest;                // where the springs want the pins
    float maxSpringDistance = 0;
    bool _isWarned = false;

    void OnCreate() override {
        maxSpringDistance = springs[1]->at.y - pins[1]->at.y;
        for (SceneObject* pin : pins) {
            _rest.push_back(pin->at.y);
            pin->Get<Dragger>()->onDragEnded += [this, pin, rest = pin->at.y] {
                if (IsOver || std::abs(pin->at.y - rest) < 0.1f) return;  // only tapped
                if (!std::exchange(_isWarned, true)) Say(mouse, "They're creeping back! Quick!");
                else if (!IsOpen(pin)) Say(mouse, "Ouch! There's something in the way.");
            };
        }
        bigKey->onDragEnded += [this] {
            if (!IsOver && bigKey->WayFromHome() > 0.8f && !gnome->IsShown()) Complain();
        };
        mouse->onDragEnded += [this] {
            bool isHeldBack = !Input::IsAt(mouse, 0.5f);
            if (!IsOver && isHeldBack) Say(mouse, "Ouch! There's something in the way.");
        };
        doorLockerPointTE->OnEnter("CustomTag1", [this] {
            _tikirtSFX.Play();
            doorLockerPointTE->isActive = false;
            Hide(mouse);
            Show(feast);
            ScaleTo(cheese, 0, 1.2f);
            ScaleTo(eater, 1.7f, 1.2f);              // it all has to go somewhere
            Win(5.2f);
            Burst();
        });
    }

    // The key does open something.
    Task<> Complain() {
        Show(gnome);
        _tikirtSFX.Play();
        co_await Seconds(0.9f);
        co_await MoveBy(gnome, {0, 1.2f}, 0.3f).SetEase(Ease::OutBack);
        Say(gnome, "Hey! Who's opened my garden shed?");
        co_await Seconds(2.4f);
        co_await MoveBy(gnome, {0, -1.2f}, 0.3f);
        Hide(gnome);
    }

    Task<> Burst() {
        co_await Seconds(1.3f);
        Say(eater, "And how do I get out?");
        co_await Seconds(1.4f);
        Say(eater, "BUUURP!");
        burpSFX.Play();
        Show(prisoner);
        for (SceneObject* part : lock) {
            JumpBy(part, {0, -9}, 1, 1, 1.1f);
            TurnBy(part, 25, 1.1f);
        }
        co_await JumpBy(feast, {-0.2f, -1.35f}, 0.4f, 1, 0.7f);
        crashSFX.Play();
        co_await Seconds(0.3f);
        Say(prisoner, "FREE! Who let me out? A hug!");
    }

    // Nobody has to push her once she can see the cheese.
    Task<> Run() {
        mouse->CancelDrag(false);
        mouse->isActive = false;
        mouse->Get<Body>()->SetType(BodyType::Kinematic);
        for (SceneObject* pin : pins) MoveLocalTo(pin, {pin->at.x, OPEN}, 0.2f);
        Say(mouse, "Free way!");
        co_await Seconds(0.4f);
        MoveTo(mouse, doorLockerPointTE->object->WorldAt(), 0.9f).SetEase(Ease::InSine);
    }

    static bool IsOpen(const SceneObject* pin) { return std::abs(pin->at.y - OPEN) <= 0.45f; }

    bool IsOpen() const {
        return std::ranges::all_of(pins, [](SceneObject* pin) { return IsOpen(pin) && !pin->Get<Dragger>()->IsDragging; });
    }

    void CreepBack() {
        for (size_t i = 0; i < pins.size(); ++i) {
            float way = _rest[i] - pins[i]->at.y, step = CREEP * Time::delta;
            if (pins[i]->Get<Dragger>()->IsDragging) continue;
            bool wasOpen = IsOpen(pins[i]);
            pins[i]->at.y += std::clamp(way, -step, step);
            if (wasOpen && !IsOpen(pins[i])) Say(mouse, "One has crept back!");
        }
    }

    void OnAfterFrame() override {
        if (mouse->isActive) {
            CreepBack();
            if (IsOpen()) Run();
        }
        for (size_t i = 0; i < springs.size(); ++i)
            springs[i]->scale.y = (springs[i]->at.y - pins[i]->at.y) / maxSpringDistance * 0.5f;
    }
};
