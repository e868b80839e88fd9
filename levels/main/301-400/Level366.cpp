// He wants to be cool. Ice is only cold; the sun in his face brings out the sunglasses.
#include "game/play/Level.h"

class Level366 : public MainLevelBase {
    FIELD(YottoAnimController*, _yotto);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(Toucher*, _curtainClosed);
    FIELD(SceneObject*, _curtainOpen, snores, poster, shades);
    FIELD(Rotator*, _light);
    FIELD(SoundGroup, _ghostSFX, _sunSFX, _coolSFX);

    bool _wasOnPoster = false;

    void OnStart() override {
        _yotto->PlayAnim("level266_yitto_idle");
        _turvo->PlayStandardAnim("level266_tarvo_idle");
        _curtainClosed->onPress += [this] {
            _ghostSFX.Play();
            ReplaceWith(_curtainClosed, _curtainOpen);
            Show(_light);
            Say(_yotto, "Ouch, my eyes! Turn it away!");
        };
        _light->onRotate += [this](float) { Aim(); };
    }

    // The light goes where the finger is, wherever it was taken.
    void Aim() {
        Vec2 toFinger = Input::At() - _light->object->WorldAt();
        if (Length(toFinger) < 0.4f) return;
        _light->Angle = std::clamp(AngleOf(toFinger), _light->minAngle, _light->maxAngle);
        _light->object->turn = _light->Angle;
        bool isOnPoster = _light->Angle > 3;
        if (isOnPoster && !std::exchange(_wasOnPoster, isOnPoster)) {
            PunchPlace(shades, {0, 0.15f}, 0.6f, 3);
            Say(poster, "I'm cool already. Shine on HIM!");
        }
        _wasOnPoster = isOnPoster;
    }

    void OnFrame() override {
        if (IsOver || _light->Angle >= -52) return;
        _light->isActive = false;
        TurnTo(_light, -66, 0.3f);
        TurvoPuttingGlasses();
        Win(4.8f);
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
        co_await Seconds(1);
        shades->Get<Picture>()->order = 8;       // so it's catching
        TurnBy(shades, 360, 0.7f);
        ScaleTo(shades, 1.65f, 0.7f);
        co_await JumpTo(shades, _yotto->object->WorldAt() + Vec2{-0.02f, 1.7f}, 0.5f, 1, 0.7f);
        _coolSFX.Play();
        Say(_yotto, "Yeah.");
    }
};
