// An invisible man leaves footprints as soon as there is flour on the floor.
#include "game/play/Level.h"

class Level169 : public MainLevelBase {
    FIELD(TriggerEmitter*, _flourOnFloor);
    FIELD(Shape*, _flourOnFloorSR);
    FIELD(std::vector<SceneObject*>, _flours);
    FIELD(std::vector<Drawable*>, _footsteps);
    FIELD(SoundGroup, _sprinkleSFX, _footStepSFX);

    float _timePassed = 0;
    bool _footStepsAnimating = false;

    void OnStart() override {
        _flourOnFloor->OnEnter("CustomTag1", [this] {
            ReplaceWith(_flours[0], _flours[1]);
            _sprinkleSFX.Play();
        });
        _flourOnFloor->OnExit("CustomTag1", [this] { ReplaceWith(_flours[1], _flours[0]); });
        _flourOnFloor->OnStay("CustomTag1", [this] {
            _timePassed += 1.5f * Time::STEP;
            _flourOnFloorSR->color = Color{1, 1, 1, std::min(_timePassed / 3, 1.0f)};
            if (_timePassed >= 3 && !std::exchange(_footStepsAnimating, true)) Walk();
        });
    }

    Task<> Walk() {
        Win(4);
        for (Drawable* step : _footsteps) {
            FadeTo(step, 1, 0.5f);
            _footStepSFX.Play();
            co_await Seconds(0.5f);
        }
    }
};
