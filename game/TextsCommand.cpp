// What is gathered becomes a catalogue without translations. Each text has a context, by which the game finds it (see
// LocalizationHelper), where it stands, and what helps to understand it.
#include "game/TextsCommand.h"

#include <algorithm>
#include <fstream>
#include <iostream>
#include <set>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "game/play/LevelFile.h"
#include "game/settings/LocalizationHelper.h"
#include "services/Catalogue.h"

namespace {
// One context with one English text. The sets keep a place or a note that comes twice only once,
// and in a fixed order.
struct Entry {
    std::string context, english;
    std::set<std::string> files, notes;
};

// Whether it reads like something that is said, and not like a name or a number.
bool IsSaid(const std::string& text) {
    // "Wake up!" passes by its space and mark, "Done." by its full stop; "sun" is taken for a
    // name, and "3 + 4" has no letter. A $ or # in front rules a text out.
    bool hasLetter = std::any_of(text.begin(), text.end(), [](char c) { return std::isalpha(static_cast<unsigned char>(c)); });
    bool isSentence = text.find_first_of(" !?") != std::string::npos || text.ends_with('.') || text.find("…") != std::string::npos;
    return hasLetter && isSentence && !text.starts_with('$') && !text.starts_with('#');
}

// For places whose text is shown in any case, so one word is enough: "Go" counts, while {count}
// has letters only inside its brackets and doesn't.
bool HasWord(const std::string& text) {
    bool isIn = false;                           // a mark like <picture=sun>
    for (char c : text) {
        if (c == '<' || c == '{') isIn = true;
        if (!isIn && std::isalpha(static_cast<unsigned char>(c))) return !text.starts_with('$');
        if (c == '>' || c == '}') isIn = false;
    }
    return false;
}

// Collects texts from YAML scenes and from C++ code into one list, and writes it or measures
// translations against it. Add takes the file from _file, and contexts are built from _scene, so
// both must be right before Scene or Things run. Level empties _scene again at its end, or the
// texts of later files would be put under that level.
class Gatherer {
public:
    void Level(const std::string& id);
    void Folder(const std::string& folder, const std::string& ending);
    void GatherAll();
    void Write(std::ostream& out, bool isTried) const;  // with a translation that can be told from English at a glance
    bool Tell() const;

private:
    void Add(const std::string& context, const std::string& english, const std::string& note = "");
    void Said(const Node& node, const std::string& context, const std::string& when);
    void Scene(const Node& node, const std::string& thing);
    void Things(const Node& things);
    void Code(const std::string& path);

    std::string _file, _scene;                   // where it reads; levels have a name that contexts begin with
    std::vector<Entry> _entries;
    // From context and English to the place in _entries; an index stays right when the vector
    // grows.
    std::map<std::pair<std::string, std::string>, size_t> _known;
};

void Gatherer::Add(const std::string& context, const std::string& english, const std::string& note) {
    // The size is the index that a new entry is about to get. The same English under another
    // context becomes an entry of its own.
    auto [known, isNew] = _known.try_emplace({context, english}, _entries.size());
    if (isNew) _entries.push_back({context, english, {}, {}});
    _entries[known->second].files.insert(_file);
    if (!note.empty()) _entries[known->second].notes.insert(note);
}

// What stands under `answers`.
void Gatherer::Said(const Node& node, const std::string& context, const std::string& when) {
    if (node.IsText()) {
        if (HasWord(node.Text()) && node.Text() != "no") Add(context, node.Text(), when);  // `answers: no` says nothing
    } else if (node.IsList()) {
        for (auto& one : node.Items()) Said(one, context, when);
    } else if (node.IsMap()) {
        for (auto& [what, answer] : node.Pairs()) {
            if (what == "mood" || what == "sound") continue;
            // The key tells the translator what is answered: poke gives "to a poke", sun gives
            // "to: sun". Under says and later the note from further out stays.
            Said(answer, context, what == "says" || what == "later" ? when : what == "poke" ? "to a poke" : what == "drop" ? "to anything dropped there" : "to: " + what);
        }
    }
}

void Gatherer::Things(const Node& things) {
    // Digits at the end are cut off, so cloud1 and cloud2 share the context of cloud, and the same
    // words in both become one entry.
    for (auto& [name, thing] : things.Pairs()) Scene(thing, name.substr(0, name.find_last_not_of("0123456789") + 1));
}

// Walks down a node and all below it. A text under a key in WRITTEN counts from one word on, a key
// in NAMES is skipped with everything under it, and a text under another key has to read like a
// sentence. The name of the thing is handed down until a nested scene or parts brings names of its
// own.
void Gatherer::Scene(const Node& node, const std::string& thing) {
    static const std::set<std::string> WRITTEN = {"text", "label", "says", "word", "words", "title"};
    static const std::set<std::string> NAMES = {"picture", "icon", "use",  "person", "head",      "mood",   "tag",      "color", "sounds", "frame",
                                                "sound",   "win",  "lose", "open",   "particles", "holds",  "backdrop", "rays",
                                                "also",    "languages"};
    std::string context = _scene.empty() ? "" : thing.empty() ? _scene : _scene + " " + thing;
    if (node.IsList())
        for (auto& one : node.Items()) {
            if (one.IsText() && IsSaid(one.Text())) Add(context, one.Text());
            else if (!one.IsText()) Scene(one, thing);
        }
    if (!node.IsMap()) return;
    for (auto& [word, value] : node.Pairs()) {
        if (word == "scene" || word == "parts") Things(value);
        else if (word == "answers") Said(value, context, "");
        else if (NAMES.contains(word)) continue;
        else if (!value.IsText()) Scene(value, thing);
        else if (WRITTEN.contains(word) ? HasWord(value.Text()) : IsSaid(value.Text())) Add(context, value.Text(), word == "text" ? "written there" : "");
    }
}

// The first line of a rule tells what it is about.
std::string RuleOf(const std::string& path) {
    // The code lies beside the YAML under the same name: the last four letters go and cpp comes.
    // Without such a file the loop ends at once and the rule is empty.
    std::ifstream code(Files::Installed(path.substr(0, path.size() - 4) + "cpp"));
    std::string line, rule;
    while (std::getline(code, line) && line.starts_with("// ")) rule += line.substr(2);
    return rule.empty() ? "" : rule.substr(1);
}

void Gatherer::Level(const std::string& id) {
    LevelFile level = LevelFile::Load(id);
    _file = level.path;
    _scene = std::filesystem::path(level.path).stem();
    Add("question_" + id, level.question, RuleOf(level.path));
    for (size_t i = 0; i < level.hints.size(); ++i) Add("hint_" + id + "_" + std::to_string(i + 1), level.hints[i]);
    if (!level.end.empty()) Add("end_" + id, level.end, "the last word, when it is won");
    Node file = Node::Load(level.path);
    Things(file["scene"]);
    if (file["fields"]) Scene(file["fields"], "");
    Code(level.path.substr(0, level.path.size() - 4) + "cpp");
    _scene = "";
}

// Every text in quotes that reads as if it were shown, and isn't for us. Texts that stand side by side are one.
void Gatherer::Code(const std::string& path) {
    // Goes through the code character by character. Literals are gathered in text, and the first
    // character after them that is neither blank nor a quote calls end, which judges them by the
    // statement so far. So "Good " with "night" on the next line is one entry.
    _file = path;
    std::string code = Files::Read(Files::Installed(path)), text;
    size_t statement = 0;                        // where it began
    bool isOpen = false, isCompared = false;     // what is compared with a name isn't shown
    auto end = [&](size_t at) {
        if (!std::exchange(isOpen, false)) return;
        // From the start of the statement to the end of the literal, so a Say( or Log:: in front
        // of it is seen, and what follows isn't.
        std::string_view around = std::string_view(code).substr(statement, at - statement);
        auto has = [&](std::initializer_list<const char*> words) { return std::ranges::any_of(words, [&](auto* word) { return around.find(word) != around.npos; }); };
        bool isSpoken = has({"Say("});
        // In calls that show their text one word is enough: Say("Stop") is taken, name = "Stop"
        // isn't.
        bool isWord = (isSpoken || has({"Set(", "Translated(", "AskAsync("})) && HasWord(text);
        unsigned char first = text.empty() ? 'a' : static_cast<unsigned char>(text[0]);
        // A small first letter points to a name or a piece of something; bytes above 127 begin
        // characters such as … or É.
        bool beginsWell = std::isupper(first) || std::isdigit(first) || first == '{' || first > 127 || (isSpoken && (first == '!' || first == '('));
        bool isForUs = !isSpoken && has({"Log::", "Fail", "fail(", "reason =", "throw ", "cerr", "assert", "Error("});
        if ((IsSaid(text) || isWord) && beginsWell && !isCompared && !isForUs) Add(_scene, text);
        text.clear();
    };
    for (size_t i = 0; i < code.size(); ++i) {
        if (code.compare(i, 2, "//") == 0 || (code[i] == '#' && (i == 0 || code[i - 1] == '\n'))) {
            end(i);
            i = std::min(code.find('\n', i), code.size());
            if (code.find_first_not_of(" \n", statement) >= i) statement = i;
        } else if (code[i] == '\'' && code.compare(i + 2, 1, "'") == 0) {
            // Steps over a character like '"', whose quote would otherwise open a string.
            i += 2;
        } else if (code.compare(i, 2, "R\"") == 0) {
            // Raw strings are passed over whole; i is left on their closing quote.
            i = code.find(")\"", i) + 1;
        } else if (code[i] == '"') {
            std::string_view before = std::string_view(code).substr(0, i);
            // Asked only at the first of several literals side by side, as the others have a quote
            // in front of them.
            if (!isOpen) isCompared = before.ends_with("== ") || before.ends_with("!= ");
            isOpen = true;
            for (++i; i < code.size() && code[i] != '"'; ++i) {
                if (code[i] != '\\') text += code[i];
                else text += code[++i] == 'n' ? '\n' : code[i];
            }
        } else if (!std::isspace(static_cast<unsigned char>(code[i]))) {
            // Comes before statement moves, since end looks back to where it began.
            end(i);
            if (code[i] == ';' || code[i] == '{' || code[i] == '}') statement = i + 1;
        }
    }
}

void Gatherer::Folder(const std::string& folder, const std::string& ending) {
    // Sorted by the set, since a folder is read in no fixed order and the entries would change
    // places from run to run.
    std::set<std::string> paths;
    auto root = Files::Installed(folder);
    for (auto& entry : std::filesystem::recursive_directory_iterator(root))
        if (entry.path().extension() == ending) paths.insert(folder + "/" + std::filesystem::relative(entry.path(), root).string());
    for (auto& path : paths) {
        _file = path;
        if (ending == ".yaml") Scene(Node::Load(path), "");
        else if (path.find("Command.cpp") == path.npos) Code(path);
    }
}

std::string Quoted(const std::string& text) {
    std::string quoted = "\"";
    for (char c : text) {
        if (c == '"' || c == '\\') quoted += '\\';
        quoted += c == '\n' ? "\\n" : std::string(1, c);
    }
    return quoted + "\"";
}

// "Wake up!" becomes "Wäkë üp!···", a third longer. Marks and variables stay.
std::string Tried(const std::string& text) {
    static const std::map<char, std::string> ACCENTS = {{'a', "ä"}, {'e', "ë"}, {'i', "ï"}, {'o', "ö"}, {'u', "ü"}, {'A', "Ä"}, {'E', "Ë"}, {'I', "Ï"}, {'O', "Ö"}, {'U', "Ü"}};
    std::string tried;
    size_t letters = 0;
    char mark = 0;
    for (char c : text) {
        // The mark holds the bracket that will close it and is cleared only after that bracket is
        // copied, so marks are neither accented nor counted. "Hello {name}!" has 7 characters
        // outside, and 7 / 3 = 2 dots are added.
        if (!mark && (c == '<' || c == '{')) mark = c == '<' ? '>' : '}';
        auto accent = ACCENTS.find(c);
        tried += mark || accent == ACCENTS.end() ? std::string(1, c) : accent->second;
        letters += !mark;
        if (c == mark) mark = 0;
    }
    for (size_t i = 0; i < letters / 3; ++i) tried += "·";
    return tried;
}

void Gatherer::Write(std::ostream& out, bool isTried) const {
    out << "msgid \"\"\nmsgstr \"\"\n\"Content-Type: text/plain; charset=UTF-8\\n\"\n";
    if (isTried) out << "\"Plural-Forms: nplurals=2; plural=n != 1;\\n\"\n";
    for (auto& entry : _entries) {
        std::string translation = isTried ? Tried(entry.english) : "";
        out << "\n";
        for (auto& note : entry.notes) out << "#. " << note << "\n";
        for (auto& file : entry.files) out << "#: " << file << "\n";
        if (!entry.context.empty()) out << "msgctxt " << Quoted(entry.context) << "\n";
        out << "msgid " << Quoted(entry.english) << "\n";
        // Only texts without a context can get a plural, and its English is the same as the
        // singular. The two forms fit the header that is written for the made-up language.
        bool hasNumber = entry.context.empty() && std::ranges::any_of(std::array{"{count}", "{minutes}", "{seconds}"},
                                                                      [&](auto* word) { return entry.english.find(word) != std::string::npos; });
        if (hasNumber) out << "msgid_plural " << Quoted(entry.english) << "\nmsgstr[0] " << Quoted(translation) << "\nmsgstr[1] " << Quoted(translation) << "\n";
        else out << "msgstr " << Quoted(translation) << "\n";
    }
}

void Gatherer::GatherAll() {
    Folder("game", ".yaml");
    Folder("game", ".cpp");
    for (auto* month : LocalizationHelper::MONTHS) Add(LocalizationHelper::MONTH_BEFORE_A_DAY, month);
    for (auto* month : LocalizationHelper::SHORT_MONTHS) Add(LocalizationHelper::MONTH_IN_THREE_LETTERS, month);
    Folder("puzzle", ".cpp");
    Folder("art/pieces", ".yaml");
    Folder("levels", ".h");
    for (auto& id : LevelFile::All()) Level(id);
}

// {count}, <style="tricky"> and the like; a level can't be won without them.
std::multiset<std::string> MarksOf(const std::string& text) {
    // A translation may change the order of the marks, but not how often each one comes. A bracket
    // that is never closed doesn't count.
    std::multiset<std::string> marks;
    for (size_t at = 0; (at = text.find_first_of("<{", at)) != text.npos; ++at)
        if (size_t end = text.find(text[at] == '<' ? '>' : '}', at); end != text.npos) marks.insert(text.substr(at, end - at + 1));
    return marks;
}

// How far each language is; false when something in one is broken.
bool Gatherer::Tell() const {
    std::set<std::string> codes;
    for (auto& entry : std::filesystem::directory_iterator(Files::Shipped("texts")))
        if (entry.path().extension() == ".po") codes.insert(entry.path().stem());
    codes.erase("en");
    std::string told;
    bool isSound = true;
    for (auto& code : codes) {
        Catalogue catalogue(LocalizationHelper::FileOf(code));
        size_t count = 0;
        for (auto& entry : _entries) {
            const char* text = catalogue.Find(entry.context, entry.english, 5);
            count += text != nullptr;
            // A text that isn't translated yet lowers the percentage but breaks nothing.
            if (!text || MarksOf(text) == MarksOf(entry.english)) continue;
            std::cout << "texts/" << code << ".po: other marks than in English: " << text << "\n";
            isSound = false;
        }
        // Rounded down, so 199 of 200 gives 99 and only a full catalogue gives 100. The max keeps
        // an empty list from dividing by zero.
        told += (told.empty() ? "" : ", ") + code + " " + std::to_string(count * 100 / std::max<size_t>(_entries.size(), 1)) + " %";
    }
    std::cout << "translated: " << (told.empty() ? "nothing yet" : told) << "\n";
    return isSound;
}
}

int TextsCommand(const std::vector<std::string>& words) {
    Gatherer gatherer;
    gatherer.GatherAll();
    if (words.empty()) return gatherer.Tell() ? 0 : 1;
    std::ofstream out(words.back());
    gatherer.Write(out, words[0] == "--tried");
    return out.good() ? 0 : 1;
}
