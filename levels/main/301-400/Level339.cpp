// A thief with a cold drink. One of his ice cubes doesn't melt.
#include "game/play/Level.h"

class Level339 : public MainLevelBase {
    FIELD(Toucher*, _diamond);
    FIELD(TriggerEmitter*, drink);
    FIELD(std::vector<SceneObject*>, cubes);
    FIELD(SceneObject*, coolFace, caughtFace, searchingFace, gladFace, foundDiamond);
    FIELD(SoundGroup, _maleSFX, meltSFX);

    void OnCreate() override {
        _maleSFX.Play();
        drink->OnEnter("CustomTag1", [this] {   // the sun
            meltSFX.Play();
            for (SceneObject* cube : cubes) ScaleTo(cube, 0.3f, 1.5f);
        });
        _diamond->onClick += [this] {
            ReplaceWith(_diamond, foundDiamond, true);
            MoveTo(foundDiamond, {1.2f, 1.1f}, 0.5f);
            ScaleTo(foundDiamond, 1.7f, 0.5f);
            ReplaceWith(coolFace, caughtFace);
            ReplaceWith(searchingFace, gladFace);
            Say(caughtFace, "You're good. Want a straw?");
            Win(0);
        };
    }

    // Little is left of the cube that hid it, and it no longer gets in the way.
    void OnFrame() override {
        if (cubes[2]->scale.x < 0.6f) cubes[2]->Get<Picture>()->order = 4;
    }
};
