// A fight that can't be won with fists. Yotto has been wearing the same sock for forty days.
#include "game/play/Level.h"

class Level403 : public MainLevelBase {
    FIELD(GorillaAnimController*, _gorillaAnimController);
    FIELD(YottoAnimController*, _yottoAnimController);
    FIELD(Toucher*, _sock, _button);
    FIELD(SceneObject*, _badSmell, _yotto);
    FIELD(Text*, bill);
    FIELD(Picture*, flower);
    FIELD(PictureName, wilted);
    FIELD(SoundGroup, _boingSFX, _whirrSFX, _bongSFX, _stickySFX, _screamSFX);

    bool over = false;

    void OnStart() override {
        _sock->onPress += [this] {
            if (!std::exchange(over, true)) TakeOffSock();
        };
        _gorillaAnimController->Get<Toucher>()->onRelease += [this] {    // or his nose comes to it
            if (Input::IsAt(_sock, 1.1f) && !std::exchange(over, true)) TakeOffSock();
        };
        _button->onPress += [this] {
            if (!std::exchange(over, true)) Fight();
        };
    }

    static auto Length(int milliseconds, int less) { return Seconds(float(std::max(0, milliseconds - less)) / 1000); }

    Task<> TakeOffSock() {
        _stickySFX.Play();
        _sock->object->SetParent(nullptr);
        MoveBy(_sock, {0, -0.5f}, 0.5f);
        Show(_badSmell);
        flower->Become(wilted);
        co_await Seconds(1);
        Say(_gorillaAnimController, "Sniff … what IS that?");
        co_await Seconds(2);
        int length = _gorillaAnimController->PlayAnimAndGetLength("level175_goril_faints");
        _yottoAnimController->PlayAnim("level175_yitto_happy");
        _screamSFX.Play();
        co_await Length(length, 20);
        _gorillaAnimController->DisableAnimator();
        bill->Set("SOCK : GORILLA   1 : 0");  // honour to whom it is due
        Win(1);
    }

    Task<> Fight() {
        int length = _yottoAnimController->PlayAnimAndGetLength("level175_yitto_punch");
        _boingSFX.Play();
        co_await Length(length, 20);
        _yottoAnimController->PlayAnim("level175_yitto_idle");
        length = _gorillaAnimController->PlayAnimAndGetLength("level175_goril_punch");
        _whirrSFX.Play();
        co_await Length(length, 200);
        _yottoAnimController->PlayAnim("level175_yitto_get_punched");
        JumpBy(_yotto, {-3, -1}, 1, 1, 1).SetEase(Ease::Linear);
        TurnTo(_yotto, 80, 1).SetEase(Ease::Linear);
        _bongSFX.Play();
        co_await Seconds(0.2f);
        _gorillaAnimController->DisableAnimator();
        bill->Set("YOTTO : GORILLA   0 : 100");
        Say(_gorillaAnimController, "Next! … Sniff. What smells here?");
        Fail(1);
    }
};
