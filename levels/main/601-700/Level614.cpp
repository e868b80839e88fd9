// A kettle that boils with rage. Somebody has to hold both of its hands until it has calmed down.
#include "game/play/Level.h"

class Level614 : public MainLevelBase {
    FIELD(ToucherMultiTouch*, toucher1, toucher2);
    FIELD(SceneObject*, steams, kettleGreenButton, kettleRedButton, rage, calm, kettle, cup);
    FIELD(std::vector<Picture*>, steamSprites);
    FIELD(SoundGroup, hissSFX, sighSFX);

    bool _toucher1Pressing = false, _toucher2Pressing = false, _isHugged = false;
    Sound _hiss;

    void OnStart() override {
        _hiss = hissSFX.Start();
        Bind(toucher1, _toucher1Pressing, _toucher2Pressing);
        Bind(toucher2, _toucher2Pressing, _toucher1Pressing);
    }

    void OnFrame() override {                    // two fingers, but not on its hands
        if (Input::Touches().size() < 2 || _toucher1Pressing || _toucher2Pressing) return;
        if (!IsOver && !std::exchange(_isHugged, true)) Answer(kettle, "pinch");
    }

    void Bind(ToucherMultiTouch* hand, bool& isHeld, bool& isOtherHeld) {
        hand->onPress += [this, hand, &isHeld, &isOtherHeld] {
            if (IsOver) return;
            isHeld = true;
            hand->Get<Picture>()->SetState("holding");
            if (isOtherHeld) FadeSteams();
            else Say(kettle, "One hand? And who holds the other one?");
        };
        hand->onRelease += [this, hand, &isHeld, &isOtherHeld] {
            if (IsOver) return;
            isHeld = false;
            hand->Get<Picture>()->SetState("open");
            GetOrAdd<TimerBehaviour>()->StopTimer();
            Tweens::Kill("calming");
            for (Picture* steam : steamSprites) FadeTo(steam, 1, 0.05f);
            if (isOtherHeld) Say(kettle, "Don't let go! I'm not finished being angry!");
        };
    }

    void FadeSteams() {
        for (Picture* steam : steamSprites) FadeTo(steam, 0, 3).SetId("calming");
        Say(kettle, "Grrr … oh. Nobody has ever held my hands.");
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
