// Nobody smiles for the photo, and cheese doesn't help. "Watch the birdie" does, once there is one.
#include "game/play/Level.h"

class Level464 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa, _mirsaPhoto);
    FIELD(BrannoxAnimController*, _branox, _branoxPhoto);
    FIELD(ZaffiAnimController*, _zaffi, _zaffiPhoto);
    FIELD(DrZaradAnimController*, photographer);
    FIELD(Toucher*, _basket);
    FIELD(Dragger*, _birdFood);
    FIELD(TriggerEmitter*, _camera);
    FIELD(SceneObject*, _bird, _flash, _photo, lid, lidOff);
    FIELD(std::vector<SceneObject*>, _birdImages);
    FIELD(SoundGroup, _woodBreakSFX, _cameraSFX, _happyBirdSFX, _popSFX);

    int _birdState = 0;
    bool _hasStoodOnHead = false;
    bool _isOpen = false;                        // and let go since

    void OnStart() override {
        _mirsa->PlayStandardAnim("level153_mirsa_sad");
        _branox->PlayAnim("level231_brannox_sad");
        _zaffi->PlayAnim("level231_zaffi_sad");
        _basket->onPress += [this] { Break(); };
        _basket->Get<Swiper>()->swipeOptions[0].onSwiped += [this] {     // all of it; the bird follows
            if (_isOpen && _birdFood->isActive) Shoot();
        };
        _camera->OnEnter("Object", [this] { Shoot(); });
        _birdFood->onDragEnded += [this] {       // he knows where to hold it; and above the camera they see it, too
            Vec2 here = _birdFood->object->WorldAt();
            bool isThere = Distance(here, photographer->object->WorldAt() + Vec2{0, 1}) < 1 || Distance(here, _camera->object->WorldAt()) < 1.5f;
            if (_camera->isActive && isThere) Shoot();
        };
    }

    // Upside down every long face is a smile. The camera sees it the other way up.
    void OnFrame() override {
        if (IsOver || Input::orientation != Orientation::UpsideDown || std::exchange(_hasStoodOnHead, true)) return;
        Say(photographer, "Smiles! Oh. My camera is upside down, too.");
    }

    Task<> Break() {
        _basket->isActive = false;
        WaitUntilLetGo();
        _woodBreakSFX.Play();
        ReplaceWith(lid, lidOff);
        ShakePlace(_basket, 0.5f, {0.1f, 0.1f});
        co_await Seconds(0.3f);
        Show(_birdFood);
        _birdFood->isActive = true;              // the bird finds it anywhere
        co_await Seconds(0.2f);
        Show(_bird);
        _happyBirdSFX.Play();
        _bird->SetParent(_birdFood->object);
        JumpLocalTo(_bird, {}, 2, 1, 0.7f);
        co_await Seconds(0.75f);
        BirdEating();
        if (!_camera->isActive) co_return;         // on the photo already
        AnswerLater(_camera);
        Say(_zaffi, "Oh! A birdie!");
    }

    Task<> WaitUntilLetGo() {
        co_await Until([] { return Input::Touches().empty(); });
        _isOpen = true;
    }

    Task<> BirdEating() {
        _birdState = 1;
        while (_birdState == 1) {
            ReplaceWith(_birdImages[0], _birdImages[1]);
            co_await Seconds(0.3f);
            ReplaceWith(_birdImages[1], _birdImages[0]);
            co_await Seconds(1);
        }
    }

    Task<> Shoot() {
        _camera->isActive = false;
        _birdFood->CancelDrag(false);
        _birdFood->isActive = false;
        _birdFood->object->SetWorldAt(_camera->object->WorldAt() + Vec2{0.1f, 0.1f});
        _popSFX.Play();
        _mirsa->PlayStandardAnim("level231_mirsa_laugh");
        _branox->PlayAnim("level231_brannox_happy");
        _zaffi->PlayAnim("level147_zaffi_happy");
        photographer->PlayAnim("happy");
        Say(photographer, "Watch the birdie!");
        co_await Seconds(1);
        _cameraSFX.Play();
        Show(_flash);
        co_await Seconds(0.2f);
        Hide(_flash);
        co_await Seconds(0.5f);
        Show(_photo);
        _mirsaPhoto->PlayStandardAnim("level231_mirsa_laugh");
        _branoxPhoto->PlayAnim("level231_brannox_happy");
        _zaffiPhoto->PlayAnim("level147_zaffi_happy");
        co_await Seconds(0.05f);
        _mirsaPhoto->DisableAnimator();
        _branoxPhoto->DisableAnimator();
        _zaffiPhoto->DisableAnimator();
        Win(3.8f);
        co_await Seconds(1.4f);                  // they never come out in photos
        _popSFX.Play();
        Hide(_branoxPhoto);
        photographer->PlayAnim("shocked");
        Say(photographer, "Wait. Where's the VAMPIRE?");
    }
};
