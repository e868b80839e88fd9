// Yotto crosses a river on five stones. Four lie about, the fifth still sits in the wall.
#include "game/play/Level.h"

class LevelD43 : public MainLevelBase {
    FIELD(Toucher*, _crack);
    FIELD(std::vector<TriggerEmitter*>, _rockPos);
    FIELD(SceneObject*, _crackObj, _fallenRock, _wallRock, _man, _lastPos, dry, cheering);
    FIELD(SoundGroup, crackSFX, fallSFX, stoneSFX, hopSFX);

    void OnStart() override {
        for (size_t i = 0; i < _rockPos.size(); ++i) {
            _rockPos[i]->Get<Picture>()->SetEnabled(false);
            _rockPos[i]->OnEnter("Object", [this, i](Collider& stone) { Put(stone.object, i); });
        }
        _crack->onClick += [this] { Loosen(); };
    }

    Task<> Loosen() {
        _crack->isActive = false;                // it falls only once
        Show(_crackObj);
        crackSFX.Play();
        co_await ShakePlace(_wallRock, 0.5f);
        co_await MoveTo(_wallRock, _fallenRock->WorldAt(), 1).SetEase(Ease::OutBounce);
        fallSFX.Play();
        ReplaceWith(_wallRock, _fallenRock);
    }

    Task<> Put(SceneObject* stone, size_t place) {
        Hide(stone);
        stoneSFX.Play();
        _rockPos[place]->Get<Picture>()->SetEnabled(true);
        _rockPos[place]->isActive = false;
        bool isLast = place + 1 == _rockPos.size();
        if (isLast) Win(1);
        else _rockPos[place + 1]->isActive = true;
        hopSFX.Play();
        co_await JumpTo(_man, _rockPos[place]->object->WorldAt(), 0.25f, 1, 1);
        if (!isLast) co_return;
        ScaleTo(_man, 0.4f, 0.5f);
        co_await JumpTo(_man, _lastPos->WorldAt(), 0.25f, 1, 1);
        ReplaceWith(dry, cheering);
    }
};
