// A hen sits on an egg that a cook needs. Only a loud bang gets her up.
#include "game/play/Level.h"

class Level277 : public MainLevelBase {
    FIELD(TriggerEmitter*, _baloon, _egg);
    FIELD(SceneObject*, _chickSitting, _chickStanding, _omelete, _boom, nest, startled);
    FIELD(CharacterAnimController*, chef);
    FIELD(SoundGroup, _chickSFX, _baloonSFX, _crackSFX);

    void OnCreate() override {
        _baloon->OnEnter("CustomTag1", [this] { Pop(); });
        _egg->OnEnter("CustomTag2", [this](Collider& pan) {
            Hide(pan.object);
            ReplaceWith(_egg, _omelete);
            _crackSFX.Play();
            chef->PlayAnim("cheering");
            TakeHat();
        });
    }

    // Who lost a nest needs another one.
    Task<> TakeHat() {
        Win(2.2f);
        co_await Seconds(0.6f);
        Tweens::Kill(startled);
        co_await JumpTo(startled, {-1.9f, 0.35f}, 0.8f, 1, 0.9f);
        chef->PlayAnim("shocked");
        Say(startled, "Cluck! Occupied!");
    }

    Task<> Pop() {
        _baloon->isActive = false;
        ReplaceWith(_baloon, _boom);
        _baloonSFX.Play();
        ReplaceWith(_chickSitting, _chickStanding);
        AnswerLater(nest);
        Say(chef, "Ooh! An egg!");
        co_await Seconds(0.5f);
        _chickSFX.Play();
        co_await Seconds(0.5f);
        Hide(_boom);
    }
};
