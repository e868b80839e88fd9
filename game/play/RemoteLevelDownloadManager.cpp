/*
 * Listens for started levels and asks for the levels ahead in two runs, one of main and one of
 * master levels. Each run first checks the type and number of the started level, then works out a
 * first level and hands it with a count to one shared loop. The subscription lasts from OnCreate
 * to OnDestroy, and its id is the one thing kept in between.
 */
#include "game/play/LevelFile.h"
#include "game/play/LevelManager.h"
#include "services/ContentCatalogDependencyDownloadManager.h"

// Fetches the newest form of the levels that come next while the player is busy with this one.
class RemoteLevelDownloadManager : public Component {
    static constexpr int MAIN_FIRST_DOWNLOAD_LEVEL_NO = 40, MAIN_LEVEL_COUNT_TO_BE_READY = 20;
    static constexpr int MASTER_FIRST_DOWNLOAD_LEVEL_NO = 45, MASTER_LEVEL_COUNT_TO_BE_READY = 10;
    Event<int>::Id _listener;

    void OnCreate() override {
        _listener = LevelManager::OnLevelStarted += [](int levelNo) {
            DownloadMainLevels(levelNo);
            DownloadMasterLevels(levelNo);
        };
    }
    void OnDestroy() override { LevelManager::OnLevelStarted -= _listener; }

    static void DownloadMainLevels(int levelNo) {
        if (levelNo < MAIN_FIRST_DOWNLOAD_LEVEL_NO || LevelManager::CurrentLevelType != LevelType::Main) return;
        // Starts at the block of ten: level 47 gives 47 / 10 * 10 + 1 = 41, so 41 to 60 are asked
        // for. Level 50 gives 51 already.
        Download("DownloadMainLevels", LevelType::Main, levelNo / 10 * 10 + 1, MAIN_LEVEL_COUNT_TO_BE_READY);
    }

    // Most players come to the master levels from the main ones.
    static void DownloadMasterLevels(int levelNo) {
        if (LevelManager::CurrentLevelType == LevelType::Daily) return;
        bool isMaster = LevelManager::CurrentLevelType == LevelType::Master;
        if (!isMaster && levelNo < MASTER_FIRST_DOWNLOAD_LEVEL_NO) return;
        // Inside the master levels the blocks have five: level 7 gives 6, so 6 to 15. From
        // elsewhere it is 1 to 10.
        Download("DownloadMasterLevels", LevelType::Master, isMaster ? levelNo / 5 * 5 + 1 : 1, MASTER_LEVEL_COUNT_TO_BE_READY);
    }

    static void Download(const char* what, LevelType type, int first, int count) {
        int last = 0;
        for (int levelNo = first; levelNo < first + count; ++levelNo) {
            std::string levelID = LevelManager::GetLevelSupplier(type).GetLevelID(levelNo);
            // The first level without a file ends the run, so later ones are not asked for. If
            // that is the very first, last stays 0 in the log.
            if (!LevelFile::Exists(levelID)) break;
            ContentCatalogDependencyDownloadManager::DownloadLevel(LevelFile::PathOf(levelID));
            last = levelNo;
        }
        Log::Info(what, " : ", first, " - ", last);
    }
};
COMPONENT(RemoteLevelDownloadManager)
