// A man who can't pay, and a very thick pocket.
#include "game/play/Level.h"

class Level322 : public MainLevelBase {
    FIELD(SceneObject*, _walletNotes, moth);
    FIELD(Swiper*, _pocket);
    FIELD(Toucher*, _wallet);
    FIELD(ShakeDetector*, pigeon);
    FIELD(CharacterAnimController*, poorMan, waiter);
    FIELD(SoundGroup, _slideSFX, _moneySFX);

    bool _isOut = false, _isWanted = false;

    void OnCreate() override {
        _pocket->onSwiped += [this] { PullOut(); };
        pigeon->onShake += [this](auto&&...) { PullOut(); };
        // Whoever pulls at its edge has found it, too.
        _wallet->isActive = true;
        _wallet->onPress += [this] {
            if (_pocket->isActive) PullOut();
            else _isWanted = true;               // tapped while it falls, it opens when it lies there
        };
        _wallet->onRelease += [this] { if (_isOut) Open(); };  // tapped, or taken towards the cook
    }

    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown) PullOut();
    }

    Task<> PullOut() {
        if (!std::exchange(_pocket->isActive, false)) co_return;
        _slideSFX.Play();
        co_await MoveLocalTo(_wallet, {-1, -0.5f}, 1);
        _wallet->object->Get<Picture>()->order = 6;
        co_await MoveLocalTo(_wallet, {-1, -2}, 0.5f);
        _isOut = true;
        if (_isWanted) Open();
    }

    void Open() {
        if (IsOver) return;
        _walletNotes->SetWorldAt(_wallet->object->WorldAt());
        Hide(_wallet);
        Show(_walletNotes);
        _moneySFX.Play();
        poorMan->PlayAnim("surprised");
        waiter->PlayAnim("cheering");
        Say(poorMan, "Oh! How did THAT get there?");
        Win(2.8f);
        LetOut();
    }

    // It has lived in there since the last time he paid.
    Task<> LetOut() {
        co_await Seconds(1.2f);
        moth->SetWorldAt(_walletNotes->WorldAt());
        Show(moth);
        Say(moth, "Daylight! After nine years!");
        MoveAlong(moth, {{-1.2f, -0.8f}, {-0.9f, 0.6f}, {-1.7f, 0.5f}}, 1.4f);
    }
};
