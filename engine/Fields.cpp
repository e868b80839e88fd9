/*
 * Turns the nodes of a scene file into the fields of components. ReadFields passes a component to
 * FieldLines::Read, which runs the lines of its class; each line calls the FieldReader with its
 * names, and the Reader of the field's type converts the node. Objects and components are looked
 * up from the reader's object outwards. What cannot be read ends in Fail or FailUnknown, which do
 * not return, so the code after them can count on a good value.
 */
#include "engine/Fields.h"

#include <cxxabi.h>

#include <charconv>
#include <sstream>
#include <typeindex>

#include "engine/Object.h"

// Numbers the words as the language does: "A, B = 4, C" gives 0, 4 and 5. Base 0 lets stoi take
// 0x10 as well, but after the equals sign only a plain number may stand, not another word or a
// sum.
EnumWords ParseEnumWords(const char* list) {
    EnumWords result;
    std::istringstream stream(list);
    int next = 0;
    for (std::string item; std::getline(stream, item, ',');) {
        size_t equals = item.find('=');
        if (equals != std::string::npos) next = std::stoi(item.substr(equals + 1), nullptr, 0);
        size_t begin = item.find_first_not_of(" \n"), end = item.find_first_of(" =\n", begin);
        result.words.emplace_back(item.substr(begin, end - begin), next++);
    }
    return result;
}

std::vector<FieldLines::Line>& FieldLines::OfComponents() {
    // Made at first use, since lines are added from constructors, whatever file those are in.
    static std::vector<Line> lines;
    return lines;
}

void FieldLines::Read(Component& component, FieldReader& reader) {
    // For each exact class, the places of the lines that belong to it or its bases, searched for
    // once. The constructors of the component have added their lines by now, so the list is
    // complete. Places and not pointers, because the vector moves its lines when it grows.
    static std::map<std::type_index, std::vector<size_t>> ofClass;
    auto [own, isNew] = ofClass.try_emplace(typeid(component));
    auto& all = OfComponents();
    for (size_t i = 0; isNew && i < all.size(); ++i)
        if (all[i].isOf(component)) own->second.push_back(i);
    for (size_t i : own->second) all[i].read(component, reader);
}

void Component::ReadFields(FieldReader& read) { FieldLines::Read(*this, read); }

// Moves rest past the name it returns, so that repeated calls on "cat, dog" give cat, then dog, in
// step with the fields.
std::string FieldReader::NextName(const char*& rest) {
    while (*rest == ' ' || *rest == ',' || *rest == '\n') ++rest;
    const char* begin = rest;
    while (*rest && *rest != ',' && *rest != ' ') ++rest;
    return {begin, rest};
}

// The names of a scene's parts, for messages.
static void AddNames(const SceneObject* object, std::vector<std::string>& names) {
    for (auto* part : object->Parts()) {
        names.push_back(part->name);
        AddNames(part, names);
    }
}

Node FieldReader::ForOwnClass(const std::string& name, bool isList, bool isThing) const {
    // What the file says goes first, even a ~, then a sound of that name. Only things are looked
    // for among the objects; other fields get an absent node and keep their defaults.
    if (Node said = options["fields"][name]; said.IsThere()) return said;
    if (Node sound = options["sounds"][name]; sound.IsThere()) return sound;
    if (!isThing) return {};
    SceneObject* found = object->Find(name);
    if (!isList && found) return Node::Of(name, options);
    if (isList) {
        std::vector<Node> items;
        // Counts from 1 to the first gap: with cat1, cat2 and cat4 the last is left out. Without a
        // cat1 the parts of an object called cat are taken by number, so their names do not
        // matter. If it has no parts either, the field fails below.
        for (int i = 1; object->Find(name + std::to_string(i)); ++i) items.push_back(Node::Of(name + std::to_string(i), options));
        if (items.empty() && found)
            for (size_t i = 0; i < found->Parts().size(); ++i) items.push_back(Node::Of(name + "/#" + std::to_string(i), options));
        if (!items.empty()) return Node::Of(std::move(items), options);
    }
    std::vector<std::string> names;
    AddNames(object, names);
    for (auto& [sound, group] : options["sounds"].Pairs()) names.push_back(sound);
    options.FailUnknown("object or sound for the field", name, names);
}

// "sun", "cat/sun" (the sun of the cat), "animals/#2" (the third part).
static SceneObject* FindPath(const SceneObject* from, std::string_view path) {
    size_t slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    SceneObject* found;
    if (first.starts_with('#')) {
        size_t index = 0;
        std::from_chars(first.data() + 1, first.data() + first.size(), index);
        // A number past the last part gives null, as an unknown name does.
        found = index < from->Parts().size() ? from->Parts()[index] : nullptr;
    } else {
        found = from->Find(first);
    }
    return found && slash != std::string_view::npos ? FindPath(found, path.substr(slash + 1)) : found;
}

// The nearest object of that name: in the object itself, then around it, further and further out.
static SceneObject* FindNear(SceneObject* object, const Node& node, const std::string& path) {
    SceneObject* top = object;
    for (SceneObject* around = object; around; around = around->Parent()) {
        if (around->name == path) return around;
        if (SceneObject* found = FindPath(around, path)) return found;
        // Remembers the outermost object, so that the message can choose among the names of the
        // whole tree.
        top = around;
    }
    std::vector<std::string> names;
    AddNames(top, names);
    node.FailUnknown("object", path, names);
}

SceneObject* FindForField(FieldReader& reader, const Node& node) { return FindNear(reader.object, node, node.Text()); }

std::string NameOf(const std::type_info& type) {
    int status;
    // The demangled name is allocated with malloc, hence free. If demangling fails, the raw name
    // is returned.
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    return name ? name.get() : type.name();
}

Component* FindComponentForField(FieldReader& reader, const Node& node, const std::type_info& kind, bool (*fits)(Component*)) {
    std::string path = node.Text();
    // Counts from 1 and only among components that fit: "box:2" passes over the first fitting one,
    // and plain "box" takes it.
    int which = 1;
    if (size_t colon = path.find(':'); colon != std::string::npos) {
        which = std::atoi(path.c_str() + colon + 1);
        path.resize(colon);
    }
    SceneObject* object = FindNear(reader.object, node, path);
    for (auto& component : object->Components())
        if (fits(component.get()) && --which == 0) return component.get();
    node.Fail("'" + node.Text() + "' has no " + NameOf(kind));
}

int ReadEnum(const Node& node, const EnumWords& words) {
    std::vector<std::string> right;
    for (auto& [word, value] : words.words) {
        if (word == node.Text()) return value;
        right.push_back(word);
    }
    node.FailUnknown("choice", node.Text(), right);
}

void CheckWords(const Node& node, const std::set<std::string>& known, const std::string& what) {
    // The value fails, not the map, so that the message points to where the wrong key stands.
    for (auto& [key, value] : node.Pairs())
        if (!known.contains(key)) value.FailUnknown(what, key, {known.begin(), known.end()});
}

template <class T> static T Number(const Node& node) {
    const std::string& text = node.Text();
    T value{};
    // from_chars takes no leading plus, so it is skipped here.
    const char* begin = text.c_str() + (text.starts_with('+') ? 1 : 0);
    auto [end, error] = std::from_chars(begin, text.c_str() + text.size(), value);
    // The whole text must be used up: "12px" fails, and so does "1.5" for an int, which stops at
    // the dot.
    if (error != std::errc() || end != text.c_str() + text.size()) node.Fail("'" + text + "' should be a number");
    return value;
}

void Reader<int>::Read(FieldReader&, const Node& node, int& value) { value = Number<int>(node); }
void Reader<double>::Read(FieldReader&, const Node& node, double& value) { value = Number<double>(node); }
void Reader<float>::Read(FieldReader&, const Node& node, float& value) { value = Number<float>(node); }
void Reader<std::string>::Read(FieldReader&, const Node& node, std::string& value) { value = node.Text(); }

void Reader<bool>::Read(FieldReader&, const Node& node, bool& value) {
    const std::string& text = node.Text();
    if (text != "true" && text != "false" && text != "yes" && text != "no") node.Fail("'" + text + "' should be yes or no");
    value = text == "true" || text == "yes";
}

void Reader<Vec3>::Read(FieldReader&, const Node& node, Vec3& value) {
    if (node.IsText()) {
        float number = Number<float>(node);
        value = {number, number, number};
        return;
    }
    if (!node.IsList() || node.Size() < 2 || node.Size() > 3) node.Fail("a place [x, y] should stand here");
    value = {Number<float>(node[0]), Number<float>(node[1]), node.Size() == 3 ? Number<float>(node[2]) : 0};
}

// Goes through Vec3, so a single number fills both x and y here too.
void Reader<Vec2>::Read(FieldReader& reader, const Node& node, Vec2& value) { value = ReadValue<Vec3>(reader, node); }

void Reader<Color>::Read(FieldReader&, const Node& node, Color& value) {
    static const std::map<std::string, uint32_t> NAMES = {
        {"white", 0xFFFFFF}, {"black", 0x000000}, {"ink", 0x2B3A55}, {"red", 0xF8312F}, {"orange", 0xFF822D}, {"yellow", 0xFCD53F},
        {"green", 0x3DCE8C}, {"blue", 0x5BA8FF}, {"purple", 0xB59CFF}, {"pink", 0xFF5A7A}, {"brown", 0x7D4533}, {"grey", 0x9B9B9B}};
    std::string text = node.Text();
    if (auto name = NAMES.find(text); name != NAMES.end()) {
        value = Color::Hex(name->second);
        return;
    }
    uint32_t bits = 0;
    // Skips the # before the digits; min keeps an empty text from being read past its end.
    auto [end, error] = std::from_chars(text.data() + std::min<size_t>(text.size(), 1), text.data() + text.size(), bits, 16);
    if (!text.starts_with('#') || error != std::errc() || end != text.data() + text.size() || (text.size() != 7 && text.size() != 9)) {
        std::vector<std::string> right;
        for (auto& [name, hex] : NAMES) right.push_back(name);
        node.FailUnknown("colour", text, right);
    }
    // Nine characters carry two more digits: "#FF880080" gives 0xFF8800 after the shift, and its
    // last byte, 128, becomes about 0.5.
    value = text.size() == 7 ? Color::Hex(bits) : Color::Hex(bits >> 8, float(bits & 255) / 255);
}
