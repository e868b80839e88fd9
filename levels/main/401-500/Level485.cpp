// Somebody who has to pull himself together: his face is cut into strips.
#include "game/play/Level.h"

class Level485 : public LevelBase {
    FIELD(std::vector<Dragger*>, blockDraggers);
    FIELD(std::vector<float>, blockPositions);   // where each belongs
    FIELD(float, threshold) = 0.15f;

    void OnStart() override {
        for (Dragger* block : blockDraggers) {
            block->onDragStarted += [block] { block->UpdateDragBounds(); };
            block->onDragEnded += [this] { CheckWinCondition(); };
        }
    }

    void CheckWinCondition() {
        for (size_t i = 0; i < blockDraggers.size(); ++i)
            if (std::abs(blockDraggers[i]->object->WorldAt().x - blockPositions[i]) > threshold) return;
        Win(1);
    }
};
