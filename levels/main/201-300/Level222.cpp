// A baby that sleeps only while something shakes and hums. The car is broken, but there's a man who never stands still.
#include "game/play/Level.h"

class Level222 : public MainLevelBase {
    FIELD(TriggerEmitter*, _babySeatTE, _yotto);
    FIELD(Dragger*, _babySeat);
    FIELD(SceneObject*, _babyInSeat, _babySeatOnYotto, _mom);
    FIELD(std::vector<SceneObject*>, _babyOnYottoFaces, _momFaces);
    FIELD(SoundGroup, _popSFX, _crySFX, _sleepSFX);

    Sound crySoundLoopResult;

    void OnStart() override {
        crySoundLoopResult = _crySFX.Start();
        _babySeatTE->OnEnter("Player", [this](Collider& baby) {
            ReplaceWith(baby.object, _babyInSeat);
            AnswerLater(_babySeat);
            _popSFX.Play();
            crySoundLoopResult.SetVolume(0.8f);
        });
        _yotto->OnEnter("Object", [this](Collider& seat) {
            if (!_babyInSeat->IsShown()) return;
            auto* jogger = _yotto->Get<Dragger>();  // he may come and fetch her
            jogger->CancelDrag();
            jogger->isActive = false;
            _yotto->object->SetWorldAt(jogger->InitialPosition);
            FallAsleep(seat.object);
        });
    }

    Task<> FallAsleep(SceneObject* seat) {
        ReplaceWith(seat, _babySeatOnYotto);
        _popSFX.Play();
        Animate(this->object, 0.8f, 0, 2, [this](float volume) { crySoundLoopResult.SetVolume(volume); });
        _mom->scale = {-1, 1};
        co_await Seconds(3);
        crySoundLoopResult.Stop();
        ReplaceWith(_babyOnYottoFaces[0], _babyOnYottoFaces[1]);
        ReplaceWith(_momFaces[0], _momFaces[1]);
        _sleepSFX.Play();
        Say(_yotto, "hup … hup … hup …");
        Win(2.2f);
    }
};
