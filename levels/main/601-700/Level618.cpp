// A hippo and a stork, and soup in the wrong dishes. The dishes are still soft clay: one gets flat, the other one tall.
#include "game/play/Level.h"

class Level618 : public MainLevelBase {
    FIELD(Stretcher*, hipoBoxStrecher, storkBoxStrecher);
    FIELD(SceneObject*, hipoHappyFace, hipoSadFace, storkHappyFace, storkSadFace);
    FIELD(SoundGroup, slurpSFX);

    bool hippoFed = false, storkFed = false;

    void OnStart() override {
        hipoBoxStrecher->onStretch += [this](Vec2 size) {
            if (size.y < hipoBoxStrecher->minSize.y + 0.05f) Feed(hipoBoxStrecher, hippoFed, hipoSadFace, hipoHappyFace);
            else if (size.y > 1.7f) Say(hipoSadFace, "Higher? My snout is WIDE, not long!");
        };
        storkBoxStrecher->onStretch += [this](Vec2 size) {
            if (size.y > storkBoxStrecher->maxSize.y - 0.05f) Feed(storkBoxStrecher, storkFed, storkSadFace, storkHappyFace);
            else if (size.y < 0.6f) Say(storkSadFace, "Flat? Am I supposed to LICK it?");
        };
    }

    void Feed(Stretcher* pot, bool& isFed, SceneObject* sadFace, SceneObject* happyFace) {
        pot->isActive = false;
        isFed = true;
        ReplaceWith(sadFace, happyFace);
        slurpSFX.Play();
        Say(happyFace, "Mmmh!");
        if (hippoFed && storkFed) Win(1);
    }
};
