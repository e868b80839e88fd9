// Eddie runs from his bath over the roofs. The house in the middle can be pushed down for him, and up again behind him.
#include "game/play/Level.h"

class LevelD22 : public MainLevelBase {
    FIELD(SceneObject*, guards, pos1, pos2, building, buildingDownPos);
    FIELD(TriggerEmitter*, eddie);
    FIELD(Dragger*, buildingDragger);
    FIELD(SoundGroup, _alarmLoopSFX, _heySFX, _parabolicSFX);

    Sound alarmLoopResult;

    void OnCreate() override {
        _heySFX.Play();
        alarmLoopResult = _alarmLoopSFX.Start();
        buildingDragger->onDragStarted += [this] { _parabolicSFX.Play(); };
        eddie->OnEnter("CustomTag1", [this] { Fail(0); });
        Run(eddie->object, 0.3f);
        RunAfterHim();
    }

    bool IsLowered() const { return building->WorldAt().y <= buildingDownPos->WorldAt().y; }

    // To the edge, and if the next roof is low enough, on across it.
    Task<bool> Run(SceneObject* runner, float speedOnRoof) {
        co_await MoveToX(runner, pos1->WorldAt().x, 0.3f).SetSpeedBased().SetEase(Ease::Linear);
        if (!IsLowered()) co_return false;
        runner->SetParent(building->Parent());
        runner->at.y = pos1->at.y;
        co_await MoveToX(runner, pos2->WorldAt().x, speedOnRoof).SetSpeedBased().SetEase(Ease::Linear);
        co_return true;
    }

    Task<> RunAfterHim() {
        if (!co_await Run(guards, 0.6f)) Win(0);
    }
};
