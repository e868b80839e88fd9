// A dog who has buried his bone too well, and a mole on holiday. He digs up a little more than the bone.
#include "game/play/Level.h"

class Level395 : public MainLevelBase {
    FIELD(TriggerEmitter*, _groundBump, _dog);
    FIELD(SceneObject*, _hole, _dogHappy, _boyCrying, _boyHappy, digger, restedMole, sock, dino, treat);
    FIELD(Dragger*, bone);
    FIELD(SoundGroup, _barkSFX, _digSFX, _loveSFX);

    void OnCreate() override {
        _barkSFX.Play();
        _groundBump->OnEnter("CustomTag1", [this](Collider& mole) {
            _digSFX.Play();
            Hide(mole.object);
            ReplaceWith(_groundBump, _hole);
            JumpBy(sock, {-3.3f, 2.15f}, 1.2f, 1, 0.9f);     // it suits the boy
            TurnBy(sock, 390, 0.9f);
            JumpBy(dino, {0, 0}, 0.5f, 1, 0.5f);
            WaitAndDo(0.6f, [this] { if (!IsOver) Say(dino, "Rrr? Who woke me?"); });
        });
        _groundBump->OnEnter("Player", [this] { Answer(_groundBump, "poke"); });     // he has tried
        bone->onDragStarted += [this] {
            if (treat->IsShown()) return;
            bone->CancelDrag(false);
            PunchTurn(dino, 10, 0.5f);
            Answer(dino, "poke");
        };
        dino->Get<TriggerEmitter>()->OnEnter("CustomTag3", [this](Collider& gift) {
            if (treat->IsShown()) return;
            treat->Get<Picture>()->Become(gift.Get<Picture>()->picture);
            Hide(gift.object);
            Show(treat);
            _loveSFX.Play();
            AnswerLater(dino);
            AnswerLater(bone);
            Say(dino, "Rrr! Swapped!");
            JumpTo(bone, {1.35f, -3.1f}, 0.5f, 1, 0.5f).OnComplete([this] { bone->UpdateAutoResetPosition(); });
        });
        _dog->OnEnter("CustomTag2", [this] {
            if (treat->IsShown()) BeHappy();
            else Answer(dino, "poke");           // he has come to fetch it himself
        });
        _dog->Get<Dragger>()->onDragEnded += [this] {  // to where the bone was a moment ago
            if (treat->IsShown() && Distance(_dog->object->WorldAt(), dino->WorldAt()) < 1.6f) BeHappy();
        };
        bone->onDragEnded += [this] {            // the boy passes it on
            if (treat->IsShown() && Distance(bone->object->WorldAt(), _boyCrying->WorldAt() + Vec2{0, 0.9f}) < 1.1f) BeHappy();
        };
    }

    void BeHappy() {
        if (IsOver) return;
        Hide(bone);
        ReplaceWith(_dog, _dogHappy);
        ReplaceWith(_boyCrying, _boyHappy);
        ReplaceWith(digger, restedMole);
        _loveSFX.Play();
        JumpBy(dino, {-0.2f, 0}, 0.5f, 4, 2);
        WaitAndDo(0.4f, [this] { Say(_boyHappy, "Can we keep him, too?"); });
        Win(2.2f);
    }
};
