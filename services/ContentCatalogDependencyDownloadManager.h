// Brings newer scene files and drawings from a content address, level by level. They stand in for the installed ones the
// next time that level is opened, and for no other; the rules of levels are in the program and stay.
//
// A scene is named by its file, "levels/main/1-100/Level12.yaml". The address has a content.json that says what each needs:
//
//     {"scenes": {"levels/main/1-100/Level12.yaml": ["art/things/lamp.svg"]},
//      "files": {"levels/main/1-100/Level12.yaml": {"size": 912, "sha256": "9f86…"}, "art/things/lamp.svg": {…}}}
//
// Only what differs from what is here is fetched. All that a scene needs is checked first, and then comes into force together.
// Without a network, the game plays what it has: a download fails only when the scene is not on this machine at all.
#pragma once
#include <functional>
#include <memory>
#include <string>

namespace ContentCatalogDependencyDownloadManager {
enum class OperationResult { InProgress, NothingToDownload, Succeeded, Failed };

struct DownloadInfo {
    std::string assetReference;
    OperationResult operationResult = OperationResult::InProgress;
    float progress = 0;                          // 0 to 1
};

// Once, when the game starts: what was fetched earlier is used again, unless the game itself is a newer one.
void Init();
// Begins to fetch what the scene needs, unless it does so already. Returns at once.
void DownloadLevel(const std::string& assetReference);
// What is being fetched, or has failed; null when there is nothing to wait for.
std::shared_ptr<const DownloadInfo> GetDownloadInfo(const std::string& assetReference);
bool IsHere(const std::string& assetReference);  // in any form: nobody has to wait for it

// Loads the scene with all that was fetched for it, which counts until the next call; when that throws, with the installed
// files instead.
void Open(const std::string& assetReference, const std::function<void()>& load);
}
