// A mother in a rocking chair that doesn't rock: a toy lies under its runner.
#include "game/play/Level.h"

class Level232 : public MainLevelBase {
    FIELD(TriggerEmitter*, _redToyTrig);
    FIELD(Rotator*, _chairRotator, _chairRotator2);
    FIELD(std::vector<SceneObject*>, _chairs, _babyFaces, _momFaces);
    FIELD(SceneObject*, toy);
    FIELD(SoundGroup, _crySFX, _sleepSFX, _swishSFX);

    static constexpr float _speedChange = 0.1f;
    bool _isBlocked = false, swishSFXPlayed = false, _isHeld = false;
    Tween _swing;
    float _timer = 0, _speed = 0, _lastAngle = 0, _lastLean = 0;
    Sound cryLoopSoundResult;

    void OnStart() override {
        cryLoopSoundResult = _crySFX.Start();
        _redToyTrig->OnEnter("CustomTag1", [this] {
            _isBlocked = true;
            ReplaceWith(_chairs[1], _chairs[0]);
        });
        _redToyTrig->OnExit("CustomTag1", [this] {
            _isBlocked = false;
            AnswerLater(toy);
            ReplaceWith(_chairs[0], _chairs[1]);
        });
        toy->Get<Dragger>()->onDragEnded += [this] {     // lifted out, it must not fall back under the runner
            if (toy->WorldAt().y > -2.4f && std::abs(toy->WorldAt().x - 1) < 0.6f) JumpTo(toy, {2.1f, -2.8f}, 0.5f, 1, 0.5f);
        };
        _chairRotator->onRotate += [this](float angle) { Creak(angle > 13.9f || angle < 0.1f); };
        _chairRotator->onRelease += [this] {
            bool isPushed = std::ranges::any_of(Input::Touches(), [](auto& finger) { return Distance(finger.at, finger.startedAt) > 0.3f; });
            if (isPushed || _chairs[0]->turn > 3) Answer(_chairs[0], "poke");
        };
        _chairRotator2->onPress += [this] {
            _isHeld = true;
            _swing.Kill();
        };
        _chairRotator2->onRelease += [this] {
            _isHeld = false;
            SwingBack();
        };
        _chairRotator2->onRotate += [this](float angle) { Creak(angle > 13.9f || angle < -7.9f); };
    }

    // Let go, it swings back by itself, so that many small pushes rock it, too.
    void SwingBack() { _swing = TurnTo(_chairs[1], _chairs[1]->turn > 3 ? -4 : 10, 0.8f).SetEase(Ease::InOutSine); }

    // The phone can be the rocking chair.
    void RockWithPhone() {
        float lean = Input::Acceleration().x;
        if (std::abs(lean) < 0.12f || _isHeld) return;
        if (_isBlocked) {
            if (std::exchange(_lastLean, lean) * lean < 0) Answer(toy, "tilt");
            return;
        }
        _chairs[1]->turn = MoveTowards(_chairs[1]->turn, std::clamp(-lean * 40, -8.0f, 14.0f), 30 * Time::delta);
    }

    void Creak(bool isAtEnd) {
        if (isAtEnd && !swishSFXPlayed) _swishSFX.Play();
        swishSFXPlayed = isAtEnd;
    }

    void OnFrame() override {
        if (IsOver || Time::delta <= 0) return;
        RockWithPhone();
        if (_isBlocked) return;
        float z = _chairs[1]->turn, frames = Time::delta * 60;
        _speed += (std::abs(z - _lastAngle) / frames - _speed) * std::min(_speedChange * frames, 1.0f);
        _lastAngle = z;
        _timer = std::max(0.0f, _timer + (_speed > 0.06f ? Time::delta : -Time::delta / 2));
        cryLoopSoundResult.SetVolume(1 - _timer * 0.3f);
        if (_timer > 1.2f && _momFaces[0]->IsShown()) {
            ReplaceWith(_momFaces[0], _momFaces[1]);
            Say(_babyFaces[0], "Waaah! (Not HER!)");
        }
        if (_timer < 2.6f) return;
        ReplaceWith(_babyFaces[0], _babyFaces[1]);
        cryLoopSoundResult.Stop();
        _sleepSFX.Play();
        Win(1.5f);
        JumpTo(toy, _chairs[1]->ToWorld({0.85f, 1.05f}), 0.8f, 1, 0.6f).SetDelay(0.6f);
        WaitAndDo(1.3f, [this] { Say(toy, "And who rocks me?"); });
    }
};
