// A bear looks for something soft to sit on, and Tarvo's tummy looks soft. The clouds are softer.
#include "game/play/Level.h"

// Waits for two clouds to be put in place, in either order, and then seats the bear on them. Each
// snap goes through Put, which starts the final animation once the other cloud is there too.
// Dragging the bear himself to the clouds or the chair only brings a hint.
class Level620 : public MainLevelBase {
    FIELD(Snapper*, cloudSnapper1, cloudSnapper2);
    FIELD(SceneObject*, chair, standingBear, sittingBear, manHappyFace, manShockedFace);
    FIELD(std::vector<Picture*>, standingBearSpriteRenderers);
    FIELD(std::vector<TriggerEmitter*>, chairPlaces);
    FIELD(SoundGroup, puffSFX, hopSFX, sighSFX);

    bool cloud1Snapped = false, cloud2Snapped = false;

    void OnStart() override {
        cloudSnapper1->onSnapped += [this](TriggerEmitter*) { Put(cloud1Snapped, cloud2Snapped); };
        cloudSnapper2->onSnapped += [this](TriggerEmitter*) { Put(cloud2Snapped, cloud1Snapped); };
        standingBear->Get<Dragger>()->onDragEnded += [this] {        // up to the clouds, instead of them down to him
            if (standingBear->WorldAt().y > -1) Answer(standingBear, "cloudSnapper");
        };
        for (TriggerEmitter* place : chairPlaces) place->OnEnter("CustomTag1", [this] {
            if (cloud1Snapped || cloud2Snapped) Say(standingBear, "Ooh! Fluffy! And the other half?");
        });
    }

    // The own flag comes by reference because it is set here; the other is just read. The first
    // cloud finds it false and gets a remark, the second finds it true.
    void Put(bool& isSnapped, bool isOtherSnapped) {
        isSnapped = true;
        puffSFX.Play();
        if (isOtherSnapped) AnimateMovingBear();
        else Say(standingBear, "Ooh! Fluffy! And the other half?");
    }

    Task<> AnimateMovingBear() {
        standingBear->Get<Dragger>()->isActive = false;
        standingBear->SetParent(standingBear->Parent()->Parent());
        // The same amount for each picture, so he moves in front as a whole and his parts keep
        // their order among themselves.
        for (Picture* picture : standingBearSpriteRenderers) picture->order += 15;
        // Starts at 0, 1 and 2 seconds, one for each of the three hops in the three-second jump
        // below.
        for (int i = 0; i < 3; ++i) hopSFX.Play(float(i));
        co_await JumpTo(standingBear, sittingBear->WorldAt(), 1, 3, 3).SetEase(Ease::Linear);
        ReplaceWith(standingBear, sittingBear);
        ReplaceWith(manShockedFace, manHappyFace);
        sighSFX.Play();
        Win(3.6f);
        co_await Seconds(1);                     // clouds will be clouds
        // The same distance and time for all four, so bear, chair and clouds stay together as they
        // rise.
        for (Thing part : {Thing(chair), Thing(cloudSnapper1), Thing(cloudSnapper2), Thing(sittingBear)}) MoveBy(part, {-0.3f, 2.4f}, 2.4f).SetEase(Ease::InOutSine);
        co_await Seconds(1.1f);
        Say(manHappyFace, "Hey! That was MY garden chair!");
    }
};
