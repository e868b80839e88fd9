// What is known of each build of the game, and settings by their tags.
#pragma once
#include "services/backend/Endpoint.h"
#include "services/backend/api/Shared.h"

namespace Dravik::VConfigApi {
// A pointer to a member: it says which setting belongs to this service, not what that setting
// holds.
inline constexpr Service SERVICE{"Dravik.VConfigApi", &Settings::Backend::configuration, "1.0.0", "1.0.8"};

namespace Model {
// Strict, so an answer that lacks any of the five fields, or has null there, throws. Platform is
// written first, as the only enumeration.
struct BuildInfo {
    using PlatformEnum = Dravik::PlatformEnum;
    std::string VersionName;
    int VersionCode = 0;
    PlatformEnum Platform{};
    bool Published = false;
    // Values of any JSON kind, written in the order of their keys.
    JsonMap Data;
    RECORD(BuildInfo, VersionName, VersionCode, Platform, Published, Data)
};
struct GameConfig {
    std::string Tag;
    JsonMap Data;
    RECORD(GameConfig, Tag, Data)
};
}

// Update takes two builds: the first fills {info} in the path, the second is the body.
struct BuildInfoRestControllerApi : Endpoint {
    ENDPOINT(BuildInfoRestControllerApi, SERVICE, GameAndPlayer)
    OPERATION(Get, "GET /v1/buildinfo/{info}", Model::BuildInfo(Model::BuildInfo))
    OPERATION(Save, "POST /v1/buildinfo buildInfo", Model::BuildInfo(Model::BuildInfo))
    OPERATION(Update, "PUT /v1/buildinfo/{info} buildInfo", Model::BuildInfo(Model::BuildInfo, Model::BuildInfo))
};

// GetAllConfigs gives bare maps by key, ListConfigs whole records with their tags.
struct GameConfigRestControllerApi : Endpoint {
    ENDPOINT(GameConfigRestControllerApi, SERVICE, Game)
    OPERATION(GameConfig, "GET /configs/{tag}", Model::GameConfig(std::string))
    OPERATION(GetAllConfigs, "GET /configs/all", std::map<std::string, JsonMap>())
    OPERATION(ListConfigs, "GET /configs/", std::vector<Model::GameConfig>())
};
}
