// Four chicks can be seen, and the hen sits on an egg. Before one has counted, it hatches, and there are twins in it: 6.
#include "game/play/Level.h"

class Level35 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);
    FIELD(Dragger*, hen);
    FIELD(SceneObject*, egg, hatched, twin, meadowSeat);
    FIELD(SoundGroup, crackSFX);

    void OnCreate() override {
        letterKeyboard->onSubmit += [this](const std::string& answer) {
            if (answer.empty()) return Say(hen, "And how many?");
            if (answer == "5" && !hen->isActive && !twin->IsShown()) {  // so far it's true
                letterKeyboard->inputText->Set("");
                return Say(hen, "Wait for the last one!");
            }
            if (answer != "6") {
                Say(hen, answer == "5" && hen->isActive ? "And the one who hides best?" : "Count again, dear!");
                return Fail(0);
            }
            if (twin->IsShown()) ComeForward();
            Win(twin->IsShown() || hatched->IsShown() ? 2.4f : 3.2f);
            GetUp();                             // who has guessed sees it, too
            Hatch(0.6f);
        };
        hen->onDragEnded += [this] {
            if (hen->WayFromHome() < 0.2f) return;
            GetUp();
            WaitAndDo(0.55f, [this] { if (egg->IsShown()) Say(hen, "Hey! That one isn't ready yet!"); });
            Hatch(3);
        };
        egg->GetOrAdd<Toucher>()->onPress += [this] { Hatch(0); };  // knock, knock
    }

    void GetUp() {
        if (!std::exchange(hen->isActive, false)) return;
        JumpTo(hen, meadowSeat->WorldAt(), 0.5f, 1, 0.5f);
    }

    Task<> ComeForward() {
        JumpTo(hatched, hatched->WorldAt(), 0.4f, 1, 0.4f);
        Answer(hatched, "poke");
        co_await Seconds(1.1f);
        JumpTo(twin, twin->WorldAt(), 0.6f, 2, 0.4f);
        Answer(twin, "poke");
    }

    Task<> Hatch(float after) {
        ShakeTurn(egg, after + 0.1f, 12, 10, false);
        co_await Seconds(after);
        if (!egg->IsShown()) co_return;
        ReplaceWith(egg, hatched);
        PunchScale(hatched, {0.3f, 0.3f}, 0.4f);
        crackSFX.Play();
        Say(hatched, "Peep! Have you counted me?");
        co_await Seconds(0.9f);
        ShakeTurn(hatched, 0.8f, 12, 10, false);     // it is still full
        co_await Seconds(0.7f);
        Show(twin);
        JumpTo(twin, hatched->WorldAt(), 0.6f, 1, 0.5f).From();
        crackSFX.Play();
        Say(hatched, "And me? We're twins!");
    }
};
