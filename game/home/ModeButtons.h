// The buttons that begin to play: one for each kind of level. What one can't do yet, it says.
#pragma once
#include "game/ui/Buttons.h"

class MainLevelsButton : public ButtonBase {
public:
    Label *levelText = nullptr, *levelProgressText = nullptr;
    MORE_FIELDS(ButtonBase, levelText, levelProgressText)
    void OnShown() override;
    void OnClick() override;
};

// Counts down to the next daily level.
class DailyTimer : public Component {
public:
    Label* timerText = nullptr;
    void ReadFields(FieldReader& read) override;
    void Initialize(std::chrono::seconds time, std::function<void()> onTimeUp);  // no time: stays closed
    void Close() { object->Hide(); }
    void OnFrame() override;
private:
    float _timeCounter = 0;
    std::chrono::seconds _remainingTime{};
    std::function<void()> _onTimeUp;
};

// On a card of the home screen, and small while a main level is played; what a place doesn't show is `~` there.
class DailyLevelsButton : public ButtonBase {
public:
    Label *lockText = nullptr, *dateText = nullptr, *dayText = nullptr, *monthText = nullptr;
    SceneObject *readyText = nullptr, *lockIcon = nullptr, *readyIcon = nullptr, *completedIcon = nullptr;
    DailyTimer* dailyTimer = nullptr;
    MORE_FIELDS(ButtonBase, lockText, dateText, dayText, monthText, readyText, lockIcon, readyIcon, completedIcon, dailyTimer)
    void OnCreate() override;
    void OnDestroy() override;
    void OnShown() override;
    void OnClick() override;

private:
    void UpdateDateText();
    void SetReady(bool isReady);
    Task<> StartDailyLevel();
    Event<>::Id _listener;
    bool _isStarting = false;
};

class MasterLevelsButton : public ButtonBase {
public:
    Label *levelText = nullptr, *lockText = nullptr;
    SceneObject* lockIcon = nullptr;
    MORE_FIELDS(ButtonBase, levelText, lockText, lockIcon)
    void OnShown() override;
    void OnClick() override;
};
