// Two who are much too ill for school. Their sad mouths are stickers.
#include "game/play/Level.h"

class Level367 : public MainLevelBase {
    FIELD(Swiper*, leftMouthSwiper, rightMouthSwiper);
    FIELD(std::vector<SceneObject*>, peeled);
    FIELD(SceneObject*, leftMouthHappyObject, rightMouthHappyObject);
    FIELD(DrZaradAnimController*, doctor);
    FIELD(SoundGroup, _tearSFX);

    int fixedMouthAmount = 0;

    void OnCreate() override {
        leftMouthSwiper->onSwiped += [this] { Tear(leftMouthSwiper, leftMouthHappyObject, peeled[0]); };
        rightMouthSwiper->onSwiped += [this] { Tear(rightMouthSwiper, rightMouthHappyObject, peeled[1]); };
    }

    void Tear(Swiper* mouth, SceneObject* happyMouth, SceneObject* sticker) {
        mouth->isActive = false;
        Hide(mouth);
        AnswerLater(mouth->object->Parent());
        Show(happyMouth);
        Show(sticker);
        JumpBy(sticker, {0.3f, -1.3f}, 0.8f, 1, 0.7f);
        TurnBy(sticker, -200, 0.7f);
        _tearSFX.Play();
        if (++fixedMouthAmount < 2) {
            Say(doctor, "Aha! It comes off!");
            return;
        }
        doctor->PlayAnim("laughing");
        Say(doctor, "I know this illness. It's called Monday.");
        Win(3.6f);
        WaitAndDo(1.7f, [this] { CatchIt(); });
    }

    // There's one sticker too many.
    Task<> CatchIt() {
        co_await JumpTo(peeled[1], doctor->object->WorldAt() + Vec2{0, 1.35f}, 0.8f, 1, 0.6f);
        peeled[1]->turn = 0;
        doctor->PlayAnim("sad");
        Say(doctor, "Cough! I've caught it, too!");
    }
};
