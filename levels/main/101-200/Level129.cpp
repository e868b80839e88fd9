// A screen that looks through everything. Mum hides something behind her back.
#include "game/play/Level.h"

class Level129 : public MainLevelBase {
    FIELD(TriggerEmitter*, _momXray);
    FIELD(Dragger*, _xray);
    FIELD(SoundGroup, xRayLoopSFX, findSFX);

    Sound xrayLoopSound;

    void OnStart() override {
        _xray->onDragStarted += [this] {
            WaitAndDo(0.2f, [this] {
                xrayLoopSound.Stop();
                if (_xray->IsDragging) xrayLoopSound = xRayLoopSFX.Start();
            });
        };
        _xray->onDragEnded += [this] { xrayLoopSound.FadeOut(0.3f); };
        _momXray->OnEnter("CustomTag1", [this] {
            _xray->isActive = false;
            _xray->CancelDrag();
            MoveTo(_xray, _momXray->object->WorldAt(), 0.3f);
            Win(0.5f);
            xrayLoopSound.Stop();
            findSFX.Play();
        });
    }
};
