// The same game in another language.
#include "game/LevelRun.h"
#include "game/play/LevelTexts.h"
#include "services/Catalogue.h"
#include "tests/Game.h"
#include "tests/SpokenLanguage.h"

namespace {
class Languages : public GameTest {
protected:
    // Where the words stand matters: a translation may be bound to the scene's name and to the
    // thing's, so both are chosen to match the msgctxt lines of each test.
    static Text* Write(Scene* scene, const std::string& thing, const std::string& words) {
        auto* text = scene->AddObject(thing)->Add<Text>();
        text->text = words;
        return text;
    }
};

TEST_F(Languages, OnlyWhatHasANameAndItsTextsIsOffered) {
    EXPECT_EQ(LocalizationHelper::OwnName("en"), "English");
    auto before = LocalizationHelper::Languages();
    // A language without a name never enters the list. Lists are compared with the one from
    // before, so the test doesn't depend on how many languages are installed.
    SpokenLanguage nameless("ja", "", "");
    EXPECT_EQ(LocalizationHelper::Languages(), before);
    SpokenLanguage korean("ko", "한국어", "");
    EXPECT_EQ(LocalizationHelper::Languages().size(), before.size() + 1);
    LocalizationHelper::ChangeLanguage("ko");
    EXPECT_EQ(LocalizationHelper::SavedLanguageCode(), "ko");
    // Choosing a language that isn't offered is ignored, and the earlier choice stays saved.
    LocalizationHelper::ChangeLanguage("ja");
    EXPECT_EQ(LocalizationHelper::SavedLanguageCode(), "ko");
}

TEST_F(Languages, OneEnglishWordMayBeSeveral) {
    // Three entries for one word, and the narrowest that fits wins: thing and level, then level
    // alone, then no context. The car in HomeLayout matches neither context and gets Stiefel, the
    // computer in Level1 gets Neustart.
    SpokenLanguage german("de", "Deutsch", R"(
msgid "Boot"
msgstr "Stiefel"
msgctxt "Level1 car"
msgid "Boot"
msgstr "Kofferraum"
msgctxt "Level1"
msgid "Boot"
msgstr "Neustart"
msgid "Untranslated"
msgstr "")");
    LocalizationHelper::Show("de");
    Scene level("Level1"), screen("HomeLayout");
    EXPECT_EQ(Write(&screen, "car", "Boot")->Plain(), "Stiefel");
    EXPECT_EQ(Write(&level, "computer", "Boot")->Plain(), "Neustart");
    // car2 is served by the entry for car, so a number at the end of a thing's name doesn't count.
    EXPECT_EQ(Write(&level, "car2", "Boot")->Plain(), "Kofferraum");
    auto* balloon = Write(&level, "words", "Boot");
    // The speaker takes the place of the text's own thing. Without one, these words would get
    // Neustart like the computer's.
    balloon->speaker = level.Find("car2");
    EXPECT_EQ(balloon->Plain(), "Kofferraum");
    // An empty msgstr means not yet translated, so the English shows instead of nothing.
    EXPECT_EQ(Write(&level, "car3", "Untranslated")->Plain(), "Untranslated");
    LocalizationHelper::Show("en");
    EXPECT_EQ(balloon->Plain(), "Boot");             // at once
}

TEST_F(Languages, WordsOfAPersonAreFoundThroughTheThingAroundHim) {
    SpokenLanguage german("de", "Deutsch", R"(
msgctxt "LevelD3 joe"
msgid "Now my heart is in it!"
msgstr "Jetzt bin ich mit dem Herzen dabei!")");
    LocalizationHelper::Show("de");
    auto level = LoadSceneText("scene: {_joe: {parts: {joe: {person: joe}}}}");
    // The context needs the level's name, which the scene text doesn't give.
    level->name = "LevelD3";
    auto* balloon = Write(level, "words", "Now my heart is in it!");
    // The speaker is the outer _joe, while the entry names joe, the part inside it that has the
    // person. The lookup must go down to him.
    balloon->speaker = level->Find("_joe");
    EXPECT_EQ(balloon->Plain(), "Jetzt bin ich mit dem Herzen dabei!");
}

TEST_F(Languages, NumbersChooseTheirForm) {
    // The formula picks the msgstr by number: 1 gives form 0 and 3 gives form 1. 11 ends in 1 but
    // is excluded there and falls through to form 2. 1001 is form 0 again, since 1001 % 100 is 1.
    SpokenLanguage russian("ru", "Русский", R"(
msgid "{count} bulbs"
msgid_plural "{count} bulbs"
msgstr[0] "{count} лампочка"
msgstr[1] "{count} лампочки"
msgstr[2] "{count} лампочек")", "nplurals=3; plural=(n%10==1 && n%100!=11 ? 0 : n%10>=2 && n%10<=4 && (n%100<10 || n%100>=20) ? 1 : 2)");
    LocalizationHelper::Show("ru");
    Scene scene("HomeLayout");
    auto* text = Write(&scene, "bulbs", "{count} bulbs");
    for (auto& [count, told] : {std::pair{"1", "1 лампочка"}, {"3", "3 лампочки"}, {"11", "11 лампочек"}, {"1001", "1001 лампочка"}}) {
        // The count comes as text, yet it has to be read as a number to choose the form.
        text->SetVariable("count", count);
        EXPECT_EQ(text->Plain(), told);
        EXPECT_EQ(LocalizationHelper::Filled("{count} bulbs", {{"count", count}}), told);
    }
}

TEST_F(Languages, LongWordsKeepToTheirSigns) {
    SpokenLanguage german("de", "Deutsch", R"(
msgid "Cable car"
msgstr "Luftseilschwebebahn")");
    Scene scene("Level1");
    auto* sign = Write(&scene, "sign", "Cable car");
    // Measured before the switch to German, as the width of the English words is what limits the
    // translation.
    float english = sign->Bounds().Size().x;
    LocalizationHelper::Show("de");
    EXPECT_EQ(sign->Plain(), "Luftseilschwebebahn");
    // A sign may grow by a tenth at most: one that was 2 wide in English may be 2.2 in German,
    // however long the word is.
    EXPECT_NEAR(sign->Bounds().Size().x, english * 1.1f, 0.02f);
    auto* said = Write(&scene, "said", "Cable car");
    said->speaker = sign->object;                    // a balloon grows
    EXPECT_GT(said->Bounds().Size().x, english * 1.5f);
}

TEST_F(Languages, LevelsSpeakIt) {
    SpokenLanguage german("de", "Deutsch", R"(
msgctxt "question_1"
msgid "Wake the cat up!"
msgstr "Weck die Katze!"
msgctxt "hint_1_3"
msgid "Something else than the level says now"
msgstr "Alt")");
    LocalizationHelper::Show("de");
    // Each call loads the level anew, so the second one sees the table fetched in between.
    auto question = [] {
        LevelRun run("1", 1);
        return run.scene->root->Get<LevelBase>()->question;
    };
    EXPECT_EQ(question(), "Weck die Katze!");
    auto hints = LocalizationHelper::GetLocalizedHintList("1");
    ASSERT_EQ(hints.size(), 3u);
    // The context hint_1_3 fits the third hint, but its msgid is not what the level says now, so
    // the entry is passed over.
    EXPECT_EQ(hints[2], LevelFile::Load("1").hints[2]);  // an old translation is never shown
    Files::Replace(player.folder / "table", "question_1: Vom Server!");
    // A fetched table goes before the catalogue, which still has Weck die Katze!
    Files::fetched["texts/de/MainLevelsStringTable.yaml"] = player.folder / "table";
    EXPECT_EQ(question(), "Vom Server!");
}

TEST_F(Languages, ASecondQuestionIsTranslatedToo) {
    SpokenLanguage german("de", "Deutsch", R"(
msgctxt "Level25"
msgid "Right! And how old is the driver?"
msgstr "Richtig! Und wie alt ist der Fahrer?")");
    LocalizationHelper::Show("de");
    LevelRun run("25", 1);
    // The label's scene isn't called Level25, so the translation has to be found through the level
    // that writes into it.
    auto* label = LoadSceneText("scene: {question: {text: x}}")->Find("question")->Get<Text>();  // on the screen, not in the level
    run.scene->root->Get<LevelBase>()->Initialize(label);
    run.Play(Node::Parse("[{tap: correctAnswer1}, {wait: 2}]", "steps"), 0.1f);
    EXPECT_EQ(label->Plain(), "Richtig! Und wie alt ist der Fahrer?");
}

TEST_F(Languages, ALevelMayAskForOtherStepsInOne) {
    std::string file = LevelFile::PathOf("1");
    // The installed file is only read. Its copy with one more line is registered as fetched and
    // takes its place.
    Files::Replace(player.folder / "level", Files::Read(Files::Installed(file)) + "\nlanguages: {ru: {win: [tap: rooster]}}\n");
    Files::fetched[file] = player.folder / "level";
    std::string english = LevelFile::Load("1").win[0].Pairs()[0].first;
    LocalizationHelper::Show("ru");
    EXPECT_EQ(LevelFile::Load("1").win[0]["tap"].Text(), "rooster");
    LocalizationHelper::Show("de");
    // A language that the level doesn't mention keeps the ordinary steps.
    EXPECT_EQ(LevelFile::Load("1").win[0].Pairs()[0].first, english);
    // Were the ordinary first step a tap as well, the check for ru would prove less.
    EXPECT_NE(english, "tap");
}

TEST_F(Languages, ADamagedOneIsEnglish) {
    SpokenLanguage german("de", "Deutsch", R"(
msgid "Hint"
msgstr "Tipp")");
    auto file = LocalizationHelper::FileOf("de");
    std::string whole = Files::Read(file);
    // Each byte is spoiled twice, once with its top bit flipped (0x48 becomes 0xC8) and once as
    // 0xFF. The copy is made afresh each time, so there is never more than one wrong byte.
    for (size_t i = 0; i < whole.size(); ++i)
        for (char wrong : {char(whole[i] ^ 0x80), char(0xFF)}) {
            std::string damaged = whole;
            damaged[i] = wrong;
            Files::Replace(file, damaged);
            Catalogue(file).Find("", "Hint", 2);         // says something or nothing, and never more
        }
    // Every length short of the whole, from nothing to one byte missing, must count as no
    // catalogue rather than as part of one.
    for (size_t size = 0; size < whole.size(); ++size) {
        Files::Replace(file, whole.substr(0, size));
        Catalogue cut(file);
        EXPECT_TRUE(cut.IsEmpty()) << size;
    }
}
}
