// No power for the television, but somebody on a treadmill. She wants to get used to each speed, and to tie her shoes.
#include "game/play/Level.h"

// Each press on the button or the console asks Faster for the next of three speeds. It's granted
// when she has had a second at the present one, and the third needs both laces tied, too. OnFrame
// counts that second in _timer1 or _timer2, Run starts the belt and her bobbing anew, and Flicker
// shows that the power isn't enough yet. Level 3 wins after a pause; a loose lace, or haste at one
// speed after a warning at the other, leads to FallOff.
class Level220 : public MainLevelBase {
    FIELD(Toucher*, _button, console, _shoeLace1, _shoeLace2);
    FIELD(SceneObject*, _zezid, _floorlines, _floorlinesTarget, _laceTied1, _laceTied2, _sweat1, _sweat2, _zezid2, _exp,
        theEnd);
    FIELD(std::vector<SceneObject*>, _zezidFaces);
    FIELD(CharacterAnimController*, granny, runner);
    FIELD(SoundGroup, _whistSFX, _swishSFX, _breathlessSFX);

    int _speedLevel = 0;
    int _warnedAt = 0;                       // at which speed; the next one that is pressed too soon throws her off
    float _speed = 0.8f, _zezidSpeed = 0.7f, _timer1 = 0, _timer2 = 0;
    Vec2 _floorlinesSp, _stands;
    Tween _belt, _bob;
    Sound breathlessSoundLoopResult;

    void OnStart() override {
        _floorlinesSp = _floorlines->WorldAt();
        _stands = _zezid->WorldAt();
        for (auto* faster : {_button, console}) faster->onClick += [this] { Faster(); };
        _shoeLace1->onPress += [this] { Tie(_shoeLace1, _laceTied1); };
        _shoeLace2->onPress += [this] { Tie(_shoeLace2, _laceTied2); };
    }

    void Tie(Toucher* lace, SceneObject* tied) {
        ReplaceWith(lace, tied);
        _swishSFX.Play();
        // The lace just tied is hidden by now, so one that is still shown is the other.
        if (_shoeLace1->object->IsShown() || _shoeLace2->object->IsShown()) Say(granny, "And the other one!");
        else AnswerLater(runner);
    }

    void OnFrame() override {
        if (IsOver || (_speedLevel != 1 && _speedLevel != 2)) return;
        float& timer = _speedLevel == 1 ? _timer1 : _timer2;
        timer += Time::delta;
        if (timer >= 1 && _zezidFaces[1]->IsShown()) ReplaceWith(_zezidFaces[1], _zezidFaces[0]);
    }

    void Faster() {
        if (IsOver || _speedLevel == 3) return;
        // At a standstill there's nothing to get used to, so the first press counts as a full
        // second.
        float usedFor = _speedLevel == 0 ? 1 : _speedLevel == 1 ? _timer1 : _timer2;
        if (usedFor < 0.3f) return;              // a finger that tapped twice
        bool isUsedToIt = usedFor >= 1;
        if (!isUsedToIt && _warnedAt == 0) _warnedAt = _speedLevel;
        // Once warned at speed 1, she only gets the words there, however often it's pressed too
        // soon. At speed 2 a press after 0.5 seconds then throws her off, but one after 0.8 is
        // still just refused.
        if (!isUsedToIt && (usedFor > 0.65f || _warnedAt == _speedLevel))  // who waits, but not enough, or hears it for the first time
            return Say(granny, "Not so fast! Let her get used to it!");
        // Both loop forever, and would go on beside the new ones from Run or pull at her while she
        // falls.
        _belt.Kill();
        _bob.Kill();
        bool isTied = !_shoeLace1->object->IsShown() && !_shoeLace2->object->IsShown();
        if (!isUsedToIt || (_speedLevel == 2 && !isTied)) {
            Say(granny, isUsedToIt ? _laceTied1->IsShown() || _laceTied2->IsShown() ? "The OTHER lace! Oh dear!" : "Her laces! Oh dear!" : "Not so fast! Let her get used to it!");
            FallOff();
            return;
        }
        switch (++_speedLevel) {
            case 1:
                breathlessSoundLoopResult = _breathlessSFX.Start();
                Show(_sweat1);
                break;
            case 2:
                Show(_sweat2);
                _speed = 1, _zezidSpeed = 0.5f;
                break;
            case 3:
                _speed = 1.2f, _zezidSpeed = 0.4f;
                // Nothing can throw her off during this pause, as Faster returns at level 3.
                WaitAndDo(2.5f, [this] {
                    ReplaceWith(_zezid, _zezid2);
                    Show(_exp);
                    granny->PlayAnim("cheering");
                    breathlessSoundLoopResult.Stop();
                    Win(4);
                    WaitAndDo(1.7f, [this] {     // that was the last minute
                        Show(theEnd);
                        granny->PlayAnim("shocked");
                        Say(granny, "That was ALL?!");
                    });
                });
        }
        Run();
        if (_speedLevel < 3) Flicker();
    }

    // There is power, but not enough.
    Task<> Flicker() {
        int step = _speedLevel;
        for (int i = 0; i < 3 * step && step == _speedLevel; ++i) {
            Show(_exp);
            co_await Seconds(0.08f * float(step));
            // Once the speed has changed, another Flicker may be using the picture.
            if (step == _speedLevel) Hide(_exp);
            co_await Seconds(0.15f);
        }
        // Three flashes of 0.08 + 0.15 take 0.69 seconds, too soon for Faster to accept a press.
        // At speed 2, six of 0.16 + 0.15 take 1.86, so there's no need to wait.
        if (step == 1) co_await Until([this] { return _timer1 >= 1 || _speedLevel != 1 || IsOver; });  // who obeys her is not too fast
        if (step != _speedLevel || IsOver) co_return;
        Hide(_exp);
        Say(granny, step == 1 ? "It flickered! Faster, dear!" : "Nearly! Once more!");
    }

    void Run() {
        // Each loop restarts from where the move began, so without this a new speed would shorten
        // the way of the lines.
        _floorlines->SetWorldAt(_floorlinesSp);
        _zezid->SetWorldAt(_stands);             // on the belt again, whatever she was doing
        _belt = MoveTo(_floorlines, _floorlinesTarget->WorldAt(), _speed).SetSpeedBased().SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        _bob = MoveBy(_zezid, {0, 0.15f}, _zezidSpeed).SetLoops(FOREVER, Loop::Yoyo);
        ReplaceWith(_zezidFaces[0], _zezidFaces[1]);
    }

    Task<> FallOff() {
        _whistSFX.Play();
        breathlessSoundLoopResult.Stop();
        Fail(2);
        MoveTo(_zezid, {0.9f, -3.1f}, 1).SetEase(Ease::Linear);
        // 450 is one whole turn and a quarter, so she doesn't end upright.
        co_await TurnBy(_zezid, 450, 1).SetEase(Ease::Linear);  // head over heels, and down beside the belt
        runner->PlayAnim("dizzy");
    }
};
