// Jack's ball is bigger than the basket. Two fingers help.
#include "game/play/Level.h"

// Sends the ball into the basket or onto the girl, and the two sizes decide which. Pinches change
// the sizes; a swipe, or a tap once they fit, starts Throw. That switches the swipers off, lets
// the boy jump for a second, locks the sizes and goes on to Score or Miss, which await their
// flights one by one. boySwiper->isActive also tells the handlers that nothing has been thrown
// yet.
class LevelD30 : public MainLevelBase {
    FIELD(SceneObject*, ballTransform, ballBouncePoint, ballFailGirlHitPoint, ballFailDropPoint);
    FIELD(SceneObject*, ballCorrectBasketPoint, ballCorrectDropPoint);
    FIELD(Pincher*, basketPincher, ballPincher);
    FIELD(Swiper*, boySwiper, ballSwiper);
    FIELD(Toucher*, boyToucher, ballToucher, basketToucher);
    FIELD(SceneObject*, girl, happyGirl, normalGirl, fallingGirl, boyTransform, jackInitialFace, jackHappy, jackShooting, jackScaredFace);
    FIELD(SoundGroup, _jumpSFX, _boingSFX, _bongSFX, _creakSFX, _basketAirSFX);

    bool pinchSoundPlayed = false, isPinching = false;

    void OnStart() override {
        for (Swiper* throwing : {boySwiper, ballSwiper}) throwing->swipeOptions[0].onSwiped += [this] { Throw(); };
        ballSwiper->onSwiped += [this] {         // pulled down it isn't thrown
            if (boySwiper->isActive && !Fits()) Answer(ballTransform, "poke");
        };
        for (Toucher* tapped : {boyToucher, ballToucher, basketToucher}) {  // a tap or a pull will do
            // Each press starts afresh, and a pinch before the release sets the flag, so lifting
            // the fingers after a pinch isn't taken for a tap.
            tapped->onPress += [this] { isPinching = false; };
            tapped->onRelease += [this] { if (Fits() && !isPinching && boySwiper->isActive) Throw(); };
        }
        for (Pincher* pinched : {basketPincher, ballPincher}) pinched->onPinch += [this](float) { isPinching = true; };
        basketPincher->onPinch += [this](float pinch) { Creak(pinch >= 0.25f); };
        ballPincher->onPinch += [this](float) { Creak(std::abs(ballTransform->scale.x - 1) > 0.12f); };
    }

    void Creak(bool isFelt) {
        // isFelt is tested first, so a faint pinch doesn't use up the flag. Basket and ball share
        // it, and the creak is heard once. A ball at 0.85 is 0.15 off and creaks, one at 0.9
        // doesn't.
        if (isFelt && !std::exchange(pinchSoundPlayed, true)) _creakSFX.Play();
    }

    // Either way round.
    bool Fits() const { return basketPincher->object->scale.x > 1 || ballTransform->scale.x < 1; }

    Task<> Throw() {
        _jumpSFX.Play();
        boySwiper->isActive = ballSwiper->isActive = false;
        ReplaceWith(jackInitialFace, jackShooting);
        MoveBy(boyTransform, {0, 0.5f}, 0.5f).SetSpeedBased().SetLoops(2, Loop::Yoyo).SetEase(Ease::OutQuad);
        co_await Seconds(1);                     // two fingers are still in time while he jumps
        // The pinchers go off before Fits is asked, so the size that decides is also the size that
        // flies.
        basketPincher->isActive = ballPincher->isActive = false;
        ballTransform->SetParent(ballTransform->Parent()->Parent());
        co_await (Fits() ? Score() : Miss());
    }

    Tween Jump(SceneObject* to, float height) {
        return JumpTo(ballTransform, to->WorldAt(), height, 1, 1).SetEase(Ease::Linear);
    }

    Task<> Score() {
        co_await Jump(ballCorrectBasketPoint, 1);
        // Not awaited: the faces change at 1 s, before the basket leaps at 1.6 s and happyGirl
        // takes fright.
        WaitAndDo(1, [this] {
            ReplaceWith(normalGirl, happyGirl);
            ReplaceWith(jackShooting, jackHappy);
        });
        _basketAirSFX.Play();
        MoveTo(ballTransform, ballCorrectDropPoint->WorldAt(), 1).SetSpeedBased().SetEase(Ease::OutBounce);
        co_await Seconds(1.6f);
        Win(2.8f);                               // the basket isn't used to that
        // A wider basket lands higher above the girl: 1.95 at scale 1, 2.3 at scale 2.
        co_await JumpTo(basketPincher, girl->WorldAt() + Vec2{0, 1.6f + 0.35f * basketPincher->object->scale.x}, 0.3f, 1, 0.7f);
        _bongSFX.Play();
        happyGirl->Get<CharacterAnimController>()->PlayAnim("scared");
        Say(happyGirl, "Don't throw again!");
    }

    Task<> Miss() {
        co_await Jump(ballBouncePoint, 0.5f);
        _boingSFX.Play();
        co_await Jump(ballFailGirlHitPoint, 1);
        _bongSFX.Play();
        ReplaceWith(normalGirl, fallingGirl);
        ReplaceWith(jackShooting, jackScaredFace);
        co_await Jump(ballFailDropPoint, 2);
        Answer(girl, "basketPincher");
        Fail(1.8f);
    }
};
