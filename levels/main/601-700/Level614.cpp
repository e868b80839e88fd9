// A kettle that boils with rage. Somebody has to hold both of its hands until it has calmed down.
#include "game/play/Level.h"

// The kettle calms down when both hands have been held for three seconds without a break.
// WatchHands compares each hand with its last known state, both on touch events and in every
// frame, and Watch acts on a change: the second hand starts FadeSteams, and any release undoes it.
// The two pressing flags carry that state from one call to the next.
class Level614 : public MainLevelBase {
    FIELD(ToucherMultiTouch*, toucher1, toucher2);
    FIELD(SceneObject*, steams, kettleGreenButton, kettleRedButton, rage, calm, kettle, cup);
    FIELD(std::vector<Picture*>, steamSprites);
    FIELD(SoundGroup, hissSFX, sighSFX);

    bool _toucher1Pressing = false, _toucher2Pressing = false, _isHugged = false;
    Sound _hiss;

    void OnStart() override {
        _hiss = hissSFX.Start();
        for (ToucherMultiTouch* hand : {toucher1, toucher2}) {
            hand->onPress += [this] { WatchHands(); };
            hand->onRelease += [this] { WatchHands(); };
        }
    }

    void WatchHands() {
        // The order matters when both hands are taken in the same call: the first finds the other
        // still free and complains, the second then sees it held and starts the fading.
        Watch(toucher1, _toucher1Pressing, _toucher2Pressing);
        Watch(toucher2, _toucher2Pressing, _toucher1Pressing);
    }

    void OnFrame() override {
        WatchHands();                            // a finger may slide onto them
        // Two fingers, but not on its hands.
        auto fingers = std::ranges::count_if(Input::Touches(), [this](auto& touch) {
            return touch.phase != TouchPhase::Ended && Distance(touch.at, kettle->WorldAt()) < 3;
        });
        if (fingers < 2 || _toucher1Pressing || _toucher2Pressing) return;
        // The exchange lets this answer come once per level, however long the fingers stay.
        if (!IsOver && !std::exchange(_isHugged, true)) Answer(kettle, "pinch");
    }

    // Pressed, or reached by one of two fingers that began beside it.
    static bool IsHeld(ToucherMultiTouch* hand) {
        const auto& touches = Input::Touches();
        // A single finger has to press the hand itself; with two or more on the screen, one that
        // slid onto it will do.
        return hand->IsPressing || (touches.size() > 1 && std::ranges::any_of(touches, [hand](auto& touch) {
            return touch.phase != TouchPhase::Ended && hand->Get<Collider>()->Contains(touch.at);
        }));
    }

    void Watch(ToucherMultiTouch* hand, bool& isHeld, bool isOtherHeld) {
        bool wasHeld = isHeld;
        // Stores the new state and leaves if nothing has changed, so the many calls from OnFrame
        // do no harm.
        if (IsOver || (isHeld = IsHeld(hand)) == wasHeld) return;
        hand->Get<Picture>()->SetState(isHeld ? "holding" : "open");
        if (isHeld) {
            if (isOtherHeld) FadeSteams();
            else Say(kettle, "One hand? And who holds the other one?");
            return;
        }
        // Letting go after 2 seconds loses all of them, as the next start begins again at 3.
        GetOrAdd<TimerBehaviour>()->StopTimer();
        // The fade must go first, or it would keep pulling the steam towards 0 while the line
        // below brings it back.
        Tweens::Kill("calming");
        for (Picture* steam : steamSprites) FadeTo(steam, 1, 0.05f);
        if (isOtherHeld) Say(kettle, "Don't let go! I'm not finished being angry!");
    }

    void FadeSteams() {
        for (Picture* steam : steamSprites) FadeTo(steam, 0, 3).SetId("calming");
        Say(kettle, "Grrr … oh. Nobody has ever held my hands.");
        // As long as the fade above, so the steam is gone when the kettle turns calm.
        GetOrAdd<TimerBehaviour>()->StartTimer(3, [this] {
            _hiss.Stop();
            sighSFX.Play();
            Hide(steams);
            ReplaceWith(kettleGreenButton, kettleRedButton);
            ReplaceWith(rage, calm);
            Win(2.2f);
            WaitAndDo(0.5f, [this] { Say(cup, "Thank you, kettle!"); });     // at last somebody says it
        });
    }
};
