// The crocodile snaps at every hand, unless something holds its jaws open.
#include "game/play/Level.h"

class Level18 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(TriggerEmitter*, hand);
    FIELD(Toucher*, tooth);
    FIELD(SceneObject*, angryEye, sadEye, happyEye, jawPivot);
    FIELD(SoundGroup, snapSFX, biteSFX, pullSFX, growlSFX);

    bool _canPass = false;

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            snapper->Get<Picture>()->order = -1;
            ReplaceWith(angryEye, sadEye);
            snapSFX.Play();
            _canPass = true;
        };
        tooth->onPress += [this] {
            growlSFX.Play();
            Say(jawPivot, "Not with your finger!");
        };
        hand->onTriggerEnter2D += [this](Collider& other) {
            if (!other.HasTag("CustomTag1")) return;
            hand->Get<Dragger>()->isActive = false;
            if (_canPass) PullOut();
            else Bite();
        };
    }

    void PullOut() {
        tooth->object->SetParent(hand->object);
        tooth->object->at = {0, 0.55f};      // at the fingertips
        tooth->Get<Picture>()->order = 5;
        MoveTo(hand, {0.8f, 1.7f}, 0.6f).SetEase(Ease::OutBack);
        ReplaceWith(sadEye, happyEye);
        pullSFX.Play();
        Win(0);
    }

    void Bite() {
        jawPivot->turn = -10;
        hand->Get<Picture>()->order = 1;     // between the teeth
        biteSFX.Play();
        Fail(0);
    }
};
