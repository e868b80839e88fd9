// The biscuits on a jar are only painted.
#include "game/play/Level.h"

class Level89 : public MainLevelBase {
    FIELD(NumberKeyboard*, _numberKeyboard);
    FIELD(Toucher*, jar);
    FIELD(Swiper*, round);                       // turns it
    FIELD(SceneObject*, openJar, turnedJar, zaffi, lastCookie);
    FIELD(SoundGroup, jarSFX, burpSFX, eatSFX);

    bool _hasRattled = false;

    void OnCreate() override {
        _numberKeyboard->onSubmit += [this](int number) {
            if (number == 0) {
                Hide(jar);
                ReplaceWith(openJar, turnedJar);  // from behind there is nothing on it
                Burp();
                return Win(4.4f);
            }
            Answer(zaffi, "_numberKeyboard");
            Fail(0);
        };
        jar->onPress += [this] {                 // who looks inside knows
            ReplaceWith(jar, openJar);
            jarSFX.Play();
            AnswerLater(zaffi);
        };
        round->onSwiped += [this] {
            ReplaceWith(openJar, turnedJar);
            jarSFX.Play();
            Say(zaffi, "Hey! Nobody looks at the back!");
        };
        zaffi->Get<ShakeDetector>()->onShake += [this] { Rattle(); };
    }

    Task<> Burp() {
        co_await Seconds(0.4f);
        burpSFX.Play();
        Show(lastCookie);
        co_await JumpTo(lastCookie, turnedJar->WorldAt() + Vec2{0, -0.35f}, 1.3f, 1, 0.8f);
        Say(zaffi, "Oops. Now it's one.");
        co_await Seconds(1.3f);
        co_await JumpTo(lastCookie, zaffi->WorldAt() + Vec2{0.1f, 1.6f}, 0.6f, 1, 0.5f);
        Hide(lastCookie);
        eatSFX.Play();
        Say(zaffi, "Now it's none.");
    }

    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown) Rattle();
    }

    void Rattle() {
        if (IsOver || std::exchange(_hasRattled, true)) return;
        for (SceneObject* glass : {jar->object, openJar}) ShakeTurn(glass, 0.4f, 5);
        Say(zaffi, "Nothing rattles. Funny, eh?");
    }
};
