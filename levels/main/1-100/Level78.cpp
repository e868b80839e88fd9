// Tarvo keeps the sofa and the television to himself. Four drinks later he has to go.
#include "game/play/Level.h"

class Level78 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController, _turvoAnimController);
    FIELD(TriggerEmitter*, _turvo);
    FIELD(std::vector<Dragger*>, drinks);
    FIELD(SceneObject*, _turvoCola, remote);
    FIELD(Picture*, _sofaLayer);
    FIELD(std::vector<SceneObject*>, _turvoPositions, _tvScenes);
    FIELD(SoundGroup, drinkSFX, turvoSFX, flushSFX);

    int cnt = 0;

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level42_mirsa_sitting_angry");
        _turvoAnimController->PlayStandardAnim("level42_tarvo_sitting_happy");
        _turvo->OnEnter("Object", [this](Collider& drink) { Drink(drink.object); });
        for (Dragger* drink : drinks) drink->onDragEnded += [this, drink] {    // only tapped
            if (cnt == 0 && drink->WayFromHome() < 0.1f) Say(_turvoAnimController, "I'm thirsty.");
        };
    }

    Task<> Drink(SceneObject* drink) {
        ++cnt;
        Hide(drink);
        Show(_turvoCola);
        _turvoAnimController->PlayStandardAnim("level42_tarvo_sitting_drinking");
        drinkSFX.Play();
        int drunk = cnt;
        co_await Seconds(1.5f);
        Hide(_turvoCola);
        if (drunk < 4) Say(_turvoAnimController, drunk == 1 ? "Ahh!" : drunk == 2 ? "I'm fine …" : "Really … quite … fine …");
        if (drunk == 4) RunOff();
        else if (cnt < 4) _turvoAnimController->PlayStandardAnim("level42_tarvo_sitting_happy");
    }

    Task<> RunOff() {
        turvoSFX.Play();
        Win(5.2f);
        _sofaLayer->order = 0;
        _turvo->object->SetWorldAt(_turvoPositions[0]->WorldAt());
        _turvo->object->scale = {-1, 1};
        _turvoAnimController->PlayStandardAnim("level42_tarvo_running");
        Tween run = MoveTo(_turvo, _turvoPositions[1]->WorldAt(), 1.5f).SetEase(Ease::InSine);
        co_await Seconds(0.6f);
        co_await JumpTo(remote, {0.5f, -0.95f}, 0.5f, 1, 0.4f);    // at last
        ReplaceWith(_tvScenes[0], _tvScenes[1]);
        _mirsaAnimController->PlayStandardAnim("level42_mirsa_sitting_happy");
        co_await run;
        flushSFX.Play();
        co_await Seconds(0.7f);
        _turvo->object->scale = {1, 1};
        co_await MoveTo(_turvo, _turvoPositions[0]->WorldAt(), 1);
        _turvoAnimController->PlayAnim("loving");
        Say(_turvoAnimController, "My football! … Oooh, ponies!");
    }
};
