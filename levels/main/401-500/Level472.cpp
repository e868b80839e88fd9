// A cat with manners, who takes fish only from a hand. It swims in a puddle, until an elephant has drunk that.
#include "game/play/Level.h"

class Level472 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(Dragger*, _mirsaDragger, _fish);
    FIELD(TriggerEmitter*, _puddle, _cat, _mirsaHand);
    FIELD(SceneObject*, _elephant, _elephantTrunk, _elephantTrunkWaterLayer, _water, _catAngry, _mirsaFish, _catFish, shower);
    FIELD(SoundGroup, _waterSFX, _popSFX, _meowingSFX, sneezeSFX, splashSFX);

    bool _isWarned = false;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level239_mirsa_idle");
        _puddle->OnEnter("Object", [this](Collider& thirsty) { Drink(thirsty.object); });
        _mirsaHand->OnEnter("Object2", [this] {
            if (_fish->isActive) Take();
            else Answer(_fish, "poke");          // as long as it swims it slips away
        });
        _mirsaDragger->onDragEnded += [this] {   // with a fish she goes on by herself, and a tap sends her, too
            // She may have waited beside the puddle until it was dry.
            if (_fish->isActive && std::abs(_fish->object->WorldAt().x - _mirsaDragger->object->WorldAt().x) < 1.2f) Take();
            else if (_fish->isActive && _mirsaDragger->WayFromHome() < 0.1f) MoveToX(_mirsaDragger, -1.1f, 0.4f);  // tapped, she fetches it
            else if (_mirsaFish->IsShown()) MoveToX(_mirsaDragger, std::max(_mirsaDragger->object->WorldAt().x, 0.7f), 0.4f);
        };
        _cat->OnEnter("Player", [this] {
            if (!_mirsaFish->IsShown() && !std::exchange(_isWarned, true)) {
                _mirsaDragger->CancelDrag(false);
                MoveToX(_mirsaDragger, _mirsaDragger->InitialPosition.x, 0.5f);
                Say(_cat, "EMPTY hands? Next time I'll scratch!");
                return;
            }
            _mirsaDragger->isActive = false;
            MoveToX(_mirsaDragger, _cat->object->WorldAt().x - 1.15f, 0.15f);  // a quick finger would lead her past
            if (_mirsaFish->IsShown()) {
                ReplaceWith(_mirsaFish, _catFish);
                _mirsa->PlayStandardAnim("level239_mirsa_petting");
                _meowingSFX.Play();
                Sneeze();
            } else {
                ReplaceWith(_cat, _catAngry);
                _mirsa->PlayStandardAnim("level239_mirsa_panicking");
                Fail(0.5f);
            }
        });
    }

    void Take() {
        _fish->isActive = false;
        ReplaceWith(_fish, _mirsaFish);
        AnswerLater(_mirsaDragger);
        _popSFX.Play();
    }

    // All that water has to go somewhere.
    Task<> Sneeze() {
        Win(3);
        co_await Seconds(0.8f);
        Say(_elephant, "Ah … ah … ATCHOO!");
        sneezeSFX.Play();
        JumpBy(_elephant, {0, 0}, 0.3f, 1, 0.4f);
        co_await Seconds(0.6f);
        Show(shower);
        splashSFX.Play();
        co_await Seconds(0.5f);
        Hide(shower);
        Say(_cat, "I ordered it DRY!");
    }

    Task<> Drink(SceneObject* thirsty) {
        ReplaceWith(thirsty, _elephant);
        TurnTo(_elephantTrunk, 18, 0.3f).SetEase(Ease::Linear).SetLoops(4, Loop::Yoyo);
        ScaleTo(_water, {0.3f, 0.3f}, 1.2f);
        _waterSFX.Play();
        co_await Seconds(1.2f);
        Hide(_elephantTrunkWaterLayer);
        Hide(_water);
        _fish->isActive = true;
        for (Thing changed : {Thing(_fish), Thing(_puddle), Thing(_elephant)}) AnswerLater(changed);
        Say(_elephant, "Burp! Is there any more?");
    }
};
