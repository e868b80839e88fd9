// A jump into a sheet. The two who hold it only do so while somebody has a finger on them.
#include "game/play/Level.h"

class Level495 : public MainLevelBase {
    FIELD(ToucherMultiTouch*, leftManToucher, rightManToucher, leftEnd, rightEnd);  // each may be shown his end of the sheet
    FIELD(Toucher*, jumpButton, girl);           // she herself listens as soon as the sheet is held
    FIELD(SceneObject*, brokenTent, normalTent, tautTent, waitingGirl, fallingGirl, failGirl, winGirl, winGirlHappy, landing, nextOne);
    FIELD(std::vector<SceneObject*>, menSadFaces, menHappyFaces);
    FIELD(SoundGroup, _fireLoopSFX, _screamSFX, _cartoonSFX, _tearSFX, _bonkSFX, _boingSFX);

    bool _leftManPressing = false, _rightManPressing = false, _isWarned = false, _hasJumped = false;

    void OnStart() override {
        _fireLoopSFX.Start();
        Bind(leftManToucher, leftEnd, _leftManPressing, "Sorry! My sandwich can wait!");
        Bind(rightManToucher, rightEnd, _rightManPressing, "Oh! Yes, boss! Phone's away!");
        jumpButton->onClick += [this] {
            if ((_leftManPressing && _rightManPressing) || std::exchange(_isWarned, true)) Jump();
            else if (_leftManPressing || _rightManPressing) Answer(waitingGirl, "landing");
            else Say(waitingGirl, "They aren't even holding it! Keep an eye on them! And a finger!");
        };
        girl->onClick += [this] { if (jumpButton->isActive) Jump(); };
    }

    void Bind(ToucherMultiTouch* man, ToucherMultiTouch* end, bool& isPressing, const char* words) {
        for (ToucherMultiTouch* held : {man, end}) {
            held->onPress += [this, man, &isPressing, words] {
                isPressing = true;
                if (!_hasJumped) Say(man, words);
                ShowSheet();
            };
            held->onRelease += [this, &isPressing] {
                bool wasTaut = _leftManPressing && _rightManPressing;
                isPressing = false;
                ShowSheet();
                if (wasTaut && !_hasJumped) Answer(waitingGirl, "landing");
            };
        }
    }

    void ShowSheet() {
        if (brokenTent->IsShown() || winGirl->IsShown() || winGirlHappy->IsShown()) return;
        bool isTaut = _leftManPressing && _rightManPressing;
        girl->isActive = isTaut;
        normalTent->SetShown(!isTaut);
        tautTent->SetShown(isTaut);
        if (isTaut) WaitAndDo(2, [this] { if (girl->isActive && jumpButton->isActive) Jump(); });   // not everybody has a third finger
        menSadFaces[0]->SetShown(!_leftManPressing);
        menHappyFaces[0]->SetShown(_leftManPressing);
        menSadFaces[1]->SetShown(!_rightManPressing);
        menHappyFaces[1]->SetShown(_rightManPressing);
    }

    Task<> Jump() {
        _hasJumped = true;
        jumpButton->isActive = false;
        ReplaceWith(waitingGirl, fallingGirl);
        _screamSFX.Play();
        _cartoonSFX.Play();
        JumpTo(fallingGirl, landing->WorldAt(), 0.8f, 1, 1.5f);
        co_await Seconds(1.5f);
        Hide(fallingGirl);
        if (_leftManPressing && _rightManPressing) {
            Show(winGirl);
            JumpBy(winGirl, {0, 0}, 1.6f, 2, 2);
            for (float delay : {0.0f, 1.0f, 2.0f}) _boingSFX.Play(delay);
            co_await Seconds(2);
            ReplaceWith(winGirl, winGirlHappy);
            ShowAll(menHappyFaces);
            HideAll(menSadFaces);
            Win(3);
            co_await Seconds(1.1f);
            Show(nextOne);
            MoveBy(nextOne, {0, -1}, 0.3f).From().SetEase(Ease::OutBack);
            Say(nextOne, "Out of the way! My turn!");
        } else {
            Hide(normalTent);
            Hide(tautTent);
            Show(brokenTent);
            Show(failGirl);
            _tearSFX.Play();
            _bonkSFX.Play();
            co_await Seconds(0.2f);
            waitingGirl->SetWorldAt(failGirl->WorldAt());
            Answer(waitingGirl, "landing");
            Fail(1.4f);
        }
    }
};
