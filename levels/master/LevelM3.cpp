// Buttons that start a rocket. They want to be pressed as rockets count: downwards.
#include "game/play/Level.h"

// Checks that the buttons are pushed in the order of buttonHolders. Contact with the trigger and
// the end of a drag both call Push, which hands the button due to PushIn and sends a wrong one to
// Reset. The index _next is also the number already pushed in, and when it reaches the size of the
// list the rocket starts.
class LevelM3 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, blueButtons, redButtons);
    FIELD(std::vector<TriggerEmitter*>, buttonHolders);
    FIELD(SceneObject*, rocket, flames, control, socket1, pilotBack);
    FIELD(Text*, count);
    FIELD(SoundGroup, pressSFX, wrongSFX, rocketSFX);

    FIELD(std::vector<std::string>, complaints);

    // The holders, the blue and the red buttons share one index, so the three lists must match in
    // length and order.
    size_t _next = 0, _resets = 0;
    bool _isPushing = false;
    Vec2 _takenAt;

    void OnStart() override {
        for (size_t i = 0; i < buttonHolders.size(); ++i) {
            buttonHolders[i]->OnEnter("CustomTag1", [this, i] { Push(i); });
            auto* dragger = buttonHolders[i]->Get<Dragger>();
            dragger->onDragStarted += [this, dragger] { _takenAt = dragger->object->WorldAt(); };
            dragger->onDragEnded += [this, i, dragger] {      // a tap pushes, too, even one that slips, or while the button still slides back
                // Positive means pulled upwards. From y = 1 to 1.5 is 0.5 and still pushes; to 1.8
                // is 0.8 and does not. Movement downwards or sideways doesn't prevent a push.
                float out = dragger->object->WorldAt().y - _takenAt.y;
                if (out < 0.7f) Push(i);
            };
        }
    }

    void Push(size_t i) {
        // A button that is in has an inactive dragger, so touching it again is no mistake.
        if (_isPushing || !buttonHolders[i]->Get<Dragger>()->isActive) return;
        _isPushing = true;                       // that its drag ends now is no second push
        i == _next ? PushIn(i) : Reset();
        _isPushing = false;
    }

    void PushIn(size_t i) {
        auto* dragger = buttonHolders[i]->Get<Dragger>();
        ++_next;
        dragger->CancelDrag();
        dragger->isActive = false;
        ReplaceWith(redButtons[i], blueButtons[i]);
        MoveToY(dragger, socket1->WorldAt().y, 0.1f);
        pressSFX.Play();
        // Shows how many are left: with five buttons, 4 after the first and 0 at the start.
        count->Set(std::to_string(buttonHolders.size() - _next));
        ShakePlace(rocket, 0.5f, Vec2{0.02f, 0.02f} * float(_next));
        if (_next < buttonHolders.size()) return;
        Win(6.5f);
        WaitAndDo(1, [this] { Answer(control, "ship"); });
        // Not awaited, so the flight below begins while the pilot's 3.2 s are still running.
        ComeBack();
        Show(flames);
        rocketSFX.Play();
        control->Get<CharacterAnimController>()->PlayAnim("cheering");
        MoveBy(rocket, {0, 9}, 4).SetEase(Ease::InCubic).SetDelay(0.5f);
    }

    Task<> ComeBack() {
        co_await Seconds(3.2f);
        Show(pilotBack);
        co_await MoveTo(pilotBack, {0.7f, -0.65f}, 1.6f).SetEase(Ease::OutSine);
        Answer(pilotBack, "rocket");
    }

    void Reset() {
        for (size_t i = 0; i < buttonHolders.size(); ++i) {
            ReplaceWith(blueButtons[i], redButtons[i]);
            auto* dragger = buttonHolders[i]->Get<Dragger>();
            dragger->CancelDrag();               // a finger that still holds it would push it in again
            dragger->ResetPosition();
            dragger->isActive = true;
        }
        _next = 0;
        count->Set("?");
        wrongSFX.Play();
        // The complaints take turns and begin again after the last: with three of them 0, 1, 2, 0.
        // The list must not be empty, as its size is the divisor.
        Say(control, complaints[_resets++ % complaints.size()]);
    }
};
