// A big button without power. Its wire has three turned pieces and a gap.
#include "game/play/Level.h"

// Mends a wire and then offers a button that is better left alone. Flip turns three of the pieces,
// the trigger on line3 takes the fourth, and both lead to CheckWin, which switches btn on when
// everything fits. The first press starts RainDucks, and one after the warning goes to PressAgain.
// If nobody presses, RainDucks drops the big duck and calls PressAgain itself, so both ways end in
// the same win.
class Level152 : public MainLevelBase {
    FIELD(float, moveSpeed) = 50;                // degrees per second
    FIELD(Toucher*, btn, btn1, btn2, btn4);
    FIELD(SceneObject*, line1, line2, line4, line3Placed, surprise, zaradShadow, bigDuck, duckShadow);
    FIELD(CharacterAnimController*, zarad);
    FIELD(std::vector<SceneObject*>, ducks);
    FIELD(TriggerEmitter*, line3);
    FIELD(Picture*, btnSpriteRenderer);
    FIELD(PictureName, btnRed, btnGreen);
    FIELD(SoundGroup, _buttonSFX, _slideSFX, _duckSFX, _flySFX);

    bool _isBtn1 = false, _isBtn2 = false, _isBtn4 = false, _isRaining = false, _isWarned = false;
    Tween _tween1, _tween2, _tween3;

    void OnStart() override {
        btn->isActive = false;
        btn->onPress += [this] {
            if (!std::exchange(_isRaining, true)) RainDucks();
            else if (_isWarned) PressAgain();
            else Answer(zarad, "poke");         // they are still falling
        };
        for (Toucher* one : {btn1, line1->Get<Toucher>()}) one->onPress += [this] { Flip(line1, -90, _isBtn1, _tween1); };
        for (Toucher* one : {btn2, line2->Get<Toucher>()}) one->onPress += [this] { Flip(line2, 90, _isBtn2, _tween2); };
        for (Toucher* one : {btn4, line4->Get<Toucher>()}) one->onPress += [this] { Flip(line4, 180, _isBtn4, _tween3); };
        line3->OnEnter("CustomTag1", [this](Collider& metal) {
            Hide(metal.object);
            ReplaceWith(line3, line3Placed);
            CheckWin();
        });
    }

    // Who obeys sees that the last duck is heavy enough.
    Task<> RainDucks() {
        Show(surprise);
        // Three heights in turn, each duck a little later: ducks[4] stops at -2.1, after 0.48 +
        // 0.9 seconds.
        for (size_t i = 0; i < ducks.size(); ++i) MoveToY(ducks[i], -1.9f - 0.2f * float(i % 3), 0.9f).SetDelay(0.12f * float(i)).SetEase(Ease::OutBounce);
        _duckSFX.Play();
        co_await Seconds(1.2f);
        zarad->PlayAnim("worried");
        Say(zarad, "Ducks! Don't press it again!");
        _isWarned = true;
        co_await Seconds(2.5f);
        // btn can be pressed during this wait and the next one, and then the big duck must not
        // come any more.
        if (IsOver) co_return;
        Show(duckShadow);
        co_await ScaleTo(duckShadow, {1.25f, 0.42f}, 1);
        if (IsOver) co_return;
        co_await MoveToY(bigDuck, 0.35f, 0.5f).SetEase(Ease::InQuad);
        PressAgain();
    }

    Task<> PressAgain() {
        // A press while the big duck falls gets here first, and the duck's own call must not win
        // again.
        if (IsOver) co_return;
        Win(3.2f);
        Hide(duckShadow);
        zarad->PlayAnim("shocked");
        Say(zarad, "NOOOOO!");
        Juice::Bounce(btn);
        _buttonSFX.Play();
        co_await Seconds(0.5f);
        _flySFX.Play();
        Hide(zaradShadow);
        for (size_t i = 1; i < ducks.size(); ++i) MoveBy(ducks[i], {0, 9}, 1.6f).SetEase(Ease::InQuad);
        for (SceneObject* heavy : {bigDuck, zarad->object}) MoveBy(heavy, {0, 9}, 2.6f).SetEase(Ease::InQuad);
        co_await Seconds(2);
        JumpBy(ducks[0], {-0.7f, -0.7f}, 0.5f, 1, 0.5f);  // one has stayed, and keeps the secret
        _duckSFX.Play();
    }

    void Flip(SceneObject* line, float degrees, bool& isOn, Tween& tween) {
        tween.Kill();
        isOn = !isOn;
        _slideSFX.Play();
        // The target is a fixed angle, not a step, so quick taps can't add up to a crooked piece.
        // At 50 degrees per second a quarter turn takes 1.8 seconds and the half turn of line4
        // 3.6.
        tween = TurnTo(line, isOn ? degrees : 0, moveSpeed).SetSpeedBased().OnComplete([this] { CheckWin(); });
    }

    void CheckWin() {
        // Asked again after each turn, so a piece that is turned back switches btn off and makes
        // it red.
        btn->isActive = _isBtn1 && _isBtn2 && _isBtn4 && line3Placed->IsShown();
        btnSpriteRenderer->Become(btn->isActive ? btnGreen : btnRed);
        if (btn->isActive) _buttonSFX.Play();
    }
};
