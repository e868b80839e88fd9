// Three girls who all say that they are Mirsa. Shadows can't wear costumes, but one of them has no sun.
#include "game/play/Level.h"

class Level502 : public MainLevelBase {
    FIELD(std::vector<MirsaAnimController*>, _mirsaAnimControllers);
    FIELD(Dragger*, _cloud1, _cloud2);
    FIELD(Toucher*, _middleShadow, _leftShadow, _rightShadow);
    FIELD(SceneObject*, sun, gloom, dino, elephant);
    FIELD(SoundGroup, sunSFX, cheerSFX, roarSFX, tootSFX);

    void OnStart() override {
        for (auto* mirsa : _mirsaAnimControllers) mirsa->PlayAnim("level133_mirsa_confused");
        _middleShadow->onPress += [this] {
            for (auto* mirsa : _mirsaAnimControllers) mirsa->PlayAnim("level133_mirsa_happy");
            cheerSFX.Play();
            WaitAndDo(0.4f, [this] { Unmask(0, dino); });
            WaitAndDo(0.7f, [this] { Unmask(2, elephant); });
            WaitAndDo(1.2f, [this] { Say(dino, "Was it the teeth?"); });
            WaitAndDo(2.3f, [this] { Say(elephant, "Was it the nose?"); });
            Win(3.4f);
        };
        Hint(_cloud1, _done1);
        Hint(_cloud2, _done2);
        _leftShadow->onPress += [this] { Fool(0, dino, roarSFX); };
        _rightShadow->onPress += [this] { Fool(2, elephant, tootSFX); };
    }

    void Hint(Dragger* cloud, const bool& done) {
        cloud->onDragEnded += [this, cloud, &done] {
            if (!done) Say(cloud, "To the side? Then a bit further, please!");
        };
    }

    void Unmask(size_t girl, SceneObject* animal) { ReplaceWith(_mirsaAnimControllers[girl], animal); }

    void Fool(size_t girl, SceneObject* animal, SoundGroup& voice) {
        if (IsOver) return;
        Unmask(girl, animal);
        voice.Play();
        Fail(0);
    }

    void OnFrame() override {
        CheckCloud(_cloud1, _done1, _done2);
        CheckCloud(_cloud2, _done2, _done1);
    }

    void CheckCloud(Dragger* cloud, bool& done, bool other) {
        if (done || std::abs(cloud->object->WorldAt().x) <= 0.75f) return;
        done = true;
        AnswerLater(gloom);                      // half a sun is a sun
        if (!other) return;
        ReplaceWith(gloom, _middleShadow);
        ShowAll(std::vector{_leftShadow->object, _rightShadow->object});
        AnswerLater(sun);
        AnswerLater(_mirsaAnimControllers[1]);
        sunSFX.Play();
        _mirsaAnimControllers[1]->PlayAnim("level133_mirsa_confused");
    }

    bool _done1 = false, _done2 = false;
};
