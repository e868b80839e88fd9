// Two who are much too ill for school. Their sad mouths are stickers.
#include "game/play/Level.h"

class Level367 : public MainLevelBase {
    FIELD(Swiper*, leftMouthSwiper, rightMouthSwiper);
    FIELD(SceneObject*, leftMouthHappyObject, rightMouthHappyObject);
    FIELD(DrZaradAnimController*, doctor);
    FIELD(SoundGroup, _tearSFX);

    int fixedMouthAmount = 0;

    void OnCreate() override {
        leftMouthSwiper->onSwiped += [this] { Tear(leftMouthSwiper, leftMouthHappyObject); };
        rightMouthSwiper->onSwiped += [this] { Tear(rightMouthSwiper, rightMouthHappyObject); };
    }

    void Tear(Swiper* mouth, SceneObject* happyMouth) {
        mouth->isActive = false;
        Hide(mouth);
        Show(happyMouth);
        _tearSFX.Play();
        if (++fixedMouthAmount < 2) {
            Say(doctor, "Aha! It comes off!");
            return;
        }
        doctor->PlayAnim("laughing");
        Say(doctor, "I know this illness. It's called Monday.");
        Win(0.5f);
    }
};
