// Milk rises in a pot. The stove can't be turned off, but the pot can be pulled taller.
#include "game/play/Level.h"

class Level68 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController);
    FIELD(Picture*, _milk);
    FIELD(SceneObject*, _spills);
    FIELD(Dragger*, _dragger);
    FIELD(Picture*, _pot);
    FIELD(SoundGroup, sutKabarmaSFX, sutTasmaSFX, appearSFX);

    static constexpr float RISE = 0.06f;         // a second
    static constexpr float TALL = 1.2f;

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level40_mirsa_worried");
        _dragger->onDragStarted += [this] { appearSFX.Play(); };
        _dragger->onDragEnded += [this] {
            if (!IsOver && _pot->size.y <= TALL && _pot->size.y > 0.86f) Say(_mirsaAnimController, "Taller! Taller!");
        };
        sutKabarmaSFX.Play();
        SceneObject* rim = _dragger->object;
        _dragger->Get<Pincher>()->onPinch += [this, rim, low = rim->at.y](float ratio) {
            if (ratio <= 0) return;
            _dragger->CancelDrag();
            rim->scale = {1, 1};                 // taller, not wider
            rim->at.y = std::max(rim->at.y, low + ratio);
        };
    }

    void OnFrame() override {
        if (IsOver) return;
        _pot->size.y = _dragger->object->at.y - _pot->object->at.y;
        bool isReady = _pot->size.y > TALL && !_dragger->IsDragging;  // then nobody needs to wait
        _milk->size.y += RISE * (isReady ? 12 : 1) * Time::delta;
        if (_milk->size.y <= 0.75f) return;
        if (_pot->size.y > TALL) {
            _mirsaAnimController->PlayStandardAnim("level40_mirsa_happy");
            Win(1.5f);
        } else {
            Show(_spills);
            sutTasmaSFX.Play();
            _mirsaAnimController->PlayStandardAnim("level40_mirsa_screaming");
            Say(_mirsaAnimController, "The pot wasn't tall enough!");
            Fail(1.5f);
        }
    }
};
