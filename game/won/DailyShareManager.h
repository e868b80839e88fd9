// Keeps a picture of how today's level begins, for players who want to show it to somebody.
#pragma once
#include "engine/Engine.h"
#include "services/ShareManager.h"

class DailyShareManager : public Component {
public:
    static void ShareScreenshot(ShareManager::SharePlatform platform);
    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnLevelStarted(int levelNo);
    Task<> TakeScreenshot();
    static inline std::filesystem::path s_screenshotPath;
    Event<int>::Id _levelListener;
    Event<const ShareManager::Sheet&>::Id _sheetListener;
};
