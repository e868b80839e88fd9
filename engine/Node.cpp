/*
 * Turns YAML text into a tree of nodes that remember their file and line, so that a complaint can
 * name the place. Load finds and reads a file, Parse has it converted, and Of makes nodes by hand
 * that borrow the place of another. What is missing reads as an empty node, while a value of the
 * wrong kind ends in FailAt and a SceneError.
 */
#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <set>

#include "engine/Fields.h"
#include "engine/Files.h"

// The kind says which of text, items and pairs is filled. Pairs are a vector, so names keep the
// order of the file. One parse shares a single file name among all its nodes.
struct Node::Data {
    enum Kind { Nothing, Scalar, List, Map } kind = Nothing;
    std::string text;
    std::vector<Node> items;
    std::vector<std::pair<std::string, Node>> pairs;
    std::shared_ptr<const std::string> file;
    int line = 0;
};

static const char* const COLON = "a text with a colon needs quotes";

using Place = std::shared_ptr<const std::string>;

[[noreturn]] static void FailAt(const std::string& file, int line, const std::string& message) {
    throw SceneError((file.empty() ? "" : file + ":" + std::to_string(line) + ": ") + message);
}

// Works depth first and lets wrap make a Node of each finished part. A YAML null fits no branch
// and stays Nothing, so a name without a value reads like a missing one.
static std::shared_ptr<Node::Data> Convert(const YAML::Node& yaml, const Place& file, const std::function<Node(std::shared_ptr<Node::Data>)>& wrap) {
    auto data = std::make_shared<Node::Data>();
    data->file = file;
    // YAML marks count lines from 0.
    data->line = yaml.Mark().line + 1;
    if (yaml.IsScalar()) {
        data->kind = Node::Data::Scalar;
        data->text = yaml.Scalar();
    } else if (yaml.IsSequence()) {
        data->kind = Node::Data::List;
        for (const auto& item : yaml) data->items.push_back(wrap(Convert(item, file, wrap)));
    } else if (yaml.IsMap()) {
        data->kind = Node::Data::Map;
        std::set<std::string> said;
        for (const auto& pair : yaml) {
            const std::string& key = pair.first.Scalar();
            // Must be refused here: the search by name stops at the first match, so a second value
            // would be lost without a word.
            if (!said.insert(key).second) FailAt(*file, pair.first.Mark().line + 1, "'" + key + "' is said twice here");
            data->pairs.emplace_back(key, wrap(Convert(pair.second, file, wrap)));
        }
    }
    return data;
}

Node Node::Parse(const std::string& text, const std::string& name) {
    auto file = std::make_shared<const std::string>(name);
    try {
        return Node(Convert(YAML::Load(text), file, [](std::shared_ptr<Data> data) { return Node(std::move(data)); }));
    } catch (const YAML::Exception& e) {
        // Typical of "title: Bulbs: the game", where the second colon can't begin another value.
        bool isAtColon = e.msg == YAML::ErrorMsg::MAP_VALUE || e.msg == YAML::ErrorMsg::END_OF_MAP_FLOW;
        FailAt(name, e.mark.line + 1, e.msg + (isAtColon ? std::string("; ") + COLON : ""));
    }
}

Node Node::Load(const std::string& path) {
    std::filesystem::path installed = Files::Installed(path);
    if (!std::filesystem::exists(installed)) throw SceneError("there is no file " + path);
    // Complaints name the path that was asked for, even if a newer file stands in for it.
    return Parse(Files::Read(installed), path);
}

static std::shared_ptr<Node::Data> DataAt(const Node& place) {
    auto data = std::make_shared<Node::Data>();
    data->file = std::make_shared<const std::string>(place.File());
    data->line = place.Line();
    return data;
}
Node Node::Of(const std::string& text, const Node& place) {
    auto data = DataAt(place);
    data->kind = Data::Scalar;
    data->text = text;
    return Node(data);
}
Node Node::Of(std::vector<Node> items, const Node& place) {
    auto data = DataAt(place);
    data->kind = Data::List;
    data->items = std::move(items);
    return Node(data);
}
Node Node::Of(std::vector<std::pair<std::string, Node>> pairs, const Node& place) {
    auto data = DataAt(place);
    data->kind = Data::Map;
    data->pairs = std::move(pairs);
    return Node(data);
}

Node::operator bool() const { return _data && _data->kind != Data::Nothing; }
bool Node::IsText() const { return _data && _data->kind == Data::Scalar; }
bool Node::IsList() const { return _data && _data->kind == Data::List; }
bool Node::IsMap() const { return _data && _data->kind == Data::Map; }
// A plain text has size 0, as its items are empty.
size_t Node::Size() const { return !_data ? 0 : IsMap() ? _data->pairs.size() : _data->items.size(); }

Node Node::operator[](size_t index) const { return _data && index < _data->items.size() ? _data->items[index] : Node(); }

// A missing name, or a node that is no map, gives an empty node, so lookups can be chained without
// checks.
Node Node::operator[](std::string_view key) const {
    if (_data)
        for (auto& [name, value] : _data->pairs)
            if (name == key) return value;
    return {};
}

const std::vector<std::pair<std::string, Node>>& Node::Pairs() const {
    // Static, because a reference to it is returned.
    static const std::vector<std::pair<std::string, Node>> none;
    if (*this && !IsMap()) Fail("names with values should stand here");
    return _data ? _data->pairs : none;
}

std::vector<Node> Node::Items() const {
    if (IsList()) return _data->items;
    // One value, even a map, counts as a list of one.
    if (*this) return {*this};
    return {};
}

const std::string& Node::Text() const {
    static const std::string none;
    // An unquoted "- Bulbs: the game" in a list becomes a map without any YAML error, hence the
    // hint about the colon.
    if (*this && !IsText()) Fail(std::string("one plain value should stand here") + (IsMap() ? std::string("; ") + COLON : ""));
    return _data ? _data->text : none;
}

std::string Node::File() const { return _data && _data->file ? *_data->file : ""; }
int Node::Line() const { return _data ? _data->line : 0; }
void Node::Fail(const std::string& message) const { FailAt(File(), Line(), message); }

// How many letters must change to make one word of the other.
static size_t Difference(const std::string& a, const std::string& b) {
    // One row of the edit distance table is enough: row[j] is the cost from the letters of a so
    // far to the first j of b. From "ab" to "b" it goes 0 1, then 1 1, then 2 1, and the answer is
    // 1.
    std::vector<size_t> row(b.size() + 1);
    for (size_t j = 0; j <= b.size(); ++j) row[j] = j;
    for (size_t i = 0; i < a.size(); ++i) {
        // Keeps the value diagonally above, which the next write to the row would destroy.
        size_t corner = std::exchange(row[0], i + 1);
        for (size_t j = 0; j < b.size(); ++j) {
            // Upper and lower case count as the same letter.
            size_t change = corner + (std::tolower(a[i]) != std::tolower(b[j]));
            corner = std::exchange(row[j + 1], std::min({change, row[j] + 1, row[j + 1] + 1}));
        }
    }
    return row.back();
}

void Node::FailUnknown(const std::string& what, const std::string& word, const std::vector<std::string>& rightWords) const {
    std::string message = "there is no " + what + " '" + word + "'";
    // Among equally near words the first in the list wins; an empty list leaves the question out.
    auto nearest = std::min_element(rightWords.begin(), rightWords.end(),
                                    [&](auto& a, auto& b) { return Difference(word, a) < Difference(word, b); });
    if (nearest != rightWords.end()) message += "; do you mean '" + *nearest + "'?";
    Fail(message);
}
