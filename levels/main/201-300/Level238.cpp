// A mole on its way home, across the lanes of two lawn mowers. They stop at whatever stands in front of them.
#include "game/play/Level.h"

class Level238 : public MainLevelBase {
    FIELD(Toucher*, _prisoner);
    FIELD(TriggerEmitter*, _prisonerTrigger, cop1, cop2);
    FIELD(Picture*, tunnel);
    FIELD(SceneObject*, cop1Target, cop2Target);
    FIELD(SoundGroup, _digSFX);
    FIELD(float, tunnelSpeed) = 0.6f;
    FIELD(float, manSpeed) = 0.6f;
    FIELD(float, cop1Speed) = 1;
    FIELD(float, cop2Speed) = 3;

    Tween t1, t2;
    Sound digLoopSoundResult;

    void OnStart() override {
        t1 = Patrol(cop1, cop1Target, cop1Speed);
        t2 = Patrol(cop2, cop2Target, cop2Speed);
        for (auto [cop, tween] : {std::pair{cop1, &t1}, {cop2, &t2}}) {
            cop->OnEnter("CustomTag1", [tween] { tween->Pause(); });
            cop->OnExit("CustomTag1", [this, tween] {
                if (!IsOver) tween->Play();
            });
            cop->OnEnter("CustomTag2", [this] {
                if (IsOver) return;
                t1.Kill();
                t2.Kill();
                digLoopSoundResult.Stop();
                Say(_prisoner, "Ouch! My roof!");
                Fail(0);
            });
        }
        _prisoner->onPress += [this] { digLoopSoundResult = _digSFX.Start(); };
        _prisoner->onRelease += [this] { digLoopSoundResult.Stop(); };
        _prisonerTrigger->OnEnter("CustomTag3", [this] {
            digLoopSoundResult.Stop();
            Win(0);
        });
    }

    static Tween Patrol(TriggerEmitter* cop, SceneObject* target, float speed) {
        return MoveTo(cop, target->WorldAt(), speed).SetSpeedBased().SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo);
    }

    void OnFrame() override {
        if (IsOver || !_prisoner->IsPressing) return;
        tunnel->SetSize(tunnel->Size() + Vec2{Time::delta * tunnelSpeed, 0});
        _prisoner->object->at.x -= Time::delta * manSpeed;
    }
};
