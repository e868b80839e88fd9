// A boy without a trampoline, and a man who bounces by himself, from forty bubbles a glass. Only the table is in the way.
#include "game/play/Level.h"

class Level425 : public MainLevelBase {
    FIELD(ZaffiAnimController*, _zaffiAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(TriggerEmitter*, _table);
    FIELD(Dragger*, hammer);
    FIELD(SceneObject*, _tableBroken, _hammerTable, _turvoLastPos, _zaffiLastPos, _turvo, _zaffi, _lampPos, _lamp);
    FIELD(SoundGroup, _tiredSFX, _breakSFX, _bonkSFX, _boingSFX, _hicSFX);

    Task<> _hiccups;

    void OnStart() override {
        _tiredSFX.Play();
        _zaffiAnimController->PlayAnim("level198_zaffi_sad");
        _hiccups = Hiccup();
        _table->Get<Swiper>()->onSwiped += [this] {
            if (_table->object->IsShown()) Say(_table, "I'm screwed to the floor. Break me, if you can!");
        };
        _zaffiAnimController->Get<Swiper>()->onSwiped += [this] {
            if (_table->object->IsShown()) Say(_turvoAnimController, "I'd make a good trampoline! Hic! But the table is in my way.");
        };
        _table->OnEnter("Object", [this](Collider&) { Break(); });
        hammer->onDragEnded += [this] {          // it falls, or was raised for the next blow
            Vec2 above = hammer->object->WorldAt() - _table->object->WorldAt();
            if (std::abs(above.x) < 0.8f && above.y > 0 && above.y < 2.8f) Break();
        };
    }

    Task<> Hiccup() {
        while (true) {
            co_await Seconds(2.2f);
            _hicSFX.Play();
            co_await JumpBy(_turvo, {0, 0}, 0.3f, 1, 0.35f);
            _bonkSFX.Play();
            ShakePlace(_table, 0.3f, {0.03f, 0.05f});
        }
    }

    Task<> Break() {
        if (!hammer->object->IsShown()) co_return;
        _hiccups.Cancel();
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
        Say(_turvoAnimController, "Hee hee! Hic! Higher!");
        for (float height : {0.6f, 1.1f}) {
            _boingSFX.Play();
            co_await JumpBy(_zaffi, {0, 0}, height, 1, 0.9f);
        }
        _boingSFX.Play();
        co_await MoveTo(_zaffi, _lampPos->WorldAt(), 0.4f).SetEase(Ease::OutQuad);
        ShakeTurn(_lamp, 1.5f, 8);
        _zaffiAnimController->PlayAnim("hanging");
        Say(_zaffiAnimController, "I've got the lamp! … And now?");
        Win(4.2f);
        co_await Seconds(1.4f);                  // and now the lamp gives way
        _breakSFX.Play();
        Tweens::Kill(_lamp);
        _lamp->Get<Picture>()->order = 9;        // a hat
        MoveToY(_lamp, _zaffiLastPos->WorldAt().y + 1.35f, 0.35f).SetEase(Ease::InQuad);
        co_await MoveTo(_zaffi, _zaffiLastPos->WorldAt(), 0.35f).SetEase(Ease::InQuad);
        _bonkSFX.Play();
        ShakePlace(_turvo, 0.4f, {0.05f, 0.05f});
        _zaffiAnimController->PlayAnim("level198_zaffi_sad");
        Say(_turvoAnimController, "Ow! … Oh. My hiccups are GONE!");
    }
};
