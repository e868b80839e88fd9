// A countdown in game time.
#pragma once
#include "puzzle/ToolBase.h"

class TimerBehaviour : public ToolBase {
public:
    // With resume, a countdown that was stopped goes on where it was. onUpdate gets the seconds that are left.
    void StartTimer(float seconds, std::function<void()> onTimeUp, bool resume = false, std::function<void(float)> onUpdate = {});
    void StopTimer();

    void OnFrame() override;

private:
    float _left = -1;
    bool _isRunning = false;
    Callback _onTimeUp;
    CallbackWith<float> _onUpdate;
};
