// Someone spies from the air vent. He goes by himself, once the toilet next to it works again.
#include "game/play/Level.h"

class Level381 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(BrannoxAnimController*, _brannox);
    FIELD(TriggerEmitter*, _trash, _door);
    FIELD(Dragger*, sign);
    FIELD(SceneObject*, _brannoxEyes, _doorOpen, _brannoxPos, doorway);
    FIELD(std::vector<SceneObject*>, _smellClouds);
    FIELD(SoundGroup, _tiredSFX, _trashSFX, _tikirtSFX, _doorCloseSFX, _slideSFX, busySFX);

    bool _signDone = false;
    Task<> _spying;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level278_mirsa_worried_idle");
        _turvo->PlayStandardAnim("level278_tarvo_idle");
        _spying = Spy();
        _tiredSFX.Play();
        _trash->OnEnter("Object", [this] { ThrowAway(); });
        sign->onDragEnded += [this] {
            if (_signDone || sign->WayFromHome() < 0.2f) return;
            sign->CancelDrag(false);             // gone is gone
            sign->isActive = false;
            if (Distance(sign->object->WorldAt(), _trash->object->WorldAt()) < 0.9f) return ThrowAway();
            Say(_mirsa, "Litter belongs in the bin!");
            JumpTo(sign, _trash->object->WorldAt(), 1, 1, 0.6f).OnComplete([this] { ThrowAway(); });
        };
        _door->OnEnter("Player", [this] {
            if (_signDone) Go();
            else Say(_turvo, "It says: out of order! Ooooh …");
        });
    }

    void ThrowAway() {
        if (std::exchange(_signDone, true)) return;
        ShakeScale(_trash, 0.5f, 0.01f);
        Hide(sign);
        _trashSFX.Play();
        Say(_turvo, "It works again? Out of my way!");
        WaitAndDo(1.3f, [this] { Go(); });       // nobody has to carry him
    }

    Task<> Spy() {
        for (;;) {
            co_await Seconds(2);
            ShowBrannoxEyes();
        }
    }

    // They show only while she looks the other way.
    Task<> ShowBrannoxEyes() {
        Show(_brannoxEyes);
        _mirsa->object->scale = {1, 1};
        co_await Seconds(1);
        _mirsa->object->scale = {-1, 1};
        Hide(_brannoxEyes);
    }

    Task<> Go() {
        if (!_door->isActive) co_return;             // he is in there
        _door->SetEnabled(false);
        _door->isActive = false;
        Show(_doorOpen);
        _tikirtSFX.Play();
        auto* dragger = _turvo->Get<Dragger>();
        dragger->CancelDrag(false);
        dragger->isActive = false;
        _turvo->PlayStandardAnim("level278_tarvo_walk");
        co_await MoveTo(_turvo, {1.75f, -2.4f}, 0.5f);
        Hide(_turvo);
        Hide(_doorOpen);
        _doorCloseSFX.Play();
        busySFX.Play();
        ShakePlace(doorway, 1.5f, {0.05f, 0.02f}, 14, 90, false);
        co_await Seconds(1.5);
        _spying.Cancel();
        for (auto* cloud : _smellClouds) {
            Show(cloud);
            co_await Seconds(0.5);
        }
        _mirsa->object->scale = {-1, 1};
        Show(_brannox);
        int length = _brannox->PlayAnimAndGetLength("level278_brannox_jump");
        JumpTo(_brannox, _brannoxPos->WorldAt(), 1, 1, 0.6f);
        _slideSFX.Play();
        co_await Seconds((length - 50) / 1000.0);
        _brannox->DisableAnimator();
        _mirsa->PlayStandardAnim("level7_evil_laugh");
        Say(_brannox, "Air! I need fresh AIR!");
        Win(3.6f);
        co_await Seconds(1.6f);
        Show(_doorOpen);
        Show(_turvo);
        _turvo->PlayAnim("relieved");
        _tikirtSFX.Play();
        Say(_turvo, "I wouldn't go in there.");
    }
};
