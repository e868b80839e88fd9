// The opera, or a fever. A thermometer shows what you like, if you give it some hot coffee first.
#include "game/play/Level.h"

class Level490 : public MainLevelBase {
    FIELD(GrannyAnimController*, _granny);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(Toucher*, _cabinet);
    FIELD(TriggerEmitter*, _caffee, _turvoMouth);
    FIELD(Dragger*, _thermometer, coffee, lipstick);
    FIELD(SceneObject*, _cabinetOpen, _thermometerRed, cat, aria);
    FIELD(SoundGroup, _whirrSFX, _cabinetOpenSFX, _slideSFX, _turvoSFX, _eddieSFX);

    bool _hasDrunk = false;                      // a hot mouth is as good as a hot thermometer

    void OnStart() override {
        _whirrSFX.Play();
        _granny->PlayAnim("level293_granny_idle");
        _turvo->PlayStandardAnim("level293_tarvo_angry");
        _cabinet->onPress += [this] {
            _cabinet->isActive = false;
            _cabinetOpenSFX.Play();
            Show(_cabinetOpen);
        };
        _caffee->OnEnter("Object", [this] { Dip(); });
        _turvoMouth->OnEnter("Object", [this] {
            if (_thermometerRed->IsShown() || _hasDrunk) Measure();
        });
        _thermometer->onDrag += [this] {         // a quick hand only stirs with it on its way
            Vec2 fromCup = _thermometer->object->WorldAt() - coffee->object->WorldAt();
            if (!_thermometerRed->IsShown() && std::abs(fromCup.x) < 0.45f && std::abs(fromCup.y) < 0.85f) Heat();
        };
        _thermometer->onDragEnded += [this] {    // under his arm will do, or Granny reads it at once
            Vec2 fromTarvo = _thermometer->object->WorldAt() - _turvo->object->WorldAt();
            bool isAtThem = fromTarvo.x > -1.4f && fromTarvo.x < 1.75f && std::abs(fromTarvo.y - 1.1f) < 1.6f;
            if (_thermometerRed->IsShown() && isAtThem) Measure();
        };
        for (Dragger* brought : {lipstick, _thermometer}) brought->onDragEnded += [this] {  // red is red
            if (Distance(lipstick->object->WorldAt(), _thermometer->object->WorldAt()) > 0.35f || _thermometerRed->IsShown()) return;
            Show(_thermometerRed);
            Say(_thermometer, "99 degrees! Quick, before I cool down!");
            AnswerLater(_thermometer);
        };
        coffee->onDragEnded += [this] {
            Vec2 cup = coffee->object->WorldAt();
            if (_cabinetOpen->IsShown() && _thermometer->isActive && Distance(cup, _thermometer->object->WorldAt()) < 0.8f) {
                Dip();
            } else if (std::abs(cup.x - _turvo->object->WorldAt().x) < 0.8f) {
                _hasDrunk = true;
                _turvoSFX.Play();
                Say(_turvo, "HOT! … Aha! HOT!");
            }
        };
    }

    Task<> Dip() {
        _thermometer->CancelDrag(false);
        _thermometer->isActive = false;
        co_await Seconds(0.6f);
        if (!_thermometerRed->IsShown()) Heat();
        _thermometer->ResetPosition();
        _thermometer->isActive = true;
    }

    void Heat() {
        _slideSFX.Play();
        Show(_thermometerRed);
        AnswerLater(_thermometer);
        Say(_caffee, "Ssss! 99 degrees!");
    }

    Task<> Measure() {
        if (!_thermometer->object->IsShown()) co_return;
        _turvoSFX.Play();
        Hide(_thermometer);
        _turvo->PlayStandardAnim("level293_tarvo_termometer");
        co_await Seconds(1);
        _granny->PlayAnim("level293_granny_tarvo");
        Say(_granny, "Ninety-nine degrees! You're boiling!");
        co_await Seconds(1);
        _granny->PlayAnim("level293_granny_sad");
        co_await Seconds(1);
        _granny->PlayAnim("level293_granny_sad_walk");
        Say(_granny, "More ice cream for me, then!");
        MoveBy(_granny, {2.75f, 0}, 3).SetEase(Ease::Linear);
        _turvo->PlayStandardAnim("level293_tarvo_smile");
        _eddieSFX.Play();
        Win(4.8f);
        co_await Seconds(2.6f);                  // then the opera comes to him
        Show(aria);
        _whirrSFX.Play();
        _turvo->PlayStandardAnim("level293_tarvo_angry");
        Say(cat, "MEEEOOOOW! … That was act one.");
    }
};
