// A thief with a cold drink. One of his ice cubes doesn't melt.
#include "game/play/Level.h"

class Level339 : public MainLevelBase {
    FIELD(Toucher*, _diamond);
    FIELD(SceneObject*, coolFace, caughtFace, searchingFace, gladFace, foundDiamond);
    FIELD(SoundGroup, _maleSFX);

    void OnCreate() override {
        _maleSFX.Play();
        _diamond->onClick += [this] {
            ReplaceWith(_diamond, foundDiamond, true);
            MoveTo(foundDiamond, {1.5, 0.9}, 0.5f);
            ScaleTo(foundDiamond, 1.7f, 0.5f);
            ReplaceWith(coolFace, caughtFace);
            ReplaceWith(searchingFace, gladFace);
            Say(caughtFace, "You're good. Want a straw?");
            Win(0);
        };
    }
};
