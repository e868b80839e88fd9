/*
 * Takes a picture when a daily level starts, and hands it over when the player shares. The path
 * made from the level's number is kept in a static, which tells OnLevelStarted whether that level
 * was already taken and gives ShareScreenshot its picture. A second listener shows a notice of
 * where the words and the picture of a share went.
 */
#include "game/won/DailyShareManager.h"

#include "engine/Files.h"
#include "engine/draw/Window.h"
#include "game/play/LevelManager.h"
#include "game/settings/LocalizationHelper.h"
#include "services/FirebaseManager.h"
#include "services/Settings.h"

COMPONENT(DailyShareManager)

// Where things are now.
static void TellOf(const ShareManager::Sheet& sheet) {
    using LocalizationHelper::Translated;
    std::string text = sheet.isTextCopied ? Translated("The words are on your clipboard.") : "";
    if (!sheet.picture.empty()) text += "\n" + Translated("The picture lies here:") + "\n" + sheet.picture.string();
    Notice::Show(text.empty() ? "This can't be shared right now." : text, 6);
}

void DailyShareManager::OnCreate() {
    _levelListener = LevelManager::OnLevelStarted += [this](int levelNo) { OnLevelStarted(levelNo); };
    _sheetListener = ShareManager::OnSheet += TellOf;
}

void DailyShareManager::OnDestroy() {
    // The level listener holds `this`, so it must not outlive the component.
    LevelManager::OnLevelStarted -= _levelListener;
    ShareManager::OnSheet -= _sheetListener;
}

void DailyShareManager::OnLevelStarted(int levelNo) {
    if (LevelManager::CurrentLevelType != LevelType::Daily) return;
    auto path = Files::Saved("shared") / ("Bulbs_Daily_" + std::to_string(levelNo) + ".png");
    // A restart of the same level keeps the first picture.
    if (path == s_screenshotPath) return Log::Info("Daily level screenshot is already saved : ", path.string());
    s_screenshotPath = path;
    TakeScreenshot();
}

Task<> DailyShareManager::TakeScreenshot() {
    // Waits for the end of the frame, so that the photo isn't taken in the middle of the level's
    // start.
    co_await EndOfFrame();
    try {
        // The whole folder goes, so one picture at most is kept; a folder that isn't there is no
        // error for remove_all.
        std::filesystem::remove_all(s_screenshotPath.parent_path());  // yesterday's
        std::filesystem::create_directory(s_screenshotPath.parent_path());
        Window::Photo(192).Save(s_screenshotPath);
    } catch (const std::exception& e) {
        Log::Error("there is no picture of today's level: ", e.what());
        // An empty path lets the next start of this level try again, instead of taking the picture
        // for saved.
        s_screenshotPath.clear();
    }
}

void DailyShareManager::ShareScreenshot(ShareManager::SharePlatform platform) {
    auto share = ShareManager::Create("Bulbs", "", LocalizationHelper::Translated("Can you solve today's puzzle?"), Settings::Get().shareLink, platform,
                                      [] { FirebaseEventManager::SendEvent("c_daily_share"); });
    share.picture = s_screenshotPath;
    share.Share();
}
