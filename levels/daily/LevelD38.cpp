// Coffee at exactly 93 degrees. Two levers say by how much it gets hotter or colder every two seconds. What is cold helps, too: milk by five degrees, ice by ten.
#include "game/play/Level.h"

class LevelD38 : public MainLevelBase {
    struct Lever {
        FIELD(bool, IsUp) = false;
        FIELD(int, downNumber) = 0;
        FIELD(int, upNumber) = 0;
        FIELD(SceneObject*, leverPivotTransform) = nullptr;
        FIELD(Toucher*, LeverToucher) = nullptr;
        int CurrentInteger() const { return IsUp ? upNumber : downNumber; }
    };

    FIELD(SceneObject*, pressureIndicator, pressureIndicatorStartPoint, pressureIndicatorEndPoint, alertSign, loseSign);
    FIELD(Dragger*, milk, ice);
    FIELD(SceneObject*, machine, bun, cup, smith, thirsty, served, coldSign);
    FIELD(Picture*, bar);
    FIELD(Text*, barText, countDownText, sumText);
    FIELD(Lever, leftLever);
    FIELD(Lever, rightLever);
    FIELD(SoundGroup, leverSFX, tickSFX, pourSFX, hissSFX, sipSFX, rocketSFX);

    int currentPressure = 30, _tasted = 0;
    float rangeInY = 0;
    bool _isHeating = false, _isSpoiled = false;
    Task<> _heat;

    void OnStart() override {
        rangeInY = pressureIndicatorEndPoint->WorldAt().y - pressureIndicatorStartPoint->WorldAt().y;
        for (Lever* lever : {&leftLever, &rightLever})
            lever->LeverToucher->onClick += [this, lever] {
                Pull(*lever, !lever->IsUp);
                leverSFX.Play();
                if (!std::exchange(_isHeating, true)) _heat = Heat();  // nobody loses while he is still reading
            };
        milk->onDragEnded += [this] { Cool(milk, 5); };
        ice->onDragEnded += [this] { Cool(ice, 10); };
    }

    int Change() const { return leftLever.CurrentInteger() + rightLever.CurrentInteger(); }

    void Pull(Lever& lever, bool isUp) {
        lever.IsUp = isUp;
        TiltTo(lever.leverPivotTransform, {isUp ? 0.0f : 180.0f, 0}, 0.3f);
        sumText->Set((Change() > 0 ? "+" : "") + std::to_string(Change()));
        Show(alertSign);
    }

    // What others would be glad to drink.
    void Taste() {
        if (_tasted == 3 || currentPressure < 40 + 20 * _tasted || currentPressure >= 93) return;
        ++_tasted;
        Answer(smith, "barText");
    }

    bool IsUndrinkable() const { return currentPressure < 21 || currentPressure > 99; }

    // Each of them helps once.
    void Cool(Dragger* cold, int degrees) {
        Vec2 at = cold->object->WorldAt();
        bool isAtMachine = Distance(at, machine->WorldAt() + Vec2{0, 0.3f}) < 2;
        bool isAtGauge = std::abs(at.x - bar->object->WorldAt().x) < 0.9f && at.y > -1.9f;  // at any height
        bool isNearSmith = Distance(at, smith->WorldAt() + Vec2{0, 1}) < 1.3f;
        bool isAskedFor = currentPressure >= 98 && (cold == milk || isNearSmith);   // then a tap will do
        if (IsOver || IsUndrinkable() || (!isAtMachine && !isAtGauge && !isAskedFor)) return;
        if (!_isHeating) {
            Answer(machine, "milk");
            return;
        }
        Hide(cold);
        pourSFX.Play();
        if (Judge(currentPressure - degrees) && cold == ice) Answer(smith, "ice");
    }

    Task<> Breakfast() {
        co_await Seconds(0.7f);
        MoveTo(cup, smith->WorldAt() + Vec2{0.75f, 1}, 0.6f);
        JumpTo(bun, smith->WorldAt() + Vec2{1.3f, 0.45f}, 0.6f, 1, 0.8f);
        co_await Seconds(0.9f);
        Hide(cup);
        sipSFX.Play();
        co_await ShakePlace(smith, 0.6f, {0.12f, 0.05f});
        rocketSFX.Play();                        // it works
        TurnBy(smith, -1080, 1.5f);
        co_await MoveAlong(smith, {{1.6f, -0.8f}, {0.6f, 1.2f}, {-1.7f, 0.6f}, {0.8f, -1.6f}, smith->WorldAt()}, 1.5f);
        Answer(smith, "cup");
        co_await Seconds(1.5f);
        Answer(machine, "cup");
    }

    Task<> Heat() {
        co_await Seconds(0.2f);
        for (int second = 3; second > 0; --second) {
            countDownText->Set(std::to_string(second));
            Tween grow = ScaleTo(countDownText, 1, 0.2f).SetEase(Ease::OutBack);
            Tween shrink = ScaleTo(countDownText, 0, 0.2f).SetEase(Ease::Linear);
            Sequence().Append(grow).Wait(0.2f).Append(shrink);
            tickSFX.Play();
            co_await Seconds(0.6f);
        }
        while (Tick()) {
            co_await Seconds(currentPressure > 93 ? 5 : 2);
            co_await Until([this] { return !milk->IsDragging; });  // it's on its way
        }
    }

    bool Tick() {
        if (IsOver || IsUndrinkable()) return false;
        alertSign->scale = {1, 1};
        ScaleTo(alertSign, 1.3f, 0.2f).SetLoops(2, Loop::Yoyo);
        tickSFX.Play();
        return Judge(currentPressure + Change());
    }

    // Whether it goes on.
    bool Judge(int pressure) {
        SetCurrentPressure(pressure);
        if (currentPressure == 93) {
            pourSFX.Play();
            Show(cup);
            ReplaceWith(thirsty, served);
            Win(6.2f);
            Breakfast();
            return false;
        }
        Taste();
        if (currentPressure == 98 && milk->object->IsShown()) Answer(smith, "bar");
        else if (currentPressure >= 90 && !IsUndrinkable()) Say(smith, "92 is dishwater. 94 is lava.");
        if (!IsUndrinkable()) return true;
        hissSFX.Play();
        SceneObject* sign = currentPressure > 99 ? loseSign : coldSign;
        Show(sign);
        Answer(smith, currentPressure > 99 ? "loseSign" : "coldSign");
        if (std::exchange(_isSpoiled, true)) Fail(1.5f);
        else StartAgain(sign);
        return false;
    }

    // Once is nothing. It starts again from the beginning.
    Task<> StartAgain(SceneObject* sign) {
        co_await Seconds(1.5f);
        _heat.Cancel();                          // what is poured in can end it between two ticks
        Hide(sign);
        for (Lever* lever : {&leftLever, &rightLever}) Pull(*lever, false);
        Hide(alertSign);
        SetCurrentPressure(30);
        for (Dragger* cold : {milk, ice}) {
            cold->ResetPosition();
            Show(cold);
        }
        _isHeating = false;
    }

    void SetCurrentPressure(int pressure) {
        currentPressure = pressure;
        MoveToY(pressureIndicator, pressureIndicatorStartPoint->WorldAt().y + rangeInY * 0.01f * float(pressure), 0.3f);
        Animate(bar->object, bar->cutUp, 1 - float(pressure) / 100, 0.3f, [this](float cut) { bar->cutUp = cut; });
        WaitAndDo(0.15f, [this, pressure] { barText->Set(std::to_string(pressure) + "°"); });
    }
};
