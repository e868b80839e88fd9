// Two rivals who are better, and a way to bring both of them down.
#include "game/play/Level.h"

class Level266 : public MainLevelBase {
    FIELD(SceneObject*, _happyZezid, _sadZezid, _lifter, _happyAcrobat, _sadAcrobat, _happyLifter, _sadLifter, wedge);
    FIELD(std::vector<SceneObject*>, _leftWeights, _rightWeights);
    FIELD(TriggerEmitter*, _left, _right, _roundWeight, _acrobatic);
    FIELD(SoundGroup, _bongSFX, _rollingSFX, _metalSFX);

    size_t _leftCount = 0, _rightCount = 0;
    int _sabotage = 0;
    Tween _acrobateRotate;

    void OnCreate() override {
        _acrobateRotate = TurnTo(_acrobatic, 6, 1).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        _left->OnEnter("CustomTag2", [this](Collider& plate) {
            Add(plate, _left, _leftWeights, _leftCount);
            if (_rightCount <= 1) _right->isActive = true;
        });
        _right->OnEnter("CustomTag2", [this](Collider& plate) {
            Add(plate, _right, _rightWeights, _rightCount);
            if (_rightCount == 2) TipBar();
            if (_leftCount <= 1) _left->isActive = true;
        });
        _roundWeight->onTriggerExit2D += [this](Collider& other) {
            if (other.object == wedge) Roll();
        };
        _acrobatic->OnEnter("CustomTag1", [this] { KnockDown(); });
    }

    // The ends take plates by turns.
    void Add(Collider& plate, TriggerEmitter* end, const std::vector<SceneObject*>& weights, size_t& count) {
        Hide(plate.object);
        Show(weights[count++]);
        end->isActive = false;
        _metalSFX.Play();
    }

    void TipBar() {
        ++_sabotage;
        ReplaceWith(_happyLifter, _sadLifter);
        _bongSFX.Play();
        TurnTo(_lifter, 45, 1);
        CheckWin();
    }

    void Roll() {
        if (!std::exchange(_roundWeight->isActive, false)) return;
        _rollingSFX.Play();
        TurnBy(_roundWeight, 360, 1).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Add);
        MoveToX(_roundWeight, -5, 5).SetEase(Ease::Linear);
    }

    void KnockDown() {
        _acrobatic->isActive = false;
        _acrobateRotate.Kill();
        AnswerLater(_acrobatic);
        ++_sabotage;
        ReplaceWith(_happyAcrobat, _sadAcrobat);
        MoveLocalBy(_acrobatic, {0, 1}, 0.5f).SetLoops(2, Loop::Yoyo);
        TurnThrough(_acrobatic, -272, 1);
        _bongSFX.Play();
        CheckWin();
    }

    void CheckWin() {
        if (_sabotage != 2) return;
        WaitAndDo(1, [this] {
            ReplaceWith(_sadZezid, _happyZezid);
            Win(0);
        });
    }
};
