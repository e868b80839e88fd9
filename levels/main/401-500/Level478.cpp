// Tarvo sleeps on the remote control. Nobody can lift him, but the whole room can be turned over.
#include "game/play/Level.h"

// Has the player turn the phone over to get the sleeper off the remote control, then accepts
// several ways of using it. OnFrame tilts him with the phone until it is UpsideDown, then throws
// him off once and activates _remote. After that a drop on the hand or the television, or a tap on
// the remote, leads to SwitchOver, which ends the level.
class Level478 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(SceneObject*, _turvoLastPos, _mirsaRemote, cartoon, sofa);
    FIELD(TriggerEmitter*, _mirsa, tv);
    FIELD(Dragger*, _remote);
    FIELD(SoundGroup, _snoringSFX, _swipeSFX, _fallSFX, _womanHappySFX);

    bool done = false;
    Orientation _before = Orientation::Upright;
    Task<> mirsaLookCoroutine;

    void OnStart() override {
        _snoringSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level41_mirsa_looking_right_left");
        mirsaLookCoroutine = MirsaLookSoundCor();
        _turvoAnimController->PlayStandardAnim("level17_tarvo_sleeping");
        for (TriggerEmitter* taker : {_mirsa, tv}) taker->OnEnter("Object", [this] { SwitchOver(); });  // into her hand, or straight at the television
        // Kept by value as the starting point: a drag that ends less than 0.1 from it counts as a
        // tap.
        Vec2 home = _remote->object->at;
        _remote->onDragEnded += [this, home] {
            if (Distance(_remote->object->at, home) < 0.1f) SwitchOver();  // pressed where it lies
            else WaitAndDo(0.2f, [this] {
                // The 0.2 s give the triggers time to call SwitchOver first, so a good drop isn't
                // answered as a miss.
                if (!IsOver) Answer(_remote, "poke");                            // nobody has got it yet
            });
        };
    }

    void SwitchOver() {
        if (IsOver) return;
        Show(cartoon);
        ReplaceWith(_remote, _mirsaRemote);
        _mirsaAnimController->PlayStandardAnim("level41_mirsa_happy");
        _womanHappySFX.Play();
        mirsaLookCoroutine.Cancel();
        Win(3.4f);
        WaitAndDo(1.5f, [this] { Say(_turvoAnimController, "Chrrr … Hey! I was WATCHING that! … chrrr"); });
    }

    Task<> MirsaLookSoundCor() {
        for (int i = 0; i < 3; ++i) {                // then she stares at the television
            co_await Seconds(2.67f);
            _swipeSFX.Play();
        }
    }

    void OnFrame() override {
        Orientation now = Input::orientation, before = std::exchange(_before, now);
        if (done) return;
        float askew = std::clamp(Input::Acceleration().x, -0.7f, 0.7f);
        // The clamp at 0.7 allows 25 * 0.7 = 17.5 degrees to either side, approached at no more
        // than 60 degrees a second.
        _turvoAnimController->object->turn = MoveTowards(_turvoAnimController->object->turn, -25 * askew, 60 * Time::delta);  // he slips a little
        if (now != before && (now == Orientation::Left || now == Orientation::Right)) Say(_mirsa, "He's slipping! Turn it further!");
        if (now != Orientation::UpsideDown) return;
        // Stops the tilting above, which would otherwise turn him back on each frame against the
        // tween to 180.
        done = true;
        MoveTo(_turvoAnimController, _turvoLastPos->WorldAt(), 1);
        TurnTo(_turvoAnimController, 180, 0.8f);
        _remote->isActive = true;
        AnswerLater(_remote);
        AnswerLater(sofa);
        AnswerLater(_turvoAnimController);
        _fallSFX.Play();
        _snoringSFX.Play(0.2f);
    }
};
