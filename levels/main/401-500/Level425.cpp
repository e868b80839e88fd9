// A boy without a trampoline, and a man with a very bouncy belly. Only the table is in the way.
#include "game/play/Level.h"

class Level425 : public MainLevelBase {
    FIELD(ZaffiAnimController*, _zaffiAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(TriggerEmitter*, _table);
    FIELD(SceneObject*, _tableBroken, _hammerTable, _turvoLastPos, _zaffiLastPos, _turvo, _zaffi);
    FIELD(SoundGroup, _tiredSFX, _breakSFX, _bonkSFX, _boingSFX);

    void OnStart() override {
        _tiredSFX.Play();
        _zaffiAnimController->PlayAnim("level198_zaffi_sad");
        _table->OnEnter("Object", [this](Collider& hammer) { Break(hammer.object); });
    }

    Task<> Break(SceneObject* hammer) {
        ReplaceWith(hammer, _hammerTable, false);
        co_await Seconds(1.05f);
        _breakSFX.Play();
        ReplaceWith(_table, _tableBroken, false);
        _turvoAnimController->PlayStandardAnim("level198_tarvo_falls");
        co_await Seconds(0.3f);
        _bonkSFX.Play(0.5f);
        JumpTo(_turvo, _turvoLastPos->WorldAt(), 0.2f, 1, 1);
        Hide(_hammerTable);
        co_await Seconds(1.2f);
        _zaffi->SetWorldAt(_zaffiLastPos->WorldAt());
        _turvoAnimController->PlayStandardAnim("level198_tarvo_lying");
        _zaffiAnimController->PlayAnim("level198_zaffi_jump");
        JumpBy(_zaffi, {0, 0}, 1.3f, 1, 1).SetLoops(3, Loop::Restart);
        for (float delay : {0.25f, 1.25f, 2.25f}) _boingSFX.Play(delay);
        Say(_turvoAnimController, "Hee hee! Higher!");
        Win(2);
    }
};
