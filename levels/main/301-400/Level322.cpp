// A man who can't pay, and a very thick pocket.
#include "game/play/Level.h"

class Level322 : public MainLevelBase {
    FIELD(SceneObject*, _walletNotes, moth, miser);
    FIELD(Swiper*, _pocket);
    FIELD(Toucher*, _wallet, knock);
    FIELD(ShakeDetector*, pigeon);
    FIELD(CharacterAnimController*, poorMan, waiter);
    FIELD(SoundGroup, _slideSFX, _moneySFX);

    bool _isTilted = false;
    int _knocks = 0;
    bool _isOut = false, _isWanted = false;
    Vec2 _finger;
    float _shaken = 0;                           // how far a finger has pulled him about

    void OnCreate() override {
        _pocket->onSwiped += [this] { PullOut(); };
        knock->onClick += [this] {               // whoever insists gets it, too
            if (!_pocket->isActive) return Answer(miser, "poke");  // it is empty now
            ++_knocks < 3 ? Answer(_pocket, "poke") : void(PullOut());
        };
        pigeon->onShake += [this](auto&&...) { PullOut(); };
        // Whoever pulls at its edge has found it, too.
        _wallet->isActive = true;
        _wallet->onPress += [this] {
            if (_pocket->isActive) PullOut();
            else _isWanted = true;               // tapped while it falls, it opens when it lies there
        };
        _wallet->onRelease += [this] { if (_isOut) Open(); };  // tapped, or taken towards the cook
        for (Toucher* taken : {knock, _wallet}) taken->onRelease += [this] { _isWanted |= Input::At().x < -0.7f; };  // all the way to him, or to his bill
    }

    void OnFrame() override {
        bool isTilted = Input::IsTilted();
        if (!std::exchange(_isTilted, isTilted) && isTilted) PullOut();
        if (!Input::IsDown()) return;
        const Touch& touch = Input::Touches()[0];
        if (touch.phase == TouchPhase::Moved && touch.startedAt.x > -0.6f) _shaken += Distance(touch.at, _finger);
        _finger = touch.at;
        if (_shaken > 5) {
            _shaken = 0;
            PullOut();
        }
        if (_isOut && Distance(_finger, _wallet->object->WorldAt()) < 0.7f) Open();  // the cook, or his bill, comes to it
    }

    Task<> PullOut() {
        if (_isOut) Open();                      // shaken once more
        if (!std::exchange(_pocket->isActive, false)) co_return;
        _slideSFX.Play();
        co_await MoveLocalTo(_wallet, {-1, -0.5f}, 1);
        _wallet->object->Get<Picture>()->order = 6;
        co_await MoveLocalTo(_wallet, {-1, -2}, 0.5f);
        _isOut = true;
        if (_isWanted) co_return Open();
        co_await Seconds(4);                      // time to see it
        if (!IsOver) SneakHome();
    }

    // It is a well-trained wallet.
    Task<> SneakHome() {
        Say(poorMan, "Good wallet! Come home!");
        co_await JumpLocalTo(_wallet, {-0.5f, -1.2f}, 0.3f, 3, 1.3f);
        if (IsOver) co_return;
        _isOut = false;
        _wallet->object->Get<Picture>()->order = 3;
        co_await MoveLocalTo(_wallet, {0.05f, 0.3f}, 0.5f);
        _pocket->isActive = true;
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
        Win(4);
        LetOut();
    }

    // It has lived in there since the last time he paid.
    Task<> LetOut() {
        co_await Seconds(1.2f);
        moth->SetWorldAt(_walletNotes->WorldAt());
        Show(moth);
        Say(moth, "Daylight! After nine years!");
        co_await MoveAlong(moth, {{-1.2f, -0.8f}, {-0.9f, 0.2f}, {-1.3f, -0.6f}}, 1.4f);
        Say(waiter, "At last, somebody pays!");
    }
};
