// A car sleeps and won't wake up. What gets people going in the morning helps, but then somebody else has to do without.
#include "game/play/Level.h"

class Level60 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController, _turvoAnimController);
    FIELD(TriggerEmitter*, _lid);
    FIELD(SceneObject*, _lidOpen, _exhaust, _oneEye);
    FIELD(Dragger*, coffee);
    FIELD(Toucher*, alarm);
    FIELD(std::vector<SceneObject*>, _motors);
    FIELD(SoundGroup, carSFX, fillSFX, hornSFX);

    bool _isTaken = false;

    void OnStart() override {
        carSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level85_mirsa_thinking");
        _turvoAnimController->PlayStandardAnim("level85_tarvo_thinking");
        alarm->onClick += [this] {
            if (_lid->object->IsShown()) Answer(_lid, "alarm");
        };
        coffee->onDragStarted += [this] {
            if (!std::exchange(_isTaken, true)) Say(_turvoAnimController, "Hey! My coffee!");
        };
        coffee->onDragEnded += [this] {          // not when it is only carried past
            if (!IsOver && _lid->Get<Collider>()->Overlaps(*coffee->Get<Collider>())) Fill(coffee->object);
        };
    }

    Task<> Fill(SceneObject* drink) {
        Hide(drink);
        ReplaceWith(_lid, _lidOpen);
        fillSFX.Play();
        co_await Seconds(1);
        Show(_oneEye);
        Say(_oneEye, "Mmh … more …");
        co_await Seconds(1.2f);
        Hide(_oneEye);
        ReplaceWith(_lidOpen, _exhaust);
        ReplaceWith(_motors[0], _motors[1]);
        _mirsaAnimController->PlayStandardAnim("level82_mirsa_happy");
        _turvoAnimController->PlayStandardAnim("level85_tarvo_happy");
        Win(3.4f);
        co_await Seconds(0.6f);
        _turvoAnimController->PlayStandardAnim("sleeping");
        co_await Seconds(0.5f);
        hornSFX.Play();
        JumpBy(_motors[1], {}, 0.2f, 2, 0.5f);
        Say(_motors[1], "Beep! Wake up! We'll be late!");
        co_await Seconds(1.3f);
        Say(_turvoAnimController, "Snooze.");    // as it said before
    }
};
