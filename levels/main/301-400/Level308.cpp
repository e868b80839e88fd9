// A dog who barks at a steak, not at the girl who carries it. There is something that dogs love even more.
#include "game/play/Level.h"

class Level308 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Dragger*, _stickDragger);
    FIELD(TriggerEmitter*, _mirsa);
    FIELD(SceneObject*, _mirsaSteak, _flyAway);
    FIELD(std::vector<SceneObject*>, _dogBark, _dogMouthPiece, _dogs);
    FIELD(SoundGroup, _panicSFX, _barkSFX, _woodSFX, _smearSFX, _eatSFX);

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level112_mirsa_scared");
        _barkSFX.Play();
        _stickDragger->onDragStarted += [this] { _woodSFX.Play(); };
        _mirsa->OnEnter("Object", [this](Collider& stick) { Throw(stick.object); });
        _mirsa->OnEnter("Object2", [this] { Meet(); });
    }

    void Throw(SceneObject* stick) {
        Hide(_mirsaSteak);
        Hide(stick);
        Show(_flyAway);
        JumpBy(_flyAway, {6, 0.5f}, 2, 1, 1.2f);
        TurnBy(_flyAway, -720, 1.2f);
        AnswerLater(_mirsa);
        Say(_mirsa, "Fetch!");
        _mirsaAnimController->PlayStandardAnim("level112_mirsa_happy");
        JumpBy(_mirsaAnimController, {}, 0.35f, 1, 0.5f);
        ReplaceWith(_dogs[0], _dogs[1]);
        _smearSFX.Play();
    }

    void Meet() {
        auto* dragger = _mirsa->Get<Dragger>();
        dragger->isActive = false;
        dragger->CancelDrag();
        if (_mirsaSteak->IsShown()) {
            ReplaceWith(_dogBark[0], _dogMouthPiece[0]);
            Hide(_mirsaSteak);
            _mirsaAnimController->PlayStandardAnim("level112_mirsa_arm_caught");
            _panicSFX.Play();
            Say(_mirsa, "He never even looked at me!");
            Fail(0.8f);
            return;
        }
        ReplaceWith(_dogBark[1], _dogMouthPiece[1]);
        _mirsaAnimController->PlayStandardAnim("level112_mirsa_laughing");
        _eatSFX.Play();
        Win(0.5f);
    }
};
