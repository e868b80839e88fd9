// A mouse that only comes for hot cheese.
#include "game/play/Level.h"

class Level406 : public MainLevelBase {
    FIELD(TriggerEmitter*, _flame);
    FIELD(SceneObject*, _catMouth, _mouse, steam, full, wool, den);
    FIELD(Toucher*, _ovenBtn);
    FIELD(Dragger*, _can);
    FIELD(SoundGroup, _meowSFX, _fireSFX, _slideSFX);

    float curBurnDur = 0, maxBurnDur = 2;
    bool triggerStaying = false, mouseAppeared = false;

    void OnStart() override {
        _meowSFX.Play();
        _ovenBtn->onClick += [this] {
            _ovenBtn->isActive = false;
            _ovenBtn->Get<Collider>()->SetEnabled(false);
            Show(_flame);
            _fireSFX.Play();
        };
        _flame->onTriggerStay2D += [this](Collider& other) {
            if (other.object == _can->object) triggerStaying = true;
        };
        _flame->onTriggerEnter2D += [this](Collider& other) {
            if (other.object == wool) Say(wool, "I'm flammable!");
        };
        _flame->onTriggerExit2D += [this](Collider& other) {
            if (other.object != _can->object) return;
            triggerStaying = false;
            curBurnDur = 0;
        };
    }

    void OnFrame() override {
        if (IsOver || !triggerStaying || mouseAppeared) return;
        curBurnDur += Time::delta;
        if (curBurnDur > 0.4f && !steam->IsShown()) {
            Show(steam);
            for (SceneObject* who : {den, _can->object}) AnswerLater(who);
        }
        if (curBurnDur >= maxBurnDur) Come();
    }

    Task<> Come() {
        mouseAppeared = true;
        Show(_mouse);
        _slideSFX.Play();
        Say(_mouse, "Mmmh! Fondue!");
        co_await MoveTo(_mouse, _catMouth->WorldAt(), 1);
        Hide(_mouse);
        ReplaceWith(_catMouth, full, false);
        Win(0.5f);
    }
};
