// Two children who can't agree on a song. A match makes short work of all the notes in the air.
#include "game/play/Level.h"

class LevelD23 : public MainLevelBase {
    FIELD(TriggerEmitter*, _matchOff, _matchOn);
    FIELD(SceneObject*, _fightingKids, _happyKids);
    FIELD(SoundGroup, _noSFX, _hmmSFX, _fireSFX, _matchSFX);

    int _noteCount = 0;

    void OnCreate() override {
        _noSFX.Play();
        _matchOff->OnEnter("CustomTag1", [this] {
            _matchOn->object->SetWorldAt(_matchOff->object->WorldAt());
            ReplaceWith(_matchOff, _matchOn);
            Input::HandOver(*_matchOn->object);
            _fireSFX.Play();
        });
        _matchOn->OnEnter("CustomTag2", [this](Collider& note) { Burn(note); });
    }

    Task<> Burn(Collider& note) {
        SceneObject* burning = note.object;
        note.SetEnabled(false);
        Show(burning->Part(0));
        _matchSFX.Play();
        if (++_noteCount == 12) {
            ReplaceWith(_fightingKids, _happyKids);
            _hmmSFX.Play();
            Win(0.5f);
        }
        co_await Seconds(0.5f);
        Hide(burning);
    }
};
