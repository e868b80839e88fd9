// How a scene file is read.
//
//     scene:
//       meadow: {use: meadow}                        # a piece from art/pieces/meadow.yaml
//       cat:                                         # an object; its name is how code and steps find it
//         picture: cat                               # words in small letters say what it looks like and where it is
//         size: 2
//         at: [0, -1.5]
//         area: {circle: 0.8}                        # what can be touched and met
//         Dragger: {autoResetPositionOnRelease: yes} # words in capitals are components, with what differs from the usual
//         parts:
//           hat: {picture: top-hat, size: 0.8, at: [0, 1]}
//       plates: {picture: plate, each: [[-1, 0], [0, 0], {at: [1, 0], hidden: yes}]}   # plates1, plates2, plates3
//       seats: {picture: chair, at: [0, 1], each: {count: 6, columns: 3, step: [1.2, 1]}}   # two rows around that place
//       pets: {size: 1, each: {step: 1.2, of: [{picture: cat}, {picture: dog}]}}             # a row
//       moles: {values: {fur: white}, parts: {head: {picture: mole, color: $fur}}, each: [[0, 0], {at: [1, 0], fur: red}]}
//
// Words of every object: at, z, turn, tilt, scale, tag, hidden, parts, area, use, each. The words of pictures, texts and
// the like stand with their classes in Draw.h.
//
// A class that has the file's name (Level12 in Level12.yaml) sits on the scene's root. Each of its fields takes the
// object, or the component of the object, of the same name; a list takes name1, name2, … or the parts of an object of
// that name. `sounds:` names sound groups for fields, and `fields:` everything else, and whatever has another name.
//
// A piece is one object's description. `values:` in it lists what its users may set, with defaults; $name anywhere else
// stands for the value, and so it is with `values:` beside `each`. What else its user says is laid over the piece's root; under `parts:`, over the part of that name.
// A word that another room knows (see PieceWord) stands for a whole object too, like `person: tarvo`.
#include <algorithm>
#include <set>

#include "engine/Engine.h"
#include "engine/Files.h"

std::map<std::string, ComponentKind>& ComponentKind::All() {
    static std::map<std::string, ComponentKind> all;
    return all;
}

bool ComponentKind::Add(const char* name, const char* word, std::unique_ptr<Component> (*make)()) {
    return All().emplace(name, ComponentKind{name, word, make}).second;
}

static const ComponentKind* KindForWord(const std::string& word) {
    static const auto kinds = [] {
        std::map<std::string, const ComponentKind*> byWord;
        for (auto& [name, kind] : ComponentKind::All())
            if (!kind.word.empty()) byWord[kind.word] = &kind;
        return byWord;
    }();
    auto found = kinds.find(word);
    return found == kinds.end() ? nullptr : found->second;
}

static const std::set<std::string> PLACE_WORDS = {"at", "z", "turn", "tilt", "scale", "tag", "hidden", "parts", "area", "use", "each"};
static const std::vector<std::string> TAGS = {"Untagged",   "Player",     "Object",     "Object2",    "Object3",    "CustomTag1",
                                              "CustomTag2", "CustomTag3", "CustomTag4", "CustomTag5", "CustomTag6", "CustomTag7",
                                              "CustomTag8"};

// Words like `order`, which only what is seen understands.
static bool IsForDrawables(const std::string& word) {
    FieldReader reader(nullptr, {});
    Text().ReadFields(reader);
    return reader.known.contains(word);
}

Node LaidOver(const Node& base, const Node& top) {
    auto pairs = base.Pairs();
    for (auto& [key, value] : top.Pairs()) {
        auto same = std::find_if(pairs.begin(), pairs.end(), [&](auto& pair) { return pair.first == key; });
        if (same == pairs.end()) {
            pairs.emplace_back(key, value);
        } else if (key == "parts" && same->second && value) {
            auto parts = same->second.Pairs();
            for (auto& [name, part] : value.Pairs()) {
                auto old = std::find_if(parts.begin(), parts.end(), [&](auto& pair) { return pair.first == name; });
                if (old == parts.end()) parts.emplace_back(name, part);
                else old->second = LaidOver(old->second, part);
            }
            same->second = Node::Of(std::move(parts), value);
        } else {
            same->second = value;
        }
    }
    return Node::Of(std::move(pairs), top);
}

// The piece with $name replaced by the values.
static Node Filled(const Node& node, const std::map<std::string, Node>& values) {
    if (node.IsText()) {
        const std::string& text = node.Text();
        if (text.starts_with('$') && values.contains(text.substr(1))) return values.at(text.substr(1));
        std::string filled;
        for (size_t i = 0; i < text.size();) {
            size_t end = text[i] == '$' && i + 1 < text.size() && text[i + 1] == '{' ? text.find('}', i) : std::string::npos;
            auto value = end == std::string::npos ? values.end() : values.find(text.substr(i + 2, end - i - 2));
            if (value == values.end()) {
                filled += text[i++];
            } else {
                filled += value->second.Text();
                i = end + 1;
            }
        }
        return filled == text ? node : Node::Of(filled, node);
    }
    if (node.IsList()) {
        auto items = node.Items();
        for (auto& item : items) item = Filled(item, values);
        return Node::Of(std::move(items), node);
    }
    if (node.IsMap()) {
        auto pairs = node.Pairs();
        for (auto& [key, value] : pairs) value = Filled(value, values);
        return Node::Of(std::move(pairs), node);
    }
    return node;
}

Node WithoutKey(const Node& node, const std::string& key) {
    auto pairs = node.Pairs();
    std::erase_if(pairs, [&](auto& pair) { return pair.first == key; });
    return Node::Of(std::move(pairs), node);
}

std::map<std::string, PieceWord::Make>& PieceWord::All() {
    static std::map<std::string, Make> all;
    return all;
}

static Node WithValues(const Node& shared, Node own) {
    std::map<std::string, Node> values;
    for (auto& [key, value] : shared["values"].Pairs()) {
        Node given = own[key];
        values[key] = given.IsThere() ? given : value;
        own = WithoutKey(own, key);
    }
    return LaidOver(Filled(WithoutKey(shared, "values"), values), own);
}

static Node UsedPiece(const Node& user) {
    static std::map<std::filesystem::path, Node> pieces;  // a fetched one counts for one level only
    std::string name = user["use"].Text(), path = "art/pieces/" + name + ".yaml";
    auto file = Files::Installed(path);
    if (!pieces.contains(file)) {
        if (!exists(file)) {
            std::vector<std::string> names;
            for (auto& entry : std::filesystem::directory_iterator(Files::Installed("art/pieces"))) names.push_back(entry.path().stem());
            user["use"].FailUnknown("piece", name, names);
        }
        pieces[file] = Node::Load(path);
    }
    return WithValues(pieces[file], WithoutKey(user, "use"));
}

// Builds objects in two passes: first all that there is, then its fields, which may name anything in the scene.
struct SceneBuilder {
    Scene& scene;
    struct ToRead { Component* component; Node options; std::set<std::string>* known; };
    std::vector<ToRead> toRead;
    std::vector<std::pair<Node, std::unique_ptr<std::set<std::string>>>> toCheck;
    int pieces = 0;                              // used around what is built now

    void BuildParts(SceneObject* parent, const Node& parts) {
        for (auto& [name, node] : parts.Pairs()) BuildNamed(parent, name, node);
    }

    void BuildNamed(SceneObject* parent, const std::string& name, const Node& node) {
        Node each = node["each"];
        if (!each) {
            Build(parent, name, node);
            return;
        }
        Node shared = WithoutKey(node, "each");
        if (each.IsMap()) {
            BuildRows(parent, name, shared, each);
            return;
        }
        int number = 0;
        for (auto& item : each.Items()) {
            Node own = item.IsMap() ? item : Node::Of({{"at", item}}, item);
            Build(parent, name + std::to_string(++number), WithValues(shared, own));
        }
    }

    // In rows from the upper left one, their middle at the place of all.
    void BuildRows(SceneObject* parent, const std::string& name, const Node& shared, const Node& rows) {
        CheckWords(rows, {"count", "columns", "step", "of"}, "word of rows");
        FieldReader reader(parent, rows);
        int count = rows["of"] ? int(rows["of"].Size()) : rows["count"] ? ReadValue<int>(reader, rows["count"]) : 0;
        int columns = rows["columns"] ? ReadValue<int>(reader, rows["columns"]) : count;
        if (count < 1 || columns < 1) rows.Fail("rows need a `count`, or a list `of` what lies in them");
        Vec2 step = rows["step"] ? ReadValue<Vec2>(reader, rows["step"]) : Vec2{1, 1}, middle = shared["at"] ? ReadValue<Vec2>(reader, shared["at"]) : Vec2{};
        Vec2 last{float(std::min(count, columns) - 1), float((count - 1) / columns)};
        for (int i = 0; i < count; ++i) {
            Vec2 place = Vec2{float(i % columns), float(i / columns)} - last / 2;
            Node own = rows["of"] ? rows["of"][size_t(i)] : Node::Of(std::vector<std::pair<std::string, Node>>{}, rows);
            SceneObject* object = Build(parent, name + std::to_string(i + 1), WithValues(shared, own));
            object->at = middle + Vec2{place.x * step.x, -place.y * step.y};
        }
    }

    SceneObject* Build(SceneObject* parent, const std::string& name, Node node) {
        if (node && !node.IsMap()) node.Fail("'" + name + "' should be described by names with values, like {picture: cat}");
        int piecesAround = pieces;
        for (; node["use"]; node = UsedPiece(node))
            if (++pieces > 50) node["use"].Fail("the piece '" + node["use"].Text() + "' uses itself");
        for (auto& [word, make] : PieceWord::All())
            if (node[word]) node = make(name, node);
        SceneObject* object = scene.AddObject(name, parent);
        object->_isShown = false;
        object->_source = node;
        Place(object, node);

        auto known = std::make_unique<std::set<std::string>>(PLACE_WORDS);
        for (auto& [key, value] : node.Pairs()) {
            auto kind = ComponentKind::All().find(key);
            if (kind != ComponentKind::All().end()) {
                if (value.IsList())
                    for (auto& one : value.Items()) AddComponent(object, kind->second, one);
                else
                    AddComponent(object, kind->second, value);
                known->insert(key);
            } else if (const ComponentKind* word = KindForWord(key)) {
                toRead.push_back({Append(object, *word), node, known.get()});
            }
        }
        if (Node area = node["area"]; area && area.IsText()) {
            AddArea(object, Node::Of({{"picture", area}}, area));
        } else {
            for (auto& one : area.Items()) AddArea(object, one);
        }
        for (size_t i = 0, count = object->_components.size(); i < count; ++i) object->_components[i]->OnAdded();
        toCheck.emplace_back(node, std::move(known));
        BuildParts(object, node["parts"]);
        pieces = piecesAround;
        return object;
    }

    void Place(SceneObject* object, const Node& node) {
        FieldReader reader(object, node);
        auto read = [&](const char* word, auto& value) {
            if (Node said = node[word]) Reader<std::remove_reference_t<decltype(value)>>::Read(reader, said, value);
        };
        Vec3 at;
        read("at", at);
        object->at = at;
        object->z = at.z;
        read("z", object->z);
        read("turn", object->turn);
        read("tilt", object->tilt);
        read("scale", object->scale);
        read("tag", object->tag);
        if (std::find(TAGS.begin(), TAGS.end(), object->tag) == TAGS.end()) node["tag"].FailUnknown("tag", object->tag, TAGS);
        bool isHidden = false;
        read("hidden", isHidden);
        object->_isShownItself = !isHidden;
    }

    Component* Append(SceneObject* object, const ComponentKind& kind) {
        auto component = kind.make();
        component->object = object;
        return object->_components.emplace_back(std::move(component)).get();
    }

    void AddComponent(SceneObject* object, const ComponentKind& kind, const Node& options) {
        toRead.push_back({Append(object, kind), options, nullptr});
    }

    void AddArea(SceneObject* object, const Node& options) { AddComponent(object, ComponentKind::All().at("Collider"), options); }

    void ReadFields() {
        for (auto& [component, options, known] : toRead) {
            FieldReader reader(component->object, options);
            component->ReadFields(reader);
            if (known) {
                known->merge(reader.known);
            } else {
                reader.known.insert("enabled");
                CheckWords(options, reader.known, "option");
                if (options["enabled"]) component->SetEnabled(ReadValue<bool>(reader, options["enabled"]));
            }
        }
        for (auto& [node, known] : toCheck) {
            for (auto& [key, value] : node.Pairs()) {
                if (known->contains(key)) continue;
                if (IsForDrawables(key)) value.Fail("'" + key + "' belongs to what is seen; here is no picture, text, line or shape");
                std::vector<std::string> right(known->begin(), known->end());
                for (auto& [name, kind] : ComponentKind::All()) right.push_back(kind.word.empty() ? name : kind.word);
                value.FailUnknown("word", key, right);
            }
        }
    }
};

static Scene* BuildScene(const Node& file, const std::string& name) {
    auto scene = std::make_unique<Scene>(name);
    Scene::Busy busy(scene.get());
    scene->root->Hide();
    SceneBuilder builder{*scene, {}, {}};
    builder.BuildParts(scene->root, file["scene"]);
    builder.ReadFields();
    if (auto kind = ComponentKind::All().find(name); kind != ComponentKind::All().end()) {
        Component* own = builder.Append(scene->root, kind->second);
        own->OnAdded();
        FieldReader reader(scene->root, file);
        reader.isOwnClass = true;
        own->ReadFields(reader);
        for (const char* group : {"fields", "sounds"}) CheckWords(file[group], reader.known, "field of " + name);
    }
    scene->root->Show();
    return scene.release();
}

Scene* LoadScene(const std::string& path) { return BuildScene(Node::Load(path), std::filesystem::path(path).stem()); }
Scene* LoadSceneText(const std::string& text, const std::string& name) { return BuildScene(Node::Parse(text, name), name); }

SceneObject* Scene::Build(const std::string& name, const Node& description, SceneObject* parent) {
    Busy busy(this);
    SceneBuilder builder{*this, {}, {}};
    SceneObject* object = builder.Build(parent, name, description);
    builder.ReadFields();
    object->UpdateShown();
    return object;
}

SceneObject* Scene::Copy(SceneObject* original, SceneObject* parent) {
    Busy busy(this);
    SceneBuilder builder{*this, {}, {}};
    SceneObject* copy = builder.Build(parent ? parent : original->Parent(), original->name, original->_source);
    builder.ReadFields();
    copy->at = original->at;
    copy->anchor = original->anchor;
    copy->z = original->z;
    copy->turn = original->turn;
    copy->tilt = original->tilt;
    copy->scale = original->scale;
    copy->tag = original->tag;
    copy->_isShownItself = original->_isShownItself;
    copy->UpdateShown();
    return copy;
}
