// Cars in both directions. The right one isn't the one that is correct. The last one drives to the right, too, but backwards.
#include "game/play/Level.h"

class Level427 : public MainLevelBase {
    FIELD(Toucher*, _blueCar);
    FIELD(std::vector<Toucher*>, _others);
    FIELD(std::vector<SceneObject*>, _lanes);
    FIELD(SceneObject*, _leftPos, _rightPos, _flamelessExplosion, headlight, granny, rider);
    FIELD(SoundGroup, _carPass1SFX, _carPass2SFX, _poofSFX, _beepSFX);

    int _reverseCounter = 2, _inVain = 0;
    bool isGoing = false, _isBlueRight = false;
    Sound car1Result, car2Result;
    Task<> _puff;

    std::string FormatQuestion(const std::string& text) override {
        if (_reverseCounter > 0) return Filled(text, "count", _reverseCounter);
        return text.substr(0, text.find_last_of("!.", text.find("{count}")) + 1);  // nothing left to count
    }

    void OnStart() override {
        _blueCar->onPress += [this] { Tapped(_blueCar, _isBlueRight); };
        for (Toucher* car : _others) car->onPress += [this, car] { Tapped(car, false); };
        StartSystem();
    }

    Task<> StartSystem() {
        while (!isGoing) {
            // Nobody waits for more than one car in vain, and for the last one not at all.
            float r = _inVain == 1 || _reverseCounter == 1 ? 0 : Random::Value();
            if (!_blueCar->object->IsShown()) _inVain = r < 0.4f ? 0 : std::min(_inVain + 1, 1);
            Toucher* other = _others[size_t(Random::Range(0, int(_others.size())))];
            if (r < 0.75f && !_blueCar->object->IsShown()) SendAuto(_blueCar, r < 0.4f);
            else if (!other->object->IsShown()) SendAuto(other, Random::Value() < 0.5f);
            co_await Seconds(0.7f);
        }
    }

    void SendAuto(Toucher* car, bool right) {
        int lane = right ? int(Random::Range(1, 3)) : 0;             // nobody meets anybody
        SceneObject *from = right ? _leftPos : _rightPos, *to = right ? _rightPos : _leftPos;
        Tweens::Kill(car);
        car->object->SetWorldAt({from->WorldAt().x, _lanes[size_t(lane)]->WorldAt().y});
        bool isReversing = car == _blueCar && right && _reverseCounter == 1;
        car->object->scale = {right != isReversing ? 1.0f : -1.0f, 1};
        if (car == _blueCar) _isBlueRight = right;
        if (isReversing) _beepSFX.Play(0.6f);
        if (car == _blueCar) Hide(headlight);
        if (car == _blueCar && right) WaitAndDo(0.9f, [this] { Show(headlight); });
        Show(car);
        MoveToX(car, to->WorldAt().x, 3).SetEase(Ease::Linear).OnComplete([car] { Hide(car); });
        (right ? car1Result : car2Result) = _carPass1SFX.Start();
    }

    void Tapped(Toucher* car, bool isRight) {
        if (IsOver || isGoing) return;
        _poofSFX.Play();
        bool isBlue = car == _blueCar;
        if (isRight || !isBlue) car1Result.SetVolume(0);
        if (!isRight) car2Result.SetVolume(0);
        _puff = Puff(car->object->WorldAt() + Vec2{0, 0.1f}, isRight && car->object->scale.x < 0 ? "Right! Backwards, too." : isRight ? "Right!" : isBlue ? "That way is left!" : "I'm not blue!");
        Hide(car);
        _reverseCounter += isRight ? -1 : 1;
        if (isRight) _inVain = 1;                // the next one comes at once, and backwards
        UpdateQuestion();
        if (_reverseCounter == 0) PickUpGranny();
    }

    // She has been waiting for the right car all the time.
    Task<> PickUpGranny() {
        isGoing = true;
        Tweens::Kill(_blueCar);
        co_await Seconds(0.7f);
        _blueCar->object->SetWorldAt({_leftPos->WorldAt().x, 0.25f});
        _blueCar->object->scale = {1, 1};
        Show(_blueCar);
        Say(granny, "That's the right one!");
        co_await MoveToX(_blueCar, -1.2f, 0.9f).SetEase(Ease::OutQuad);
        co_await JumpTo(granny, _blueCar->object->WorldAt(), 0.6f, 1, 0.4f);
        ReplaceWith(granny, rider);
        _carPass2SFX.Play();
        co_await MoveToX(_blueCar, 1, 1.1f).SetEase(Ease::InOutQuad);
        Say(rider, "To the right, please!");
        Win(3.4f);
        co_await Seconds(1.2f);
        _carPass2SFX.Play();
        _blueCar->object->scale = {-1, 1};
        MoveToX(_blueCar, -1.5f, 2.2f).SetEase(Ease::InOutQuad);
        co_await Seconds(0.4f);
        Say(rider, "The OTHER right!");
    }

    Task<> Puff(Vec2 at, std::string words) {
        _flamelessExplosion->SetWorldAt(at);
        Show(_flamelessExplosion);
        Say(_flamelessExplosion, words);
        co_await Seconds(0.6f);
        Hide(_flamelessExplosion);
    }
};
