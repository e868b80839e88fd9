#include "services/backend/Configuration.h"

#include <sys/utsname.h>

#include <algorithm>
#include <mutex>
#include <stdexcept>

#include "engine/Files.h"

Configuration::Configuration(const Service& service)
    : service(&service), BasePath(Settings::Get().backend.*service.address), UserAgent(std::string("Bulbs%2F") + service.version + "%2Fcpp"),
      TempFolderPath(Files::Saved("downloads")), Servers{{.Url = BasePath}} {}

std::string Configuration::GetApiKeyWithPrefix(const std::string& apiKeyIdentifier) const {
    auto key = ApiKey.find(apiKeyIdentifier), prefix = ApiKeyPrefix.find(apiKeyIdentifier);
    std::string text = key == ApiKey.end() ? "" : key->second;
    return prefix == ApiKeyPrefix.end() ? text : prefix->second + " " + text;
}

std::string Configuration::ToDebugReport() const {
    utsname system{};
    uname(&system);
    return std::string("Backend client (") + service->package + ") Debug Report:\n    OS: " + system.sysname + " " + system.release +
           "\n    Compiler: " + __VERSION__ + "\n    Version of the API: " + service->apiVersion +
           "\n    SDK Package Version: " + service->version + "\n";
}

static std::string UrlOf(const std::vector<Server>& servers, int index, const Configuration::Values& inputVariables) {
    if (index < 0 || index >= int(servers.size()))
        throw std::invalid_argument("Invalid index " + std::to_string(index) + " when selecting the server. Must be less than " +
                                    std::to_string(servers.size()) + ".");
    std::string url = servers[size_t(index)].Url;
    for (auto& [name, variable] : servers[size_t(index)].Variables) {
        auto input = inputVariables.find(name);
        std::string value = input == inputVariables.end() ? variable.DefaultValue : input->second, allowed, place = "{" + name + "}";
        for (auto& one : variable.EnumValues) allowed += (allowed.empty() ? "" : ",") + one;
        if (input != inputVariables.end() && !std::count(variable.EnumValues.begin(), variable.EnumValues.end(), value))
            throw std::invalid_argument("The variable `" + name + "` in the server URL has invalid value #" + value + ". Must be " + allowed);
        for (size_t at = 0; (at = url.find(place, at)) != url.npos; at += value.size()) url.replace(at, place.size(), value);
    }
    return url;
}
std::string Configuration::GetServerUrl(int index, const Values& inputVariables) const { return UrlOf(Servers, index, inputVariables); }
std::optional<std::string> Configuration::GetOperationServerUrl(const std::string& operation, int index, const Values& inputVariables) const {
    auto servers = OperationServers.find(operation);
    if (servers == OperationServers.end()) return std::nullopt;
    return UrlOf(servers->second, index, inputVariables);
}

Configuration& Configuration::Global(const Service& service) {
    static std::mutex lock;
    std::lock_guard guard(lock);
    static std::map<std::string, Configuration> all;
    auto [found, isNew] = all.try_emplace(service.package, service);
    if (isNew) found->second.BasePath.clear();        // the settings are asked each time
    return found->second;
}

Configuration Configuration::MergeConfigurations(const Configuration& first, const Configuration& second) {
    Configuration merged = second;
    for (auto map : {&Configuration::ApiKey, &Configuration::ApiKeyPrefix, &Configuration::DefaultHeaders})
        (merged.*map).insert((first.*map).begin(), (first.*map).end());
    for (auto text : {&Configuration::BasePath, &Configuration::UserAgent, &Configuration::Proxy, &Configuration::ClientCertificates,
                      &Configuration::TempFolderPath})
        if ((merged.*text).empty()) merged.*text = first.*text;
    if (!merged.AccessToken) merged.AccessToken = first.AccessToken;
    return merged;
}
