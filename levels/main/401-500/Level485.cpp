// Somebody who has to pull himself together: his face is cut into strips.
#include "game/play/Level.h"

// Has the strips of a face pushed sideways until each stands at its own x. The end of each drag
// runs CheckWinCondition, which either finds all of them within threshold, locks them and wins, or
// leaves the hint to Advise. blockDraggers and blockPositions are read with the same index, so
// their order has to agree.
class Level485 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, blockDraggers);
    FIELD(std::vector<float>, blockPositions);   // where each belongs
    FIELD(float, threshold) = 0.15f;
    FIELD(SceneObject*, hat, nail);

    void OnStart() override {
        for (Dragger* block : blockDraggers) {
            block->onDragStarted += [block] { block->UpdateDragBounds(); };
            block->onDragEnded += [this] { CheckWinCondition(); };
        }
    }

    // One face, but beside the hat; or all but one strip below it.
    void Advise() {
        std::vector<Dragger*> beside;
        for (size_t i = 0; i < blockDraggers.size(); ++i)
            if (std::abs(blockDraggers[i]->object->WorldAt().x - blockPositions[i]) > threshold) beside.push_back(blockDraggers[i]);
        // Never empty here, since CheckWinCondition calls this only when at least one strip is
        // off.
        if (beside.size() == 1) {
            Answer(beside[0], "poke");
            return;
        }
        // With targets at 0 and strips at 1.0, 1.1 and 0.9, all are misplaced but within 0.15 of
        // the first, so the hat speaks up.
        float x = blockDraggers[0]->object->WorldAt().x;
        for (Dragger* block : blockDraggers)
            if (std::abs(block->object->WorldAt().x - x) > threshold) return;
        Say(hat, "Very nice. And what about ME?");
    }

    void CheckWinCondition() {
        for (size_t i = 0; i < blockDraggers.size(); ++i)
            if (std::abs(blockDraggers[i]->object->WorldAt().x - blockPositions[i]) > threshold) return Advise();
        for (size_t i = 0; i < blockDraggers.size(); ++i) {
            blockDraggers[i]->isActive = false;
            // Takes up what the threshold forgave, up to 0.15 for each strip.
            MoveToX(blockDraggers[i], blockPositions[i], 0.15f);
        }
        MoveBy(hat, {0, -0.12f}, 0.3f).SetEase(Ease::OutBounce);
        Say(hat, "There you are!");
        Win(2.6f);
        WaitAndDo(1.2f, [this] {   // the nail is tired
            Hide(nail);
            MoveBy(hat, {0, -1.5f}, 0.5f).SetEase(Ease::OutBounce);
            ScaleTo(hat, 1.4f, 0.2f);
            Say(blockDraggers[2], "Who turned off the light?");
        });
    }
};
