#include "services/backend/Configuration.h"

#include <sys/utsname.h>

#include "engine/Files.h"

Configuration::Configuration(const Service& service)
    : service(&service), BasePath(Settings::Get().backend.*service.address), UserAgent(std::string("Bulbs%2F") + service.version + "%2Fcpp"),
      TempFolderPath(Files::Saved("downloads")) {}

std::string Configuration::GetApiKeyWithPrefix(const std::string& apiKeyIdentifier) const {
    auto key = ApiKey.find(apiKeyIdentifier), prefix = ApiKeyPrefix.find(apiKeyIdentifier);
    std::string text = key == ApiKey.end() ? "" : key->second;
    return prefix == ApiKeyPrefix.end() ? text : prefix->second + " " + text;
}

std::string Configuration::ToDebugReport() const {
    utsname system{};
    uname(&system);
    return std::string("Backend client (") + service->package + ") Debug Report:\n    OS: " + system.sysname + " " + system.release +
           "\n    Compiler: " + __VERSION__ + "\n    Version of the API: " + service->apiVersion + "\n    SDK Package Version: " + service->version + "\n";
}

Configuration& Configuration::Global(const Service& service) {
    static std::map<std::string, Configuration> all;
    auto [found, isNew] = all.try_emplace(service.package, service);
    if (isNew) found->second.BasePath.clear();        // the settings are asked each time
    return found->second;
}

Configuration Configuration::MergeConfigurations(const Configuration& first, const Configuration& second) {
    Configuration merged = second;
    for (auto map : {&Configuration::ApiKey, &Configuration::ApiKeyPrefix, &Configuration::DefaultHeaders})
        (merged.*map).insert((first.*map).begin(), (first.*map).end());
    for (auto text : {&Configuration::BasePath, &Configuration::UserAgent, &Configuration::Proxy, &Configuration::ClientCertificates, &Configuration::TempFolderPath})
        if ((merged.*text).empty()) merged.*text = first.*text;
    if (!merged.AccessToken) merged.AccessToken = first.AccessToken;
    return merged;
}
