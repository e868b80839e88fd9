#include "engine/Store.h"

#include <fcntl.h>
#include <unistd.h>
#include <zlib.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <nlohmann/json.hpp>
#include <thread>

#include "engine/Files.h"
#include "engine/Log.h"

namespace fs = std::filesystem;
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

// Two files lie beside each other: the last save, and the one before it.
static fs::path Last() { return Files::Saved("store.json"); }
static fs::path Before() { return Files::Saved("store-before.json"); }

// How a file begins: with a checksum of all that follows.
static std::string Seal(const std::string& rest) {
    char seal[32];
    std::snprintf(seal, sizeof seal, "{\"checksum\":\"%08lx\"", crc32(0, reinterpret_cast<const Bytef*>(rest.data()), uInt(rest.size())));
    return seal;
}

// A kill loses nothing that was written, a loss of power does. But to wait for the disk takes as long as two or three frames,
// so that happens beside the game, and only a save that has arrived there becomes the one before.
static std::atomic<int> s_written = 0, s_arrived = 0;

static void LetArrive(int file) {
    std::thread([file, number = ++s_written] {
        if (fsync(file) == 0) s_arrived = number;
        close(file);
    }).detach();
}

static void Write(const Json& values) {
    // Texts that are no UTF-8 lose their wrong bytes, and nothing else is lost with them.
    std::string rest = values.dump(0, ' ', false, Json::error_handler_t::replace);
    rest.replace(0, 1, values.empty() ? "" : ",");
    std::string text = Seal(rest) + rest;
    // What a kill leaves of these two is cleared away at the next start, see Files::TakeSaved.
    fs::path fresh = Last().string() + ".newest", old = Last().string() + ".before";
    int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0 || write(file, text.data(), text.size()) != ssize_t(text.size())) {
        std::string trouble = std::strerror(errno);
        if (file >= 0) close(file);
        throw std::runtime_error("can't write " + fresh.string() + ": " + trouble);
    }
    std::error_code isNone;                // the first save has none before it
    fs::remove(old, isNone);
    if (s_arrived == s_written) fs::create_hard_link(Last(), old, isNone);
    fs::rename(fresh, Last());
    fs::rename(old, Before(), isNone);
    LetArrive(file);
}

// Null when there is nothing to be read. Older games wrote no checksum.
static Json Read(const fs::path& file, bool mustBeWhole) {
    try {
        std::string text = Files::Read(file), rest = text.substr(std::min(text.size(), Seal("").size()));
        auto isPlain = [](int depth, Json::parse_event_t, const Json&) { return depth < 2; };  // what is nested is none of ours
        Json values = Json::parse(text, isPlain, false);
        bool isWhole = values.is_object() && (values.erase("checksum") == 0 || text == Seal(rest) + rest);
        if (isWhole || (values.is_object() && !mustBeWhole)) return values;
    } catch (const std::exception&) {      // there is no such file, or the disk can't read it
    }
    return {};
}

void Store::Load() {
    s_values = Json::object();
    s_isChanged = false;
    try {
        if (!exists(Last()) && !exists(Before())) return;
        Json values = Read(Last(), true);
        if (values.is_object()) return void(s_values = std::move(values));
        for (auto& [file, mustBeWhole] : {std::pair(Before(), true), {Last(), false}, {Before(), false}})
            if (values.is_null()) values = Read(file, mustBeWhole);
        Log::Error("the last save is damaged, and ", values.is_null() ? "all starts anew" : "an older one steps in",
                   exists(Last()) ? "; it is kept as " + Files::KeepAside(Last()).string() : "");
        // The player is told, at the next start too, until somebody removes it.
        Set("damagedSave", values.is_null() ? "all" : "last");
        if (values.is_object()) s_values.update(values);
        Save();
    } catch (const std::exception& e) {
        Log::Error("nothing can be saved on this machine: ", e.what());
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
        Write(s_values);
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
