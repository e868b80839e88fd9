// A shirt with three tears. It had some holes before.
#include "game/play/Level.h"

// Waits for a number from the keyboard: ten wins, and any other gets a hint and a Fail. A click on
// the shirt runs TurnRound, which shows its other side, and the label's visibility is the one
// record of which side that is. Winning throws the shirt at the doctor and leaves NibbleOn running
// beside it.
class Level312 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drAnimController);
    FIELD(NumberKeyboard*, _nKeyboard);
    FIELD(Toucher*, shirt);
    FIELD(SceneObject*, label);                  // at its back
    FIELD(SceneObject*, moth);
    FIELD(SoundGroup, _turnSFX, munchSFX);

    void OnStart() override {
        _drAnimController->PlayStandardAnim("level116_drzanth_thinking");
        shirt->onClick += [this] { TurnRound(); };
        _nKeyboard->onSubmit += [this](int number) {
            if (number == 10) {
                _drAnimController->PlayAnim("cheering");
                // A turn may still be squeezing the shirt, and its scale would fight the one set
                // below.
                Tweens::Kill(shirt);
                JumpTo(shirt, _drAnimController->object->WorldAt() + Vec2{0.1f, 0.65f}, 0.5f, 1, 0.5f);
                ScaleTo(shirt, 0.55f, 0.5f);
                TurnTo(shirt, 35, 0.5f);
                Say(_drAnimController, "Ten! And my arm is in the wrong one!");
                NibbleOn();
                return Win(3.6f);
            }
            // 0, 1, 2, 4 and 5 go to the moth; 3 and 7 have lines of their own, 6, 8 and 9 share
            // one, and so does 11 with all above it.
            if (number < 6 && number != 3) Answer(moth, "poke");  // who forgot some of hers
            else Say(_drAnimController, number == 3  ? "And where does my head go?"
                                        : number == 7 ? "Have you seen its back?"
                                        : number < 10 ? "And how do I get in?"
                                                      : "That many? Let me count …");
            Fail(0.8f);
        };
    }

    Task<> NibbleOn() {                          // it was right for two seconds
        co_await Seconds(1.6f);
        Tweens::Kill(moth);
        co_await MoveTo(moth, _drAnimController->object->WorldAt() + Vec2{0.3f, 0.8f}, 0.6f);
        munchSFX.Play();
        co_await ScaleTo(moth, 2, 0.3f).SetEase(Ease::OutBack);
        Say(moth, "Burp. Eleven.");
    }

    Task<> TurnRound() {
        // A second click halfway would read the label before it is swapped and turn to the same
        // side again.
        shirt->isActive = false;
        _turnSFX.Play();
        bool isBack = !label->IsShown();
        // Almost edge-on, the swap of the label can't be seen.
        co_await ScaleTo(shirt, {0.05f, 1}, 0.2f);
        isBack ? Show(label) : Hide(label);
        co_await ScaleTo(shirt, {isBack ? -1.0f : 1.0f, 1}, 0.2f);
        Say(_drAnimController, isBack ? "The moth was here, too!" : "I liked it better from behind.");
        shirt->isActive = true;
    }
};
