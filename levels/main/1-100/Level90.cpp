// A bald head is good soil: seeds first, then water.
#include "game/play/Level.h"

class Level90 : public MainLevelBase {
    FIELD(TriggerEmitter*, _head);
    FIELD(SceneObject*, grandpa, _headSeeds, _headCan, can, cloud, rain, _hair, bee);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SoundGroup, plopSFX, waterSFX, hairSFX, beeSFX);

    void OnStart() override {
        _head->OnEnter("Object", [this](Collider& seeds) {
            ReplaceWith(seeds.object, _headSeeds);
            plopSFX.Play();
            AnswerLater(grandpa);
        });
        _head->OnEnter("Player", [this](Collider& can) {
            if (_headSeeds->IsShown()) Water(can.object);
            else Answer(grandpa, "can");
        });
        for (SceneObject* source : {can, cloud}) source->Get<Toucher>()->onClick += [this, source] {
            bool isTap = source->Get<Dragger>()->WayFromHome() < 0.2f;
            if (!isTap || IsOver) return;
            if (_headSeeds->IsShown()) Water(source);
            else Answer(grandpa, "can");
        };
    }

    Task<> Water(SceneObject* can) {
        Win(4.6f);
        SceneObject* pouring = can == cloud ? rain : _headCan;
        ReplaceWith(can, pouring);
        waterSFX.Play();
        co_await Seconds(1.5f);
        Hide(_headSeeds);
        Hide(pouring);
        Show(_hair);
        ReplaceWith(_faces[0], _faces[1]);
        hairSFX.Play();
        co_await Seconds(0.8f);
        Show(bee);
        beeSFX.Play();
        co_await JumpTo(bee, {0.55f, 0.75f}, 0.7f, 2, 1);
        Say(bee, "A table for one, please!");
    }
};
