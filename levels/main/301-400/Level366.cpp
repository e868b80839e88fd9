// He wants to be cool. Ice is only cold; the sun in his face brings out the sunglasses.
#include "game/play/Level.h"

class Level366 : public MainLevelBase {
    FIELD(YottoAnimController*, _yotto);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(Toucher*, _curtainClosed);
    FIELD(SceneObject*, _curtainOpen, snores);
    FIELD(Rotator*, _light);
    FIELD(SoundGroup, _ghostSFX, _sunSFX, _coolSFX);

    void OnStart() override {
        _yotto->PlayAnim("level266_yitto_idle");
        _turvo->PlayStandardAnim("level266_tarvo_idle");
        _curtainClosed->onPress += [this] {
            _ghostSFX.Play();
            ReplaceWith(_curtainClosed, _curtainOpen);
            Show(_light);
            Say(_yotto, "Ouch, my eyes! Turn it away!");
        };
    }

    void OnFrame() override {
        if (IsOver || _light->Angle >= -52) return;
        _light->isActive = false;
        TurnTo(_light, -66, 0.3f);
        TurvoPuttingGlasses();
        Win(2.5f);
    }

    Task<> TurvoPuttingGlasses() {
        _sunSFX.Play();
        Hide(snores);
        for (auto* clip : {"level266_tarvo_gets_disturbed", "level266_tarvo_putting_glasses"}) {
            int length = _turvo->PlayAnimAndGetLength(clip);
            co_await Seconds((length - 50) / 1000.0);
        }
        _coolSFX.Play();
        FadeTreeTo(_light, 0, 0.5f);
        _turvo->PlayStandardAnim("level266_tarvo_glasses_on");
        Say(_turvo, "Yeah.");
    }
};
