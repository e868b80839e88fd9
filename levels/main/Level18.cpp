// The crocodile snaps at every hand, unless something holds its jaws open.
#include "game/Level.h"

// What the hand's trigger does depends on _canPass, which the snap handler sets once and nothing
// clears. Before the snap a CustomTag1 collider turns jawPivot and fails the level, after it the
// same touch wins.
class Level18 : public MainLevelBase {
    Snapper* snapper;
    TriggerEmitter* hand;
    SceneObject *angryEye, *sadEye, *jawPivot;
    LEVEL(Level18, snapper, hand, angryEye, sadEye, jawPivot)

    bool _canPass = false;

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            snapper->Get<Picture>()->order = -1;
            ReplaceWith(angryEye, sadEye);
            _canPass = true;
        };
        hand->onTriggerEnter2D += [this](Collider& other) {
            if (!other.HasTag("CustomTag1")) return;
            if (_canPass) return Win(0);
            jawPivot->turn = -10;
            Fail(0);
        };
    }
};
