// A street musician who doesn't stop. A saxophone that is held shut does.
#include "game/play/Level.h"

class Level153 : public MainLevelBase {
    FIELD(SceneObject*, _head, _arm, _notes, _instrument2, kept, dozes);
    FIELD(Toucher*, _instrument);
    FIELD(SoundGroup, _saksafonSFX);

    Sound soundLoopResult;
    Tween _nod, _swing;

    void OnStart() override {
        auto* timer = object->GetOrAdd<TimerBehaviour>();
        soundLoopResult = _saksafonSFX.Start();
        Swing();
        _instrument->onPress += [this, timer] {
            _nod.Kill();
            _swing.Kill();
            Hide(_notes);
            timer->StartTimer(3, [this] {
                ReplaceWith(_instrument, _instrument2);
                ReplaceWith(kept, dozes);
                soundLoopResult.SetVolume(0);
                Win(0);
            }, true, [this](float left) { soundLoopResult.SetVolume(std::clamp(left / 3, 0.0f, 1.0f)); });
        };
        _instrument->onRelease += [this, timer] {
            if (IsOver) return;
            timer->StopTimer();
            soundLoopResult.SetVolume(1);
            Show(_notes);
            _head->turn = -7;
            _arm->turn = -35;
            Swing();
        };
    }

    void Swing() {
        _nod = TurnTo(_head, 0, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
        _swing = TurnTo(_arm, 10, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
    }
};
