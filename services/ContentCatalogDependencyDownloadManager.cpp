#include "services/ContentCatalogDependencyDownloadManager.h"

#include <openssl/evp.h>

#include <future>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Object.h"
#include "engine/draw/Pictures.h"
#include "services/Http.h"
#include "services/Settings.h"

namespace fs = std::filesystem;
using Json = nlohmann::json;

namespace ContentCatalogDependencyDownloadManager {
static std::map<std::string, std::shared_ptr<DownloadInfo>> s_downloadInfoDict;
static Json s_list;                              // content.json, once it is known
static Task<> s_listing;                         // its way here, one for all who wait
static double s_tryAgain = 0;

static std::string Sha256(const std::string& text) {
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), bytes, &size, EVP_sha256(), nullptr);
    std::string hex;
    for (unsigned i = 0; i < size; ++i) hex += {"0123456789abcdef"[bytes[i] >> 4], "0123456789abcdef"[bytes[i] & 15]};
    return hex;
}

static std::string Address() { return Settings::Get().content.address; }

// The list may name scenes and drawings, and nothing else on this machine.
static void CheckName(const std::string& file) {
    bool isPlain = file.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_./") == std::string::npos;
    if (!isPlain || file.find("..") != std::string::npos || !(file.starts_with("levels/") || file.starts_with("art/")))
        throw std::runtime_error("the content names a wrong file");
}

static Task<> FetchList() {
    auto answer = co_await Http::Send({.url = Address() + "/content.json", .timeout = 5});
    auto list = Json::parse(answer.body, nullptr, false);
    if (answer.IsOk() && list.is_object()) co_return void(s_list = std::move(list));
    s_tryAgain = Time::realNow + 60;
    throw std::runtime_error(answer.IsOk() ? "the list of the content makes no sense" : "no list of the content: " + answer.Trouble());
}

struct File {
    std::string name, hash, text;
    size_t size;
};

// What the scene needs and has not, or has in another form.
static std::vector<File> MissingFor(const std::string& scene) {
    std::vector<File> missing;
    auto needed = s_list.at("scenes").at(scene).get<std::vector<std::string>>();
    needed.push_back(scene);                     // last, when all that it shows is there
    for (auto& name : needed) {
        CheckName(name);
        auto& listed = s_list.at("files").at(name);
        File file{name, listed.at("sha256"), "", listed.at("size")};
        auto here = Files::Installed(name);
        if (!exists(here) || Sha256(Files::Read(here)) != file.hash) missing.push_back(std::move(file));
    }
    return missing;
}

// A file on its way here. Scenes that are fetched side by side share what they both need.
struct Arrival {
    size_t got = 0;
    std::optional<Http::Response> answer;
};
static std::map<std::string, std::shared_ptr<Arrival>> s_arrivals;

static Task<> FetchFile(std::string name, size_t size, std::shared_ptr<Arrival> arrival) {
    Http::Request request{.url = Address() + "/" + name, .timeout = 0, .limit = size};
    request.onProgress = [arrival](size_t got, size_t) { arrival->got = got; };
    arrival->answer = co_await Http::Send(std::move(request));
    s_arrivals.erase(name);
}

static std::shared_ptr<Arrival> ArrivalOf(const File& file) {
    if (auto coming = s_arrivals.find(file.name); coming != s_arrivals.end()) return coming->second;
    auto arrival = s_arrivals[file.name] = std::make_shared<Arrival>();
    FetchFile(file.name, file.size, arrival);
    return arrival;
}

static Task<> PutInPlace(std::vector<File> files) {
    auto written = std::async(std::launch::async, [&files, folder = Files::fetched] {
        for (auto& file : files) {
            create_directories((folder / file.name).parent_path());
            Files::Replace(folder / file.name, file.text);
        }
    });
    co_await Until([&] { return written.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    written.get();
    for (auto& file : files)
        if (file.name.ends_with(".svg")) Pictures::Renew(Files::Installed(file.name));
}

// True when something was fetched.
static Task<bool> Fetch(DownloadInfo& info) {
    bool isHere = exists(Files::Installed(info.assetReference));
    if (Address().empty() || (isHere && Time::realNow < s_tryAgain)) co_return false;
    if (s_list.is_null()) {
        if (!s_listing.IsRunning()) s_listing = FetchList();
        co_await s_listing;
    }
    if (isHere && !s_list.at("scenes").contains(info.assetReference)) co_return false;
    auto missing = MissingFor(info.assetReference);
    if (missing.empty()) co_return false;

    size_t whole = 0, done = 0;
    for (auto& file : missing) whole += file.size;
    for (auto& file : missing) {
        auto arrival = ArrivalOf(file);
        co_await Until([&] {
            info.progress = std::min(float(done + arrival->got) / float(whole), 1.f);
            return arrival->answer.has_value();
        });
        if (!arrival->answer->IsOk()) throw std::runtime_error(file.name + ": " + arrival->answer->Trouble());
        file.text = arrival->answer->body;
        if (Sha256(file.text) != file.hash) throw std::runtime_error(file.name + " is not what the list says");
        done += file.size;
    }
    co_await PutInPlace(std::move(missing));
    co_return true;
}

static Task<> DownloadAsync(std::shared_ptr<DownloadInfo> info) {
    info->operationResult = OperationResult::InProgress;
    try {
        info->operationResult = co_await Fetch(*info) ? OperationResult::Succeeded : OperationResult::NothingToDownload;
    } catch (const std::exception& e) {
        bool isHere = exists(Files::Installed(info->assetReference));
        info->operationResult = isHere ? OperationResult::NothingToDownload : OperationResult::Failed;
        Log::Write(isHere ? LogLevel::Warning : LogLevel::Error, Log::Join("ContentCatalogDependencyDownloadManager --> DownloadAsync --> ", e.what()));
    }
    if (info->operationResult != OperationResult::Failed) s_downloadInfoDict.erase(info->assetReference);
}

void DownloadLevel(const std::string& assetReference) {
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

void Init() {
    s_downloadInfoDict.clear();
    s_arrivals.clear();
    s_list = nullptr;
    s_listing = {};
    s_tryAgain = 0;
    Files::fetched.clear();
    if (Address().empty()) return;
    // What was fetched for another program or from another place may not fit this one.
    auto folder = Files::Saved("content"), mark = folder / "from";
    std::string from = Address() + " " + std::to_string(fs::last_write_time("/proc/self/exe").time_since_epoch().count());
    if (!exists(mark) || Files::Read(mark) != from) {
        remove_all(folder);
        create_directories(folder);
        Files::Replace(mark, from);
    }
    Files::fetched = folder;
}
}
