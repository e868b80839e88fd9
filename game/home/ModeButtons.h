// The buttons that begin to play: one for each kind of level. What one can't do yet, it says.
#pragma once
#include "engine/Clock.h"
#include "game/ui/Buttons.h"

class MainLevelsButton : public ButtonBase {
public:
    FIELD(Label*, levelText, levelProgressText);
    void OnShown() override;
    void OnClick() override;
};

// Counts down to the next daily level.
class DailyTimer : public ScreenPart {
public:
    FIELD(Label*, timerText);
    void Initialize(std::chrono::seconds time, std::function<void()> onTimeUp);  // no time: stays closed
    void Close() { object->Hide(); }
    void OnFrame() override;
private:
    float _timeCounter = 0;
    std::chrono::seconds _remainingTime{};
    Callback _onTimeUp;
};

// On a card of the home screen, and small while a main level is played; what a place doesn't show is `~` there.
class DailyLevelsButton : public ButtonBase {
public:
    FIELD(Label*, lockText, dateText, dayText, monthText);
    FIELD(SceneObject*, readyText, lockIcon, readyIcon, completedIcon);
    FIELD(DailyTimer*, dailyTimer);
    void OnCreate() override;
    void OnDestroy() override;
    void OnShown() override;
    void OnFrame() override;
    void OnClick() override;

private:
    UtcTime _today;
    float _untilLook = 1;
    void UpdateDateText();
    void SetReady(bool isReady);
    Task<> StartDailyLevel();
    Event<>::Id _listener;
    bool _isStarting = false;
};

class MasterLevelsButton : public ButtonBase {
public:
    FIELD(Label*, levelText, lockText);
    FIELD(SceneObject*, lockIcon);
    void OnShown() override;
    void OnClick() override;
};
