// Values that a player could profit from editing, like the bulbs. Key and value lie in the store as texts that nobody can
// read or change by hand:
//
//     using namespace SettingsStoreExtensions;
//     SetToSettingsStore(75, "dravik.vtLegacy.bulbCount");
//     int bulbs = GetFromSettingsStore("dravik.vtLegacy.bulbCount", 50);
//     Store::Save();
//
// The same key and pass phrase must give the same text for ever, or what players have saved is not found again.
#pragma once
#include <nlohmann/json.hpp>
#include <string>

#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/Store.h"

namespace Base64 {
std::string Encode(const std::string& bytes);
std::string Decode(const std::string& text);          // throws std::runtime_error
}

// Triple DES with the pass phrase of the settings; the results of Encrypt are Base64.
namespace Crypto {
std::string Encrypt(const std::string& value);
std::string Decrypt(const std::string& value);        // throws std::runtime_error
}

namespace GZip {
std::string CompressData(const std::string& dataToCompress);
std::string DecompressData(const std::string& compressedData);  // throws std::runtime_error
}

// Any value that the JSON library knows. Nothing (null) gives an empty text.
namespace SerializationHelper {
std::string CompressAndEncryptData(const std::string& serializedData);
nlohmann::json Read(const std::string& data, bool decrypt);  // throws

template <class T> std::string SerializeAsJson(const T& objectToSerialize) {
    nlohmann::json json = objectToSerialize;
    return json.is_null() ? "" : json.dump();
}
template <class T> std::string Serialize(const T& objectToSerialize, bool encrypt) {
    std::string json = SerializeAsJson(objectToSerialize);
    return encrypt ? CompressAndEncryptData(json) : json;
}
// A value of another type is refused, as is one that would lose something on the way, like 1.5 read as a whole number.
template <class T> T Deserialize(const std::string& dataToDeserialize, bool decrypt) {
    auto json = Read(dataToDeserialize, decrypt);
    T value = json.get<T>();
    if (nlohmann::json(value) != json) throw std::runtime_error("the value is of another type");
    return value;
}
// Fills what is there already: what the text doesn't name stays as it is.
template <class T> void DeserializeInto(const std::string& dataToDeserialize, T& objectToLoadInto, bool decrypt) {
    if (dataToDeserialize.empty()) return;
    nlohmann::json whole = objectToLoadInto;
    whole.update(Read(dataToDeserialize, decrypt), true);
    objectToLoadInto = whole.get<T>();
}
template <class T, class Source> void CloneObject(T& objectToFill, const Source& objectToBeClonned) {
    DeserializeInto(SerializeAsJson(objectToBeClonned), objectToFill, false);
}
}

// In the protected form.
namespace SerializationExtensions {
template <class T> std::string Serialize(const T& value) { return SerializationHelper::Serialize(value, true); }
template <class T> T Deserialize(const std::string& data) { return SerializationHelper::Deserialize<T>(data, true); }
}

namespace SettingsStoreExtensions {
void KeepAside(const std::string& key, const std::string& storedKey, const std::string& damaged);

// The default too when what is stored can't be read; the damaged text is kept.
template <class T> T GetFromSettingsStore(const std::string& key, const T& defaultValue) {
    std::string storedKey = SerializationExtensions::Serialize(key);
    std::string stored = Store::GetText(storedKey);
    if (stored.empty()) return defaultValue;
    try {
        return SerializationExtensions::Deserialize<T>(stored);
    } catch (const std::exception&) {                 // whose words may quote the value
        KeepAside(key, storedKey, stored);
        return defaultValue;
    }
}
template <class T> void SetToSettingsStore(const T& value, const std::string& key) {
    Store::Set(SerializationExtensions::Serialize(key), SerializationExtensions::Serialize(value));
}

// A word of an enumeration names the same entry as its text.
template <class T, class E> requires std::is_enum_v<E> T GetFromSettingsStore(E key, const T& defaultValue) {
    return GetFromSettingsStore(WordFor(key), defaultValue);
}
template <class T, class E> requires std::is_enum_v<E> void SetToSettingsStore(const T& value, E key) {
    SetToSettingsStore(value, WordFor(key));
}
}
