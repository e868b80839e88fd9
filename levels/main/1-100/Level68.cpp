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

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level40_mirsa_worried");
        _dragger->onDragStarted += [this] { appearSFX.Play(); };
        sutKabarmaSFX.Play();
    }

    void OnFrame() override {
        if (IsOver) return;
        _pot->size.y = _dragger->object->at.y - _pot->object->at.y;
        _milk->size.y += RISE * Time::delta;
        if (_milk->size.y <= 0.75f) return;
        if (_pot->size.y > 1.2f) {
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
