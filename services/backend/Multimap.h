// Names that can have several values each, like headers. Both stay in the order in which they were added.
#pragma once
#include <algorithm>
#include <functional>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

template <class Key, class Value> class Multimap {
public:
    using Same = std::function<bool(const Key&, const Key&)>;
    Multimap() = default;
    explicit Multimap(Same isSame) : _isSame(std::move(isSame)) {}

    void Add(const Key& key, Value value) { Add(key, std::vector<Value>{std::move(value)}); }
    void Add(const Key& key, const std::vector<Value>& values) {
        if (values.empty()) return;
        auto* list = TryGetValue(key);
        if (!list) list = &_pairs.emplace_back(key, std::vector<Value>()).second;
        list->insert(list->end(), values.begin(), values.end());
    }
    // All names of another one, which must be new here. Those before one that isn't are added.
    void Add(const Multimap& other) {
        for (auto& [key, values] : std::vector(other._pairs)) {
            if (ContainsKey(key)) throw std::logic_error("Could not add values to Multimap.");
            _pairs.emplace_back(key, values);
        }
    }
    bool Remove(const Key& key) { return std::erase_if(_pairs, [&](auto& pair) { return _isSame(pair.first, key); }) > 0; }
    void Clear() { _pairs.clear(); }

    bool ContainsKey(const Key& key) const { return TryGetValue(key) != nullptr; }
    const std::vector<Value>* TryGetValue(const Key& key) const {
        auto found = std::find_if(_pairs.begin(), _pairs.end(), [&](auto& pair) { return _isSame(pair.first, key); });
        return found == _pairs.end() ? nullptr : &found->second;
    }
    std::vector<Value>* TryGetValue(const Key& key) { return const_cast<std::vector<Value>*>(std::as_const(*this).TryGetValue(key)); }
    const std::vector<Value>& operator[](const Key& key) const {
        if (auto* values = TryGetValue(key)) return *values;
        throw std::out_of_range("there is no such key");
    }
    size_t Count() const { return _pairs.size(); }    // of names
    auto begin() const { return _pairs.begin(); }
    auto end() const { return _pairs.end(); }

private:
    std::vector<std::pair<Key, std::vector<Value>>> _pairs;
    Same _isSame = std::equal_to<Key>();
};
