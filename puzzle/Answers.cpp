/*
 * Reads from a scene what somebody answers to a deed or a thing, and hands the answers out in
 * turn. Names, moods and sounds are checked while reading, so a misspelt one is reported then and
 * not in play. Rows under "later" wait apart until Change puts them in force.
 */
#include "puzzle/Answers.h"

#include "engine/Engine.h"

COMPONENT_WORD(Answers, "answers")

static Answer ReadAnswer(const Node& node) {
    if (node.IsText()) return {.says = node.Text(), .mood = {}, .sound = {}};
    Answer answer;
    for (auto& [word, value] : node.Pairs()) {
        if (word == "says") answer.says = value.Text();
        else if (word == "mood") answer.mood = value.Text();
        else if (word == "sound") answer.sound = value.Text();
        else value.FailUnknown("part of an answer", word, {"says", "mood", "sound"});
        if (word == "sound" && !Audio::Exists(answer.sound)) value.FailUnknown("sound", answer.sound, Audio::Names());
        static const Node clips = Node::Load("art/cast/clips.yaml");
        if (word == "mood" && !clips[answer.mood]) {
            std::vector<std::string> moods;
            for (auto& [mood, clip] : clips.Pairs()) moods.push_back(mood);
            value.FailUnknown("mood", answer.mood, moods);
        }
    }
    return answer;
}

void Answers::ReadFields(FieldReader& read) {
    read.known.insert("answers");
    Node said = read.options["answers"];
    if (said.IsText() && said.Text() == "no") {
        _isQuiet = true;
        return;
    }
    Read(said, _rows);
}

void Answers::Read(const Node& said, Rows& rows) {
    if (!said.IsMap()) said.Fail("answers should read like {poke: \"Hey!\", hat: \"Too small!\"}, or no");
    for (auto& [what, answers] : said.Pairs()) {
        // Only the outer map has this meaning; inside "later" the word is looked up like a thing's
        // name.
        if (what == "later" && &rows == &_rows) {
            Read(answers, _later);
            continue;
        }
        static const std::vector<std::string> DEEDS{"poke", "drop", "shake", "tilt", "pinch"};
        // "apple" is accepted if there is only an "apple1", since Find drops the digits.
        if (std::ranges::count(DEEDS, what) == 0 && !object->scene->Find(what) && !object->scene->Find(what + "1")) {
            std::vector<std::string> names{DEEDS};
            names.push_back("later");
            for (auto& thing : object->scene->Objects()) names.push_back(thing->name);
            answers.FailUnknown("thing to answer", what, names);
        }
        for (auto& answer : answers.Items()) rows[what].answers.push_back(ReadAnswer(answer));
    }
}

// A later row replaces the whole earlier one, its turn included; other rows stay, and a second
// call changes nothing.
void Answers::Change() {
    for (auto& [what, row] : std::exchange(_later, {})) _rows[what] = std::move(row);
}

// The exact name goes first: "apple12" takes its own row if there is one, else that of "apple".
Answers::Rows::iterator Answers::Find(const std::string& what) {
    auto row = _rows.find(what);
    return row != _rows.end() ? row : _rows.find(what.substr(0, what.find_last_not_of("0123456789") + 1));
}

// Asking moves the turn on: two answers come as 0, 1, 0. The pointer leads into the row, so don't
// keep it beyond Change.
const Answer* Answers::To(const std::string& what) {
    auto row = Find(what);
    if (row == _rows.end() || row->second.answers.empty()) return nullptr;
    return &row->second.answers[row->second.next++ % row->second.answers.size()];
}
