// Two children who can't agree on a song. All the notes are still in the air, and a vacuum cleaner takes everything.
#include "game/play/Level.h"

class LevelD23 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cleanerOff, _cleanerOn);
    FIELD(std::vector<Toucher*>, notes);
    FIELD(SceneObject*, _fightingKids, _happyKids, humming, earworm, outlet);
    FIELD(Line*, cable);
    FIELD(SoundGroup, _noSFX, _laughSFX, _startSFX, _suckSFX);

    int _noteCount = 0;
    Vec2 _pluggedAt;

    void OnCreate() override {
        _noSFX.Play();
        _cleanerOff->OnEnter("CustomTag1", [this] { PlugIn(); });
        _cleanerOff->Get<Dragger>()->onDrag += [this] {  // it may go on to the notes in one go
            if (Distance(_cleanerOff->object->WorldAt(), outlet->WorldAt()) < 0.95f) PlugIn();
        };
        _cleanerOff->OnEnter("CustomTag2", [this] { Answer(_cleanerOff->object, "notes"); });
        _cleanerOn->OnEnter("CustomTag2", [this](Collider& note) { Swallow(note); });
        _cleanerOn->Get<Dragger>()->onDragEnded += [this] { SetDown(); };
        for (Toucher* note : notes) note->onRelease += [this, note] {    // or the note is pulled to it
            if (_cleanerOn->object->IsShown() && Input::IsAt(_cleanerOn, 0.8f)) Swallow(*note->Get<Collider>());
        };
    }

    void PlugIn() {
        if (!_cleanerOff->object->IsShown()) return;
        _cleanerOn->object->SetWorldAt(_cleanerOff->object->WorldAt());
        ReplaceWith(_cleanerOff, _cleanerOn);
        _pluggedAt = _cleanerOn->object->WorldAt();
        Input::HandOver(*_cleanerOn->object);
        _startSFX.Play();
        if (!_cleanerOn->Get<Dragger>()->IsDragging) SetDown();
    }

    // Let go as soon as it has its power, it has not been moved, and would hang in front of the socket.
    void SetDown() {
        Vec2 at = _cleanerOn->object->WorldAt();
        if (_noteCount == 0 && Distance(at, outlet->WorldAt()) < 1)  // the children only complain of the noise
            WaitAndDo(0.8f, [this] { if (_noteCount == 0) Answer(_cleanerOn, "poke"); });
        if (Distance(at, _pluggedAt) < 0.15f) MoveToY(_cleanerOn, -2.2f, 0.3f).SetEase(Ease::InQuad);
    }

    void OnFrame() override {                    // the cable hangs between the two
        if (!_cleanerOn->object->IsShown()) return;
        Vec2 plug = outlet->WorldAt(), end = _cleanerOn->object->WorldAt() + Vec2{-0.45f, 0};
        cable->line = {plug, (plug + end) / 2 + Vec2{0, -0.35f}, end};
        Show(cable);
    }

    Task<> Swallow(Collider& note) {
        SceneObject* flying = note.object;
        note.SetEnabled(false);
        _suckSFX.Play();
        if (++_noteCount == 12) Finish();
        flying->SetParent(_cleanerOn->object);
        MoveLocalTo(flying, {0.3f, -0.2f}, 0.25f);
        co_await ScaleTo(flying, 0, 0.25f);
        Hide(flying);
    }

    // Now somebody else has the song in his head.
    Task<> Finish() {
        ReplaceWith(_fightingKids, _happyKids);
        _laughSFX.Play();
        Win(2.6f);
        auto* held = _cleanerOn->Get<Dragger>();
        held->CancelDrag();
        held->isActive = false;
        co_await Seconds(0.3f);
        co_await MoveTo(_cleanerOn, {0.05f, -3}, 0.5f).SetEase(Ease::InQuad);
        Show(earworm);
        Answer(humming, "earmuffs");
    }
};
