// Five sit-ups. Whoever has nobody to hold the feet goes over backwards.
#include "game/play/Level.h"

class Level346 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(YottoAnimController*, _yotto);
    FIELD(SwiperMultiTouch*, _pelvaSwiper);
    FIELD(ToucherMultiTouch*, _pelvaToucher, tummy);
    FIELD(SceneObject*, _crashSign, _speechBalloon, holdingHand, cake, thread);
    FIELD(Text*, _speechText);
    FIELD(SoundGroup, _bongSFX, _situpSFX, _vuhuSFX, _biteSFX);

    int _cnt = 0, _pulledAhead = 0;
    bool _legPressing = false, _isBusy = false, _hasTipped = false, _isPulled = false;

    void OnStart() override {
        _pelva->PlayAnim("level251_pelva_idle");
        _yotto->PlayAnim("level251_yitto_idle");
        _pelvaToucher->onPress += [this] {
            _legPressing = true;
            Show(holdingHand);
        };
        _pelvaSwiper->swipeOptions[0].onSwiped += [this] { Pull(); };
        tummy->onPress += [this] { _isPulled = false; };
        tummy->onRelease += [this] { if (_legPressing && !_isPulled) Pull(); };  // while she's held a nudge will do
    }

    // She can be pumped up and down without letting go.
    void OnFrame() override {
        auto isAtFeet = [this](const Touch& finger) { return _pelvaToucher->Get<Collider>()->Contains(finger.startedAt); };
        bool isHeld = _pelvaToucher->IsPressing      // also by a finger that began a bit beside them
            || std::ranges::any_of(Input::Touches(), [&](auto& finger) { return finger.phase != TouchPhase::Ended && isAtFeet(finger); });
        for (const Touch& finger : Input::Touches()) {
            float way = Distance(finger.at, finger.startedAt);
            if (finger.startedAt.x < 0.6f && way < 0.3f) _pelvaSwiper->swipeOptions[0].IsEventSent = false;
            if (isHeld && finger.phase == TouchPhase::Ended && isAtFeet(finger) && way > 0.4f) Pull();  // by her hand, which lies beside them
        }
        if (_legPressing && !isHeld) LetGo();
    }

    void LetGo() {
        _legPressing = false;
        Hide(holdingHand);
        if (_cnt == 0 && !_isBusy) Say(_pelvaSwiper, "Don't let go! I can't hold them down alone.");
    }

    void Pull() {
        _isPulled = true;
        if (_isBusy) ++_pulledAhead;             // quick ones count, too
        else if (_legPressing) SitUp();
        else GoOver();
    }

    Task<> SitUp() {
        _isBusy = true;
        AnswerLater(_pelvaSwiper);
        _situpSFX.Play();
        float length = _pelva->PlayAndGetLength(_cnt == 4 ? "level251_pelva_sit_ups_hard" : "level251_pelva_sit_ups") / 1000.0f;
        if (_cnt == 4) Bite(length);
        co_await Seconds(length);
        _pelva->PlayAnim("level251_pelva_idle");
        Show(_speechBalloon);
        ++_cnt;
        _speechText->Set(std::to_string(_cnt) + (_cnt == 3 ? "?" : _cnt == 5 ? "!" : ""));   // counting is hard work
        if (_cnt < 5) {
            _isBusy = false;
            if (_cnt == 4) {                     // what nobody can do for sport can be done for cake
                Show(cake);
                Say(_pelvaSwiper, "I can't any more! … Is that CAKE?");
            }
            if (!_legPressing) _pulledAhead = 0;
            if (_pulledAhead > 0) {
                --_pulledAhead;
                SitUp();
            }
            co_return;
        }
        _pelvaSwiper->isActive = false;
        _yotto->PlayAnim("level251_yitto_clapping");
        _vuhuSFX.Play();
        Win(1.5f);
    }

    Task<> Bite(float length) {
        co_await Seconds(length * 0.35f);
        _biteSFX.Play();
        Tweens::Kill(cake);
        Hide(thread);
        MoveTo(cake, {0, -2.15f}, length * 0.5f);
    }

    Task<> GoOver() {
        _pelvaSwiper->isActive = false;
        int length = _pelva->PlayAndGetLength("level251_pelva_legs_up");
        _bongSFX.Play();
        co_await Seconds((length - 400) / 1000.0f);
        Show(_crashSign);
        co_await Seconds(0.35f);
        Say(_yotto, "Her feet! Somebody has to hold them! I'm counting.");
        if (std::exchange(_hasTipped, true)) {
            _pelva->DisableAnimator();
            Fail(0);
            co_return;
        }
        co_await Seconds(0.8f);                  // the first time was only to see what happens
        Hide(_crashSign);
        _pelva->PlayAnim("level251_pelva_idle");
        _pelvaSwiper->isActive = true;
    }
};
