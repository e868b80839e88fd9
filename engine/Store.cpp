#include "engine/Store.h"

#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Log.h"

using Json = nlohmann::json;

static Json s_values;                      // an object once it has been read
static bool s_isChanged = false;
static bool s_isInTrouble = false;
static bool s_isTrial = false;
static Json s_waiting;                     // the player's values during a trial
static int s_joined = 0;                   // OneWrites that are open now

Event<> Store::onTrouble;

static Json& Values() {
    if (s_values.is_null()) Store::Load();
    return s_values;
}

void Store::Load() {
    s_values = Json::object();
    s_isChanged = false;
    std::filesystem::path file;
    try {
        file = Files::Saved("store.json");
        if (!exists(file)) return;
    } catch (const std::exception& e) {
        return Log::Error("nothing can be saved on this machine: ", e.what());
    }
    try {
        auto values = Json::parse(Files::Read(file));
        if (!values.is_object()) throw std::runtime_error("it holds no values");
        s_values = std::move(values);
    } catch (const std::exception&) {      // whose words may quote what is saved
        Log::Error("what was saved can't be read and starts anew; the damaged file is kept as ", Files::KeepAside(file).string());
    }
}

Store::Trial::Trial() {
    s_waiting = std::exchange(s_values, Json::object());
    s_isTrial = true;
}
Store::Trial::~Trial() {
    s_values = std::exchange(s_waiting, {});
    s_isTrial = false;
}

Store::OneWrite::OneWrite() { ++s_joined; }
Store::OneWrite::~OneWrite() { if (_isOpen) Save(); }
bool Store::OneWrite::Save() {
    if (std::exchange(_isOpen, false)) --s_joined;
    return Store::Save();
}

bool Store::Save() {
    if (!s_isChanged || s_isTrial) return true;
    if (s_joined) return false;
    try {
        // Texts that are no UTF-8 lose their wrong bytes, and nothing else is lost with them.
        Files::Replace(Files::Saved("store.json"), s_values.dump(0, ' ', false, Json::error_handler_t::replace));
        s_isChanged = s_isInTrouble = false;
        return true;
    } catch (const std::exception& e) {
        Log::Error("the game could not be saved: ", e.what());
    }
    if (!std::exchange(s_isInTrouble, true)) onTrouble.Raise();
    return false;
}

template <class T> static T Get(const std::string& key, bool (Json::*isRight)() const noexcept, const T& missing) {
    auto found = Values().find(key);
    return found != Values().end() && ((*found).*isRight)() ? found->template get<T>() : missing;
}

int Store::GetInt(const std::string& key, int missing) { return Get(key, &Json::is_number_integer, missing); }
float Store::GetFloat(const std::string& key, float missing) { return Get(key, &Json::is_number_float, missing); }
std::string Store::GetText(const std::string& key, const std::string& missing) { return Get(key, &Json::is_string, missing); }

template <class T> static void Put(const std::string& key, const T& value) {
    Json& place = Values()[key];
    Json fresh = value;
    if (place.is_number_float() == fresh.is_number_float() && place == fresh) return;
    place = std::move(fresh);
    s_isChanged = true;
}

void Store::Set(const std::string& key, int value) { Put(key, value); }
void Store::Set(const std::string& key, float value) { Put(key, value); }
void Store::Set(const std::string& key, const std::string& value) { Put(key, value); }
bool Store::Has(const std::string& key) { return Values().contains(key); }
void Store::Remove(const std::string& key) { s_isChanged |= Values().erase(key) > 0; }
