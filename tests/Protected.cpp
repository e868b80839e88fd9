// Saved values that players can't edit, and that a later version must still read.
#include "services/Protected.h"

#include <gtest/gtest.h>

#include "services/Settings.h"
#include "tests/Player.h"

using namespace SettingsStoreExtensions;

// Sends values through SetToSettingsStore and GetFromSettingsStore and checks both the text that
// is stored and what is read from it. Fixed texts pin the stored form, while the other tests cover
// a trip through the file, damaged texts, merging into existing objects and a changed pass phrase.
// Tests that use the store create a NewPlayer first, which points it at an empty folder. An enum
// value can serve as a key too, and is then found under its name.
ENUM(Purchase, None, FirstOffer)

// Made by other programs with the same pass phrase. A change here loses what players have saved.
const std::string KEY = "hJv8uAcTFcKdA2liftrnBPtKojunJKmULLrvsCdpyAbAV62YQGy+HLmDBvuH5BXmM93+HwdAB+ZIPJtoAxxCyKc9j6gVP+5z";
const std::string SEVENTY_FIVE = "hJv8uAcTFcIS2yDlKsMQB9jHp72nYXOm0SG4UOg6gJee3H5Or4t27w==";
const std::string PACKED_BY_A_LIBRARY = "hJv8uAcTFcIBy39Or78LbEbgkJfmpVQ8yrTicGDrdAFdHl5G+89Frac9j6gVP+5z";

TEST(Protected, TheFormStaysTheSameForEver) {
    NewPlayer player;
    SetToSettingsStore(75, "dravik.vtLegacy.bulbCount");
    // The same name and value must give the same text each time. Were anything random mixed in, an
    // entry could no longer be found by its key.
    EXPECT_EQ(Store::GetText(KEY), SEVENTY_FIVE);
    Store::Set(KEY, PACKED_BY_A_LIBRARY);
    // Only reading is checked here, as two packers may turn one text into different bytes.
    EXPECT_EQ(GetFromSettingsStore<std::string>("dravik.vtLegacy.bulbCount", ""), "Bulbs, bulbs, bulbs, bulbs, bulbs");
}

TEST(Protected, ValuesComeBack) {
    NewPlayer player;
    std::string longText(200'000, 'x');
    SetToSettingsStore(-3, "number");
    SetToSettingsStore(true, "flag");
    SetToSettingsStore(longText, "text");
    SetToSettingsStore(2, Purchase::FirstOffer);
    // Saving and loading again makes the values come from the file and not from memory.
    Store::Save();
    Store::Load();
    EXPECT_EQ(GetFromSettingsStore("number", 50), -3);
    EXPECT_EQ(GetFromSettingsStore("flag", false), true);
    EXPECT_EQ(GetFromSettingsStore<std::string>("text", ""), longText);
    EXPECT_EQ(GetFromSettingsStore("FirstOffer", 0), 2);
    EXPECT_EQ(GetFromSettingsStore("never written", 50), 50);
}

TEST(Protected, WhatCannotBeReadGivesTheDefaultAndIsKept) {
    using namespace SerializationHelper;
    // The texts fail at different stages, from decoding to the type. The last three are good JSON
    // but no int: 75000000000 is beyond 2147483647.
    const std::string damaged[] = {
        "75", "no Base64!", "AAAA", "====",
        SEVENTY_FIVE.substr(0, 24),                     // cut off
        Crypto::Encrypt("75"),                          // not packed
        CompressAndEncryptData("\"hush"),               // no JSON
        CompressAndEncryptData("\"hush\""),             // another type
        CompressAndEncryptData("7.5"), CompressAndEncryptData("true"), CompressAndEncryptData("75000000000"),
    };
    for (auto& text : damaged) {
        NewPlayer player;
        Store::Set(KEY, text);
        std::string log;
        Log::Listen([&](LogLevel, const std::string& line) { log += line; });
        EXPECT_EQ(GetFromSettingsStore("dravik.vtLegacy.bulbCount", 50), 50) << text;
        EXPECT_EQ(GetFromSettingsStore("dravik.vtLegacy.bulbCount", 50), 50) << text;
        Log::Listen(nullptr);
        // The value was read twice, and the exact comparison shows that the message came once.
        EXPECT_EQ(log, "the saved value of dravik.vtLegacy.bulbCount can't be read and counts as missing; its text is kept");
        SetToSettingsStore(51, "dravik.vtLegacy.bulbCount");
        EXPECT_EQ(GetFromSettingsStore("dravik.vtLegacy.bulbCount", 50), 51);
        EXPECT_EQ(Store::GetText(KEY + ".damaged"), text);
    }
}

TEST(Protected, AnObjectIsFilledWithWhatTheTextNames) {
    using Things = std::map<std::string, std::map<std::string, int>>;
    Things box{{"lamps", {{"red", 1}, {"blue", 2}}}, {"cats", {{"grey", 3}}}};
    // Merging changes only what the text names: blue goes from 2 to 5, while red and the cats
    // stay.
    SerializationHelper::DeserializeInto(SerializationExtensions::Serialize(Things{{"lamps", {{"blue", 5}}}}), box, true);
    SerializationHelper::DeserializeInto("", box, true);
    EXPECT_EQ(box, (Things{{"lamps", {{"red", 1}, {"blue", 5}}}, {"cats", {{"grey", 3}}}}));
    SerializationHelper::CloneObject(box, Things{{"dogs", {}}});
    EXPECT_EQ(box.size(), 3u);
}

TEST(Protected, AnotherPassPhraseFindsNothing) {
    NewPlayer player;
    SetToSettingsStore(75, "bulbs");
    Settings::Get().passPhrase = "another";
    EXPECT_EQ(GetFromSettingsStore("bulbs", 50), 50);
    // The old phrase finds 75 again, so the failed reading has not harmed the entry.
    Settings::Get() = {};
    EXPECT_EQ(GetFromSettingsStore("bulbs", 50), 75);
}
