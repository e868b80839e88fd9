/*
 * Puts what the player wants to share where other programs can pick it up: text and url on the
 * clipboard, the picture as a copy in the pictures folder. Share does both in turn, tells the
 * listeners of OnSheet how it went, and calls onShared last. Create only fills a request, and
 * CreateAndShare sends one without a picture.
 */
#include "services/ShareManager.h"

#include <glib.h>

#include "engine/Log.h"
#include "engine/draw/Window.h"

namespace fs = std::filesystem;

static fs::path PicturesFolder() {
    if (const char* said = std::getenv("XDG_PICTURES_DIR"); said && *said) return said;
    const char* known = g_get_user_special_dir(G_USER_DIRECTORY_PICTURES);
    return known ? fs::path(known) : fs::path(g_get_home_dir()) / "Pictures";
}

// Never in the place of a picture that is there already.
static fs::path SaveForPlayer(const fs::path& picture) {
    fs::path folder = PicturesFolder(), place = folder / picture.filename();
    try {
        create_directories(folder);
        // With skip_existing copy_file returns false when the name is taken, so cat.png is tried
        // first, then cat 2.png, then cat 3.png.
        for (int number = 2; !copy_file(picture, place, fs::copy_options::skip_existing); ++number)
            place = folder / (picture.stem().string() + " " + std::to_string(number) + picture.extension().string());
        return place;
    } catch (const std::exception& e) {
        Log::Error("the picture could not be shared: ", e.what());
        return {};
    }
}

namespace ShareManager {
Event<const Sheet&> OnSheet;

void ShareRequest::Share() const {
    bool isTextCopied = Window::Copy(text + (text.empty() || url.empty() ? "" : "\n") + url);
    Sheet sheet{isTextCopied, picture.empty() ? fs::path() : SaveForPlayer(picture)};
    OnSheet.Raise(sheet);
    // The two are equal when no picture was given, or when one was given and saved; a failed save
    // makes them differ.
    if (onShared && isTextCopied && sheet.picture.empty() == picture.empty()) onShared();
}

ShareRequest Create(std::string title, std::string subject, std::string text, std::string url, SharePlatform platform,
                    std::function<void()> onShared) {
    return {std::move(title), std::move(subject), std::move(text), std::move(url), platform, std::move(onShared), {}};
}

void CreateAndShare(std::string title, std::string subject, std::string text, std::string url, SharePlatform platform,
                    std::function<void()> onShared) {
    Create(std::move(title), std::move(subject), std::move(text), std::move(url), platform, std::move(onShared)).Share();
}
}
