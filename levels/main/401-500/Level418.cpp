// Three heads and five tails. One of them likes bananas.
#include "game/play/Level.h"

class Level418 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(TriggerEmitter*, banana);
    FIELD(SceneObject*, sofa, mouse, darkTail, darkFace, monkeyTail, monkey, heads);
    FIELD(SoundGroup, meowSFX, ookSFX);

    void OnCreate() override {
        sofa->Get<Dragger>()->onDragStarted += [this] { Say(heads, "We're coming with you!"); };
        banana->OnEnter("CustomTag1", [this] {    // no cat can say no
            Hide(banana);
            PopUp("Ook! … I mean: meow!");
        });
        // Who pulls a tail sees whose it is.
        monkeyTail->Get<Swiper>()->onSwiped += [this] { PopUp("Ook! … I mean: meow!"); };
        darkTail->Get<Swiper>()->onSwiped += [this] {
            ReplaceWith(darkTail, darkFace);
            meowSFX.Play();
            Say(darkFace, "I'm shy.");
        };
        numberSelector->onSubmit += [this](int value) {
            if (value == 4) {
                TurnRound();
                return;
            }
            if (value == 0) Say(sofa, "None? Then who is scratching me?");
            else if (value == 3) Say(sofa, "And whose is the dark tail?");
            else if (value == 5) PopUp("Five? Thank you! … I mean: meow!");
            else if (value == 7) Say(sofa, "Every cat has two ends!");
            else Say(mouse, "I'd count again. It matters to me!");
            Fail(0);
        };
    }

    Task<> TurnRound() {
        Win(2.6f);
        if (darkTail->IsShown()) ReplaceWith(darkTail, darkFace);
        Say(darkFace, "Who's been counting tails?");
        meowSFX.Play();
        co_await Seconds(1.3f);
        PopUp("Ook! … I mean: meow!");
    }

    void PopUp(const std::string& words) {
        ookSFX.Play();
        if (monkeyTail->IsShown()) ReplaceWith(monkeyTail, monkey);
        Say(monkey, words);
    }
};
