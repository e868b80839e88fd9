// Soup can be warmed without a stove, if somebody believes in a torch. But somebody else liked it cold.
#include "game/play/Level.h"

// Melts the ice on the soup when the lit torch stays on it for three seconds without a break.
// LightUp turns on the light, and Aim puts a torch that is let go nearby into place. The soup's
// trigger starts and stops the timer, and when it runs out, Warm locks both things and plays the
// ending.
class Level57 : public MainLevelBase {
    FIELD(Toucher*, _flashlightButton);
    FIELD(TriggerEmitter*, _soup);
    FIELD(SceneObject*, _light, _ice, _heat, _boyHungry, _boyHappy, penguin);
    FIELD(Dragger*, torchlight);
    FIELD(SoundGroup, clickSFX, cookingSFX);

    Sound _cooking;
    bool _isWarming = false;
    Vec2 _takenFrom;                             // the torch

    void OnCreate() override {
        auto* timer = _soup->GetOrAdd<TimerBehaviour>();
        _flashlightButton->onPress += [this] { LightUp(); };
        _flashlightButton->onRelease += [this] { Hide(_flashlightButton); };  // till then it may pull the torch along
        torchlight->onDragStarted += [this] { _takenFrom = torchlight->object->WorldAt(); };
        torchlight->onDragEnded += [this] {
            // Less than 0.1 of travel since the drag began counts as a tap, which then works like
            // the button.
            bool isTapped = Distance(torchlight->object->WorldAt(), _takenFrom) < 0.1f;
            if (isTapped && !_light->IsShown()) {
                LightUp();
                Hide(_flashlightButton);
            }
            Aim();
        };
        _soup->Get<Dragger>()->onDragEnded += [this] { Aim(); };  // the soup to the torch is as good
        _soup->OnEnter("CustomTag1", [this, timer] {
            _isWarming = true;
            _cooking = cookingSFX.Start();
            timer->StartTimer(3, [this] { Warm(); }, false, [this](float left) {
                // min keeps melted ice melted. If the light leaves at scale 0.5 and comes back,
                // the timer starts at 3 again, but the ice shrinks further only once left is below
                // 1.5.
                _ice->scale = Vec2{1, 1} * std::min(_ice->scale.x, left / 3);
            });
        });
        _soup->OnExit("CustomTag1", [this, timer] {
            _isWarming = false;
            timer->StopTimer();
            _cooking.Stop();
        });
    }

    void LightUp() {
        clickSFX.Play();
        Show(_light);
        Say(_light, "Careful, it gets hot!");
    }

    // From above, so that everybody sees what it shines on.
    void Aim() {
        bool isNear = _isWarming || Distance(_soup->object->WorldAt(), torchlight->object->WorldAt()) < 2.4f;
        if (!_soup->isActive || !_light->IsShown() || !isNear) return;
        TurnTo(torchlight, 24, 0.3f);
        // Measured from the soup's InitialPosition, not from where it is now. The goal lies about
        // 1.77 from that point, inside the 2.4 that counts as near.
        MoveTo(torchlight, _soup->Get<Dragger>()->InitialPosition + Vec2{1.6f, 0.75f}, 0.3f);
    }

    Task<> Warm() {
        // Aim tests this flag, so a drag that ends from now on no longer moves the torch.
        _soup->isActive = false;
        torchlight->isActive = false;
        Hide(_ice);
        Show(_heat);
        ReplaceWith(_boyHungry, _boyHappy);
        Win(3);
        Show(penguin);
        co_await ScaleTo(penguin, 0.3f, 0.3f).From().SetEase(Ease::OutBack);
        Say(penguin, "Hey! Who melted my bed?");
        co_await Seconds(1.3f);
        co_await JumpBy(penguin, {-0.95f, 0.05f}, 0.7f, 1, 0.5f);
        JumpBy(penguin, {-3, 0}, 0.25f, 5, 1.5f);
    }
};
