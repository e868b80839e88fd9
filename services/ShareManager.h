// Sharing from a desktop: the text goes to the clipboard, and the picture into the player's pictures folder.
//
//     auto share = ShareManager::Create("Bulbs", "", "Can you wake the cat?", link, SharePlatform::None, [] { … });
//     share.picture = screenshot;
//     share.Share();
//
// The game listens to OnSheet and shows a small sheet that tells the player where things are now.
#pragma once
#include <filesystem>
#include <functional>

#include "engine/Event.h"
#include "engine/Fields.h"

namespace ShareManager {
ENUM(SharePlatform, None, Facebook, Instagram, Twitter, Tiktok)  // apps of a phone; there are none of them here

struct Sheet {
    bool isTextCopied;
    std::filesystem::path picture;               // where it lies now; empty: there was none, or it could not be saved
};
extern Event<const Sheet&> OnSheet;

struct ShareRequest {
    std::string title, subject, text, url;
    SharePlatform platform = SharePlatform::None;
    std::function<void()> onShared;              // only when all that was to be shared is where it should be
    std::filesystem::path picture;
    void Share() const;
};

ShareRequest Create(std::string title, std::string subject, std::string text, std::string url, SharePlatform platform = SharePlatform::None,
                    std::function<void()> onShared = nullptr);
void CreateAndShare(std::string title, std::string subject, std::string text, std::string url, SharePlatform platform = SharePlatform::None,
                    std::function<void()> onShared = nullptr);
}
