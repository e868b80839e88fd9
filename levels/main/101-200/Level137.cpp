// A test ends when the sand has run out. It needn't.
#include "game/play/Level.h"

class Level137 : public MainLevelBase {
    FIELD(SnapWhenRotating*, _hourglass);
    FIELD(Picture*, _hourglassSR);
    FIELD(std::vector<PictureName>, _hourglassSprites);
    FIELD(std::vector<SceneObject*>, _studentHeads);
    FIELD(SceneObject*, teacher, finished, cobweb);
    FIELD(SoundGroup, _sandSFX, _whistSFX);

    TimerBehaviour *_general = nullptr, *_glass = nullptr;
    Task<> _co, _co1;
    bool _wasPhoneTurned = false, _isTurnedOver = false;  // by this press
    bool _hasWondered = false, _isLying = false;
    int _turns = 0;

    void OnStart() override {
        _general = GetOrAdd<TimerBehaviour>();
        _glass = _hourglass->GetOrAdd<TimerBehaviour>();
        _general->StartTimer(15, [this] {
            _glass->StopTimer();
            _co.Cancel();
            _co1.Cancel();
            Win(3.4f);
            for (SceneObject* heads : _studentHeads) Hide(heads);
            Show(finished);
            Show(cobweb);                        // she stood very still
            Say(teacher, "Any minute now …");
            SneakOut();
        });
        WaitAndDo(5, [this] {                    // the question wants to be read
            if (_turns == 0) StartSand();
        });
        _hourglass->onSnapped += [this] {
            _isTurnedOver = true;
            _whistSFX.Play();
            TurnedOver();
        };
        _hourglass->Get<Rotator>()->onPress += [this] { _isTurnedOver = _isLying = false; Squeeze(); };
        _hourglass->Get<Rotator>()->onRelease += [this] {
            float turn = std::abs(_hourglass->object->turn);
            if (_isTurnedOver) return;
            if (turn > 30 && turn < 110) {       // laid on its side, or pushed over
                _isLying = true;
                TurnTo(_hourglass, _hourglass->object->turn > 0 ? 90 : -90, 0.15f);
            }
            else Tapped();
        };
    }

    Task<> SneakOut() {
        co_await Seconds(0.9f);
        for (int i = 0; i < 4; ++i) {
            JumpBy(finished->Part(i), {-4, 0}, 0.4f, 4, 1.3f);
            co_await Seconds(0.25f);
        }
    }

    // Held shut, it runs on.
    Task<> Squeeze() {
        co_await Seconds(1);
        if (!IsOver && !Input::Touches().empty() && std::abs(_hourglass->object->turn) < 5) Say(_hourglass, "Ouch! Turn me!");
    }

    // Sand doesn't run sideways.
    bool IsOnItsSide() const {
        return _isLying || Input::orientation == Orientation::Left || Input::orientation == Orientation::Right || std::abs(Input::Acceleration().x) > 0.6f;
    }

    Task<> Run(float seconds) {
        for (; seconds > 0; seconds -= IsOnItsSide() ? 0 : Time::delta) co_await NextFrame();
    }

    // Who turns the phone turns the glass, too.
    void OnFrame() override {
        _glass->isActive = !IsOnItsSide();
        if (!IsOver && !_glass->isActive && !std::exchange(_hasWondered, true)) Say(teacher, "Strange. Is my sand stuck?");
        bool isPhoneTurned = Input::orientation == Orientation::UpsideDown;
        if (IsOver || std::exchange(_wasPhoneTurned, isPhoneTurned) == isPhoneTurned) return;
        if (isPhoneTurned) Say(_hourglass, "Wheee! A handstand!");
        Tapped();
    }

    Task<> Tapped() {
        _hourglass->Get<Rotator>()->isActive = false;
        _glass->StopTimer();                     // at the last moment is in time
        _whistSFX.Play();
        co_await TurnThrough(_hourglass, _hourglass->object->turn > 15 ? 180 : -180, 0.3f);
        TurnedOver();
    }

    void TurnedOver() {
        _hourglass->object->turn = 0;
        if (++_turns == 3) Say(teacher, "Such a lot of sand today …");
        ReplaceWith(_studentHeads[1], _studentHeads[0]);
        StartSand();
        _hourglass->Get<Rotator>()->isActive = true;
    }

    void StartSand() {
        _co.Cancel();
        _co1.Cancel();
        _co = RunSand();
        _co1 = GetNervous();
        _glass->StopTimer();
        _glass->StartTimer(4.2f, [this] {
            _general->StopTimer();
            Say(teacher, "Time's up! Pencils down!");
            Fail(0);
        });
    }

    Task<> RunSand() {
        for (auto& picture : _hourglassSprites) {
            _hourglassSR->Become(picture);
            co_await Run(0.7f);
            _sandSFX.Play();
        }
    }

    Task<> GetNervous() {
        co_await Run(2);
        ReplaceWith(_studentHeads[0], _studentHeads[1]);
        if (_turns == 1) Say(_hourglass, "Turn me!");  // once isn't enough
    }
};
