// A torn ball dress, and the best weaver of the house, who has to be shaken out of bed.
#include "game/play/Level.h"

class Level341 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(Toucher*, _web);
    FIELD(ShakeDetector*, phone);
    FIELD(Dragger*, _spider);
    FIELD(TriggerEmitter*, _dress);
    FIELD(std::vector<SceneObject*>, _dressSpiders, _dressHoles);
    FIELD(SceneObject*, _dressSpiderNet, snoring);
    FIELD(SoundGroup, _shakeSFX, _plopSFX, _happySFX);

    int _cnt = 0;
    bool _isShaking = false, _isTappedAgain = false, _isTakenAsleep = false, _hasWork = false;

    void OnStart() override {
        _pelva->PlayAnim("level246_pelva_terrified");
        for (Toucher* bed : {_web, _spider->Get<Toucher>()}) bed->onPress += [this] {
            _isTakenAsleep = !_spider->isActive;
            if (!_isTakenAsleep) return;
            _isShaking ? void(_isTappedAgain = true) : void(Shake());
        };
        for (Toucher* bed : {_web, _spider->Get<Toucher>()}) bed->onRelease += [this, bed] {
            if (!_isTakenAsleep && bed != _web) return;
            if (Input::At().x > _dress->object->WorldAt().x + 1.3f) {
                if (!_isTakenAsleep) Answer(_spider, "poke");    // she hangs in front of it now
                return;
            }
            _hasWork = true;                     // pulled to her asleep, or by the web
            if (_spider->isActive) GoToWork();   // and awake on the way
        };
        _dress->GetOrAdd<Toucher>()->onRelease += [this] {
            bool isAtBed = Input::IsAt(_web, 1);
            if (_spider->isActive && _dress->isActive) return GoToWork();   // that's the work she asked for
            if (!isAtBed || _isShaking) return;
            _hasWork = true;
            Shake();
        };
        phone->onShake += [this] { if (!_isShaking) Shake(); };
        _dress->OnEnter("Object", [this](Collider& spider) { Mend(spider.object); });
        _spider->onDragEnded += [this] {         // onto her head is near enough
            if (_dress->isActive && Distance(_spider->object->WorldAt(), _pelva->object->WorldAt() + Vec2{0, 2.6f}) < 1.5f) Mend(_spider->object);
        };
    }

    Task<> Shake() {
        _isShaking = true;
        ++_cnt;
        ShakePlace(_web, 0.5f, {0.1f, 0.1f});
        _shakeSFX.Play();
        if (_cnt == 1) Say(_spider, "Mmh … five more minutes.");
        co_await Seconds(0.5f);
        if (_cnt == 2) {
            Hide(snoring);
            _spider->Get<Picture>()->order = 17;  // now the finger means her, not the web
            co_await MoveBy(_spider, {-0.6f, -0.6f}, 0.5f);
            _spider->isActive = true;
            _spider->UpdateAutoResetPosition();
            if (_hasWork) GoToWork();
            else Say(_spider, "Fine, I'm up. Is there any work?");
        }
        _isShaking = false;
        if (std::exchange(_isTappedAgain, false) && _cnt == 1) Shake();
    }

    void GoToWork() { MoveTo(_spider, _dress->object->WorldAt(), 0.7f); }

    Task<> Mend(SceneObject* spider) {
        _dress->isActive = false;
        ReplaceWith(spider, _dressSpiders[0]);
        _plopSFX.Play();
        for (size_t i = 1; i < _dressSpiders.size(); ++i) {
            co_await Seconds(1);
            ReplaceWith(_dressSpiders[i - 1], _dressSpiders[i]);
            Hide(_dressHoles[i - 1]);
            _plopSFX.Play();
        }
        co_await Seconds(1);
        Hide(_dressHoles.back());
        Hide(_dressSpiderNet);
        _plopSFX.Play();
        _pelva->PlayAnim("level221_pelva_happy");
        _happySFX.Play();
        MoveTo(_dressSpiders.back(), {0.35f, 0.35f}, 0.8f);   // she is proud, and a pretty hair clip
        Win(3);
        co_await Seconds(0.8f);
        Say(_dressSpiders.back(), "That's eight dances, please!");
    }
};
