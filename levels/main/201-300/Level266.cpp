// Two rivals who are better, and a way to bring both of them down.
#include "game/play/Level.h"

// Brings down two rivals and raises the podium once for each. Plates arriving at the bar go
// through Add to TipBar; taking out the wedge starts Roll, and whatever enters _acrobatic with
// CustomTag1 sets off KnockDown. Both falls count up _sabotage and then call CheckWin, in either
// order. The second one leads to the win and to ComeDown.
class Level266 : public MainLevelBase {
    FIELD(CharacterAnimController*, zezid, strongman);
    FIELD(SceneObject*, _happyZezid, _sadZezid, _lifter, _happyAcrobat, _sadAcrobat, _happyLifter, _sadLifter, wedge);
    FIELD(std::vector<SceneObject*>, _leftWeights, _rightWeights, ranks);
    FIELD(SceneObject*, plate);
    FIELD(Picture*, podium);
    FIELD(TriggerEmitter*, _left, _right, _roundWeight, _acrobatic);
    FIELD(SoundGroup, _bongSFX, _rollingSFX, _metalSFX, boingSFX);

    size_t _leftCount = 0, _rightCount = 0;
    int _sabotage = 0;
    Tween _acrobateRotate;

    void OnCreate() override {
        _acrobateRotate = TurnTo(_acrobatic, 6, 1).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        // The parameter hides the field of the same name: here plate is the weight that arrives,
        // in CheckWin it is what rises with the podium.
        _left->OnEnter("CustomTag2", [this](Collider& plate) {
            Add(plate, _leftWeights, _leftCount, -45);
        });
        _right->OnEnter("CustomTag2", [this](Collider& plate) {
            Add(plate, _rightWeights, _rightCount, 45);
        });
        // The wedge can be noticed twice, on leaving the trigger and at the end of its drag; Roll
        // answers just the first.
        _roundWeight->onTriggerExit2D += [this](Collider& other) {
            if (other.object == wedge) Roll();
        };
        wedge->Get<Dragger>()->onDragEnded += [this] {       // to whichever side it was taken out
            if (Distance(wedge->WorldAt(), wedge->Get<Dragger>()->InitialPosition) > 0.35f) Roll();
        };
        _acrobatic->OnEnter("CustomTag1", [this] { KnockDown(); });
        _acrobatic->Get<Swiper>()->onSwiped += [this] {      // pushed over by hand
            if (_roundWeight->isActive) Answer(_roundWeight, "tilt");
        };
        podium->GetOrAdd<Toucher>()->onClick += [this] { Answer(zezid, "poke"); };  // who wants to change the number
    }

    // The end that gets its second plate first goes down.
    void Add(Collider& plate, const std::vector<SceneObject*>& weights, size_t& count, float tip) {
        // Left, right, left gives 1:0, then 1:1 with the remark about being even, then 2:1 and the
        // bar tips. Each list of weights needs two entries.
        Hide(plate.object);
        Show(weights[count++]);
        _metalSFX.Play();
        if (count == 2) TipBar(tip);
        else if (_leftCount == _rightCount) {
            strongman->ShowMood("laughing", 1.5f);
            Say(strongman, "Nicely even! Is that all?");
        }
    }

    void TipBar(float tip) {
        // Both ends close at once, so a later plate can't count as another sabotage or run past
        // the weights.
        _left->isActive = _right->isActive = false;
        ++_sabotage;
        ReplaceWith(_happyLifter, _sadLifter);
        AnswerLater(_lifter);
        _bongSFX.Play();
        TurnTo(_lifter, tip, 1);
        CheckWin();
    }

    void Roll() {
        // The flag also tells the acrobat's swipe handler whether the weight is still lying there.
        if (!std::exchange(_roundWeight->isActive, false)) return;
        _rollingSFX.Play();
        TurnBy(_roundWeight, 360, 1).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Add);
        MoveToX(_roundWeight, -5, 5).SetEase(Ease::Linear);
    }

    void KnockDown() {
        _acrobatic->isActive = false;
        // The endless sway must stop before the fall, since both turn the same object.
        _acrobateRotate.Kill();
        AnswerLater(_acrobatic);
        ++_sabotage;
        ReplaceWith(_happyAcrobat, _sadAcrobat);
        // Half a second up and half a second back, as long as the turn.
        MoveLocalBy(_acrobatic, {0, 1}, 0.5f).SetLoops(2, Loop::Yoyo);
        TurnThrough(_acrobatic, -272, 1);
        _bongSFX.Play();
        CheckWin();
    }

    void CheckWin() {
        // Expects _sabotage to be counted up already: the first call swaps ranks[0] for ranks[1],
        // the second ranks[1] for ranks[2].
        ReplaceWith(ranks[_sabotage - 1], ranks[_sabotage]);
        SizeTo(podium, podium->size + Vec2{0, 0.55f}, 0.6f);  // one place up
        for (SceneObject* riser : {plate, zezid->object}) MoveBy(riser, {0, 0.55f}, 0.6f);
        if (_sabotage == 1) WaitAndDo(1.2f, [this] { Say(zezid, "Second place! And the other one?"); });
        if (_sabotage != 2) return;
        // The podium needs 0.6 s to rise, so after 1 s ComeDown reads the final height as the
        // place to jump back to.
        WaitAndDo(1, [this] {
            ReplaceWith(_sadZezid, _happyZezid);
            Win(4);
            ComeDown();
        });
    }

    // The strongman's belly is softer than it looks.
    Task<> ComeDown() {
        Vec2 top = zezid->object->WorldAt();
        co_await Seconds(0.6f);
        zezid->PlayAnim("scared");
        Say(zezid, "And how do I get down?");
        co_await Seconds(1.1f);
        co_await JumpTo(zezid, {1.6f, -2.3f}, 0.5f, 1, 0.6f);
        boingSFX.Play();
        PunchScale(strongman, {0.2f, -0.3f}, 0.4f);
        co_await JumpTo(zezid, top, 0.6f, 1, 0.7f);
        Say(zezid, "Fine. I'm staying.");
    }
};
