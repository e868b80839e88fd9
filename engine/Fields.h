// How the fields of components, levels and records are filled from a scene file.
//
//     FIELDS(speed, target, faces)         lists them once; a scene file uses the same names
//     ENUM(DragType, Horizontal, Both)     an enumeration whose words a scene file knows
//     COMPONENT(Dragger)                   makes the class known to scene files
//
// A field may be a number, text, colour ("#FF8800", "white"), place [x, y], enumeration, an object or a component
// (named by its object; "box:2" is its second one of that kind), a Sound group, a curve, a record with FIELDS of its
// own, or a list, map or optional of these. An empty place in a list is ~.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/Math.h"

namespace YAML { class Node; }
class Component;
class SceneObject;
class SceneLoader;

// A mistake in a scene file, told with file and line.
struct SceneError : std::runtime_error { using std::runtime_error::runtime_error; };

// One value of a scene file that knows where it stands.
class Node {
public:
    Node() = default;
    Node(const YAML::Node& yaml, std::shared_ptr<const std::string> file);
    static Node Load(const std::string& path);
    static Node Parse(const std::string& text, const std::string& name);

    explicit operator bool() const;                    // there is something here, and it is not ~
    bool IsText() const;
    bool IsList() const;
    bool IsMap() const;
    size_t Size() const;
    Node operator[](size_t index) const;
    Node operator[](std::string_view key) const;       // nothing when absent
    std::vector<std::pair<std::string, Node>> Pairs() const;  // in the file's order
    std::vector<Node> Items() const;                   // of a list; a single value counts as a list of one
    std::string Text() const;
    const YAML::Node& Yaml() const { return *_yaml; }

    // "levels/main/Level12.yaml:7: …"
    [[noreturn]] void Fail(const std::string& message) const;
    // Fails naming the nearest of the right words.
    [[noreturn]] void FailUnknown(const std::string& what, const std::string& word, const std::vector<std::string>& rightWords) const;
    std::string File() const { return _file ? *_file : ""; }
    int Line() const;

private:
    std::shared_ptr<const YAML::Node> _yaml;
    std::shared_ptr<const std::string> _file;
};

// Text after its name, so that "none" and empty can be told from a missing one.
struct EnumWords { std::vector<std::pair<std::string, int>> words; };
EnumWords ParseEnumWords(const char* list);

#define ENUM(Name, ...)                \
    enum class Name { __VA_ARGS__ };   \
    inline const EnumWords& WordsOf(Name) { static const EnumWords words = ParseEnumWords(#__VA_ARGS__); return words; }
template <class E> std::string WordFor(E value) {
    for (auto& [word, number] : WordsOf(value).words)
        if (number == int(value)) return word;
    return std::to_string(int(value));
}

class FieldReader {
public:
    FieldReader(SceneLoader& loader, SceneObject* object, Node options) : loader(loader), object(object), options(std::move(options)) {}
    SceneLoader& loader;
    SceneObject* object;          // whose component is read; names are looked up near it first
    Node options;
    // A level's fields find things of their own name; those that find nothing are mistakes.
    bool isLevel = false;
    std::set<std::string> known;  // all names the class listed

    template <class... Fields> void operator()(const char* names, Fields&... fields) {
        const char* rest = names;
        (Field(NextName(rest), fields), ...);
    }

private:
    static std::string NextName(const char*& rest);
    template <class T> void Field(const std::string& name, T& field);
    Node ForLevel(const std::string& name, bool isList, bool isThing) const;
};

// Reads one value of type T; specialise it for a type of your own.
template <class T, class = void> struct Reader;
template <class T> T ReadValue(FieldReader& reader, const Node& node) {
    T value{};
    Reader<T>::Read(reader, node, value);
    return value;
}

#define FIELDS(...)                                                   \
    void ReadFields(FieldReader& read) { read(#__VA_ARGS__ __VA_OPT__(,) __VA_ARGS__); }
// For a class derived from another component with fields.
#define MORE_FIELDS(Base, ...)                                        \
    void ReadFields(FieldReader& read) { Base::ReadFields(read); read(#__VA_ARGS__ __VA_OPT__(,) __VA_ARGS__); }

template <class T> constexpr bool isThing = std::is_pointer_v<T>;
template <class T> constexpr bool isThing<std::vector<T*>> = true;
template <class T> constexpr bool isList = false;
template <class T> constexpr bool isList<std::vector<T>> = true;

template <class T> void FieldReader::Field(const std::string& name, T& field) {
    known.insert(name);
    Node node = isLevel ? ForLevel(name, isList<T>, isThing<T>) : options[name];
    if (node || (node.File() != "" && isThing<T>)) Reader<T>::Read(*this, node, field);
}

SceneObject* FindForField(FieldReader& reader, const Node& node);
Component* FindComponentForField(FieldReader& reader, const Node& node, const std::function<bool(Component*)>& fits, const char* kind);
std::string KindName(const std::type_info& type);
int ReadEnum(const Node& node, const EnumWords& words);

template <> struct Reader<bool> { static void Read(FieldReader&, const Node&, bool&); };
template <> struct Reader<int> { static void Read(FieldReader&, const Node&, int&); };
template <> struct Reader<float> { static void Read(FieldReader&, const Node&, float&); };
template <> struct Reader<double> { static void Read(FieldReader&, const Node&, double&); };
template <> struct Reader<std::string> { static void Read(FieldReader&, const Node&, std::string&); };
template <> struct Reader<Vec2> { static void Read(FieldReader&, const Node&, Vec2&); };
template <> struct Reader<Vec3> { static void Read(FieldReader&, const Node&, Vec3&); };
template <> struct Reader<Color> { static void Read(FieldReader&, const Node&, Color&); };
template <> struct Reader<Node> { static void Read(FieldReader&, const Node& node, Node& value) { value = node; } };

template <class E> struct Reader<E, std::enable_if_t<std::is_enum_v<E>>> {
    static void Read(FieldReader&, const Node& node, E& value) { value = E(ReadEnum(node, WordsOf(E{}))); }
};
template <> struct Reader<SceneObject*> {
    static void Read(FieldReader& reader, const Node& node, SceneObject*& value) { value = node ? FindForField(reader, node) : nullptr; }
};
template <class C> struct Reader<C*, std::enable_if_t<!std::is_same_v<C, SceneObject>>> {
    static void Read(FieldReader& reader, const Node& node, C*& value) {
        value = node ? dynamic_cast<C*>(FindComponentForField(
                           reader, node, [](Component* c) { return dynamic_cast<C*>(c) != nullptr; }, typeid(C).name()))
                     : nullptr;
    }
};
template <class T> struct Reader<std::vector<T>> {
    static void Read(FieldReader& reader, const Node& node, std::vector<T>& value) {
        value.clear();
        for (auto& item : node.Items()) value.push_back(item ? ReadValue<T>(reader, item) : T{});
    }
};
template <class T> struct Reader<std::optional<T>> {
    static void Read(FieldReader& reader, const Node& node, std::optional<T>& value) { value = ReadValue<T>(reader, node); }
};
// A map that keeps the file's order: a list of pairs.
template <class K, class V> struct Reader<std::vector<std::pair<K, V>>> {
    static void Read(FieldReader& reader, const Node& node, std::vector<std::pair<K, V>>& value);
};
template <class V> struct Reader<std::map<std::string, V>> {
    static void Read(FieldReader& reader, const Node& node, std::map<std::string, V>& value) {
        for (auto& [key, item] : node.Pairs()) value[key] = ReadValue<V>(reader, item);
    }
};
// A record: a struct with FIELDS.
template <class R> struct Reader<R, std::void_t<decltype(std::declval<R&>().ReadFields(std::declval<FieldReader&>()))>> {
    static void Read(FieldReader& reader, const Node& node, R& value);
};
void CheckWords(const Node& node, const std::set<std::string>& known, const std::string& what);

template <class R>
void Reader<R, std::void_t<decltype(std::declval<R&>().ReadFields(std::declval<FieldReader&>()))>>::Read(FieldReader& reader, const Node& node, R& value) {
    if (!node.IsMap()) node.Fail("this should be a record with named values");
    FieldReader inner(reader.loader, reader.object, node);
    value.ReadFields(inner);
    CheckWords(node, inner.known, "value");
}
template <class K, class V>
void Reader<std::vector<std::pair<K, V>>>::Read(FieldReader& reader, const Node& node, std::vector<std::pair<K, V>>& value) {
    value.clear();
    for (auto& [key, item] : node.Pairs()) {
        K left = ReadValue<K>(reader, Node::Parse(key, node.File()));
        value.emplace_back(std::move(left), ReadValue<V>(reader, item));
    }
}
