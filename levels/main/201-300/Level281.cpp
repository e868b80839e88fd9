// The teeth of a shark, and behind some of them the next ones.
#include "game/play/Level.h"

class Level281 : public MainLevelBase {
    FIELD(NumberSelector*, numberSelector);
    FIELD(std::vector<Toucher*>, _tooth);
    FIELD(SceneObject*, face);
    FIELD(SoundGroup, _screwSFX);

    void OnCreate() override {
        for (Toucher* tooth : _tooth) tooth->onClick += [this, tooth] { FallOut(tooth); };
        numberSelector->onSubmit += [this](int number) {
            Say(face, number == 12 ? "Twelve. Would you like to check?" : "Look closer … closer …");
            number == 12 ? Win(0.8f) : Fail(0);
        };
    }

    Task<> FallOut(Toucher* tooth) {
        tooth->isActive = false;
        _screwSFX.Play();
        MoveLocalToY(tooth, -0.3f, 1);
        co_await FadeTo(tooth->Get<Picture>(), 0, 1);
        Hide(tooth);
    }
};
