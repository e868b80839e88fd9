// A pumpkin gets a face and a light, and the guests find the house.
#include "game/play/Level.h"

class Level163 : public MainLevelBase {
    FIELD(TriggerEmitter*, _pumpkin);
    FIELD(Dragger*, _sword, _candle);
    FIELD(std::vector<SceneObject*>, _pumpkinFaces, _kids, _kidPositions, _manFaces, lost, found);
    FIELD(SoundGroup, _swordSFX, _fireSFX, _runSFX);

    void OnStart() override {
        _pumpkin->OnEnter("CustomTag1", [this] { Carve(); });
        _pumpkin->OnEnter("CustomTag2", [this] {
            if (_pumpkinFaces[0]->IsShown() && _candle->isActive) Light();
        });
    }

    Task<> Carve() {
        _pumpkin->isActive = _sword->isActive = false;
        _swordSFX.Play();
        DoHit(_sword, 0.5f);
        co_await Seconds(0.5f);
        Show(_pumpkinFaces[0]);
        Hide(_sword);
        AnswerLater(_pumpkin);
        _pumpkin->isActive = true;
    }

    Task<> Light() {
        _candle->isActive = false;
        _fireSFX.Play();
        co_await Seconds(0.3f);
        Show(_pumpkinFaces[1]);
        _candle->ResetPosition();
        co_await Seconds(0.5f);
        for (size_t kid = 0; kid < _kids.size(); ++kid) MoveTo(_kids[kid], _kidPositions[kid]->WorldAt(), 1);
        ReplaceWith(_manFaces[0], _manFaces[1]);
        for (size_t kid = 0; kid < lost.size(); ++kid) ReplaceWith(lost[kid], found[kid]);
        Win(4.4f);
        co_await Seconds(1.1f);
        Say(_manFaces[1], "Come in! There's pumpkin soup!");
        co_await Seconds(1.2f);
        Say(_pumpkin, "Soup?!");
        co_await Seconds(0.5f);
        _runSFX.Play();
        JumpBy(_pumpkin, {-5, 0}, 0.6f, 5, 1.6f);
    }
};
