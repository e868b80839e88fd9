/*
 * Looks up a sound or a side by finding known words inside a name. WordsOf puts dashes round the
 * words, so a table entry matches whole words only, and the longest match wins.
 */
#include "puzzle/Voices.h"

#include "engine/Engine.h"

// "oldMan" and "glass/empty#FFFFFF" as "-old-man-" and "-glass-empty-".
static std::string WordsOf(const std::string& name) {
    std::string words = "-";
    for (char letter : name.substr(0, name.find('#'))) {
        if (std::isupper(letter)) words += '-';
        words += std::isalnum(letter) ? char(std::tolower(letter)) : '-';
    }
    return words + "-";
}

static std::string Find(const char* rows, const std::string& name) {
    static const Node table = Node::Load("art/voices.yaml");
    std::string words = WordsOf(name), sound;
    size_t longest = 0;
    for (auto& [row, names] : table[rows].Pairs()) {
        for (const Node& known : names.Items()) {
            // Only a strictly longer name replaces the one found, so ties go to the earlier row.
            if (known.Text().size() <= longest || words.find("-" + known.Text() + "-") == std::string::npos) continue;
            longest = known.Text().size();
            sound = row;
        }
    }
    // These rows let a longer name cancel a shorter match: they win the search, yet give nothing.
    return sound == "silent" || sound == "middle" ? "" : sound;
}

std::string VoiceOf(const std::string& name) { return Find("voices", name); }
std::string SideOfHead(const std::string& name) { return Find("heads", name); }
std::string ThudOf(const std::string& name) {
    std::string thud = Find("thuds", name);
    return thud.empty() ? "drop" : thud;
}
