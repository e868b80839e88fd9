// A mirror between a lady and her reflection. When it moves, the reflection moves twice as far.
#include "game/play/Level.h"

class Level195 : public MainLevelBase {
    FIELD(Dragger*, _line);
    FIELD(SceneObject*, _faceR, _linePos, _kiss);
    FIELD(TriggerEmitter*, _faceL);
    FIELD(SoundGroup, _popSFX);

    Vec2 faceRStartPos;

    void OnStart() override {
        faceRStartPos = _faceR->WorldAt();
        _faceL->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            _line->isActive = false;
            _line->CancelDrag();
            _line->object->SetWorldAt(_linePos->WorldAt());
            Show(_kiss);
            _popSFX.Play();
            Say(_line, "Yuck! And who cleans me?");
            Win(1.6f);
        });
    }

    void OnAfterFrame() override { _faceR->SetWorldAt(faceRStartPos + _line->object->WorldAt() * 2); }
};
