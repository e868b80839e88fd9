/*
 * Checks the picture-name lookups for voice, thud and head side against fixed tables, then checks
 * that the sounds listed in the voices file exist.
 */
#include "puzzle/Voices.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"

// An empty voice means none is expected, while even the empty name must yield the thud "drop".
// "caterpillar" stays voiceless although it starts with "cat", so a bare prefix match would fail
// here.
TEST(Voices, BelongToPicturesAndPeople) {
    struct { const char *name, *voice, *thud; } cases[] = {
        {"cat", "cat-meow", "drop"},
        {"black-cat", "cat-meow", "drop"},
        {"sitting-cat/asleep#FFFFFF", "cat-meow", "drop"},
        {"hot-dog", "", "drop"},
        {"caterpillar", "", "drop"},
        {"oldMan", "poked-man", "drop"},
        {"woman", "poked-woman", "drop"},
        {"glass-of-milk", "", "drop-glass"},
        {"boxing-glove", "", "drop-rubber"},
        {"", "", "drop"},
    };
    for (auto& [name, voice, thud] : cases) {
        EXPECT_EQ(VoiceOf(name), voice) << name;
        EXPECT_EQ(ThudOf(name), thud) << name;
    }
}

TEST(Voices, ComeFromHeads) {
    struct { const char *name, *side; } cases[] = {{"black-cat", "left"}, {"cat-face", ""}, {"honeybee", "right"}, {"kettle", ""}};
    for (auto& [name, side] : cases) EXPECT_EQ(SideOfHead(name), side) << name;
}

// Catches a misspelt sound key in either section; "silent" is exempt from needing audio.
TEST(Voices, AreSounds) {
    Node file = Node::Load("art/voices.yaml");
    for (const char* rows : {"voices", "thuds"})
        for (auto& [sound, names] : file[rows].Pairs())
            EXPECT_TRUE(sound == "silent" || Audio::Exists(sound)) << rows << ": " << sound;
}
