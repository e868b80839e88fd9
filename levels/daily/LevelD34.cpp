// Mister Smith has a new suit, and everybody else has water. Four of them come one after the other, and whoever gets him tries again.
#include "game/play/Level.h"

class LevelD34 : public MainLevelBase {
    FIELD(SceneObject*, _smith1, _smith2, _smith3, _m1, _m2, _ninja, _runningNinja, _trashNinja, _car, _hit1, _hit2);
    FIELD(Toucher*, bin);
    FIELD(SceneObject*, _m1Dead, _lid, _explosion, _bazookaUmbrella, _carTarget, _bullet, _bullet2, _bullet3);
    FIELD(SceneObject*, _bulletTarget, _bulletTarget2, _bulletTarget3, _ninjaTarget, _jumpTarget, girlBeaten, soaked, shelter, wetShelter, rainCloud);
    FIELD(TriggerEmitter*, _smithTrigger, _ninjaTrigger, _carTrigger, _bazookaTrigger);
    FIELD(Swiper*, _smithSwiper);
    FIELD(Toucher*, smithToucher);
    FIELD(Dragger*, umbrella, banana, lid1);
    FIELD(SoundGroup, hornSFX, splashSFX, clangSFX, slipSFX, jumpSFX, umbrellaSFX);

    static constexpr float HEAD_START = 2;       // to read the question, and to see who is there

    static constexpr int SUITS = 4;

    bool _protected = false, _canShoot = true, _first = false, _sec = false, _jumped = false, _isShot = false, _isWet = false;
    int _spoiled = 0;
    float _timer = -HEAD_START;
    Vec2 _ninjaStart, _carStart;
    Tween _t1, _t2;

    void OnStart() override {
        SnapConfigs hands;                       // the lid is tapped, and then he who needs it
        hands.triggerEmitter = _smithTrigger;
        lid1->GetOrAdd<Snapper>()->snapConfigs = {hands};
        _ninjaStart = _ninja->at;
        _carStart = _car->at;
        _smithTrigger->onTriggerEnter2D += [this](Collider& other) { ReachSmith(other); };
        _ninjaTrigger->onTriggerEnter2D += [this](Collider& other) { ReachNinja(other); };
        _carTrigger->OnEnter("Object3", [this] { RollAway(); });
        _carTrigger->OnEnter("CustomTag7", [this] {
            if (_isWet) return;
            for (SceneObject* shield : {_lid, umbrella->object})
                if (Distance(shield->WorldAt(), _smith3->WorldAt() + Vec2{0, 1}) < 1.2f && shield->IsShown()) return clangSFX.Play();
            if (shelter->IsShown()) return clangSFX.Play();
            _t2.Kill();
            ShowAgain(_hit2);
            GetWet([this] { Drive(); });
        });
        _smithSwiper->swipeOptions[0].onSwiped += [this] { Jump(); };
        smithToucher->onClick += [this] { Jump(); };
        _bazookaTrigger->OnEnter("CustomTag8", [this](Collider& umbrella) {
            if (_isShot || shelter->IsShown()) return;
            ReplaceWith(umbrella.object, _bazookaUmbrella);
            _canShoot = false;
            umbrellaSFX.Play();
            BeatGirl();
        });
        for (Dragger* trap : {banana, _lid->Get<Dragger>()}) trap->onDragEnded += [this, trap] { LieInWait(trap); };
        lid1->onDragEnded += [this] {            // right in front of the pistol is meant for him, too
            Vec2 at = lid1->object->WorldAt();
            if (_smith1->IsShown() && Distance(at, lid1->InitialPosition) > 0.5f && Distance(at, _bullet->WorldAt()) < 0.8f) TakeLid(lid1->object);
        };
        bin->onRelease += [this] {               // pulled over the ninja, or in his way
            Vec2 at = Input::At(), ninja = _runningNinja->WorldAt() + Vec2{0, 0.7f};
            bool isInHisWay = at.x > ninja.x && at.x < _smith3->WorldAt().x - 0.6f && std::abs(at.y - ninja.y) < 1;
            if (!_runningNinja->IsShown() || (!isInHisWay && Distance(at, ninja) > 1)) return;
            Hide(bin);
            TrapNinja();
            if (isInHisWay) MoveToX(_ninja, at.x, 0.3f);
        };
        umbrella->onDragEnded += [this] {
            Vec2 at = umbrella->object->WorldAt(), away = at - (_smith3->WorldAt() + Vec2{0, 1.2f});
            bool isForCar = _trashNinja->IsShown() && !_m2->IsShown();
            bool isForNinja = _runningNinja->IsShown() && Distance(at, _runningNinja->WorldAt() + Vec2{0, 0.7f}) < 1;
            bool isTapped = umbrella->WayFromHome() < 0.2f && (isForCar || _m2->IsShown());  // it opens when it gets tight
            float right = _m2->IsShown() ? 0.9f : 1.8f;  // pistol and car splash from there, so beside him will do
            if (IsOver || (!isForNinja && !isTapped && (away.x < -1.3f || away.x > right || away.y < -1.6f || away.y > 2.2f))) return;
            if (isForCar) OpenUmbrella();
            else if (_m2->IsShown()) Shelter();
            else for (SceneObject* smith : {_smith1, _smith2, _smith3}) if (smith->IsShown()) Answer(smith, "umbrella");
        };
    }

    void OnFrame() override {
        if (IsOver) return;
        _timer += Time::delta;
        if (_timer > 3 && !std::exchange(_first, true)) Squirt();
        if (_timer < 6 || !_m1Dead->IsShown() || std::exchange(_sec, true)) return;
        _t1 = MoveTo(_ninja, _ninjaTarget->WorldAt(), 6).SetEase(Ease::InQuad);
        if (_smith3->IsShown()) Answer(_smith3, "_ninja");
    }

    // What he holds, or has at his feet, is for the ninja: it goes between the two. And so is what hangs above the way there.
    void LieInWait(Dragger* trap) {
        Vec2 smith = _smith1->WorldAt(), at = trap->object->WorldAt();
        if (_smith1->IsShown() || !_runningNinja->IsShown() || at.x > smith.x + 1) return;
        MoveTo(trap, {std::min(at.x, smith.x - 0.95f), smith.y + (trap == banana ? 0.15f : 0.8f)}, 0.2f);
        if (_smith3->IsShown()) Say(_smith3, "Ha! Let him come!");
    }

    // As often as he likes; who jumps too early comes down in time for another one.
    void Jump() {
        if (IsOver || _isWet || _smith2->IsShown() || std::exchange(_jumped, true)) return;
        jumpSFX.Play();
        if (_smith1->IsShown()) {                // over the water pistol, for once
            JumpBy(_smith1, {}, 1.6f, 1, 1.2f).OnComplete([this] { _jumped = false; });
            return;
        }
        if (_runningNinja->IsShown()) {
            if (_smith3->WorldAt().x - _ninja->WorldAt().x < 2) TrapNinja();  // who runs on into the bin
            JumpBy(_smith3, {}, 1.6f, 1, 0.9f).OnComplete([this] { _jumped = false; });
            return;
        }
        JumpTo(_smith3, _jumpTarget->WorldAt(), 3, 1, 2).OnComplete([this] { _jumped = false; });
    }

    static void ShowAgain(SceneObject* splash) {
        Hide(splash);
        Show(splash);
    }

    // He has brought some more suits. Who got him has another go.
    Task<> GetWet(std::function<void()> again) {
        _isWet = true;
        splashSFX.Play();
        SceneObject* dry = _smith3->IsShown() ? _smith3 : _smith1;
        soaked->SetWorldAt(dry->WorldAt());
        ReplaceWith(dry, soaked);
        Answer(soaked, "_bullet");
        if (++_spoiled == SUITS) {
            Fail(1.5f);
            co_return;
        }
        co_await Seconds(2);
        again();
        ReplaceWith(soaked, dry);
        _isWet = false;
    }

    Task<> Squirt() {
        Vec2 muzzle = _bullet->at;
        Show(_bullet);
        co_await MoveTo(_bullet, _bulletTarget->WorldAt(), 1);
        if (!_protected) {
            Hide(_bullet);
            _bullet->at = muzzle;
            auto again = [this] { WaitAndDo(2, [this] { Squirt(); }); };
            if (_jumped) again();
            else GetWet(again);
            co_return;
        }
        clangSFX.Play();
        ReplaceWith(_bullet, _bullet2);          // it bounces off the lid
        co_await MoveTo(_bullet2, _bulletTarget2->WorldAt(), 1).SetEase(Ease::Linear);
        splashSFX.Play();
        Hide(_bullet2);
        ReplaceWith(_m1, _m1Dead);
        ReplaceWith(_smith2, _smith3);
        smithToucher->isActive = true;
        Show(_lid);
    }

    void ReachSmith(Collider& other) {
        if (other.HasTag("CustomTag1")) TakeLid(other.object);
        if (_isWet) return;
        if (other.HasTag("Object") && _smith1->IsShown()) {
            Hide(other.object);
            Slip();
        } else if (!_smith3->IsShown() && (other.HasTag("CustomTag2") || other.HasTag("CustomTag7"))) {
            ShowAgain(_hit1);
        }
    }

    // Who is dripping changes first. The lid waits at his side.
    Task<> TakeLid(SceneObject* lid) {
        if (std::exchange(_protected, true)) co_return;
        lid->Get<Dragger>()->CancelDrag();
        lid->Get<Dragger>()->isActive = false;
        AnswerLater(bin);
        clangSFX.Play();
        co_await Until([this] { return !_isWet; });
        Hide(lid);
        ReplaceWith(_smith1, _smith2);
    }

    Task<> Slip() {
        slipSFX.Play();
        Answer(_smith1, "banana");
        co_await TurnTo(_smith1, -70, 0.5f);
        co_await Seconds(0.5f);
        co_await TurnTo(_smith1, 0, 0.3f);       // one banana isn't the end of him
    }

    void ReachNinja(Collider& other) {
        // The lid, or a banana that sends him into the bin. Both may lie in wait for him.
        if ((other.HasTag("Object2") || other.HasTag("Object")) && _runningNinja->IsShown()) {
            Hide(other.object);
            TrapNinja();
        } else if (other.HasTag("CustomTag7") && _runningNinja->IsShown() && !_isWet) {
            GetWet([this] {
                if (!_runningNinja->IsShown()) return;
                _ninja->at = _ninjaStart;
                _t1 = MoveTo(_ninja, _ninjaTarget->WorldAt(), 5).SetEase(Ease::InQuad);
            });
        }
    }

    Task<> TrapNinja() {
        clangSFX.Play();
        _t1.Kill();
        ReplaceWith(_runningNinja, _trashNinja);
        co_await Seconds(2);
        Answer(_smith3, "_car");
        Drive();
    }

    void Drive() {
        _car->at = _carStart;
        hornSFX.Play();
        _t2 = MoveToX(_car, _carTarget->WorldAt().x, 3).SetEase(Ease::Linear);
    }

    void RollAway() {
        clangSFX.Play();
        TurnBy(_trashNinja, 360, 1).SetEase(Ease::Linear).SetLoops(FOREVER);
        MoveTo(_trashNinja, {10, 10}, 1);
        Show(_m2);
        Shoot();
    }

    Task<> Shoot() {
        co_await Seconds(4);
        if (!_canShoot) co_return;
        co_await Fire();
        if (shelter->IsShown()) BeatGirl();
        else GetWet([this] { Shoot(); });
    }

    Task<> Fire() {
        Vec2 muzzle = _bullet3->at;
        _isShot = true;
        Show(_bullet3);
        co_await MoveTo(_bullet3, _bulletTarget3->WorldAt(), 1.5f).SetEase(Ease::Linear);
        Hide(_bullet3);
        ShowAgain(_explosion);
        _bullet3->at = muzzle;
        _isShot = false;
    }

    void OpenUmbrella() {
        umbrella->CancelDrag();
        ReplaceWith(umbrella, shelter);
        Show(wetShelter);                        // who is dripping may hold it, too, and keeps it for the next suit
        umbrellaSFX.Play();
    }

    // What an umbrella is for. It all splashes back.
    Task<> Shelter() {
        OpenUmbrella();
        if (_isShot) co_return;
        _canShoot = false;
        co_await Until([this] { return !_isWet; });
        co_await Seconds(0.5f);
        co_await Fire();
        BeatGirl();
    }

    void BeatGirl() {
        ReplaceWith(_m2, girlBeaten);
        Answer(_smith3, "_bazookaUmbrella");
        Win(4.4f);
        Rain();
    }

    // It doesn't mean him.
    Task<> Rain() {
        co_await Seconds(1);
        Show(rainCloud);
        co_await MoveToX(rainCloud, girlBeaten->WorldAt().x, 1.6f).SetEase(Ease::OutQuad);
        splashSFX.Play();
        girlBeaten->GetInParts<CharacterAnimController>()[0]->PlayAnim("wet");
        Say(girlBeaten, "That's not fair!");
    }
};
