// Five flower pictures, and in each of them one that is different. Five seconds for each, and one mistake in each is forgiven.
#include "game/play/Level.h"

// Leads through the flower stages one at a time against a countdown. A right flower calls Next,
// which stops the running countdown, swaps the stage and starts a new one, or wins after the last.
// A wrong flower or an expired countdown leads to Fail. The handle _countdown has to be cancelled
// before a stage is left, or the old clock would run on beside the new.
class LevelM30 : public MainLevelBase {
    struct FlowerStage {
        FIELD(std::vector<Toucher*>, correctFlowerTouchers, wrongFlowerTouchers);
        FIELD(SceneObject*, stageParent) = nullptr;
    };
    FIELD(std::vector<FlowerStage>, flowerStages);
    FIELD(Text*, timerText, roundText);
    FIELD(SceneObject*, party, allAwake);
    FIELD(SceneObject*, whistling, sleepyhead, snoring);
    FIELD(SoundGroup, rightSFX, tickSFX, wrongSFX, whistleSFX);

    size_t currentStageIndex = 0;
    int remainingTime = 5;
    bool _isWarned = false;
    double _tappedAt = -1;                       // a finger may tap twice
    Task<> _countdown;

    void OnStart() override {
        for (auto& stage : flowerStages) {
            for (Toucher* flower : stage.correctFlowerTouchers) flower->onClick += [this] { Next(); };
            for (Toucher* flower : stage.wrongFlowerTouchers)
                flower->onClick += [this, flower] {
                    // Next sets _tappedAt as well, so a wrong tap in the first 0.4 s of a new
                    // picture isn't counted against the player.
                    if (IsOver || Time::now < _tappedAt + 0.4) return;
                    _tappedAt = Time::now;
                    wrongSFX.Play();
                    Say(flower, "I'm like all the others!");
                    // The first mistake in a stage ends here; Next clears the flag for the
                    // following one.
                    if (!std::exchange(_isWarned, true)) return;
                    // Otherwise the clock could still run out and complain after the level is
                    // lost.
                    _countdown.Cancel();
                    Fail(0.6f, flower->object->WorldAt());
                };
        }
        _countdown = Countdown(2.5f);            // to read the question
    }

    void Next() {
        if (IsOver) return;
        rightSFX.Play();
        _countdown.Cancel();
        if (currentStageIndex + 1 == flowerStages.size()) {
            Answer(flowerStages.back().correctFlowerTouchers[0], "poke");
            Show(party);
            Show(allAwake);
            Win(3.6f);
            WaitAndDo(1.2f, [this] {             // nobody wants to be picked
                Say(flowerStages.back().correctFlowerTouchers[0], "Run, girls!");
                // Taken out of the stage before it hops away, since a child would be carried
                // along.
                sleepyhead->SetParent(nullptr);  // now she is the one that is different
                Show(snoring);
                JumpBy(flowerStages.back().stageParent, {6.5f, 0}, 0.3f, 7, 2.2f).SetDelay(0.6f);
            });
            return;
        }
        _isWarned = false;
        // The index moves on in this line, after the old stage is picked. Leaving the first of
        // five makes it 1, and the text below reads 2/5.
        Hide(flowerStages[currentStageIndex++].stageParent);
        roundText->Set(std::to_string(currentStageIndex + 1) + "/" + std::to_string(flowerStages.size()));
        Show(flowerStages[currentStageIndex].stageParent);
        _tappedAt = Time::now;
        if (whistling->IsShown()) whistleSFX.Play();
        _countdown = Countdown();
    }

    Task<> Countdown(float head = 0) {
        for (remainingTime = 5;; --remainingTime) {
            char text[16];
            std::snprintf(text, sizeof text, "%02d:%02d", 0, remainingTime);
            timerText->Set(text);
            if (remainingTime <= 0) break;
            // The extra time counts once, because the exchange leaves 0 behind. With a head of 2.5
            // the first wait is 3.5 s and the whole countdown 7.5 s instead of 5.
            co_await Seconds(1 + std::exchange(head, 0.f));
            tickSFX.Play();
        }
        Say(timerText, "Too late!");
        Fail(0.5f);
    }
};
