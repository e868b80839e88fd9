// Plates roll off the shelf, to him or to her, and are caught. There are more hands than one thinks.
#include "game/play/Level.h"

class Level13 : public MainLevelBase {
    struct Plate {
        FIELD(Toucher*, toucher);
        FIELD(bool, right);
    };
    struct Arm {
        FIELD(SceneObject*, catchArm, idleArm, target);
        FIELD(int, plateSortingOrder);
    };
    FIELD(SceneObject*, boy, boyIdleBrowns, boyScaredBrowns, boyIdleMouth, boyScaredMouth);
    FIELD(SceneObject*, girl);
    FIELD(Dragger*, honey);
    FIELD(std::vector<Plate>, plates);
    FIELD(std::vector<Arm>, boyArms, girlArms);
    FIELD(SoundGroup, rollSFX, whistSFX, boySFX);

    int _rightCounter = 0, _leftCounter = 0;

    void OnCreate() override {
        for (Plate& plate : plates) plate.toucher->onPress += [this, &plate] { Roll(plate); };
    }

    void OnFrame() override {                    // they roll off a tilted shelf, too; the fifth is held by the honey
        float tilt = Input::Acceleration().x;
        bool isUpsideDown = Input::Acceleration().y > 0.4f;      // then nothing stays on it
        if (std::abs(tilt) < 0.4f && !isUpsideDown) return;
        for (size_t i = 0; i < plates.size(); ++i) {
            bool isLast = _leftCounter + _rightCounter == 4;     // it rolls to the free hand, whichever way
            if (plates[i].toucher->isActive && (plates[i].right == (tilt > 0) || isLast || isUpsideDown) && (i != 2 || honey->WayFromHome() > 0.5f)) Roll(plates[i]);
        }
    }

    Task<> Roll(Plate& plate) {
        plate.toucher->isActive = false;
        rollSFX.Play();
        if (_leftCounter == 2) plate.right = _rightCounter != 2;
        ++(plate.right ? _rightCounter : _leftCounter);
        int right = _rightCounter, left = _leftCounter;

        float side = plate.right ? 1 : -1;
        Tween spin = TurnBy(plate.toucher, -60 * side, 180).SetSpeedBased().SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Add);
        co_await MoveLocalToX(plate.toucher, 2.4f * side, 1.5f).SetSpeedBased().SetEase(Ease::Linear);

        auto& arms = plate.right ? boyArms : girlArms;
        Arm& arm = arms[size_t(std::min((plate.right ? right : left) - 1, int(arms.size()) - 1))];
        if (arm.idleArm) Hide(arm.idleArm);
        Show(arm.catchArm);
        plate.toucher->Get<Picture>()->order = arm.plateSortingOrder;
        whistSFX.Play();
        spin.Kill();
        plate.toucher->object->SetParent(arm.target);
        co_await MoveLocalTo(plate.toucher, {}, 0.7f);

        if (right + left == int(plates.size()) - 1) Answer(girl, "plates");
        if (right + left != int(plates.size())) co_return;
        ReplaceWith(boyIdleBrowns, boyScaredBrowns, true);
        ReplaceWith(boyIdleMouth, boyScaredMouth, true);
        JumpTo(boy, boy->WorldAt() + Vec2{0.2f, 0}, 0.1f, 1, 0.2f);
        boySFX.Play();
        Say(boy, "They said FOUR hands!");
        Win(1);
    }
};
