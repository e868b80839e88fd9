// A street musician who doesn't stop. A saxophone that is held shut does.
#include "game/play/Level.h"

class Level153 : public MainLevelBase {
    FIELD(SceneObject*, _head, _arm, _notes, _instrument2, kept, dozes, horn, face, player, musicianShadow);
    FIELD(Toucher*, _instrument);
    FIELD(SoundGroup, _saksafonSFX, _tootSFX, _flySFX);

    Sound soundLoopResult;
    Tween _nod, _swing;
    bool _hasPillow = false, _hadPillow = false, _isShut = false;

    void OnStart() override {
        soundLoopResult = _saksafonSFX.Start();
        Swing();
        auto* bell = _instrument->Get<TriggerEmitter>();  // a pillow that is kept on it is as good as a finger
        bell->OnEnter("CustomTag1", [this] { _hasPillow = _hadPillow = true; });
        bell->OnExit("CustomTag1", [this] { _hasPillow = false; });
        _instrument->onRelease += [this] {       // nobody takes it away from him
            if (!IsOver && !_instrument->Get<Collider>()->Contains(Input::At())) Answer(_instrument, "pillow");
        };
    }

    // Whatever the finger has brought along, or left there.
    bool HasFinger() const {
        return std::ranges::any_of(Input::Touches(), [this](auto& touch) {
            return touch.phase != TouchPhase::Ended && _instrument->Get<Collider>()->Contains(touch.at);
        });
    }

    void OnFrame() override {
        bool isShut = _hasPillow || HasFinger();
        if (std::exchange(_isShut, isShut) == isShut) return;
        if (isShut) HoldShut();
        else LetOut();
    }

    void HoldShut() {
        if (IsOver) return;
        _nod.Kill();
        _swing.Kill();
        Hide(_notes);
        _tootSFX.Play();
        Say(_head, "Mmmpf?!");
        object->GetOrAdd<TimerBehaviour>()->StartTimer(3, [this] {
            ReplaceWith(_instrument, _instrument2);
            ReplaceWith(kept, dozes);
            Win(3);
            _flySFX.Play();
            _instrument2->SetParent(player);     // so much air has to go somewhere: up
            Hide(musicianShadow);
            MoveBy(player, {0.4f, 8}, 3).SetEase(Ease::InSine);
            ShakeTurn(player, 3, 8, 4, false);
        }, true, [this](float left) { Swell(1 - std::clamp(left / 3, 0.0f, 1.0f)); });
    }

    void LetOut() {
        if (IsOver) return;
        object->GetOrAdd<TimerBehaviour>()->StopTimer();
        constexpr float SWOLLEN = 1.08f;         // who has held it for a while hears what is missing
        if (std::exchange(_hadPillow, false) || horn->scale.x > SWOLLEN) Answer(_instrument, "pillow");
        Swell(0);
        Show(_notes);
        _head->turn = -7;
        _arm->turn = -35;
        Swing();
    }

    // The music that can't get out, from 0 to 1, stays in the horn and in his cheeks.
    void Swell(float music) {
        soundLoopResult.SetVolume(1 - music);
        horn->scale = Vec2{1, 1} * (1 + 0.35f * music);
        face->scale = Vec2{1, 1} * (1 + 0.15f * music);
    }

    void Swing() {
        _nod = TurnTo(_head, 0, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
        _swing = TurnTo(_arm, 10, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
    }
};
