/*
 * Decides whether a kind of ad from a network is kept off this machine. Two JSON lists are asked,
 * one by device model and one by memory; each is fetched through the getter handed to Init, so
 * before Init nothing is blocked. BlockList::Of finds the network, Member the kind of ad below it,
 * and Names or Contains compare. For IsAdTypeBlocked, Ask catches what throws on the way and takes
 * it as not blocked.
 */
#include "game/ads/AdBlockHelper.h"

#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <filesystem>

#include "engine/Files.h"
#include "engine/Store.h"
#include "services/ReadJson.h"

using Json = nlohmann::json;

static const char* const IS_LOGGED_KEY = "isLoggedDeviceModelBefore";

static std::string Lower(std::string text) {
    for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return text;
}

static std::string Trimmed(const std::string& text) {
    size_t begin = text.find_first_not_of(" \t\r\n"), end = text.find_last_not_of(" \t\r\n");
    return begin == std::string::npos ? "" : text.substr(begin, end - begin + 1);
}

static std::vector<std::string> Split(const std::string& text, char at) {
    // There is at least one part, and empty ones are kept: a,,b gives three.
    std::vector<std::string> parts(1);
    for (char letter : text) {
        if (letter == at) parts.emplace_back();
        else parts.back() += letter;
    }
    return parts;
}

// Networks and their words may be written in any case; what stands below these may not.
static const Json& Member(const Json& object, const std::string& name) {
    // Only the key is lowered, so name has to come in small letters. What isn't found gives a
    // null, which can be handed to Member again, and so calls can be nested.
    static const Json nothing;
    if (object.is_object())
        for (auto& [key, value] : object.items())
            if (Lower(key) == name) return value;
    return nothing;
}

// Read again at each question until there is something in it, and then kept.
struct BlockList {
    AdBlockHelper::Getter getter;
    std::optional<Json> list;
    const Json& Of(const std::string& adNetwork) {
        // An empty answer isn't kept, so the getter is asked again next time. The same goes for a
        // text that is no JSON, as the throw comes before the list is set.
        std::string text = list || !getter ? "" : getter();
        Json read = text.empty() ? Json() : ReadJson(text);
        if (read.is_discarded()) throw std::runtime_error("it is no JSON");
        if (!text.empty()) list = std::move(read);
        static const Json nothing;
        return list ? Member(*list, Lower(adNetwork)) : nothing;
    }
};
static BlockList s_devices, s_rams;

static bool Names(const Json& list, const std::string& deviceModel) {
    if (list.is_null()) return false;
    // One string with commas, like "Desktop, Box 2"; case counts. Anything but a string throws.
    auto names = Split(list.get<std::string>(), ',');
    return std::any_of(names.begin(), names.end(), [&](auto& name) { return !name.empty() && Trimmed(name) == deviceModel; });
}

static bool Contains(const Json& ranges, int deviceRam) {
    for (auto& range : ranges) {
        auto ends = Split(range.get<std::string>(), '-');
        if (ends.size() != 2) continue;
        int numbers[2];
        bool isRange = true;
        for (size_t i = 0; i < 2; ++i) {
            std::string number = Trimmed(ends[i]);
            auto [stop, error] = std::from_chars(number.data(), number.data() + number.size(), numbers[i]);
            // The whole part must be a number: 4GB stops early, and 2000- has an empty end. Such a
            // range is passed over before numbers is read.
            isRange = isRange && error == std::errc() && stop == number.data() + number.size();
        }
        // Both ends belong to the range, so 2000-4000 holds 4000.
        if (isRange && numbers[0] <= deviceRam && deviceRam <= numbers[1]) return true;
    }
    return false;
}

static std::string DeviceModel() {
    const char* file = "/sys/devices/virtual/dmi/id/product_name";
    return std::filesystem::exists(file) ? Trimmed(Files::Read(file)) : "Desktop";
}
// In megabytes: 4194304 pages of 4096 bytes give 4096 * 4096 / 1024 = 16384.
static int DeviceRam() { return int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024); }

// A mistake in one list blocks nothing, and leaves the other one as it is.
static bool Ask(const std::function<bool()>& question) {
    try {
        return question();
    } catch (const std::exception& e) {
        return Log::Info("a block list can't be read: ", e.what()), false;
    }
}

namespace AdBlockHelper {
void Init(Getter deviceJsonGetter, Getter ramJsonGetter) {
    s_devices = {std::move(deviceJsonGetter), {}};
    s_rams = {std::move(ramJsonGetter), {}};
}

bool IsAdTypeBlocked(const std::string& adNetwork, const std::string& adType, int adIndex) {
    return Ask([&] { return IsAdTypeBlockedForDevice(DeviceModel(), adNetwork, adType); }) ||
           Ask([&] { return IsAdTypeBlockedForRam(DeviceRam(), adNetwork, adType, adIndex); });
}

bool IsAdTypeBlockedForDevice(const std::string& deviceModel, const std::string& adNetwork, const std::string& adType) {
    auto& network = s_devices.Of(adNetwork);
    return Names(Member(network, "all"), deviceModel) || Names(Member(network, Lower(adType)), deviceModel);
}

bool IsAdTypeBlockedForRam(int deviceRam, const std::string& adNetwork, const std::string& adType, int adIndex) {
    auto& network = s_rams.Of(adNetwork);
    std::string type = Lower(adType);
    if (Contains(Member(network, "all"), deviceRam)) return true;
    auto& ranges = Member(network, type);
    // A banner has a plain list of ranges, while inter and rewarded have an object with all and
    // numbered keys. Other kinds are blocked only by the network's own all.
    if (type != "inter" && type != "rewarded") return type == "banner" && Contains(ranges, deviceRam);
    auto isIn = [&](const std::string& key) { return ranges.contains(key) && Contains(ranges[key], deviceRam); };
    // Index 2 of inter also looks under inter_2; 0 and below have only all.
    return isIn("all") || (adIndex > 0 && isIn(type + "_" + std::to_string(adIndex)));
}

void LogDeviceModelIfNotLoggedBefore() {
    Log::Info("c_deviceModel : deviceModel: '", DeviceModel(), "' deviceRam: '", DeviceRam(), "'");
    if (Store::GetInt(IS_LOGGED_KEY) == 1) return;
    // The mark is saved before the event is sent, so a run that breaks off in between doesn't lead
    // to a second one.
    Store::Set(IS_LOGGED_KEY, 1);
    Store::Save();
    FirebaseEventManager::SendEvent("c_deviceModel", {{"deviceModel", DeviceModel()}, {"deviceRam", int64_t(DeviceRam())}});
}
}
