// A climbing race against somebody who is faster, unless his rope is greasy.
#include "game/play/Level.h"

class Level284 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(KessaAnimController*, _kessaAnimController);
    FIELD(CharacterAnimController*, _rivalAnimator);
    FIELD(SceneObject*, _rival, _ropeSouce, prize);
    FIELD(TriggerEmitter*, _rope);
    FIELD(Toucher*, _button);
    FIELD(SoundGroup, _smearSFX, _airSFX, _slideSFX);

    void OnStart() override {
        _turvoAnimController->PlayStandardAnim("level202_tarvo_eating");
        _kessaAnimController->PlayAnim("level190_kessa_idle");
        _rivalAnimator->PlayAnim("level202_rival_idle");
        _rope->OnEnter("Object", [this](Collider& butter) {
            if (_ropeSouce->IsShown()) return;
            butter.Get<Dragger>()->CancelDrag();
            butter.Get<Dragger>()->ResetPosition();
            Show(_ropeSouce);
            _smearSFX.Play();
        });
        _rope->OnStay("Player", [this] {         // smeared before the race, or right under his hands
            if (IsOver || !_ropeSouce->IsShown() || std::exchange(_hasSlipped, true)) return;
            Tweens::Kill(_rival);
            _rivalAnimator->PlayAnim("level202_rival_falls");
            _slideSFX.Play();
            MoveBy(_rival, {-0.05f, -1.5f}, 3).SetEase(Ease::Linear);
        });
        _button->onPress += [this] { Race(); };
    }

    bool _hasSlipped = false;

    Task<> Race() {
        _button->isActive = false;
        _kessaAnimController->PlayAnim("level202_kessa_climbing");
        _rivalAnimator->PlayAnim("level202_rival_climbing");
        _airSFX.Play();
        MoveBy(_rival, {0.1f, 2.5f}, 3).SetEase(Ease::Linear).OnComplete([this] {
            _rivalAnimator->PlayAnim("cheering");
            JumpTo(prize, _rival->WorldAt() + Vec2{-0.4f, 0}, 0.3f, 1, 0.4f);
            Say(_rival, "Mine!");
            Fail(0.8f);
        });
        co_await MoveBy(_kessaAnimController, {0.1f, 2.5f}, 5).SetEase(Ease::Linear);
        if (IsOver) co_return;
        _kessaAnimController->PlayAnim("level202_kessa_happy");
        JumpTo(prize, _kessaAnimController->object->WorldAt() + Vec2{0.5f, 0.6f}, 0.3f, 1, 0.4f);
        Say(_kessaAnimController, "Mine! … All right, half for you.");
        Win(1.4f);
    }
};
