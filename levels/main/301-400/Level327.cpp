// An egg, a torch and two mirrors that click round in eighths. Only once they lead the light to the egg does it pay to switch on.
#include "game/play/Level.h"

class Level327 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _lights);
    FIELD(Toucher*, _mirror1, _mirror2, _flashLight);
    FIELD(SceneObject*, _heat, _lightOn, _sad);
    FIELD(Line*, strayLight);                // where the light goes when the mirrors are wrong
    FIELD(SoundGroup, _popSFX, _switchSFX, _bounceSFX);

    int mirror1State = 0, mirror2State = 2;
    bool wasTried = false;

    void OnCreate() override {
        _mirror1->onClick += [this] { Click(_mirror1, mirror1State); };
        _mirror2->onClick += [this] { Click(_mirror2, mirror2State); };
        _flashLight->onClick += [this] {
            _switchSFX.Play();
            Show(_lightOn);
            if (!std::exchange(wasTried, true) && mirror1State == 0 && mirror2State == 2) {
                Try();
                return;
            }
            if (mirror1State % 4 != 3 || mirror2State % 4 != 1) {
                ShowStrayLight();
                Say(_sad, "Missed me! Brrr!");
                Fail(0);
                return;
            }
            _mirror1->isActive = _mirror2->isActive = _flashLight->isActive = false;
            Shine();
        };
    }

    void Click(Toucher* mirror, int& state) {
        state = (state + 1) % 8;
        mirror->object->turn = 45 * float(state);
        _popSFX.Play();
    }

    // Whoever switches it on before anything else only wants to see where the light goes.
    Task<> Try() {
        _flashLight->isActive = false;
        ShowStrayLight();
        Say(_sad, "Brrr! Over here!");
        co_await Seconds(1.5f);
        Hide(strayLight);
        Hide(_lightOn);
        _flashLight->isActive = true;
    }

    Task<> Shine() {
        for (SceneObject* light : _lights) {
            _bounceSFX.Play();
            ScaleToX(light, 0.8f, 1);
            co_await Seconds(1);
        }
        ReplaceWith(_sad, _heat);
        Win(0);
    }

    void ShowStrayLight() {
        constexpr float FAR = 8;
        Vec2 from = _lights[0]->WorldAt(), first = _lights[1]->WorldAt(), second = _lights[2]->WorldAt();
        strayLight->line = {from, first};
        int way = (2 * mirror1State + 8) % 8;            // in eighths: 0 is right, 2 up
        if (way == 6) {
            strayLight->line.push_back(second);
            first = second;
            way = (2 * mirror2State - way + 16) % 8;
        }
        float angle = float(way) * PI / 4;
        strayLight->line.push_back(first + Vec2{std::cos(angle), std::sin(angle)} * FAR);
        Show(strayLight);
    }
};
