/*
 * Compares what a scene needs, according to the content list, with the installed and the earlier
 * fetched files, and downloads the difference. DownloadLevel starts DownloadAsync, whose Fetch
 * waits for the list, lets UpdateFor work out what is missing, collects the files through shared
 * Arrivals, checks their hashes and has Keep write them. Open later puts the stored set of one
 * scene into Files::fetched and loads it. Init has to come first: while s_folder is empty, nothing
 * is fetched or replaced.
 */
#include "services/ContentCatalogDependencyDownloadManager.h"

#include <glib.h>

#include <future>
#include <map>

#include "engine/Files.h"
#include "engine/Object.h"
#include "services/Http.h"
#include "services/ReadJson.h"
#include "services/Settings.h"

namespace fs = std::filesystem;
using Json = nlohmann::json;

namespace ContentCatalogDependencyDownloadManager {
static std::map<std::string, std::shared_ptr<DownloadInfo>> s_downloadInfoDict;
static Json s_list;                              // content.json, once it is known
static Task<> s_listing;                         // its way here, one for all who wait
static double s_tryAgain = 0;

// What was fetched lies in the player's folder: files/HASH, and for each scene a list of those that stand in for installed
// ones, {"art/things/lamp.svg": "9f86…"}. The list comes last, in one write.
static fs::path s_folder;                        // empty: there is no address to fetch from
constexpr size_t LONGEST_LIST = 4 << 20, LARGEST_SCENE = 16 << 20;  // bytes; more of either is a mistake

// The length is given, so zeros inside a file are hashed too. GLib answers in small hex letters,
// so a hash written in capitals in the list would never match.
static std::string Sha256(const std::string& text) {
    std::unique_ptr<char, decltype(&g_free)> hex(g_compute_checksum_for_string(G_CHECKSUM_SHA256, text.data(), gssize(text.size())), g_free);
    return hex.get();
}
static bool Holds(const fs::path& file, const std::string& hash) { return exists(file) && Sha256(Files::Read(file)) == hash; }

using Replacements = std::map<std::string, std::string>;  // hashes by name
static Replacements FetchedFor(const std::string& scene) {
    if (s_folder.empty()) return {};
    try {
        auto replacements = ReadJsonFile(s_folder / scene).get<Replacements>();
        // One damaged file refuses the whole set, since a scene and its drawings belong together.
        // The files are read and hashed anew at each call, so this isn't cheap.
        for (auto& [name, hash] : replacements)
            if (!Holds(s_folder / "files" / hash, hash)) throw std::runtime_error(name + " was damaged since");
        return replacements;
    } catch (const Json::exception&) {           // there is no list, or a damaged one
    } catch (const std::exception& e) {
        Log::Warning("what was fetched for ", scene, " is not used: ", e.what());
    }
    return {};
}

static std::string Address() { return Settings::Get().content.address; }

// The list may name scenes and drawings, and nothing else on this machine.
static void CheckName(const std::string& file) {
    // The name becomes part of an address and of a path. The required beginning also rules out an
    // absolute path, which would replace the folder when joined to it with `/`.
    bool isPlain = file.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_./") == std::string::npos;
    if (!isPlain || file.find("..") != std::string::npos || !(file.starts_with("levels/") || file.starts_with("art/")))
        throw std::runtime_error("the content names a wrong file");
}

static Task<> FetchList() {
    auto answer = co_await Http::Send({.url = Address() + "/content.json", .timeout = 5, .limit = LONGEST_LIST});
    auto list = ReadJson(answer.body);
    if (answer.IsOk() && list.is_object()) co_return void(s_list = std::move(list));
    // For a minute Fetch then leaves scenes alone that are here already; one that isn't here may
    // ask again at once.
    s_tryAgain = Time::realNow + 60;
    throw std::runtime_error(answer.IsOk() ? "the list of the content makes no sense" : "no list of the content: " + answer.Trouble());
}

struct File {
    std::string name, hash, text;
    size_t size;
};

// What stands in for installed files when all is here, and what of it is not.
struct Update {
    Replacements replacements;
    std::vector<File> missing;
};
static Update UpdateFor(const std::string& scene) {
    Update update;
    auto needed = s_list.at("scenes").at(scene).get<std::vector<std::string>>();
    needed.push_back(scene);
    // What the scene may still take, installed files included. It is compared before it is
    // reduced, so it can't wrap: after 10 MiB of the 16, a file of 7 is refused because 6 are
    // left.
    size_t room = LARGEST_SCENE;
    for (auto& name : needed) {
        CheckName(name);
        auto& listed = s_list.at("files").at(name);
        File file{name, listed.at("sha256"), "", listed.at("size")};
        if (file.size > room) throw std::runtime_error("the content of " + scene + " is too large");
        room -= file.size;
        // An installed file with the right hash needs no replacement. One that was fetched earlier
        // for another scene is still listed as a replacement, but isn't missing, since files lie
        // under their hash.
        if (Holds(Files::Shipped(name), file.hash)) continue;
        update.replacements[name] = file.hash;
        if (!Holds(s_folder / "files" / file.hash, file.hash)) update.missing.push_back(std::move(file));
    }
    return update;
}

// A file on its way here. Scenes that are fetched side by side share what they both need.
struct Arrival {
    size_t got = 0;
    std::optional<Http::Response> answer;
};
static std::map<std::string, std::shared_ptr<Arrival>> s_arrivals;

// Takes its arguments by value, because it goes on after ArrivalOf has returned. The entry is
// erased once the answer is in: who waits holds the Arrival, and who asks later starts a new
// request.
static Task<> FetchFile(std::string name, size_t size, std::shared_ptr<Arrival> arrival) {
    Http::Request request{.url = Address() + "/" + name, .timeout = 0, .limit = size};
    request.onProgress = [arrival](size_t got, size_t) { arrival->got = got; };
    arrival->answer = co_await Http::Send(std::move(request));
    s_arrivals.erase(name);
}

static std::shared_ptr<Arrival> ArrivalOf(const File& file) {
    if (auto coming = s_arrivals.find(file.name); coming != s_arrivals.end()) return coming->second;
    // The entry is made before the fetch begins, since the fetch erases it at its end.
    auto arrival = s_arrivals[file.name] = std::make_shared<Arrival>();
    FetchFile(file.name, file.size, arrival);
    return arrival;
}

static Task<> Keep(const std::string& scene, const Update& update) {
    // The disk works on another thread, with its own copy of s_folder. `scene` and `update` are
    // only referred to, so the caller has to keep them until the writing is done; Fetch does so by
    // awaiting Keep.
    auto written = std::async(std::launch::async, [&, folder = s_folder] {
        for (auto& file : update.missing) Files::Replace(folder / "files" / file.hash, file.text);
        create_directories((folder / scene).parent_path());
        // If the writing breaks off before this, the old list still holds and the new files merely
        // lie unused.
        Files::Replace(folder / scene, Json(update.replacements).dump());
    });
    co_await Until([&] { return written.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    // Throws here what went wrong on the other thread, so that Fetch fails too.
    written.get();
}

// True when something was fetched.
static Task<bool> Fetch(DownloadInfo& info) {
    auto& scene = info.assetReference;
    if (s_folder.empty() || Address().empty() || (IsHere(scene) && Time::realNow < s_tryAgain)) co_return false;
    if (s_list.is_null()) {
        // Scenes that ask side by side wait for the same list. After a failure s_list is still
        // null, and the next one to ask starts it anew.
        if (!s_listing.IsRunning()) s_listing = FetchList();
        co_await s_listing;
    }
    // An installed scene may be absent from the list. One that isn't here goes on, and UpdateFor
    // throws for it.
    if (IsHere(scene) && !s_list.at("scenes").contains(scene)) co_return false;
    Update update = UpdateFor(scene);
    // When no file is missing but the stored list differs, Keep writes just the new list, and that
    // counts as fetched as well.
    if (update.missing.empty() && update.replacements == FetchedFor(scene)) co_return false;

    // The extra 1 avoids a division by zero and leaves the last step for the writing. Files of 300
    // and 699 bytes make 1000; with the first done and 350 of the second here, progress is 0.65.
    size_t whole = 1, done = 0;
    for (auto& file : update.missing) whole += file.size;
    for (auto& file : update.missing) {
        auto arrival = ArrivalOf(file);
        co_await Until([&] {
            info.progress = std::min(float(done + arrival->got) / float(whole), 1.f);
            return arrival->answer.has_value();
        });
        if (!arrival->answer->IsOk()) throw std::runtime_error(file.name + ": " + arrival->answer->Trouble());
        file.text = arrival->answer->body;
        // Checked before anything is written, because Keep uses the listed hash as the name of the
        // file.
        if (Sha256(file.text) != file.hash) throw std::runtime_error(file.name + " is not what the list says");
        done += file.size;
    }
    co_await Keep(scene, update);
    info.progress = 1;
    co_return true;
}

static Task<> DownloadAsync(std::shared_ptr<DownloadInfo> info) {
    info->operationResult = OperationResult::InProgress;
    try {
        info->operationResult = co_await Fetch(*info) ? OperationResult::Succeeded : OperationResult::NothingToDownload;
    } catch (const std::exception& e) {
        bool isHere = IsHere(info->assetReference);
        info->operationResult = isHere ? OperationResult::NothingToDownload : OperationResult::Failed;
        Log::Write(isHere ? LogLevel::Warning : LogLevel::Error, Log::Join("ContentCatalogDependencyDownloadManager --> DownloadAsync --> ", e.what()));
    }
    // A failed one stays, so that GetDownloadInfo can tell of it and DownloadLevel can try again.
    // `info` is a pointer of its own and outlives the entry.
    if (info->operationResult != OperationResult::Failed) s_downloadInfoDict.erase(info->assetReference);
}

void DownloadLevel(const std::string& assetReference) {
    // Makes an empty entry when there is none. After a failure the same DownloadInfo is used
    // again, so whoever holds it sees the new attempt.
    auto& info = s_downloadInfoDict[assetReference];
    if (info && info->operationResult != OperationResult::Failed) return;
    if (!info) info = std::make_shared<DownloadInfo>(DownloadInfo{assetReference});
    Scene::Busy nobody(nullptr);
    DownloadAsync(info);
}

std::shared_ptr<const DownloadInfo> GetDownloadInfo(const std::string& assetReference) {
    auto found = s_downloadInfoDict.find(assetReference);
    return found == s_downloadInfoDict.end() ? nullptr : found->second;
}

bool IsHere(const std::string& assetReference) {
    // The fetched set may hold nothing but drawings, when the scene's own file is the installed
    // one; so it has to name the scene itself.
    return exists(Files::Installed(assetReference)) || FetchedFor(assetReference).contains(assetReference);
}

void Open(const std::string& assetReference, const std::function<void()>& load) {
    if (s_folder.empty()) return load();
    Files::fetched.clear();
    for (auto& [name, hash] : FetchedFor(assetReference)) Files::fetched[name] = s_folder / "files" / hash;
    // `load` may run twice, so it must be able to begin again after it threw halfway. What it
    // throws with the installed files goes to the caller.
    if (!Files::fetched.empty()) try {
        return load();
    } catch (const std::exception& e) {
        Log::Warning("what was fetched for ", assetReference, " doesn't load: ", e.what());
        Files::fetched.clear();
    }
    load();
}

void Init() {
    s_downloadInfoDict.clear();
    s_arrivals.clear();
    s_list = nullptr;
    s_listing = {};
    s_tryAgain = 0;
    s_folder.clear();
    Files::fetched.clear();
    if (Address().empty()) return;
    // What was fetched for another program or from another place may not fit this one.
    auto folder = Files::Saved("content"), mark = folder / "from";
    std::string from = Address() + " " + std::to_string(fs::last_write_time("/proc/self/exe").time_since_epoch().count());
    if (!exists(mark) || Files::Read(mark) != from) {
        remove_all(folder);
        create_directories(folder / "files");
        // The mark is written last: if this breaks off earlier, the next start finds no mark and
        // empties the folder again.
        Files::Replace(mark, from);
    }
    // Set at the very end, so that an error above leaves fetching switched off.
    s_folder = folder;
}
}
