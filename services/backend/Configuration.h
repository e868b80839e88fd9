// Where a service of the backend is, and what it must hear with every request.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "services/Settings.h"

// What tells one service from the others.
struct Service {
    const char* package;                              // "Dravik.VUserApi"
    std::string Settings::Backend::*address;
    const char* version;                              // of our side, and of the service that it was written for
    const char* apiVersion;
};

// An address with {places}, and what may stand there.
struct Server {
    struct Variable {
        std::string DefaultValue;
        std::vector<std::string> EnumValues;
    };
    std::string Url, Description = "No description provided";
    std::map<std::string, Variable> Variables;
};

struct Configuration {
    explicit Configuration(const Service& service);

    const Service* service;
    std::string BasePath;                             // "https://users.example.org"; from the settings
    std::map<std::string, std::string> DefaultHeaders;
    std::map<std::string, std::string> ApiKey, ApiKeyPrefix;  // by the header that carries them
    std::optional<std::string> AccessToken;
    float Timeout = 100;                              // seconds; 0: none
    std::string UserAgent;
    std::string Proxy, ClientCertificates;            // see Http::Request
    std::string TempFolderPath;                       // of files that are downloaded; only the player can look into it

    // "prefix key". With no key there is still the blank, and with no prefix only the key.
    std::string GetApiKeyWithPrefix(const std::string& apiKeyIdentifier) const;
    std::string ToDebugReport() const;

    // Other servers that one can choose from, for everything or for one operation. Requests go to BasePath all the same.
    std::vector<Server> Servers;
    std::map<std::string, std::vector<Server>> OperationServers;
    using Values = std::map<std::string, std::string>;
    std::string GetServerUrl(int index, const Values& inputVariables = {}) const;  // throws std::invalid_argument
    std::optional<std::string> GetOperationServerUrl(const std::string& operation, int index, const Values& inputVariables = {}) const;

    // What holds for all clients of a service that are made from now on, unless they say otherwise.
    static Configuration& Global(const Service& service);
    static Configuration MergeConfigurations(const Configuration& first, const Configuration& second);  // the second wins
};
