// Mister Smith has a new suit, and everybody else has water. Five dangers, one after the other.
#include "game/play/Level.h"

class LevelD34 : public MainLevelBase {
    FIELD(SceneObject*, _smith1, _smith2, _smith3, _m1, _m2, _ninja, _runningNinja, _trashNinja, _car, _hit1, _hit2);
    FIELD(SceneObject*, _m1Dead, _lid, _explosion, _bazookaUmbrella, _carTarget, _bullet, _bullet2, _bullet3);
    FIELD(SceneObject*, _bulletTarget, _bulletTarget2, _bulletTarget3, _ninjaTarget, _jumpTarget, girlBeaten, soaked);
    FIELD(TriggerEmitter*, _smithTrigger, _ninjaTrigger, _carTrigger, _bazookaTrigger);
    FIELD(Swiper*, _smithSwiper);
    FIELD(Toucher*, smithToucher);
    FIELD(SoundGroup, hornSFX, splashSFX, clangSFX, slipSFX, jumpSFX, umbrellaSFX);

    static constexpr float HEAD_START = 2;       // to read the question, and to see who is there

    bool _protected = false, _canShoot = true, _first = false, _sec = false, _jumped = false, _isShot = false;
    float _timer = -HEAD_START;
    Tween _t1, _t2;

    void OnStart() override {
        _smithTrigger->onTriggerEnter2D += [this](Collider& other) { ReachSmith(other); };
        _ninjaTrigger->onTriggerEnter2D += [this](Collider& other) { ReachNinja(other); };
        _carTrigger->OnEnter("Object3", [this] { RollAway(); });
        _carTrigger->OnEnter("CustomTag7", [this] {
            _t2.Kill();
            Show(_hit2);
            GetWet();
        });
        _smithSwiper->swipeOptions[0].onSwiped += [this] { Jump(); };
        smithToucher->onClick += [this] { Jump(); };
        _bazookaTrigger->OnEnter("CustomTag8", [this](Collider& umbrella) {
            if (_isShot) return;
            ReplaceWith(umbrella.object, _bazookaUmbrella);
            ReplaceWith(_m2, girlBeaten);
            _canShoot = false;
            umbrellaSFX.Play();
            Answer(_smith3, "_bazookaUmbrella");
            Win(1.8f);
        });
    }

    void OnFrame() override {
        if (IsOver) return;
        _timer += Time::delta;
        if (_timer > 3 && !std::exchange(_first, true)) Squirt();
        if (_timer < 6 || std::exchange(_sec, true)) return;
        _t1 = MoveTo(_ninja, _ninjaTarget->WorldAt(), 6).SetEase(Ease::InQuad);
        if (_smith3->IsShown()) Answer(_smith3, "_ninja");
    }

    // As often as he likes; who jumps too early comes down in time for another one.
    void Jump() {
        if (IsOver || std::exchange(_jumped, true)) return;
        jumpSFX.Play();
        JumpTo(_smith3, _jumpTarget->WorldAt(), 3, 1, 2).OnComplete([this] { _jumped = false; });
    }

    void GetWet() {
        splashSFX.Play();
        for (SceneObject* suit : {_smith1, _smith2, _smith3}) {
            if (!suit->IsShown()) continue;
            soaked->SetWorldAt(suit->WorldAt());
            ReplaceWith(suit, soaked);
        }
        Answer(soaked, "_bullet");
        Fail(1.5f);
    }

    Task<> Squirt() {
        Show(_bullet);
        co_await MoveTo(_bullet, _bulletTarget->WorldAt(), 1);
        if (!_protected) {
            GetWet();
            co_return;
        }
        clangSFX.Play();
        ReplaceWith(_bullet, _bullet2);          // it bounces off the lid
        co_await MoveTo(_bullet2, _bulletTarget2->WorldAt(), 1).SetEase(Ease::Linear);
        splashSFX.Play();
        Hide(_bullet2);
        ReplaceWith(_m1, _m1Dead);
        ReplaceWith(_smith2, _smith3);
        Show(_lid);
    }

    void ReachSmith(Collider& other) {
        if (other.HasTag("Object")) {
            Hide(other.object);
            Slip();
        } else if (other.HasTag("CustomTag1")) {
            Hide(other.object);
            _protected = true;
            clangSFX.Play();
            ReplaceWith(_smith1, _smith2);
        } else if (other.HasTag("CustomTag2") || other.HasTag("CustomTag7")) {
            Show(_hit1);
        }
    }

    Task<> Slip() {
        _smithTrigger->isActive = false;
        slipSFX.Play();
        Answer(_smith1, "banana");
        co_await TurnTo(_smith1, -70, 0.5f);
        co_await Seconds(0.5f);
        co_await TurnTo(_smith1, 0, 0.3f);       // one banana isn't the end of him
        _smithTrigger->isActive = true;
    }

    Task<> ReachNinja(Collider& other) {
        // The lid, or a banana that sends him into the bin. Both may lie in wait for him.
        if ((other.HasTag("Object2") || other.HasTag("Object")) && _runningNinja->IsShown()) {
            Hide(other.object);
            clangSFX.Play();
            _t1.Kill();
            ReplaceWith(_runningNinja, _trashNinja);
            _smithSwiper->isActive = smithToucher->isActive = true;
            co_await Seconds(2);
            Answer(_smith3, "_car");
            hornSFX.Play();
            _t2 = MoveToX(_car, _carTarget->WorldAt().x, 3).SetEase(Ease::Linear);
        } else if (other.HasTag("CustomTag7")) {
            GetWet();
        }
    }

    Task<> RollAway() {
        clangSFX.Play();
        TurnBy(_trashNinja, 360, 1).SetEase(Ease::Linear).SetLoops(FOREVER);
        MoveTo(_trashNinja, {10, 10}, 1);
        Show(_m2);
        co_await Seconds(4);
        if (!_canShoot) co_return;
        _isShot = true;
        Show(_bullet3);
        co_await MoveTo(_bullet3, _bulletTarget3->WorldAt(), 2).SetEase(Ease::Linear);
        ReplaceWith(_bullet3, _explosion);
        GetWet();
    }
};
