// Five sit-ups. Whoever has nobody to hold the feet goes over backwards.
#include "game/play/Level.h"

class Level346 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(YottoAnimController*, _yotto);
    FIELD(SwiperMultiTouch*, _pelvaSwiper);
    FIELD(ToucherMultiTouch*, _pelvaToucher);
    FIELD(SceneObject*, _crashSign, _speechBalloon, holdingHand, cake);
    FIELD(Text*, _speechText);
    FIELD(SoundGroup, _bongSFX, _situpSFX, _vuhuSFX);

    int _cnt = 0;
    bool _legPressing = false, _isBusy = false, _wantsMore = false;

    void OnStart() override {
        _pelva->PlayAnim("level251_pelva_idle");
        _yotto->PlayAnim("level251_yitto_idle");
        _pelvaToucher->onPress += [this] {
            _legPressing = true;
            Show(holdingHand);
        };
        _pelvaToucher->onRelease += [this] {
            _legPressing = false;
            Hide(holdingHand);
            if (_cnt == 0 && !_isBusy) Say(_pelvaSwiper, "Don't let go! I can't hold them down alone.");
        };
        _pelvaSwiper->swipeOptions[0].onSwiped += [this] {
            if (_isBusy) _wantsMore = true;      // a quick one counts, too
            else if (_legPressing) SitUp();
            else GoOver();
        };
    }

    Task<> SitUp() {
        _isBusy = true;
        _situpSFX.Play();
        co_await Seconds(_pelva->PlayAndGetLength(_cnt == 4 ? "level251_pelva_sit_ups_hard" : "level251_pelva_sit_ups") / 1000.0f);
        _pelva->PlayAnim("level251_pelva_idle");
        Show(_speechBalloon);
        ++_cnt;
        _speechText->Set(std::to_string(_cnt) + (_cnt == 3 ? "?" : _cnt == 5 ? "!" : ""));   // counting is hard work
        if (_cnt < 5) {
            _isBusy = false;
            if (std::exchange(_wantsMore, false) && _legPressing) SitUp();
            co_return;
        }
        _pelvaSwiper->isActive = false;
        _yotto->PlayAnim("level251_yitto_clapping");
        _vuhuSFX.Play();
        Show(cake);
        Win(1.5f);
    }

    Task<> GoOver() {
        _pelvaSwiper->isActive = false;
        int length = _pelva->PlayAndGetLength("level251_pelva_legs_up");
        _bongSFX.Play();
        co_await Seconds((length - 400) / 1000.0f);
        Show(_crashSign);
        co_await Seconds(0.35f);
        _pelva->DisableAnimator();
        Say(_yotto, "Her feet! Somebody has to hold them! I'm counting.");
        Fail(0);
    }
};
