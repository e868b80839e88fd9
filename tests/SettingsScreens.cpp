// The settings and all that hangs on them, as a player uses them.
#include "engine/Files.h"
#include "game/notifications/MyNotificationManager.h"
#include "game/othergames/OtherGames.h"
#include "game/settings/AudioManager.h"
#include "game/settings/LinkButtons.h"
#include "game/settings/LocalizationHelper.h"
#include "game/settings/SettingsLayout.h"
#include "game/shop/EconomyManager.h"
#include "tests/Game.h"
#include "tests/SpokenLanguage.h"

namespace {
class SettingsScreens : public GameTest {
protected:
    // Files::fetched is static and outlives the fixture, so it is emptied here and no test starts
    // with what an earlier one fetched.
    ~SettingsScreens() override { Files::fetched.clear(); }
    // Sets settings, which is null until then, so each test calls this before it taps anything
    // there. A failed ASSERT leaves only this helper, and the test itself runs on.
    void OpenSettings() {
        Open();
        Tap(home, "settingsButton");
        settings = Get<SettingsLayout>();
        ASSERT_TRUE(settings->IsFocused());
    }
    SettingsLayout* settings = nullptr;
};

TEST_F(SettingsScreens, SwitchesKeepWhatThePlayerChose) {
    OpenSettings();
    KeepPicture("settings");
    Tap(settings, "soundButton");
    // Three taps take the music off, on and off again, so it ends silent only if each tap counts.
    // The sound gets a single tap.
    for (int i = 0; i < 3; ++i) Tap(settings, "musicButton");
    // Loading replaces what is in memory with what was saved, so a switch that forgot to save
    // would show up in the next two checks.
    Store::Load();                               // the game was killed
    EXPECT_FALSE(AudioManager::MusicStatus());
    EXPECT_FALSE(AudioManager::SoundStatus());
    KeepPicture("settings-silent");
    Back();
    EXPECT_TRUE(home->IsFocused());
    OpenSettings();
    // The status alone is not enough: the button must also show the right picture on a screen that
    // has been opened again.
    EXPECT_EQ(settings->object->Find("musicButton")->Get<Icon>()->picture, "switches/music-off");
}

TEST_F(SettingsScreens, NotificationsNeedThePhoneAndThePlayer) {
    OpenSettings();
    // Each call also compares the button's picture with what the manager says, so every check
    // below covers both. It returns what the player sees.
    auto isOn = [&] {
        bool isShown = settings->object->Find("notificationButton")->Get<Icon>()->picture == "switches/notifications";
        EXPECT_EQ(isShown, MyNotificationManager::IsNotificationsAllowed());
        return isShown;
    };
    EXPECT_FALSE(isOn());
    Tap(settings, "notificationButton");
    Wait(0.3f);
    KeepPicture("phone-asks");
    Answer("noButton");
    EXPECT_FALSE(isOn());
    Tap(settings, "notificationButton");         // it asks only once; now its settings open
    Answer("yesButton");
    EXPECT_TRUE(isOn());
    Tap(settings, "notificationButton");
    EXPECT_FALSE(isOn());
    OpenSettings();
    EXPECT_FALSE(isOn());                        // what the player switched off stays off
    // No answer follows this tap: the phone agreed earlier, so the player's own switch is all that
    // was off.
    Tap(settings, "notificationButton");
    EXPECT_TRUE(isOn());                         // the phone need not be asked again
}

TEST_F(SettingsScreens, AVisitIsPaidOnceAndAfterIt) {
    OpenSettings();
    Tap(settings, "videos");
    Wait(0.3f);
    // The address is on the screen but the visit is not over, so the 50 bulbs of the start are
    // still unchanged.
    EXPECT_EQ(EconomyManager::BulbCount(), 50);
    KeepPicture("address");
    // Closing the address ends the visit, whichever button does it. The prize is 25 bulbs: 50
    // become 75 here, and 75 become 100 for the pictures further down.
    Answer("noButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 75);
    EXPECT_FALSE(settings->object->Find("videos")->Find("prizeIcon")->IsShown());
    Tap(settings, "videos");
    Answer("noButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 75);

    // The window loses the focus and gets it back with no visit under way. That must not pay
    // anything, nor spoil the visit that follows.
    for (bool isInFront : {false, true}) Window::onFocus.Raise(isInFront);
    Tap(settings, "pictures");
    Wait(0.5f);
    EXPECT_EQ(EconomyManager::BulbCount(), 75);
    Answer("yesButton");
    EXPECT_EQ(EconomyManager::BulbCount(), 100);
    // Opened again, the screen must still know which prizes are gone: the videos were visited, the
    // chat never was.
    OpenSettings();
    EXPECT_FALSE(settings->object->Find("videos")->Find("prizeIcon")->IsShown());
    EXPECT_TRUE(settings->object->Find("chat")->Find("prizeIcon")->IsShown());
}

TEST_F(SettingsScreens, MailsCarryAnyText) {
    // Escaping goes byte by byte: the ü is two bytes in UTF-8 and becomes %C3%BC. A space becomes
    // %20 and not a plus, and the percent sign itself becomes %25.
    EXPECT_EQ(SupportButton::MyEscapeURL("Q&A #1? für 100%"), "Q%26A%20%231%3F%20f%C3%BCr%20100%25");
    std::string mail = SupportButton::Mail();
    EXPECT_TRUE(mail.starts_with("mailto:bulbs@example.org?subject=About%20Bulbs&body=")) << mail;
    // The one & parts the subject from the body. A second would mean that some text was not
    // escaped, and the mail would break off there.
    EXPECT_EQ(std::count(mail.begin(), mail.end(), '&'), 1);
}

TEST_F(SettingsScreens, ALanguageCountsAtOnce) {
    // The language has a single entry, the one for the title, which is what the last check of this
    // test reads.
    SpokenLanguage german("de", "Deutsch", R"(
msgid "SETTINGS"
msgstr "EINSTELLUNGEN")");
    OpenSettings();
    Tap(settings, "languageButton");
    Wait(0.4f);
    KeepPicture("language");
    auto* selector = settings->object->Find("languageSelector")->Get<LanguageSelector>();
    // The language is found by the text on its button, and buttons without a label are passed
    // over. If none says Deutsch nothing is tapped, and the check of languageButton below fails.
    for (auto* button : selector->object->GetInParts<Button>())
        if (auto* label = button->Get<Label>(); label && label->text == "Deutsch") Tap(button->object->WorldAt());
    EXPECT_TRUE(selector->IsFocused());          // it stays open
    EXPECT_EQ(settings->object->Find("languageButton")->Get<Label>()->text, "Deutsch");
    Back();
    EXPECT_TRUE(settings->IsFocused());
    EXPECT_EQ(settings->object->Find("title")->Get<Label>()->Plain(), "EINSTELLUNGEN");
}

TEST_F(SettingsScreens, OurOtherGamesLeadBackToWhereTheyWereOpened) {
    OpenSettings();
    Tap(settings, "ourOtherGamesButton");
    auto* games = Get<OurOtherGamesLayout>();
    ASSERT_TRUE(games->IsFocused());
    KeepPicture("other-games");
    Tap(games, "game1");
    Answer("yesButton");
    Back();
    EXPECT_TRUE(settings->IsFocused());
    Back();
    // This time the same layout is opened from home. If it still remembered its first opener, its
    // back button would lead to the settings.
    Tap(home, "ourOtherGamesButton");
    Tap(games, "backButton");
    EXPECT_TRUE(home->IsFocused());
}
}
