// A man who can't pay, and a very thick pocket.
#include "game/play/Level.h"

class Level322 : public MainLevelBase {
    FIELD(SceneObject*, _walletNotes);
    FIELD(Swiper*, _pocket);
    FIELD(Toucher*, _wallet);
    FIELD(SoundGroup, _slideSFX, _moneySFX);

    void OnCreate() override {
        _pocket->onSwiped += [this] {
            _pocket->isActive = false;
            PullOut();
        };
        _wallet->onClick += [this] {
            _walletNotes->SetWorldAt(_wallet->object->WorldAt());
            Hide(_wallet);
            Show(_walletNotes);
            _moneySFX.Play();
            Win(0);
        };
    }

    Task<> PullOut() {
        _slideSFX.Play();
        co_await MoveLocalTo(_wallet, {-1, -0.5f}, 1);
        _wallet->object->Get<Picture>()->order = 6;
        co_await MoveLocalTo(_wallet, {-1, -2}, 0.5f);
        _wallet->isActive = true;
    }
};
