// The bride wears a veil. The groom has never looked below it.
#include "game/play/Level.h"

class Level21 : public MainLevelBase {
    FIELD(Swiper*, swiper);
    FIELD(SceneObject*, groomNormalFace, groomScaredFace, brideNormalFace, brideEvilFace, brideNormalBody, brideEvilBody);
    FIELD(SoundGroup, monsterGirlSFX);

    void OnCreate() override {
        swiper->swipeOptions.at(0).onSwiped += [this] {
            monsterGirlSFX.Play();
            ReplaceWith(groomNormalFace, groomScaredFace);
            ReplaceWith(brideNormalFace, brideEvilFace);
            ReplaceWith(brideNormalBody, brideEvilBody);
            Say(brideEvilBody, "Mwah!");
            Win(1);
        };
    }
};
