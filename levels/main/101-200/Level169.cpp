// An invisible man leaves footprints as soon as there is flour on the floor.
#include "game/play/Level.h"

class Level169 : public MainLevelBase {
    FIELD(TriggerEmitter*, _flourOnFloor);
    FIELD(Picture*, _flourOnFloorSR);
    FIELD(std::vector<SceneObject*>, _flours);
    FIELD(std::vector<Drawable*>, _footsteps);
    FIELD(Dragger*, glasses, bag);
    FIELD(SceneObject*, cupboard, sneeze);
    FIELD(CharacterAnimController*, detective);
    FIELD(SoundGroup, _sprinkleSFX, _footStepSFX);

    static constexpr float ENOUGH = 2.4f;
    float _timePassed = 0;
    Vec2 _last;                                  // where the bag was
    bool _footStepsAnimating = false;

    void OnStart() override {
        _flourOnFloor->OnEnter("CustomTag1", [this] {
            ReplaceWith(_flours[0], _flours[1]);
            _sprinkleSFX.Play();
        });
        _flourOnFloor->OnExit("CustomTag1", [this] { ReplaceWith(_flours[1], _flours[0]); });
        _flourOnFloor->OnStay("CustomTag1", [this] {
            Vec2 at = _flours[0]->WorldAt();
            _timePassed += 1.5f * Time::STEP + 0.25f * std::min(Distance(at, std::exchange(_last, at)), 1.0f);  // a sweep spreads it
            Spread();
        });
        bag->onDragEnded += [this] {             // let go over the floor, it spills the rest
            if (_footStepsAnimating) return;
            if (bag->WayFromHome() < 0.1f) {     // tapped, it puffs
                Answer(bag, "poke");
                return Lose(0.8f);
            }
            Vec2 at = bag->object->WorldAt();
            if (!_flours[1]->IsShown()) {        // what is poured out in the air, or over the cupboard, falls to the floor
                if (at.x < (at.y < 0 ? -1.15f : -0.8f) || at.y > 0.4f) return;  // it hit the detective, or the glasses
                _sprinkleSFX.Play();
            }
            _timePassed = ENOUGH;
            Spread();
        };
        bag->object->GetOrAdd<ShakeDetector>()->onShake += [this] { Lose(1.5f * Time::delta); };
    }

    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown) Lose(1.5f * Time::delta);
    }

    void Lose(float some) {
        if (_timePassed == 0) _sprinkleSFX.Play();
        _timePassed += some;
        Spread();
    }

    void Spread() {
        _flourOnFloorSR->color = Color{1, 1, 1, std::min(_timePassed / ENOUGH, 1.0f)};
        if (_timePassed >= ENOUGH && !std::exchange(_footStepsAnimating, true)) Walk();
    }

    Task<> Walk() {
        Win(5);
        glasses->CancelDrag();                   // he takes them along
        bag->CancelDrag();                       // the rest goes back on its shelf
        glasses->isActive = bag->isActive = false;
        MoveTo(bag, bag->InitialPosition, 0.6f);
        Say(glasses, "My glasses! At last!");
        for (Drawable* step : _footsteps) {
            if (step != _footsteps[0]) MoveTo(glasses, step->object->WorldAt() + Vec2{0, 1.7f}, 0.5f);
            FadeTo(step, 1, 0.5f);
            _footStepSFX.Play();
            co_await Seconds(0.5f);
        }
        ShakePlace(cupboard, 0.5f);
        Show(sneeze);
        ScaleTo(sneeze, 0.3f, 0.4f).From().SetEase(Ease::OutBack);
        detective->PlayAnim("shocked");
        Say(cupboard, "A… a… ACHOO!");
    }
};
