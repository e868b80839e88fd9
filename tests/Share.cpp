// What the player shares is on the clipboard and among the player's pictures.
#include <SDL.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/Files.h"
#include "services/ShareManager.h"
#include "tests/Player.h"

TEST(Share, CountsOnlyWhenTextAndPictureAreWhereTheyShouldBe) {
    NewPlayer player;
    auto folder = player.folder / "Pictures";
    // Points the pictures folder into the player's own folder, so that nothing lands among the
    // real pictures of whoever runs this.
    setenv("XDG_PICTURES_DIR", folder.c_str(), 1);
    // SDL's clipboard belongs to its video part, and the dummy driver gives one without any
    // display.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    std::ofstream(player.folder / "Bulbs_Daily_12.png") << "a cat";
    // A plain file, used further down where a folder is expected, so that no picture can be saved
    // there.
    std::ofstream(player.folder / "empty");

    int shared = 0;
    ShareManager::Sheet sheet;
    auto listener = ShareManager::OnSheet += [&](const ShareManager::Sheet& now) { sheet = now; };
    auto share = ShareManager::Create("Bulbs", "", "Wake the cat!", "https://example.org", {}, [&] { ++shared; });
    share.picture = player.folder / "Bulbs_Daily_12.png";
    share.Share();
    char* copied = SDL_GetClipboardText();
    EXPECT_STREQ(copied, "Wake the cat!\nhttps://example.org");
    SDL_free(copied);
    EXPECT_EQ(sheet.picture, folder / "Bulbs_Daily_12.png");
    share.Share();                               // the first picture stays
    // The name is taken, so a number goes in before the extension.
    EXPECT_EQ(sheet.picture, folder / "Bulbs_Daily_12 2.png");
    EXPECT_EQ(Files::Read(sheet.picture), "a cat");
    EXPECT_EQ(shared, 2);

    setenv("XDG_PICTURES_DIR", (player.folder / "empty").c_str(), 1);  // no folder
    share.Share();
    // The text arrived but the picture did not, so this share is not counted and shared stays at
    // 2.
    EXPECT_TRUE(sheet.isTextCopied && sheet.picture.empty());
    share.picture = "";
    share.Share();
    EXPECT_EQ(shared, 3);                        // there is no picture to save
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    unsetenv("XDG_PICTURES_DIR");
    ShareManager::OnSheet -= listener;
}
