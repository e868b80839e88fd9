// A mother in a rocking chair that doesn't rock: a toy lies under its runner.
#include "game/play/Level.h"

class Level232 : public MainLevelBase {
    FIELD(TriggerEmitter*, _redToyTrig);
    FIELD(Rotator*, _chairRotator, _chairRotator2);
    FIELD(std::vector<SceneObject*>, _chairs, _babyFaces, _momFaces);
    FIELD(SoundGroup, _crySFX, _sleepSFX, _swishSFX);

    static constexpr float _speedChange = 0.1f;
    bool _isBlocked = false, swishSFXPlayed = false;
    float _timer = 0, _speed = 0, _lastAngle = 0;
    Sound cryLoopSoundResult;

    void OnStart() override {
        cryLoopSoundResult = _crySFX.Start();
        _redToyTrig->OnEnter("CustomTag1", [this] {
            _isBlocked = true;
            ReplaceWith(_chairs[1], _chairs[0]);
        });
        _redToyTrig->OnExit("CustomTag1", [this] {
            _isBlocked = false;
            ReplaceWith(_chairs[0], _chairs[1]);
        });
        _chairRotator->onRotate += [this](float angle) { Creak(angle > 13.9f || angle < 0.1f); };
        _chairRotator2->onRotate += [this](float angle) { Creak(angle > 13.9f || angle < -7.9f); };
    }

    void Creak(bool isAtEnd) {
        if (isAtEnd && !swishSFXPlayed) _swishSFX.Play();
        swishSFXPlayed = isAtEnd;
    }

    void OnFrame() override {
        if (IsOver || _isBlocked || Time::delta <= 0) return;
        float z = _chairs[1]->turn, frames = Time::delta * 60;
        _speed += (std::abs(z - _lastAngle) / frames - _speed) * std::min(_speedChange * frames, 1.0f);
        _lastAngle = z;
        _timer = std::max(0.0f, _timer + (_speed > 0.06f ? Time::delta : -Time::delta / 2));
        cryLoopSoundResult.SetVolume(1 - _timer * 0.35f);
        if (_timer < 2) return;
        ReplaceWith(_babyFaces[0], _babyFaces[1]);
        ReplaceWith(_momFaces[0], _momFaces[1]);
        cryLoopSoundResult.Stop();
        _sleepSFX.Play();
        Win(0.5f);
    }
};
