// Things of which there is one: a component somewhere in the loaded scenes, or a data file.
#pragma once
#include "engine/Log.h"
#include "engine/Object.h"

// class LevelManager : public SingletonBehaviour<LevelManager> { … };      LevelManager::Instance()->…
// Who overrides OnCreate or OnDestroy calls the base's first. Loading a scene leaves the others as they are, so it lives
// until its own scene is unloaded. For the main thread.
template <class T> class SingletonBehaviour : public Component {
public:
    static T* Instance() {
        if (s_instance && s_instance->object->IsAlive()) return s_instance;
        s_instance = nullptr;
        for (Scene* scene : Scene::All())
            for (auto& object : scene->Objects())
                if (object->IsShown() && object->IsAlive())
                    if (T* found = object->template Get<T>()) return s_instance = found;
        Log::Error("The singleton object could not found! : ", NameOf(typeid(T)));
        return nullptr;
    }

    void OnCreate() override {
        if (Instance() == this) return;
        object->Remove(this);
        Log::Error("There are more than one singleton object! : ", NameOf(typeid(T)), ". Destroyed!");
    }
    void OnDestroy() override {
        if (s_instance == this) s_instance = nullptr;
    }

private:
    inline static T* s_instance = nullptr;
};

// struct Prices : SingletonDataAsset<Prices> {
//     static constexpr const char* FILE = "game/Prices.yaml";
//     FIELD(int, hint) = 25;
// };
// Read when it is first asked for. A file that is missing or wrong is said in the log, each time.
template <class T> class SingletonDataAsset {
public:
    static const T* Instance() {
        static std::optional<T> instance;
        if (instance) return &*instance;
        try {
            FieldReader reader(nullptr, Node::Load(T::FILE));
            instance = ReadValue<T>(reader, reader.options);
            return &*instance;
        } catch (const std::exception& e) {
            Log::Error("No asset found of type ", NameOf(typeid(T)), " (", e.what(), ")");
            return nullptr;
        }
    }
};

// A map that keeps the order of the scene file:  BoxWeights: {box1: 3, box2: 5}
template <class Key, class Value> class OrvaloSerializedDictionary : public std::vector<std::pair<Key, Value>> {
public:
    Value* Find(const Key& key) {
        for (auto& [known, value] : *this)
            if (known == key) return &value;
        return nullptr;
    }
    const Value* Find(const Key& key) const { return const_cast<OrvaloSerializedDictionary*>(this)->Find(key); }
    bool Contains(const Key& key) const { return Find(key) != nullptr; }
    Value& operator[](const Key& key) {
        Value* found = Find(key);
        return found ? *found : this->emplace_back(key, Value{}).second;
    }
    bool Remove(const Key& key) {
        return std::erase_if(*this, [&](auto& pair) { return pair.first == key; }) > 0;
    }
};
template <class K, class V> struct Reader<OrvaloSerializedDictionary<K, V>> {
    static void Read(FieldReader& reader, const Node& node, OrvaloSerializedDictionary<K, V>& value) {
        Reader<std::vector<std::pair<K, V>>>::Read(reader, node, value);
    }
};
