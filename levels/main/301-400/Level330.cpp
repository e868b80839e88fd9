// Five red apples. One is somebody's home, one goes clonk, and one would rather fly.
#include "game/play/Level.h"

class Level330 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, granny);
    FIELD(Dragger*, home, wooden, airy);
    FIELD(SceneObject*, worm);
    FIELD(SoundGroup, clonkSFX);

    bool _hasFlown = false, _hasKnocked = false;

    void OnCreate() override {
        home->onDragStarted += [this] {
            if (worm->IsShown()) return;
            Show(worm);
            Answer(home, "poke");
        };
        wooden->onDragStarted += [this] { _hasKnocked = true; };
        airy->onDragEnded += [this] { Fly(); };
        airy->Get<Toucher>()->onClick += [this] { Fly(); };
        numberKeyboard->onSubmit += [this](int number) {
            granny->PlayAnim(number == 2 ? "laughing" : "surprised");
            Explain(number);
            number == 2 ? Win(3.2f) : Fail(0);
        };
    }

    // Whoever lets go of a balloon …
    void Fly() {
        if (std::exchange(_hasFlown, true)) return;
        airy->isActive = false;
        airy->CancelDrag();
        Say(airy, "Wheee! I'm a balloon!");
        MoveTo(airy, {0, 1.75f}, 1.3f).SetEase(Ease::InOutSine);
    }

    // She falls for it every year.
    Task<> Bite() {
        co_await Seconds(1.3f);
        wooden->isActive = false;
        for (Drawable* wood : wooden->object->GetInParts<Drawable>()) wood->order += 3;
        co_await JumpTo(wooden, {-1.9f, 0.3f}, 0.6f, 1, 0.5f);
        clonkSFX.Play();
        granny->PlayAnim("surprised");
        Say(granny, "Clonk? Not again!");
    }

    void Explain(int number) {
        if (number == 2) {
            Show(worm);
            JumpBy(worm, {}, 0.3f, 2, 0.7f);
            Bite();
            return Say(worm, "Phew! I'm staying!");
        }
        if (number < 2) return Say(granny, "Don't be shy, dear!");
        if (number > 5) return Say(granny, "I've only got one tree, dear!");
        // Who has left one out, or two, hears of the next.
        if (!_hasKnocked && (number == 3 || (worm->IsShown() && _hasFlown))) return Say(wooden, "Not me! Mind your teeth!");
        if (!_hasFlown && (number < 5 || worm->IsShown())) return Fly();
        Show(worm);
        Say(worm, "Not this one! I live here!");
    }
};
