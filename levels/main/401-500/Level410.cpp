// A museum full of painted cats. One of them wags her tail, and she knows where nobody looks for a cat: in a picture of one.
#include "game/play/Level.h"

class Level410 : public MainLevelBase {
    FIELD(Toucher*, _rightCat);
    FIELD(Swiper*, _swiper);
    FIELD(SceneObject*, _rightCatParent, wag, crown, neighbour, pedestal);
    FIELD(CharacterAnimController*, guard);
    FIELD(SoundGroup, _meowSFX);

    bool _isHiding = false;

    void OnCreate() override {
        _swiper->swipeOptions[0].onSwiped += [this] { LookBehind(); };
        _swiper->GetOrAdd<ShakeDetector>()->onShake += [this] {  // it hangs a bit loose
            if (_swiper->isActive) LookBehind();
        };
        _rightCat->onPress += [this] { _isHiding ? Pose() : void(Flee()); };
        neighbour->Get<Toucher>()->onPress += [this] {           // beside her, in the same frame
            if (_isHiding) Pose();
        };
    }

    void LookBehind() {
        Uncover().OnComplete([this] {
            _meowSFX.Play();
            Hide(wag);
            _rightCat->object->SetParent(_rightCatParent);
            Look();
        });
    }

    Tween Uncover() {
        _swiper->isActive = false;
        return MoveToX(_swiper, -5, 1);
    }

    Task<> Flee() {
        _isHiding = true;
        Hide(wag);
        if (_swiper->isActive) Uncover();        // who has seen her paws needn't look behind it
        _rightCat->isActive = false;
        guard->PlayAnim("suspicious");
        _meowSFX.Play();
        ScaleTo(_rightCat, 0.5f, 0.6f);
        co_await JumpTo(_rightCat, neighbour->WorldAt() + Vec2{0.2f, -0.1f}, 0.8f, 1, 0.6f);
        Say(neighbour, "Hey! This is MY picture!");
        ShakeTurn(neighbour, 12, 5, 8, false);   // they push each other
        guard->PlayAnim("sleeping");
        _rightCat->isActive = true;
        co_await Seconds(12);
        Pose();                                  // two cats in one frame, that can't go well
    }

    void Pose() {
        if (IsOver || !_rightCat->isActive) return;
        _rightCat->isActive = false;
        ScaleTo(_rightCat, 1, 0.6f);
        JumpTo(_rightCat, pedestal->WorldAt() + Vec2{0, 1.4f}, 0.8f, 1, 0.6f);
        Show(crown);                             // as in her portrait
        Say(_rightCat, "All right! I'm art.");
        Win(3.4f);
        WaitAndDo(1.6f, [this] {
            guard->PlayAnim("surprised");
            Say(guard, "Oh! Your Majesty!");
        });
    }

    Task<> Look() {
        if (_isHiding) co_return;
        guard->PlayAnim("suspicious");
        Say(guard, "Huh? … Ah. A statue.");
        co_await Seconds(2.2f);
        if (!IsOver && !_isHiding) guard->PlayAnim("sleeping");
    }
};
