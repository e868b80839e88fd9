// Three girls who all say that they are Mirsa. Shadows can't wear costumes, but one of them has no sun.
#include "game/play/Level.h"

class Level502 : public LevelBase {
    FIELD(std::vector<MirsaAnimController*>, _mirsaAnimControllers);
    FIELD(Dragger*, _cloud1, _cloud2);
    FIELD(Toucher*, _middleShadow, _leftShadow, _rightShadow);
    FIELD(SceneObject*, gloom);
    FIELD(SoundGroup, sunSFX, cheerSFX);

    void OnStart() override {
        for (auto* mirsa : _mirsaAnimControllers) mirsa->PlayAnim("level133_mirsa_confused");
        _middleShadow->onPress += [this] {
            for (auto* mirsa : _mirsaAnimControllers) mirsa->PlayAnim("level133_mirsa_happy");
            cheerSFX.Play();
            Win(0);
        };
        for (Toucher* wrong : {_leftShadow, _rightShadow}) wrong->onPress += [this] { Fail(0); };
    }

    void OnFrame() override {
        CheckCloud(_cloud1, _done1, _done2);
        CheckCloud(_cloud2, _done2, _done1);
    }

    void CheckCloud(Dragger* cloud, bool& done, bool other) {
        if (done || std::abs(cloud->object->WorldAt().x) <= 0.75f) return;
        done = true;
        if (!other) return;
        ReplaceWith(gloom, _middleShadow);
        sunSFX.Play();
        _mirsaAnimControllers[1]->PlayAnim("level133_mirsa_confused");
    }

    bool _done1 = false, _done2 = false;
};
