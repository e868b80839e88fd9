// A man hangs on a balloon, a bird comes with a sharp beak, and below stands a cactus. Three clouds make a soft bed.
#include "game/play/Level.h"

class LevelD21 : public MainLevelBase {
    FIELD(SceneObject*, cactus, savedMan, fallingMan, fallingManEffect, boomEffect, parachuteObject, balloon, hearts);
    FIELD(TweenAnimation*, ManParent, birdParent);
    FIELD(Snapper*, cloud1Snapper, cloud2Snapper);
    FIELD(TriggerEmitter*, cloud3TE);
    FIELD(Toucher*, balloonToucher, hanging, pecker);
    FIELD(SoundGroup, _baloonSFX, _suckSFX, _softFallSFX, _bodyFallSFX, _screamSFX);

    bool _cloud1Snapped = false, _cloud2Snapped = false;

    void OnCreate() override {
        cloud1Snapper->onSnapped += [this](TriggerEmitter*) { _cloud1Snapped = true; Puff(cloud1Snapper); };
        cloud2Snapper->onSnapped += [this](TriggerEmitter*) { _cloud2Snapped = true; Puff(cloud2Snapper); };
        cloud3TE->OnEnter("CustomTag1", [this] { Land(); });
    }

    void OnStart() override {
        ManParent->Play();
        birdParent->Play();
        birdParent->onComplete += [this] { Pop(); };
        balloonToucher->onPress += [this] {          // who is ready needn't wait for the bird
            if (_cloud1Snapped && _cloud2Snapped) Pop();
            else Say(balloonToucher, "Not yet! There's a cactus!");
        };
        for (Toucher* eager : {hanging, pecker}) eager->onRelease += [this] {  // he is pulled down, or the bird sent to work
            if (_cloud1Snapped && _cloud2Snapped) Pop();
        };
        hanging->onRelease += [this] {               // pulled to a cloud he stays: it is the clouds that have to come
            bool isPulled = Distance(Input::At(), hanging->object->WorldAt() + Vec2{0, 0.7f}) > 1.2f;
            if (!isPulled || !balloon->IsShown()) return;
            if (_cloud1Snapped || _cloud2Snapped) Say(_cloud1Snapped ? cloud1Snapper : cloud2Snapper, "And the other half?");
            else Answer(cloud3TE, "poke");
        };
    }

    void Puff(Snapper* cloud) {
        _suckSFX.Play();
        if (!_cloud1Snapped || !_cloud2Snapped) Say(cloud, "And the other half?");
        else HurryUp();
    }

    // Now even the bird can't wait.
    Task<> HurryUp() {
        if (!balloon->IsShown()) co_return;
        birdParent->Kill();
        co_await MoveTo(birdParent, balloon->WorldAt() + Vec2{-0.75f, 0}, 1.2f).SetEase(Ease::InQuad);
        Pop();
    }

    Task<> Pop() {
        if (!balloon->IsShown()) co_return;
        birdParent->Kill();
        ManParent->Kill();
        MoveToY(ManParent, -1.85f, 1.8f).SetEase(Ease::InQuad);
        _baloonSFX.Play();
        Hide(balloon);
        Hide(savedMan);
        Show(fallingMan);
        Show(boomEffect);
        co_await Seconds(0.6f);
        Hide(boomEffect);
        _screamSFX.Play();
    }

    // The cactus gets its hug after all.
    Task<> HugTheBird() {
        JumpBy(ManParent, {0, 0}, 0.6f, 2, 1.2f);
        co_await Seconds(0.6f);
        Answer(cactus, "birdParent");
        co_await JumpTo(birdParent, cactus->WorldAt() + Vec2{-0.75f, 0.1f}, 0.8f, 1, 0.8f);
        Show(hearts);
        Answer(birdParent, "cactus");
    }

    void Land() {
        if (!_cloud1Snapped || !_cloud2Snapped) {
            _bodyFallSFX.Play();
            Answer(cactus, "ManParent");
            Fail(1.8f);
            return;
        }
        cloud3TE->isActive = false;              // he bounces
        Tweens::Kill(ManParent);
        Hide(fallingManEffect);
        Hide(fallingMan);
        Hide(parachuteObject);
        Show(savedMan);
        _softFallSFX.Play();
        Win(3);
        HugTheBird();
    }
};
