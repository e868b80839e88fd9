// Eddie runs from his bath over the roofs. The house in the middle can be pushed down for him, and up again behind him.
#include "game/play/Level.h"

class LevelD22 : public MainLevelBase {
    FIELD(SceneObject*, guards, pos1, pos2, building, buildingDownPos, washer);
    FIELD(TriggerEmitter*, eddie);
    FIELD(Dragger*, buildingDragger);
    FIELD(SoundGroup, _alarmLoopSFX, _heySFX, _parabolicSFX, _splashSFX);

    Sound alarmLoopResult;
    float grabbedAt = 0;

    void OnCreate() override {
        _heySFX.Play();
        alarmLoopResult = _alarmLoopSFX.Start();
        buildingDragger->onDragStarted += [this] {
            _parabolicSFX.Play();
            grabbedAt = building->WorldAt().y;
        };
        buildingDragger->onDragEnded += [this, home = building->WorldAt().y] {
            bool isTapped = std::abs(building->WorldAt().y - grabbedAt) < 0.1f;  // like the button of a lift
            if (isTapped && Input::At().y > pos1->WorldAt().y) return Answer(eddie, "poke");  // who stands on the roof
            bool isGoingUp = IsLowered() == isTapped, isAcross = eddie->object->Parent() == building->Parent();
            if (isTapped) MoveToY(buildingDragger, isGoingUp ? home : buildingDownPos->WorldAt().y, 0.5f);
            if (!isGoingUp) AnswerLater(eddie);  // it isn't too high now
            else if (!isAcross) Answer(eddie, "building");
        };
        eddie->OnEnter("CustomTag1", [this] {
            Answer(guards, IsLowered() ? "building" : "eddie");
            Fail(1.5f);
        });
        RunAcross();
        RunAfterHim();
    }

    bool IsLowered() const { return building->WorldAt().y <= buildingDownPos->WorldAt().y + 0.25f; }  // a small step is nothing

    // Both hurry as soon as it's clear what awaits them there.
    Task<> RunToEdge(SceneObject* runner) {
        while (runner->WorldAt().x < pos1->WorldAt().x) {
            bool isAcross = eddie->object->Parent() == building->Parent();
            bool isClear = runner == guards ? isAcross && !IsLowered() : IsLowered();
            runner->SetWorldAt(runner->WorldAt() + Vec2{(isClear ? 1.2f : 0.3f) * Time::delta, 0});
            co_await NextFrame();
        }
    }
    void RunOverRoof(SceneObject* runner, float speed) {
        runner->SetParent(building->Parent());
        runner->at.y = pos1->at.y;
        MoveToX(runner, pos2->WorldAt().x, speed).SetSpeedBased().SetEase(Ease::Linear);
    }

    // He waits at the edge, and goes on as soon as the next roof is low enough.
    Task<> RunAcross() {
        co_await RunToEdge(eddie->object);
        co_await Until([this] { return IsLowered(); });
        RunOverRoof(eddie->object, 0.6f);
    }

    Task<> RunAfterHim() {
        co_await RunToEdge(guards);
        if (IsOver) co_return;
        if (IsLowered()) {
            RunOverRoof(guards, 0.6f);
            co_return;
        }
        Win(5);
        Answer(guards, "sun");
        co_await Seconds(1.5f);
        Answer(eddie->object, "sun");
        co_await Seconds(1.3f);
        _splashSFX.Play();                       // leaned out too far
        washer->Get<CharacterAnimController>()->PlayAnim("laughing");
        co_await JumpLocalTo(washer, {-0.15f, 0.12f}, 0.5f, 1, 0.4f);
        Answer(guards, "leftHouse");
    }
};
