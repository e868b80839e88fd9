// How the fields of components, levels and records are filled from a scene file.
//
//     FIELD(SceneObject*, cat, dog);       declares fields that a scene file fills by the same names
//     FIELD(float, speed) = 90;            … one that need not be said
//     ENUM(DragType, Horizontal, Both)     an enumeration whose words a scene file knows; CLASS_ENUM inside a class
//     COMPONENT(Dragger)                   makes the class known to scene files
//
// A field may be a number, text, colour ("#FF8800", "white"), place [x, y], enumeration, an object or a component
// (named by its object; "box:2" is its second one of that kind), a Sound group, a curve, a record (a struct with FIELDs of
// its own), or a list, map or optional of these. An empty place in a list is ~. A type with a comma needs a name before:
// using Weights = std::map<std::string, int>;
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

class Component;
class SceneObject;

// A mistake in a scene file, told with file and line.
struct SceneError : std::runtime_error { using std::runtime_error::runtime_error; };

// One value of a scene file that knows where it stands: text, a list, a map, or nothing (~).
class Node {
public:
    struct Data;
    Node() = default;                                  // absent
    static Node Load(const std::string& path);
    static Node Parse(const std::string& text, const std::string& name);
    // A value made by code, standing where another one stands.
    static Node Of(const std::string& text, const Node& place);
    static Node Of(std::vector<Node> items, const Node& place);
    static Node Of(std::vector<std::pair<std::string, Node>> pairs, const Node& place);

    bool IsThere() const { return _data != nullptr; }  // said at all, if only ~
    explicit operator bool() const;                    // said, and not ~
    bool IsText() const;
    bool IsList() const;
    bool IsMap() const;
    size_t Size() const;
    Node operator[](size_t index) const;
    Node operator[](int index) const { return (*this)[size_t(index)]; }
    Node operator[](std::string_view key) const;       // absent when it is not said
    Node operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    const std::vector<std::pair<std::string, Node>>& Pairs() const;  // in the file's order
    std::vector<Node> Items() const;                   // of a list; a single value counts as a list of one
    const std::string& Text() const;

    // "levels/main/Level12.yaml:7: …"
    [[noreturn]] void Fail(const std::string& message) const;
    // Fails naming the nearest of the right words.
    [[noreturn]] void FailUnknown(const std::string& what, const std::string& word, const std::vector<std::string>& rightWords) const;
    std::string File() const;
    int Line() const;

private:
    explicit Node(std::shared_ptr<const Data> data) : _data(std::move(data)) {}
    std::shared_ptr<const Data> _data;
};

Node LaidOver(const Node& base, const Node& top);  // one description over another; see SceneFile.cpp
Node WithoutKey(const Node& node, const std::string& key);

struct EnumWords { std::vector<std::pair<std::string, int>> words; };
EnumWords ParseEnumWords(const char* list);

#define ENUM(Name, ...)                \
    enum class Name { __VA_ARGS__ };   \
    inline const EnumWords& WordsOf(Name) { static const EnumWords words = ParseEnumWords(#__VA_ARGS__); return words; }
#define CLASS_ENUM(Name, ...)          \
    enum class Name { __VA_ARGS__ };   \
    friend const EnumWords& WordsOf(Name) { static const EnumWords words = ParseEnumWords(#__VA_ARGS__); return words; }
template <class E> std::string WordFor(E value) {
    for (auto& [word, number] : WordsOf(value).words)
        if (number == int(value)) return word;
    return std::to_string(int(value));
}

class FieldReader {
public:
    FieldReader(SceneObject* object, Node options) : object(object), options(std::move(options)) {}
    SceneObject* object;          // whose component is read; names are looked up near it first
    Node options;
    // The file's own class, a level or a screen: its fields find things of their own name, and must find them.
    bool isOwnClass = false;
    // Set by a class whose things have the names of its fields, when nothing else is said; ~ says that there is none.
    bool findsByName = false;
    std::set<std::string> known;  // all names the class listed

    template <class... Fields> void operator()(const char* names, Fields&... fields) {
        const char* rest = names;
        (Field(NextName(rest), fields), ...);
    }

private:
    static std::string NextName(const char*& rest);
    template <class T> void Field(const std::string& name, T& field);
    Node ForOwnClass(const std::string& name, bool isList, bool isThing) const;
};

// What the FIELD lines of a class read. A line makes itself known when the first object of its class is made.
class FieldLines {
public:
    template <class C> static bool Add(void (C::*read)(FieldReader&)) {
        if constexpr (std::is_base_of_v<Component, C>)
            OfComponents().push_back({[](Component& c) { return dynamic_cast<C*>(&c) != nullptr; },
                                      [read](Component& c, FieldReader& reader) { (dynamic_cast<C&>(c).*read)(reader); }});
        else
            OfRecord<C>().push_back(read);
        return true;
    }
    template <class R> static void Read(R& record, FieldReader& reader) {
        if constexpr (requires { typename R::Base; }) Read<typename R::Base>(record, reader);  // a record may name what it derives from
        for (auto read : OfRecord<R>()) (record.*read)(reader);
    }
    static void Read(Component& component, FieldReader& reader);

private:
    struct Line {
        bool (*isOf)(Component&);
        std::function<void(Component&, FieldReader&)> read;
    };
    static std::vector<Line>& OfComponents();
    template <class R> static std::vector<void (R::*)(FieldReader&)>& OfRecord() {
        static std::vector<void (R::*)(FieldReader&)> lines;
        return lines;
    }
};
template <int LINE> struct FieldLine {
    template <class C> FieldLine(C*, void (C::*read)(FieldReader&)) {
        static const bool isKnown = FieldLines::Add(read);
        (void)isKnown;
    }
};
#define FIELD(Type, ...)                                                                             \
    void LINE_NAME(ReadLine)(FieldReader& read) { read(#__VA_ARGS__, __VA_ARGS__); }                 \
    [[no_unique_address]] FieldLine<__LINE__> LINE_NAME(_line){                                      \
        this, &std::remove_pointer_t<decltype(this)>::LINE_NAME(ReadLine)};                          \
    std::type_identity_t<Type> __VA_ARGS__
#define LINE_NAME(name) LINE_NAME_2(name, __LINE__)
#define LINE_NAME_2(name, line) LINE_NAME_3(name, line)
#define LINE_NAME_3(name, line) name##line

// Reads one value of type T; specialise it for a type of your own.
template <class T, class = void> struct Reader;
template <class T> T ReadValue(FieldReader& reader, const Node& node) {
    T value{};
    Reader<T>::Read(reader, node, value);
    return value;
}

template <class T> constexpr bool isThing = std::is_pointer_v<T>;
template <class T> constexpr bool isThing<std::vector<T>> = isThing<T>;
template <class T> constexpr bool isList = false;
template <class T> constexpr bool isList<std::vector<T>> = true;

template <class T> void FieldReader::Field(const std::string& name, T& field) {
    known.insert(name);
    Node node = isOwnClass ? ForOwnClass(name, isList<T>, isThing<T>) : options[name];
    if (findsByName && std::is_pointer_v<T> && !node.IsThere()) node = Node::Of(name, options);
    if (std::is_same_v<T, Color> && node.IsThere() && !node) node.Fail("a colour like \"#FF8800\" must stand in quotes");
    if (node || (node.IsThere() && isThing<T>)) Reader<T>::Read(*this, node, field);
}

std::string NameOf(const std::type_info& type);  // as it stands in the code
SceneObject* FindForField(FieldReader& reader, const Node& node);
Component* FindComponentForField(FieldReader& reader, const Node& node, const std::type_info& kind, bool (*fits)(Component*));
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
                           reader, node, typeid(C), [](Component* c) { return dynamic_cast<C*>(c) != nullptr; }))
                     : nullptr;
    }
};
template <class T> struct Reader<std::vector<T>> {
    static void Read(FieldReader& reader, const Node& node, std::vector<T>& value) {
        value.clear();
        for (auto& item : node.Items()) {
            if (std::is_same_v<T, Vec2> && item.IsText()) node.Fail("places should stand here, like [[0, 0], [1, 2]]");
            value.push_back(item ? ReadValue<T>(reader, item) : T{});
        }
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
void CheckWords(const Node& node, const std::set<std::string>& known, const std::string& what);

// A record: a struct with FIELDs.
template <class R, class> struct Reader {
    static void Read(FieldReader& reader, const Node& node, R& value) {
        if (!node.IsMap()) node.Fail("this should be a record with named values");
        FieldReader inner(reader.object, node);
        FieldLines::Read(value, inner);
        CheckWords(node, inner.known, "value");
    }
};
template <class K, class V>
void Reader<std::vector<std::pair<K, V>>>::Read(FieldReader& reader, const Node& node, std::vector<std::pair<K, V>>& value) {
    value.clear();
    for (auto& [key, item] : node.Pairs()) {
        K left = ReadValue<K>(reader, Node::Of(key, item));
        value.emplace_back(std::move(left), ReadValue<V>(reader, item));
    }
}
